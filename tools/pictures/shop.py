"""The shop: its goods and bags, the banners of the summon pools, and the backdrops of a hero's reveal."""
import math
import random

from PIL import Image

from . import BLUE, GOLD, GREEN, PAPER, RED, VIOLET, WOOD, Sheet, dark, light, mix, rows
from .backgrounds import landscape
from .heroes import figure, portrait
from .items import ITEMS, icon

RARITIES = {"c": "#5b6b7c", "b": "#3f7f5f", "a": "#3c6ea5", "s": "#7a55a8", "ex": "#b07b2c"}
# A bag's colour, and the icon on it.
BAGS = {"bag_free": (GREEN, "coin", GOLD), "bag_small": (WOOD, "flask", GREEN), "bag_hero": (RED, "book", BLUE),
        "bag_cards": (BLUE, "dust", PAPER), "bag_push": (VIOLET, "boot", GOLD), "bag_time": ("#c9803c", "glass", PAPER),
        "bag_star": ("#2f4a80", "star", GOLD)}
CARDS = {"card_draw": (BLUE, "star"), "card_draw_flame": (RED, "drop"), "card_draw_new": (GREEN, "leaf"),
         "pack_attack": (RED, "bolt"), "pack_defence": (BLUE, "coat"), "pack_knight": (VIOLET, "medal"),
         "pack_wall": (WOOD, "bar"), "pack_merchant": (GREEN, "coin")}
PASSES = {"card_month": (BLUE, "gem"), "card_half": (VIOLET, "ticket"), "card_grow": (GREEN, "book")}
STACKS = {"manuals": "101", "tickets": "92", "iron": "108", "seals": "111"}
# A banner's sky, horizon and heroes.
POOLS = {"pool_star": ("#141a3a", "#5a4a8c", [1004, 1015, 1007]), "pool_harbour": ("#16293a", "#4f7d92", [1006, 1002, 1008]),
         "pool_isolde": ("#14281f", "#6c8f58", [1003]), "pool_eclipse": ("#140f22", "#74364e", [1005]),
         "pool_vale": ("#1d1a2c", "#8a6a5a", [1010]), "pool_newcomer": ("#1b3040", "#a58f5c", [1001, 1009, 1003]),
         "pool_ball": ("#1f1230", "#7d4a86", [])}


def stamp(sheet, picture, x, y, size):
    """Lays another sheet on this one, `size` wide about a point."""
    width = round(size * sheet.unit)
    image = picture.image.resize((width, width * picture.size[1] // picture.size[0]), Image.BOX)
    (left, top), = sheet.points((x, y))
    layer = Image.new("RGBA", sheet.image.size)
    layer.paste(image, (round(left - image.width / 2), round(top - image.height / 2)))
    sheet.image.alpha_composite(layer)


def bag(color, kind, tint):
    sheet = Sheet((240, 240))
    sheet.shape(light(color, 0.15), 32, 8, 50, 14, 68, 8, 60, 30, 40, 30)
    sheet.disc(dark(color, 0.2), 50, 62, 38, 34)
    sheet.disc(color, 48, 60, 34, 31)
    sheet.line(GOLD, 5, 38, 29, 62, 29)
    stamp(sheet, icon(kind, tint), 49, 62, 42)
    return sheet


def card_back(sheet, color, left, top, width, kind):
    height = width * 1.37
    sheet.box(GOLD, left, top, left + width, top + height, width * 0.07)
    sheet.box(dark(color, 0.3), left + width * 0.04, top + width * 0.04, left + width * 0.96, top + height - width * 0.04, width * 0.05)
    sheet.arc(light(color), left + width / 2, top + height / 2, width * 0.38, width * 0.02)
    stamp(sheet, icon(kind, GOLD), left + width / 2, top + height / 2, width * 0.52)


def cards(color, kind):
    sheet = Sheet((300, 300))
    for step in range(3):
        card_back(sheet, dark(color, 0.4 - 0.2 * step), 8 + 14 * step, 4 + 7 * step, 56, kind)
    return sheet


def month_pass(color, kind):
    sheet = Sheet((480, 300))
    sheet.box(GOLD, 1, 1, 99, 61.5, 6)
    sheet.box(dark(color, 0.25), 2.5, 2.5, 97.5, 60, 5)
    for day in range(15):
        sheet.disc(light(color, 0.5 if day < 4 else 0.1), 56 + day % 5 * 8, 20 + day // 5 * 11, 2.8)
    stamp(sheet, icon(kind, light(color, 0.5)), 27, 31, 38)
    return sheet


def heap(picture, count):
    sheet = Sheet((200, 200))
    places = [(50, 62), (28, 66), (72, 66), (38, 42), (62, 42), (50, 22)][:count]
    for x, y in reversed(places):
        stamp(sheet, picture, x, y - (10 if count < 4 else 0), 66 - 4 * count)
    return sheet


def stack(picture):
    sheet = Sheet((240, 240))
    for place in ((32, 30), (68, 40), (46, 70)):
        stamp(sheet, picture, *place, 54)
    return sheet


def banner(sky, horizon, heroes, seed):
    sheet, known = landscape(sky, horizon, dark(sky), seed % 5 + 4), {hero["ID"]: hero for hero in rows("HeroInfo")}
    places = [(120, 56, 66)] if len(heroes) == 1 else [(100, 58, 48), (143, 58, 48), (122, 58, 60)]
    for (x, y, size), hero in zip(places, heroes[::2] + heroes[1::2]):
        drawing = Sheet((400, 480))
        figure(drawing, known[hero])
        stamp(sheet, drawing, x, y - 6, size)
    return sheet


def backdrop(color):
    sheet, chance = Sheet((640, 360), (0, 0, 160), dark(color, 0.8)), random.Random(color)
    for ray in range(0, 24, 2):
        ends = [number for angle in (ray, ray + 1) for number in
                (107 + 200 * math.cos(angle * math.pi / 12), 45 + 200 * math.sin(angle * math.pi / 12))]
        sheet.shape(dark(color, 0.72), 107, 45, *ends)
    for _ in range(40):
        sheet.star(mix(color, "#ffffff", 0.2), chance.uniform(0, 160), chance.uniform(0, 90), chance.uniform(0.3, 0.9), 4)
    return sheet


def sigil():
    sheet = Sheet((512, 512), ground=(255, 255, 255, 0))
    for radius in (49, 45, 22):
        sheet.arc("#ffffff", 50, 50, radius, 0.6)
    corners = [(50 + 44.5 * math.sin(i * math.pi / 4), 50 - 44.5 * math.cos(i * math.pi / 4)) for i in range(8)]
    for i, corner in enumerate(corners):
        sheet.line("#ffffff", 0.4, *corner, *corners[(i + 3) % 8])
        sheet.star("#ffffff", *corner, 3.5, 4)
    return sheet


def make():
    for name, look in BAGS.items():
        bag(*look).save(f"ShopIcon/{name}.png")
    for name, look in CARDS.items():
        cards(*look).save(f"ShopIcon/{name}.png")
    for name, look in PASSES.items():
        month_pass(*look).save(f"ShopIcon/{name}.png")
    for count in range(1, 7):
        heap(icon(*ITEMS["diamond"]), count).save(f"ShopIcon/diamonds_{count}.png")
        heap(icon(*ITEMS["515"]), count).save(f"ShopIcon/tickets_{count}.png")
    for name, item in STACKS.items():
        stack(icon(*ITEMS[item])).save(f"ShopIcon/stack_{name}.png")
    photo = Sheet((128, 128), ground=PAPER)
    stamp(photo, portrait(next(hero for hero in rows("HeroInfo") if hero["ID"] == 1003)), 50, 50, 94)
    stack(photo).save("ShopIcon/stack_fragments.png")
    for seed, (name, look) in enumerate(POOLS.items()):
        banner(*look, seed).save(f"ShopIcon/{name}.jpg")
    for letter, color in RARITIES.items():
        backdrop(color).save(f"HeroInfoBackground/bg_{letter}.jpg")
    for row in rows("FirstBuyHeroInfo"):
        banner("#22182c", "#a5744c", [row["HeroID"]], 0).save(f"FirstCharge/{row['Picture']}.jpg")
    back = Sheet((190, 260))
    card_back(back, BLUE, 0, 0, 99.7, "star")
    back.save("ShopIcon/card_back.png")
    sigil().save("ShopIcon/sigil.png")
