"""The daily modes, the towers, the side stories and the multiple-team event. Scenes are drawings of 160 by 90."""
from . import BLUE, GOLD, GREEN, HERO_COLORS, INK, PAPER, RED, STEEL, VIOLET, WOOD, Sheet, dark, light, mix, rows
from .adventure import RULERS, land_map, ruler, small, tower
from .backgrounds import landscape
from .heroes import figure
from .items import icon

PINK = "#e58fb0"
# Of a digit: the corners of a box of 2 by 3, joined in this order.
DIGITS = ["00 10 12 02 00", "10 12", "00 10 11 01 02 12", "00 10 11 01 11 12 02", "00 01 11 10 12", "10 00 01 11 12 02",
          "10 00 02 12 11 01", "00 10 12", "01 00 10 12 02 01 11", "11 01 00 10 12 02"]


def dusk(color, seed):
    return landscape(dark(color, 0.82), dark(color, 0.45), "#141a26", seed)


def lay(sheet, other, x, y, width):
    """Puts another drawing on it, with its middle there."""
    side = round(width * sheet.unit)
    picture = other.image.resize((side, side * other.size[1] // other.size[0]))
    (middle_x, middle_y), = sheet.points((x, y))
    sheet.image.alpha_composite(picture, (round(middle_x - side / 2), round(middle_y - picture.height / 2)))
    return sheet


def cake(layers):
    sheet = Sheet((192, 192))
    sheet.box(STEEL, 6, 84, 94, 90, 3)
    for layer in range(layers):
        reach, top = 38 - 9 * layer, 64 - 20 * layer
        sheet.box([WOOD, GOLD, PINK][layers - 1], 50 - reach, top, 50 + reach, top + 20, 3)
        sheet.box(PAPER, 49 - reach, top, 51 + reach, top + 7, 3.5)
    sheet.disc(RED, 50, 79 - 20 * layers, 6)
    return sheet


def claw_arm():
    sheet = Sheet((110, 165))
    sheet.line(STEEL, 11, 90, 9, 14, 66, 40, 138)
    sheet.disc(dark(STEEL), 14, 66, 9)
    return sheet


def doll(hero):
    sheet = Sheet((150, 200), (5, -2, 93))
    figure(sheet, hero)
    return sheet


def daily_tiles():
    gold = dusk(GOLD, 1)
    for x, y in ((62, 56), (98, 56), (80, 60), (71, 42), (89, 42), (80, 27)):
        lay(gold, icon("coin", GOLD), x, y, 27)
    claw = dusk(PINK, 2)
    claw.line(STEEL, 1.2, 80, 0, 80, 22)
    for side in (-1, 1):
        claw.line(STEEL, 2.4, 80, 22, 80 + 17 * side, 34, 80 + 11 * side, 50)
    claw.disc(GOLD, 80, 22, 4.5)
    lay(claw, doll(rows("HeroInfo")[0]), 80, 51, 30)
    timed = dusk(BLUE, 4)
    tower(timed, "#56657d", 80, 80, 15, 54)
    abyss = dusk(VIOLET, 3)
    for ring in range(7):
        abyss.disc(mix(VIOLET, "#05060c", 0.2 + ring * 0.13), 80, 46 + ring, 44 - 5.5 * ring, 22 - 2.8 * ring)
    return [gold, claw, lay(dusk(RED, 5), ruler(RED, 3), 80, 54, 72), timed, abyss, lay(dusk(WOOD, 6), cake(3), 80, 42, 56)]


def vignette(color, seed, thing):
    """A square scene with one thing in it."""
    sheet = Sheet((208, 208))
    sheet.image.paste(dusk(color, seed).image.crop((630, 0, 2250, 1620)).resize(sheet.image.size))
    return lay(sheet, thing, 50, 54, 62)


def make_daily():
    small(landscape("#121820", "#222c38", "#10151c", 2)).save("pve/DailyBackground.jpg")
    for number, sheet in enumerate(daily_tiles(), 1):
        small(sheet, 720).save(f"pve/Daily_{number}.jpg")
    icon("glass", BLUE).save("pve/DailyTag_4.png")
    for number, color in enumerate((GREEN, RED, BLUE, WOOD, VIOLET, STEEL, GOLD), 1):
        king = ruler(color, number)
        king.size = (560, 560)
        king.save(f"pve/King_{number}.png")
    for number in range(1, 4):
        cake(number).save(f"DifficultIcon/Cake_{number}.png")
        title = Sheet((144, 48), (0, 0, 150))
        for place in range(3):
            title.star(PINK if place < number else "#4a5c70", 25 + 50 * place, 27, 23)
        title.save(f"DifficultIcon/Cake_Title{number}.png")

    heroes = {hero["ID"]: hero for hero in rows("HeroInfo")}
    for hero in heroes.values():
        doll(hero).save(f"GardenIcon/QverHero/{hero['Name']}.png")
    for name, number in {row["PictureID"]: row["HeroID"] for row in rows("InfiniteInfo") if row["Type"] == 0}.items():
        sheet = Sheet((480, 400), (5, 0, 90), dark(HERO_COLORS[heroes[number]["Color"]], 0.75))
        for ring in range(5):
            sheet.disc(dark(HERO_COLORS[heroes[number]["Color"]], 0.7 - 0.05 * ring), 50, 34, 46 - 7 * ring)
        figure(sheet, heroes[number])
        sheet.save(f"AbyssHeroIcon/pic_abyss_{name}.jpg")
    small(dusk(INK, 3), 480).save("AbyssHeroIcon/pic_abyss_lost.jpg")

    claw_arm().save("pve/ClawArm.png")
    placard = Sheet((150, 200))
    placard.box(PAPER, 6, 6, 94, 128, 10)
    placard.box(RED, 11, 11, 89, 123, 7)
    placard.star(GOLD, 50, 67, 28)
    placard.save("pve/Placard.png")


def make_towers():
    for number, color in enumerate((BLUE, VIOLET), 1):
        sheet = dusk(color, number)
        sheet.box(dark(color, 0.72), 6, 0, 92, 90)
        for row in range(15):
            for x in range(7 + row % 2 * 6, 86, 12):
                sheet.box(dark(color, 0.68), x, row * 6 + 0.4, min(x + 11.2, 91), row * 6 + 5.6, 0.6)
        sheet.save(f"TowerLevelImage/Tower_{number}.jpg")
    for digit, corners in enumerate(DIGITS):
        sheet = Sheet((40, 60))
        sheet.line(PAPER, 19, *(number for x, y in corners.split() for number in (22 + 56 * int(x), 20 + 55 * int(y))))
        sheet.save(f"TowerStarNum/{digit}.png")


def make_stories():
    land_map("#2a3346", "#1d4a66", 9).save("pve/Map_side.jpg")
    goal = Sheet((96, 96))
    for color, inset in ((INK, 0), (GOLD, 5)):
        goal.shape(color, 8 + inset, 92 - inset, 22 + inset / 2, 22 + 2 * inset, 38, 38 + inset, 68, 8 + inset,
                   92 - inset, 32, 62 - inset, 62, 78 - 2 * inset, 78 - inset / 2)
    goal.save("pve/Goal.png")
    things = [("key", GOLD), ("flask", GOLD), ("star", GOLD), ("drop", BLUE), ("ring", STEEL), ("chest", WOOD), ("book", VIOLET)]
    for number, point in enumerate(row for row in rows("SideStoryLevelInfo") if row["PointType"] == 1):
        vignette(RULERS[point["StoryID"] - 1], number, icon(*things[number % len(things)])).save(
            f"BranchLine/{point['BgPic']}.png")


def make_team_event():
    small(landscape("#141f2e", "#3f5268", "#28374a", 4)).save("MultipleTeam/northern_road.png")
    for number, thing in enumerate((("boot", WOOD), ("coat", RED), ("medal", GOLD), ("glove", STEEL), ("gem", BLUE)), 1):
        vignette(BLUE, number, icon(*thing)).save(f"MultipleTeam/road_{number}.png")


def make():
    make_daily()
    make_towers()
    make_stories()
    make_team_event()
