"""Heroes and their portraits, in a drawing of 100 by 120."""
from . import GOLD, HERO_COLORS, INK, PAPER, STEEL, WOOD, Sheet, dark, light, mix, rows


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


def palette(hero, look=0):
    """The colours of skin, hair and clothes."""
    number = hero["ID"] % 100
    skin = ["#f0cfb2", "#c99570", "#e6b996", "#8f6446"][number % 4]
    hair = ["#d9dde6", "#a9542f", "#2f2c3a", "#dcb56a", "#5d4030"][number % 5]
    color = HERO_COLORS[hero["Color"]]
    return skin, hair, {0: color, 1: mix(color, "#e39a3c", 0.6), 2: mix(color, "#2fa5a0", 0.7)}.get(look, dark(color, 0.4))


def figure(sheet, hero, look=0, armed=True):
    number = hero["ID"] % 100
    skin, hair, color = palette(hero, look)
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


def make():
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
    for number, color in {101: "#6f849b", 102: STEEL, 103: GOLD, 104: "#55a070"}.items():
        sheet = Sheet((128, 128))
        sheet.box(color, 0, 0, 99.7, 99.7, 8)
        sheet.box((0, 0, 0, 0), 6, 6, 93.7, 93.7, 4)
        if number > 101:
            sheet.star(color, 50, 89, 11)
        sheet.save(f"ProfileIcon/frame_{number}.png")
