#!/usr/bin/python3
"""Makes the pictures under content/UI/ that the tables name: flat figures, icons and landscapes from a few shapes.

They are kept in the repository; only who changes them needs Debian's python3-pil."""
import json
import math
import pathlib
import random

from PIL import Image, ImageColor, ImageDraw

CONTENT = pathlib.Path(__file__).parent.parent / "content"
FINE = 3  # everything is drawn so many times as large, for smooth edges
GOLD, STEEL, WOOD, PAPER, INK = "#e9bd5c", "#c3d0dc", "#8a6344", "#efe6d2", "#27303b"
RED, GREEN, BLUE, WHITE, VIOLET = "#c4564c", "#55a070", "#4c86c4", "#cfd4de", "#7a5cb0"
HERO_COLORS = {1: RED, 2: GREEN, 3: BLUE, 4: WHITE, 5: VIOLET}


def rows(table):
    return json.loads((CONTENT / "StaticData" / f"{table}.json").read_text())


def mix(color, other, share):
    return "#%02x%02x%02x" % tuple(
        round(a + (b - a) * share) for a, b in zip(ImageColor.getrgb(color), ImageColor.getrgb(other)))


def dark(color, share=0.3):
    return mix(color, "#141a26", share)


def light(color, share=0.35):
    return mix(color, "#ffffff", share)


class Sheet:
    """A picture of `size` pixels that shows the part `view` (left, top, width) of a drawing."""

    def __init__(self, size, view=(0, 0, 100), ground=(0, 0, 0, 0)):
        self.size, self.origin, self.unit = size, view[:2], size[0] * FINE / view[2]
        self.image = Image.new("RGBA", (size[0] * FINE, size[1] * FINE), ground)
        self.pen = ImageDraw.Draw(self.image)

    def points(self, numbers):
        return [((x - self.origin[0]) * self.unit, (y - self.origin[1]) * self.unit)
                for x, y in zip(numbers[::2], numbers[1::2])]

    def shape(self, color, *numbers):
        self.pen.polygon(self.points(numbers), color)

    def box(self, color, left, top, right, bottom, radius=0):
        self.pen.rounded_rectangle(self.points((left, top, right, bottom)), radius * self.unit, color)

    def disc(self, color, x, y, radius, height=None):
        height = height or radius
        self.pen.ellipse(self.points((x - radius, y - height, x + radius, y + height)), color)

    def arc(self, color, x, y, radius, width, start=0, end=360):
        self.pen.arc(self.points((x - radius, y - radius, x + radius, y + radius)), start, end, color,
                     round(width * self.unit))

    def line(self, color, width, *numbers):
        self.pen.line(self.points(numbers), color, round(width * self.unit), joint="curve")
        for end in (numbers[:2], numbers[-2:]):
            self.disc(color, *end, width / 2)

    def star(self, color, x, y, radius, tips=5, inner=0.45):
        numbers = []
        for i in range(2 * tips):
            reach, angle = radius * (inner if i % 2 else 1), math.pi * i / tips
            numbers += [x + reach * math.sin(angle), y - reach * math.cos(angle)]
        self.shape(color, *numbers)

    def save(self, path):
        file = CONTENT / "UI" / path
        file.parent.mkdir(parents=True, exist_ok=True)
        image = self.image.resize(self.size, Image.BOX)
        if file.suffix == ".jpg":
            image.convert("RGB").save(file, quality=88, optimize=True)
        else:
            image.save(file, optimize=True)


# Heroes, in a drawing of 100 by 120.

def tool(sheet, kind, color):
    """What a hero of that class holds."""
    if kind == 1:
        sheet.shape(GOLD, 61, 58, 73, 54, 85, 58, 84, 76, 73, 88, 62, 76)
        sheet.shape(dark(color), 63.5, 60, 73, 57, 82.5, 60, 81.6, 75, 73, 84.5, 64.4, 75)
        sheet.star(GOLD, 73, 69, 6, 4)
    elif kind == 2:
        sheet.shape(STEEL, 70.6, 64, 70.6, 24, 73, 18, 75.4, 24, 75.4, 64)
        sheet.line(GOLD, 2.4, 66, 64, 80, 64)
        sheet.line(WOOD, 2.4, 73, 66, 73, 76)
    elif kind == 3:
        sheet.arc(WOOD, 38, 69, 36.4, 2.4, -52, 52)
        sheet.line(PAPER, 0.4, 60, 41.5, 60, 96.5)
    else:
        sheet.line(WOOD, 2.2, 73, 32, 73, 118)
        sheet.arc(GOLD, 73, 25, 8, 1.6)
        sheet.star(light(color, 0.6), 73, 25, 5, 4 if kind == 4 else 6)


def figure(sheet, hero, look=0, armed=True):
    number = hero["ID"] % 100
    skin = ["#f0cfb2", "#c99570", "#e6b996", "#8f6446"][number % 4]
    hair = ["#d9dde6", "#a9542f", "#2f2c3a", "#dcb56a", "#5d4030"][number % 5]
    color = HERO_COLORS[hero["Color"]]
    color = {0: color, 1: mix(color, "#e39a3c", 0.6), 2: mix(color, "#2fa5a0", 0.7)}.get(look, dark(color, 0.4))
    if look > 2:  # awakened
        sheet.arc(GOLD, 50, 24, 19, 1)
    if hero["Sex"] == 2:
        sheet.box(dark(hair, 0.2), 37, 14, 63, 50, 12)
    sheet.shape(dark(color, 0.45), 36, 41, 64, 41, 78, 108, 50, 113, 20, 108)  # the cloak
    for x in (44, 56):
        sheet.box(INK, x - 4, 84, x + 4, 110)
        sheet.box(dark(WOOD), x - 4.6, 104, x + 4.6, 119, 2.5)
    sheet.shape(color, 38, 41, 62, 41, 60, 67, 66, 97, 50, 100, 34, 97, 40, 67)
    sheet.shape(light(color), 47, 42, 53, 42, 53, 68, 56, 98.8, 50, 100, 44, 98.8, 47, 68)
    sheet.box(dark(WOOD), 39.5, 65, 60.5, 69.5, 1)
    sheet.box(GOLD, 47.5, 64.4, 52.5, 70.1, 1)
    sheet.line(dark(color, 0.15), 6.5, 37, 45, 31, 59, 32, 70)
    sheet.line(dark(color, 0.15), 6.5, 63, 45, 66, 60, 71, 68)
    sheet.disc(skin, 32.3, 74, 3.1)
    if armed:
        tool(sheet, hero["ClassType"], color)
    if hero["ClassType"] != 1:
        sheet.disc(skin, 73, 70, 3.2)
    sheet.box(dark(skin, 0.12), 46.8, 33, 53.2, 42)
    sheet.shape(light(color, 0.55), 35, 42, 46, 38, 50, 42, 54, 38, 65, 42, 50, 51)  # the collar
    sheet.disc(GOLD, 50, 46, 1.8)
    sheet.disc(hair, 50, 22.5, 12.2)
    sheet.disc(skin, 50, 26, 10, 11)
    sheet.shape(hair, 38.5, 27, 39.5, 17, 50, 12, 60.5, 17, 61.5, 27, 57, 21, 49 + number % 3 * 2, 18.5, 44, 22.5)
    for x in (45.8, 54.2):
        sheet.disc(INK, x, 27, 1, 1.4)
    sheet.arc(dark(skin, 0.5), 50, 29.5, 3.4, 0.6, 45, 135)


def portrait(hero, look=0):
    sheet = Sheet((128, 128), (28, 6, 44), dark(HERO_COLORS[hero["Color"]], 0.6))
    figure(sheet, hero, look, armed=False)
    return sheet


def heroes():
    known = {hero["ID"]: hero for hero in rows("HeroInfo")}
    for drawing in rows("DrawingInfo"):
        hero, name = known[drawing["HeroID"]], drawing["Image1"]
        sheet = Sheet((750, 900))
        figure(sheet, hero, drawing["Skin"])
        sheet.save(f"Drawing/{name}.png")
        portrait(hero, drawing["Skin"]).save(f"HeroIconSmall/{name}.png")
    for number, hero in known.items():
        portrait(hero).save(f"HeroIconSmall/fragment_{number}.png")
        portrait(hero).save(f"ProfileIcon/icon_{number}.png")
    for number, color in {101: "#6f849b", 102: STEEL, 103: GOLD}.items():
        sheet = Sheet((128, 128))
        sheet.box(color, 0, 0, 99.7, 99.7, 8)
        sheet.box((0, 0, 0, 0), 6, 6, 93.7, 93.7, 4)
        if number > 101:
            sheet.star(color, 50, 89, 11)
        sheet.save(f"ProfileIcon/frame_{number}.png")


# Icons, in a drawing of 100 by 100: strokes as (what, shade, numbers); a shade is a colour, or makes one of the icon's.

def same(color):
    return color


ICONS = {
    "coin": [("disc", dark, 50, 50, 38), ("disc", same, 50, 50, 32), ("star", light, 50, 51, 20)],
    "gem": [("shape", same, 28, 20, 72, 20, 90, 42, 50, 88, 10, 42), ("shape", light, 28, 20, 72, 20, 90, 42, 10, 42),
            ("shape", dark, 64, 42, 90, 42, 50, 88)],
    "dust": [("star", same, 42, 56, 34, 4, 0.3), ("star", light, 74, 26, 17, 4, 0.3), ("star", light, 76, 76, 11, 4)],
    "key": [("arc", same, 32, 32, 22, 9), ("line", same, 9, 45, 45, 82, 82), ("line", same, 8, 68, 70, 57, 81)],
    "ticket": [("box", same, 8, 26, 92, 74, 7), ("line", dark, 3, 70, 32, 70, 68), ("star", PAPER, 39, 51, 16)],
    "bolt": [("shape", same, 60, 6, 22, 56, 46, 56, 38, 94, 78, 40, 54, 40)],
    "star": [("star", same, 50, 53, 44), ("star", light, 50, 53, 24)],
    "book": [("box", PAPER, 24, 16, 80, 88, 4), ("box", same, 20, 12, 80, 78, 5), ("star", GOLD, 52, 44, 16, 4)],
    "drop": [("disc", same, 50, 62, 28), ("shape", same, 50, 8, 74, 48, 26, 48), ("disc", light, 41, 66, 9)],
    "leaf": [("disc", same, 50, 44, 22, 36), ("line", dark, 4, 50, 26, 50, 92)],
    "bar": [("shape", same, 22, 42, 78, 42, 92, 74, 8, 74), ("shape", light, 30, 28, 70, 28, 78, 42, 22, 42)],
    "chest": [("box", same, 12, 22, 88, 82, 9), ("box", dark, 12, 44, 88, 50), ("box", GOLD, 42, 38, 58, 60, 3)],
    "flask": [("disc", same, 50, 62, 29), ("box", light, 40, 18, 60, 40), ("box", WOOD, 37, 8, 63, 20, 3)],
    "flower": [("line", GREEN, 5, 50, 50, 50, 92), ("star", same, 50, 38, 32, 8, 0.65), ("disc", GOLD, 50, 38, 11)],
    "glass": [("shape", same, 26, 16, 74, 16, 54, 50, 74, 84, 26, 84, 46, 50), ("line", WOOD, 7, 22, 14, 78, 14),
              ("line", WOOD, 7, 22, 86, 78, 86)],
    "medal": [("shape", RED, 28, 6, 72, 6, 58, 44, 42, 44), ("disc", same, 50, 64, 28), ("star", dark, 50, 65, 16)],
    "coat": [("shape", same, 38, 14, 50, 24, 62, 14, 92, 34, 82, 50, 72, 44, 74, 88, 26, 88, 28, 44, 18, 50, 8, 34)],
    "glove": [("box", same, 32, 12, 74, 72, 18), ("line", same, 15, 36, 58, 20, 42), ("box", dark, 30, 68, 76, 88, 4)],
    "boot": [("box", same, 24, 14, 58, 80), ("box", same, 24, 56, 88, 86, 12), ("box", dark, 20, 10, 62, 24, 3)],
    "ring": [("arc", GOLD, 50, 60, 30, 9), ("star", same, 50, 28, 20, 4, 0.7)],
}
# By the number at the end of an item's icon; what isn't here is a coin.
ITEMS = {
    ("gem", "#7fd0f0"): ["diamond"], ("dust", "#b89cf0"): ["dust", 258], ("key", GOLD): [72], ("key", STEEL): [203],
    ("ticket", BLUE): [73, 75, 151], ("ticket", VIOLET): [74, 512, 600], ("ticket", RED): [92, 515, 529, 852],
    ("ticket", GREEN): [77, 227], ("bolt", "#8fdc8a"): [91], ("bolt", GOLD): [98], ("star", BLUE): [76, 96],
    ("star", GOLD): [95, 111], ("star", RED): [308], ("medal", STEEL): [97, 207], ("medal", GOLD): [1154],
    ("book", RED): [101], ("book", BLUE): [107], ("drop", "#ee8a4c"): [102], ("drop", BLUE): [103],
    ("leaf", GREEN): [104, 225], ("leaf", WHITE): [105, 109], ("gem", VIOLET): [106, 208, 9998], ("gem", RED): [223],
    ("bar", STEEL): [108, 221], ("bar", WOOD): [222], ("flask", GOLD): [112, 224], ("flask", GREEN): [204],
    ("chest", WOOD): [201], ("chest", RED): [202], ("chest", VIOLET): [205], ("flower", "#e58fb0"): [206],
    ("glass", BLUE): [226], ("glass", VIOLET): [228], ("coin", STEEL): [110, 259, 307], ("coin", RED): [152, 999],
}


def icon(kind, color):
    sheet = Sheet((128, 128))
    for stroke, shade, *numbers in ICONS[kind]:
        getattr(sheet, stroke)(shade(color) if callable(shade) else shade, *numbers)
    return sheet


def items():
    looks = {str(name): look for look, names in ITEMS.items() for name in names}
    for name in {item["Icon"] for item in rows("ItemInfo") if not item["Icon"].startswith("fragment")}:
        icon(*looks.get(name.split("_")[-1], ("coin", GOLD))).save(f"Items/{name}.png")
    for name in {piece["Icon"] for piece in rows("EquipmentInfo")}:
        slot, grade = (int(number) - 1 for number in name.split("_")[1:])
        icon(["coat", "glove", "boot", "ring"][slot], [WOOD, STEEL, "#7fd0f0", GOLD][grade]).save(f"Items/{name}.png")


# Landscapes, in a drawing of 160 by 90; dark enough for texts to stand on them.

def landscape(sky, horizon, land, seed, water=False):
    sheet, chance = Sheet((960, 540), (0, 0, 160)), random.Random(seed)
    for step in range(180):
        sheet.box(mix(sky, horizon, min(1, step / 120) ** 2), 0, step / 2, 160, step / 2 + 1)
    for _ in range(50):
        sheet.disc(light(sky, 0.5), chance.uniform(0, 160), chance.uniform(0, 40), chance.uniform(0.08, 0.2))
    sheet.disc(light(horizon, 0.4), 84 + 4 * seed, 24, 2.6)
    for depth, level in enumerate((52, 60, 70)):
        color = mix(horizon, land, 0.4 + 0.3 * depth)
        if water and depth == 2:
            sheet.box(dark(mix(sky, horizon, 0.3), 0.2), 0, 66, 160, 90)
            for _ in range(40):
                x, y = chance.uniform(0, 160), chance.uniform(68, 90)
                sheet.line(mix(sky, horizon, 0.45), 0.3, x, y, x + chance.uniform(3, 9), y)
            continue
        phase = chance.uniform(0, 6)
        ridge = [(x, level + 4 * math.sin(x / 17 + phase) + 1.5 * math.sin(x / 6 + 2 * phase)) for x in range(161)]
        sheet.shape(color, *(number for point in ridge for number in point), 160, 90, 0, 90)
        for x, y in chance.sample(ridge, 9 * depth):
            sheet.shape(color, x - 0.9 * depth, y + 1, x, y - 3.5 * depth, x + 0.9 * depth, y + 1)
    return sheet


def backgrounds():
    landscape("#16233a", "#6b5d72", "#16202e", 1, water=True).save("Background/lobby_harbour.jpg")
    landscape("#1b3040", "#6d7d5c", "#14261f", 2).save("Background/lobby_orchard.jpg")
    landscape("#0f1428", "#3d3c6e", "#10121f", 3).save("Background/lobby_observatory.jpg")
    landscape("#1d2b3f", "#5d7590", "#44586e", 4).save("Background/lobby_snow.jpg")


# The story dialogues.

def lamp(sheet, x, foot, height, lit=True):
    top, size = foot - height, height / 14
    sheet.line(INK, size / 2, x, foot, x, top)
    sheet.box(GOLD if lit else dark(STEEL, 0.6), x - size, top - 2.4 * size, x + size, top, size / 3)
    sheet.shape(INK, x - 1.5 * size, top - 2.3 * size, x, top - 3.6 * size, x + 1.5 * size, top - 2.3 * size)


def dialogues():
    road = landscape("#0f1428", "#45426a", "#141a26", 5)
    road.shape("#34364a", 78, 72, 82, 72, 112, 90, 48, 90)
    for x, foot, height, lit in ((60, 76, 14, False), (104, 78, 18, False), (22, 86, 34, True), (140, 88, 38, True)):
        lamp(road, x, foot, height, lit)
    road.save("Dialog/Road_Night.jpg")

    gate = landscape("#1a2238", "#7a5a5c", "#1a1e2a", 6)
    for x in (58, 102):
        gate.box("#3a4152", x - 4, 34, x + 4, 90)
    gate.arc("#3a4152", 80, 36, 26, 8, 180, 360)
    for x in (70, 90):
        lamp(gate, x, 72, 26, lit=False)
    gate.save("Dialog/Lantern_Gate.jpg")

    landscape("#3c5d80", "#c9a27c", "#2c4a36", 7).save("Dialog/Hill_Morning.jpg")
    landscape("#3b4856", "#7f8b94", "#3c4854", 8, water=True).save("Dialog/Harbour_Fog.jpg")
    landscape("#22334c", "#7088a4", "#8497ad", 9).save("Dialog/Snow_Court.jpg")

    stairs = Sheet((960, 540), (0, 0, 160), "#1b2230")
    stairs.box("#3d5273", 22, 14, 36, 42, 6)
    for step in range(12):
        stairs.box(mix("#3b4556", "#202838", step / 12), 28 + 11 * step, 84 - 6 * step, 160, 90 - 6 * step)
    stairs.save("Dialog/Cold_Stairs.jpg")

    player = Sheet((256, 256))
    player.disc("#4a5c70", 50, 50, 49.5)
    player.disc("#232e3a", 50, 50, 47.5)
    player.pen.pieslice(player.points((2.5, 2.5, 97.5, 97.5)), 45, 135, BLUE)
    player.disc(BLUE, 50, 43, 23, 26)  # the hood
    player.disc(dark(BLUE, 0.6), 50, 46, 15, 17)
    player.disc(GOLD, 50, 77, 4)
    player.save("Dialog/Player.png")

    wick = Sheet((240, 240))
    wick.disc("#4a5c70", 50, 50, 49.5)
    wick.disc("#232e3a", 50, 50, 47.5)
    wick.line(PAPER, 5, 30, 80, 44, 76, 52, 66, 50, 50)
    wick.disc("#ee8a4c", 50, 41, 11)
    wick.shape("#ee8a4c", 50, 14, 59.5, 35.5, 40.5, 35.5)
    wick.disc(GOLD, 50, 43, 5, 7)
    wick.save("Dialog/Wick.png")


if __name__ == "__main__":
    heroes()
    items()
    backgrounds()
    dialogues()
