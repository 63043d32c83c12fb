"""What the result screens show: stars, the tower, the digits of a new level with their rays, the ladder's badges,
and the endless mode's blessings and stairs."""
import math

from PIL import ImageFont

from . import GOLD, INK, PAPER, RED, STEEL, Sheet, dark, light, mix, rows
from .cards import draw

TIER_COLORS = [STEEL, "#d98a55", RED, GOLD, "#6fb4e8"]


def write(sheet, words, x, y, height, color):
    font = ImageFont.truetype("DejaVuSans-Bold.ttf", round(height * sheet.unit))
    sheet.pen.text(sheet.points((x, y))[0], words, color, font, anchor="mm", stroke_width=round(height * sheet.unit / 16),
                   stroke_fill=dark(INK, 0.5))


def badge(color, group, step):
    """A shield with a flame that grows with the group, and one star for each step within it."""
    sheet = Sheet((160, 160))
    for side in (-1, 1) if group >= 2 else ():
        for feather in range(group - 1):
            y = 22 + 13 * feather
            sheet.shape(light(color, 0.1), 50 + 30 * side, y + 2, 50 + (50 - 4 * feather) * side, y - 6, 50 + 30 * side, y + 16)
    sheet.shape(color, 50, 4, 84, 16, 82, 62, 50, 96, 18, 62, 16, 16)
    sheet.shape(dark(color, 0.72), 50, 11, 78, 21, 76, 60, 50, 87, 24, 60, 22, 21)
    for size, tint in ((9 + 1.6 * group, color), (4.5 + group, PAPER)):
        sheet.disc(tint, 50, 60 - size, size)
        sheet.shape(tint, 50 - size * 0.87, 60 - size * 1.5, 50, 60 - size * 2.9, 50 + size * 0.87, 60 - size * 1.5)
    for star in range(step):
        sheet.star(GOLD, 50 + 12 * (star - (step - 1) / 2), 69, 6)
    return sheet


def tower():
    sheet = Sheet((96, 96))
    sheet.shape(STEEL, 32, 30, 68, 30, 74, 96, 26, 96)
    sheet.box(light(STEEL), 24, 16, 76, 34, 2)
    for left in (24, 44, 64):
        sheet.box(light(STEEL), left, 6, left + 12, 20, 1)
    sheet.box(GOLD, 45, 42, 55, 58, 5)
    sheet.box(INK, 41, 72, 59, 104, 9)
    return sheet


def stairs():
    """Shown while the next bout loads: steps that lead down to a light."""
    sheet = Sheet((640, 360), ground=dark(INK, 0.6))
    for depth in range(9):
        half, top = 44 * 0.8 ** depth, 4 + 22 * (1 - 0.8 ** depth)
        sheet.box(mix(dark(INK), GOLD, 0.012 * depth ** 2), 50 - half, top, 50 + half, 34 + half * 0.7, half * 0.3)
    return sheet


def rays():
    sheet = Sheet((256, 256))
    for ray in range(12):
        ends = [(50 + 50 * math.sin(angle), 50 + 50 * math.cos(angle))
                for angle in (math.tau * ray / 12, math.tau * (ray + 0.45) / 12)]
        sheet.shape(GOLD + "28", 50, 50, *ends[0], *ends[1])
    sheet.disc(GOLD + "38", 50, 50, 24)
    return sheet


def make():
    for name, color in (("star", GOLD), ("star_empty", "#4a5c70")):
        star = Sheet((64, 64))
        star.star(color, 50, 54, 50)
        star.save(f"Result/{name}.png")
    for group, symbol in enumerate(("sword", "boot", "heart", "shield", "aim"), 1):
        blessing = Sheet((128, 128))
        blessing.disc(GOLD, 50, 50, 50)
        blessing.disc(INK, 50, 50, 46)
        draw(blessing, symbol, 50, 50, 66)
        blessing.save(f"AbyssBuff/Blessing_{group}.png")
    stairs().save("AbyssLoading/Slevel_waiting.jpg")
    tower().save("Result/tower.png")
    rays().save("Result/rays.png")
    for digit in "0123456789":
        sheet = Sheet((130, 190))
        write(sheet, digit, 50, 73, 132, light(GOLD, 0.2))
        sheet.save(f"RankNum/{digit}.png")
    for tier in rows("RankInfo"):
        group, step = divmod(tier["Rank"] - 1, 3)
        color = TIER_COLORS[group % len(TIER_COLORS)]
        badge(color, group, step + 1).save(f"RankIconBig/{tier['ResourceID']}.png")
        name = Sheet((200, 44))
        write(name, tier["Name"], 50, 11, 16, light(color))
        name.save(f"RankWordPr/{tier['ResourceID']}.png")
