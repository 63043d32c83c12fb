"""The adventure: its hub, the chapters' maps, their rulers and chests. Scenes are drawings of 160 by 90."""
import math
import random

from . import BLUE, GOLD, GREEN, INK, PAPER, RED, STEEL, VIOLET, WOOD, Sheet, dark, light, mix, rows
from .backgrounds import landscape
from .items import icon

LANDS = {"1": ("#2c4636", "#35566b"), "2": ("#4d4a3a", "#24466a"), "3": ("#4a5a6e", "#2b3c58"),
         "4": ("#4d3a30", "#6a3524"), "5": ("#2f2b4a", "#1b1a33"), "hard_1": ("#3b2830", "#201a28")}
RULERS = [WOOD, BLUE, RED, VIOLET, GREEN, STEEL, GOLD]


def small(sheet, width=640):
    sheet.size = (width, width * sheet.size[1] // sheet.size[0])
    return sheet


def land_map(ground, water, seed):
    """A country seen from above: a river, woods and hills."""
    sheet, chance = Sheet((960, 540), (0, 0, 160), ground), random.Random(seed)
    for _ in range(40):
        sheet.disc(mix(ground, chance.choice(["#ffffff", "#000000"]), 0.035), chance.uniform(0, 160),
                   chance.uniform(0, 90), chance.uniform(8, 22), chance.uniform(4, 9))
    phase, start = chance.uniform(0, 6), chance.uniform(40, 110)
    river = [number for y in range(-2, 94, 2) for number in (start + 9 * math.sin(y / 11 + phase) + y / 4, y)]
    sheet.line(light(ground, 0.08), 7, *river)
    sheet.line(water, 4.5, *river)
    for y, x in sorted((chance.uniform(2, 92), chance.uniform(0, 160)) for _ in range(150)):
        if abs(x - start - y / 4) < 14:
            continue
        if chance.random() < 0.15:
            sheet.shape(light(ground, 0.1), x - 5, y, x, y - 5, x + 5, y)
            sheet.shape(dark(ground, 0.12), x + 1, y, x, y - 5, x + 5, y)
        else:
            sheet.shape(dark(ground, 0.25), x - 1.1, y, x, y - 3.4, x + 1.1, y)
    return sheet


def tower(sheet, color, x, foot, width, height):
    sheet.box(color, x - width / 2, foot - height, x + width / 2, foot)
    sheet.shape(dark(color), x - width * 0.7, foot - height, x, foot - height - width, x + width * 0.7, foot - height)
    for y in range(round(foot - height + 4), round(foot - 4), 8):
        sheet.box(GOLD, x - 1, y, x + 1, y + 3.5, 1)


def ruler(color, number):
    sheet, skin = Sheet((320, 320)), ["#c9b8a4", "#9fb4c4", "#c99570", "#b9a8d0"][number % 4]
    sheet.shape(dark(color, 0.35), 30, 54, 70, 54, 92, 100, 8, 100)
    sheet.shape(color, 40, 54, 60, 54, 66, 100, 34, 100)
    sheet.shape(light(color, 0.6), 24, 62, 34, 50, 66, 50, 76, 62, 50, 72)
    sheet.disc(skin, 50, 38, 15, 17)
    sheet.shape(dark(color, 0.55), 36, 43, 50, 48, 64, 43, 58, 58 + number % 3 * 3, 42, 58 + number % 3 * 3)
    for side in (-1, 1):
        sheet.disc(INK, 50 + 6 * side, 37, 1.8)
        sheet.line(INK, 1.2, 50 + 3 * side, 34.5, 50 + 10 * side, 32)
    tips = 3 + number % 3
    crown = [number for i in range(2 * tips - 1) for number in (32 + 18 * i / (tips - 1), 20 if i % 2 else 8)]
    sheet.shape(GOLD, 35, 29, *crown, 65, 29)
    sheet.disc(color, 50, 24, 2.4)
    return sheet


def hub():
    story = landscape("#1b3040", "#8a8a5c", "#14261f", 2)
    story.shape("#8d8266", 79, 64, 81, 64, 96, 90, 66, 90)
    for x, y, size in ((70, 80, 1), (88, 72, 0.65), (76, 66, 0.4)):
        story.line(INK, size, x, y, x, y - 18 * size)
        story.disc(GOLD, x, y - 19 * size, 2.6 * size)
    side = landscape("#16233a", "#7b5d82", "#16202e", 1, water=True)
    side.shape(dark(WOOD), 66, 70, 94, 70, 89, 76, 71, 76)
    side.shape(PAPER, 80, 44, 80, 68, 93, 68)
    side.shape(RED, 78, 49, 78, 68, 68, 68)
    college = landscape("#1d2b3f", "#5d7590", "#1c2a38", 4)
    for x, width, height in ((68, 11, 22), (92, 11, 22), (80, 14, 34)):
        tower(college, "#56657d", x, 76, width, height)
    return {"Story": story, "SideStory": side, "Academy": college, "Locked": landscape("#161b22", "#2b333d", "#14181e", 3)}


def make():
    for name, rim, face in (("Star", dark(GOLD, 0.45), "#f6dc72"), ("StarPlace", "#7d8c9e", "#27323f")):
        star = Sheet((96, 96))
        star.star(rim, 50, 54, 50, inner=0.52)
        star.star(face, 50, 54, 41, inner=0.5)
        star.save(f"pve/{name}.png")
    icon("book", BLUE).save("pve/Lesson.png")
    icon("chest", "#c98a3c").save("pve/Chest.png")
    opened = Sheet((128, 128))
    opened.box(dark(WOOD, 0.45), 16, 14, 84, 50, 9)
    opened.box(WOOD, 12, 46, 88, 82, 6)
    opened.box(INK, 17, 44, 83, 53, 3)
    opened.save("pve/ChestOpen.png")
    for name, sheet in hub().items():
        sheet.save(f"pve/HubBg_{name}.jpg")
    for seed, (page, colors) in enumerate(LANDS.items()):
        land_map(*colors, seed).save(f"pve/Map_{page}.jpg")
    for number in {book["BelongTo"] for book in rows("BookInfo")}:
        color = RULERS[number - 1]
        ruler(color, number).save(f"AdvLevelKingPic/King_{number}.png")
        small(landscape(dark(color, 0.8), dark(color, 0.4), "#141a26", number), 480).save(
            f"AdvLevelKingPic/KingBg_{number}.jpg")
    for number, towers in enumerate(([(20, 10, 18)], [(10, 9, 14), (30, 9, 14), (20, 12, 24)]), 1):
        fort = Sheet((128, 128), (0, 0, 40))
        for x, width, height in towers:
            tower(fort, light(WOOD if number == 1 else RED, 0.15), x, 38, width, height)
        fort.save(f"LevelMapIcon/{number}.png")
