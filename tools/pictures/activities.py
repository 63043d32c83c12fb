"""The activities: their panels, the jigsaw, the capsule machine, the returning player's screens, and what advertises
them in the lobby."""
import random

from . import BLUE, CONTENT, GOLD, GREEN, INK, PAPER, RED, STEEL, VIOLET, WOOD, Sheet, dark, light, rows, save_small
from .adventure import tower
from .adventure_modes import PINK, doll, dusk, lay
from .battlefields import digit
from .items import icon

EGG_COLORS = {1: BLUE, 2: VIOLET, 3: GOLD}


def save_flat(sheet, path):
    save_small(sheet.image.resize(sheet.size, 4), CONTENT / "UI" / path)


def hero(number):
    return doll(rows("HeroInfo")[number])


def tea():
    sheet = Sheet((200, 200))
    sheet.disc(STEEL, 48, 84, 40, 6)
    sheet.arc(PAPER, 76, 58, 14, 5)
    sheet.box(PAPER, 20, 42, 74, 82, 15)
    sheet.box(PAPER, 20, 42, 74, 60)
    sheet.disc(GREEN, 47, 42, 27, 5)
    for x in (36, 47, 58):
        sheet.line(light(STEEL), 2.4, x, 32, x - 3, 25, x + 2, 18, x - 1, 11)
    return sheet


def tick():
    sheet = Sheet((96, 96))
    sheet.disc(GREEN, 50, 50, 44)
    sheet.line(PAPER, 11, 29, 52, 44, 67, 72, 35)
    return sheet


def egg(color):
    sheet = Sheet((256, 256))
    sheet.disc(PAPER, 50, 50, 46)
    sheet.pen.pieslice(sheet.points((4, 4, 96, 96)), 180, 360, color)
    sheet.box(dark(color), 3, 47, 97, 53, 2)
    sheet.disc(light(color, 0.6), 33, 24, 9, 6)
    return sheet


def lantern():
    sheet = Sheet((128, 128))
    sheet.line(GOLD, 2, 50, 2, 50, 97)
    sheet.disc(RED, 50, 48, 34, 30)
    sheet.disc(light(RED, 0.2), 50, 48, 17, 30)
    for top in (14, 75):
        sheet.box(GOLD, 36, top, 64, top + 7, 2)
    return sheet


def backdrop(color, seed):
    """A wide strip of a landscape, for a panel's header."""
    sheet = Sheet((800, 120))
    sheet.image.paste(dusk(color, seed).image.crop((0, 780, 2880, 1212)).resize(sheet.image.size))
    return sheet


def poster(color, seed, *things):
    """A landscape with things side by side in its upper half."""
    sheet = dusk(color, seed)
    for place, thing in enumerate(things):
        lay(sheet, thing, 80 + 34 * (place - (len(things) - 1) / 2), 30, 30)
    sheet.size = (800, 450)
    return sheet


def make_panels():
    for number, color in {1: BLUE, 2: GREEN, 3: RED, 4: GOLD, 5: VIOLET, 6: PINK, 7: "#7fd0f0", 9: WOOD, 42: GREEN,
                          51: GOLD, 52: WOOD, 54: BLUE}.items():
        save_flat(backdrop(color, number), f"Activity/activity_{number}.png")
    posters = {
        31: (BLUE, icon("book", BLUE), icon("star", GOLD), icon("book", RED)),
        32: (PINK, hero(0), icon("coin", STEEL), hero(2)),
        33: (GREEN, icon("medal", STEEL), icon("medal", GOLD), icon("medal", WOOD)),
        34: (VIOLET, egg(BLUE), egg(GOLD), egg(VIOLET)),
        35: (RED, lantern(), lantern(), lantern()),
        36: (GOLD, icon("ticket", RED), icon("chest", RED), icon("gem", "#7fd0f0")),
        37: (STEEL, hero(1), hero(3), hero(4), hero(5)),
        41: (WOOD, hero(2), icon("medal", GOLD), hero(6)),
    }
    for number, (color, *things) in posters.items():
        save_flat(poster(color, number % 9, *things), f"Activity/activity_{number}.png")
    tea().save("Activity/tea.png")
    tick().save("Activity/taken.png")
    for state, sheet in enumerate((icon("gem", dark(STEEL, 0.6)), icon("gem", "#7fd0f0"), tick())):
        sheet.save(f"RebackActivity/btn_recall_diamond_{state}.png")


def make_jigsaw():
    scene = dusk("#ee8a4c", 2)
    tower(scene, "#56657d", 106, 72, 13, 44)
    lay(scene, hero(0), 70, 58, 44)
    picture = Sheet((690, 690))
    picture.image.paste(scene.image.crop((630, 0, 2250, 1620)).resize(picture.image.size))
    picture.save("Jigsaw/jigsaw_1.jpg")
    ground = dusk(BLUE, 20)
    ground.size = (640, 360)
    ground.save("Jigsaw/jigsaw_bg.jpg")


def machine():
    """A glass dome on a box with a slot for coins and a door. The screen puts the capsules in."""
    sheet = Sheet((560, 776))
    sheet.disc(dark(RED, 0.2), 50, 38, 38)
    sheet.disc("#1b2740", 50, 38, 35)
    sheet.arc(light(STEEL), 50, 38, 35, 1.2)
    sheet.line("#ffffff", 3, 26, 24, 34, 15)
    sheet.box(dark(RED, 0.35), 8, 66, 92, 138, 6)
    sheet.box(RED, 11, 66, 89, 135, 5)
    sheet.box(GOLD, 4, 63, 96, 71, 4)
    sheet.box(INK, 30, 84 - 11, 70, 84 + 5, 3)
    sheet.box(dark(RED, 0.55), 29, 87.5, 71, 125.5, 4)
    sheet.disc(GOLD, 81.5, 86, 7)
    sheet.box(INK, 80.5, 81, 82.5, 91, 1)
    sheet.disc(GOLD, 81.5, 106, 7)
    sheet.box(dark(GOLD), 75, 104.5, 88, 107.5, 1)
    return sheet


def door():
    sheet = Sheet((210, 210))
    sheet.box(STEEL, 0, 0, 100, 100, 6)
    sheet.box(light(STEEL), 8, 8, 92, 92, 5)
    sheet.box(STEEL, 14, 14, 86, 86, 4)
    sheet.star(GOLD, 50, 52, 22)
    return sheet


def make_capsules():
    for kind, color in EGG_COLORS.items():
        egg(color).save(f"Gacha/egg_{kind}.png")
    for number in range(10):
        digit(number).save(f"Gacha/pic_event_gashapon_{number}.png")
    machine().save("Gacha/machine.png")
    door().save("Gacha/door.png")
    hall = dusk(VIOLET, 6)
    hall.size = (960, 540)
    hall.save("Gacha/hall.jpg")


def portrait(color, seed, thing, width=62):
    """A high picture of one thing before a landscape."""
    scene, sheet = dusk(color, seed), Sheet((504, 700))
    sheet.image.paste(scene.image.crop((0, 0, 1166, 1620)).resize(sheet.image.size))
    return lay(sheet, thing, 50, 66, width)


def make_returning():
    for number, look in enumerate([(BLUE, 4, hero(1), 84), (VIOLET, 5, egg(GOLD)), (RED, 6, lantern())], 1):
        portrait(*look).save(f"Reback/btn_huiguihuodong_system_{number}.png")


def cover():
    """Silver that can be scratched off."""
    sheet = Sheet((74, 102))
    sheet.box("#aab6c2", 0, 0, 100, 138)
    for stripe in range(-140, 100, 24):
        sheet.shape("#b9c4cf", stripe, 138, stripe + 12, 138, stripe + 150, 0, stripe + 138, 0)
    for y in (30, 108):
        sheet.star("#95a3b1", 50, y, 20, 4)
    return sheet


def make_promotions():
    """The lobby's banners and entrances, and the promotions at login."""
    tall = {"summon": (BLUE, 7, hero(0), hero(1), hero(2)), "shop": (GOLD, 3, icon("gem", "#7fd0f0"), icon("ticket", RED), icon("chest", WOOD)),
            "festival": (RED, 4, lantern(), lantern(), lantern()), "arena": (GREEN, 5, hero(3), icon("medal", GOLD), hero(5))}
    for name, (color, seed, *things) in tall.items():
        sheet = dusk(color, seed)
        for place, thing in enumerate(things):
            lay(sheet, thing, 80 + 46 * (place - 1), 45, 40)
        banner = Sheet((760, 380))
        banner.image.paste(sheet.image.crop((0, 90, 2880, 1530)).resize(banner.image.size))
        save_flat(banner, f"Banner/banner_{name}.png")
    adverts = {"first_recharge": (GOLD, 2, icon("ticket", RED), hero(2), icon("gem", "#7fd0f0")),
               "festival": (RED, 4, lantern(), hero(0), lantern()), "capsules": (VIOLET, 6, egg(BLUE), egg(GOLD), egg(VIOLET))}
    for name, look in adverts.items():
        save_flat(poster(*look), f"Advtisement/ad_{name}.png")
    for number, (color, thing) in enumerate([(BLUE, icon("star", GOLD)), (VIOLET, egg(GOLD)), (WOOD, icon("glass", GOLD))], 1):
        sheet = Sheet((128, 128))
        sheet.disc(GOLD, 50, 50, 49)
        sheet.disc(dark(color, 0.4), 50, 50, 45)
        lay(sheet, thing, 50, 50, 58).save(f"ActivityEnter/{number}.png")


def code():
    """Looks like a code that a phone can read."""
    sheet, chance, size = Sheet((360, 360), (0, 0, 29), ground=PAPER), random.Random(2), 25
    for x in range(size):
        for y in range(size):
            if chance.random() < 0.5:
                sheet.box(INK, x + 2, y + 2, x + 3, y + 3)
    for x, y in ((0, 0), (size - 7, 0), (0, size - 7)):
        for inset, color in enumerate((INK, PAPER, INK)):
            sheet.box(color, x + 2 + inset, y + 2 + inset, x + 9 - inset, y + 9 - inset)
    return sheet


def make():
    make_panels()
    make_jigsaw()
    make_capsules()
    make_returning()
    make_promotions()
    code().save("Invitation/code.png")
    lantern().save("Wishes/lantern.png")
    cover().save("Wishes/cover.png")
