"""Matches between players: the tiles of the hub, the timed modes, and the ladder with a look for each week."""
from . import BLUE, GOLD, GREEN, PAPER, RED, STEEL, VIOLET, WOOD, Sheet, dark, light, mix
from .adventure import ruler, small, tower
from .adventure_modes import dusk, lay
from .backgrounds import landscape
from .items import icon
from .results import TIER_COLORS, badge, write

THEMES = [RED, GREEN, BLUE, STEEL, VIOLET, GOLD, "#3f9aa5", "#c0628c", "#7f9f4a", "#b0724a", "#5a6fd0"]


def swords(sheet, x, y, size):
    for side in (-1, 1):
        tip, grip = (x + side * size, y - size), (x - side * size * 0.8, y + size * 0.8)
        sheet.line(STEEL, size / 9, *tip, *grip)
        sheet.line(WOOD, size / 7, *grip, grip[0] - side * size * 0.22, grip[1] + size * 0.22)
        sheet.line(GOLD, size / 8, grip[0] - side * size * 0.12, grip[1] - size * 0.22, grip[0] + side * size * 0.2,
                   grip[1] + size * 0.12)


def scales(sheet, x, y, size):
    sheet.line(GOLD, size / 14, x, y - size, x, y + size * 0.8)
    sheet.line(GOLD, size / 14, x - size, y - size * 0.7, x + size, y - size * 0.7)
    sheet.box(GOLD, x - size * 0.4, y + size * 0.75, x + size * 0.4, y + size * 0.9, size / 20)
    for side in (-1, 1):
        pan = x + side * size
        sheet.line(STEEL, size / 40, pan, y - size * 0.7, pan - size * 0.35, y + size * 0.1)
        sheet.line(STEEL, size / 40, pan, y - size * 0.7, pan + size * 0.35, y + size * 0.1)
        sheet.shape(GOLD, pan - size * 0.42, y + size * 0.1, pan + size * 0.42, y + size * 0.1, pan + size * 0.2, y + size * 0.3,
                    pan - size * 0.2, y + size * 0.3)


def gate(sheet, x, foot, size, color):
    """The round wall of an arena, with its doors."""
    for storey, width in enumerate((size * 1.5, size * 1.3)):
        top = foot - size * (0.45 + 0.4 * storey)
        sheet.box(dark(color, 0.15 + 0.15 * storey), x - width, top, x + width, top + size * 0.46, size / 20)
        for door in range(-3, 4):
            middle = x + door * width * 0.27
            sheet.box("#141a26", middle - size * 0.09, top + size * 0.14, middle + size * 0.09, top + size * 0.46, size * 0.09)
    for side in (-1, 1):
        sheet.line(STEEL, 0.6, x + side * size, foot - size * 0.85, x + side * size, foot - size * 1.35)
        sheet.shape(RED, x + side * size, foot - size * 1.35, x + side * size + size * 0.3, foot - size * 1.24, x + side * size,
                    foot - size * 1.13)


def make_hub():
    fast = dusk(GREEN, 1)
    swords(fast, 112, 40, 24)
    ladder = dusk(GOLD, 2)
    for place, step in enumerate((14, 8, 2)):
        lay(ladder, badge(TIER_COLORS[step // 3], step // 3, 3 - step % 3), (112, 86, 138)[place], (38, 48, 50)[place], (44, 28, 26)[place])
    challenge = dusk(RED, 4)
    tower(challenge, "#56657d", 88, 84, 13, 42)
    tower(challenge, "#4b596f", 136, 84, 13, 42)
    lay(challenge, ruler(RED, 2), 112, 50, 46)
    timed = dusk(VIOLET, 5)
    lay(timed, icon("glass", VIOLET), 112, 42, 54)
    for name, sheet in {"Fast": fast, "Ranked": ladder, "Challenge": challenge, "Timed": timed}.items():
        small(sheet, 800).save(f"PVP/{name}.jpg")


def make_timed():
    balance, arena, brawl = dusk(BLUE, 6), dusk(GOLD, 7), dusk(RED, 8)
    scales(balance, 80, 36, 22)
    gate(arena, 80, 66, 26, WOOD)
    swords(brawl, 80, 34, 20)
    for place, look in enumerate(("Balance", "Arena", "Brawl")):
        small((balance, arena, brawl)[place], 800).save(f"PVPTimeLimit/Timed_{look}.png")
        plate((BLUE, GOLD, RED)[place]).save(f"PVPTimeLimit/TimedEnter_{look}.png")


def plate(color):
    sheet = Sheet((420, 110))
    sheet.box(light(color, 0.2), 0, 0, 100, 26.2, 3)
    sheet.box(dark(color, 0.35), 0.8, 0.8, 99.2, 25.4, 2.4)
    return sheet


def match_button(color, edge):
    sheet = Sheet((480, 180))
    sheet.shape(edge, 6, 0, 94, 0, 100, 18.75, 94, 37.5, 6, 37.5, 0, 18.75)
    sheet.shape(color, 6.8, 1.4, 93.2, 1.4, 98.6, 18.75, 93.2, 36.1, 6.8, 36.1, 1.4, 18.75)
    return sheet


def make_ladder():
    for number, color in enumerate(THEMES, 1):
        name = f"{number:02}"
        scene = landscape(dark(color, 0.8), dark(color, 0.3), "#141a26", number)
        lay(scene, badge(mix(color, PAPER, 0.2), 4, 0), 84, 40, 46)
        small(scene, 800).save(f"PVPRankImage/RankBg_{name}.png")
        match_button(dark(color, 0.3), light(color, 0.4)).save(f"PVPRankImage/RankOpen_{name}.png")
        match_button("#39424f", "#5b6675").save(f"PVPRankImage/RankLock_{name}.png")
        match_button(dark(color, 0.1), "#ffffff").save(f"PVPRankImage/RankLock_{name}_pressed.png")
        match_button(dark(color, 0.6), dark(color, 0.3)).save(f"PVPRankImage/ChampionPoint_{number}.png")


def make_practice():
    hall = dusk(WOOD, 9)
    for x in (24, 136):
        hall.box(dark(WOOD, 0.35), x - 1.5, 40, x + 1.5, 84)
        hall.disc(dark(GOLD, 0.2), x, 32, 9, 11)
        hall.disc(RED, x, 32, 5, 6)
    small(hall, 800).save("ManMachine/practice_mode_poster.png")
    for look, words, color in (("Easy", "Beginners", GREEN), ("Hard", "Masters", RED)):
        sheet = Sheet((270, 64))
        write(sheet, words, 50, 12, 15, light(color))
        sheet.save(f"ManMachine/Practice_{look}.png")


def make_empty_place():
    """Stands in a frame that is turned by an eighth, and is turned back."""
    sheet = Sheet((200, 200))
    sheet.disc("#5b6675", 50, 36, 13)
    sheet.box("#5b6675", 28, 54, 72, 78, 16)
    sheet.image = sheet.image.rotate(45)
    sheet.save("PVP/Nobody.png")


def make():
    make_empty_place()
    make_hub()
    make_timed()
    make_ladder()
    make_practice()
