"""The photographs that heroes and the player post on the phone, drawings of 160 by 90."""
from . import GOLD, GREEN, INK, PAPER, RED, STEEL, WOOD, dark, light
from .backgrounds import landscape


def lamp(sheet, x, foot, size):
    sheet.line(INK, 0.9 * size, x, foot, x, foot - 18 * size)
    sheet.disc(light(GOLD, 0.2), x, foot - 20 * size, 2.8 * size)


def harbour():
    sheet = landscape("#16233a", "#b0806a", "#16202e", 1, water=True)
    for x, size in ((20, 1), (44, 0.8), (66, 0.65), (86, 0.5), (102, 0.4)):
        lamp(sheet, x, 78 - 12 * (1 - size), size)
    sheet.shape(dark(WOOD), 112, 74, 142, 74, 136, 81, 118, 81)
    sheet.shape(RED, 126, 46, 126, 72, 112, 72)
    return sheet


def garden():
    sheet = landscape("#8fc0d8", "#d8e6c8", "#4c7a4e", 2)
    for number in range(11):
        x, y = 12 + 13.5 * number, 76 + number * 7 % 11
        sheet.line(dark(GREEN, 0.2), 1.2, x, y + 10, x, y - 5)
        sheet.disc((RED, "#e58fb0", GOLD)[number % 3], x, y - 7, 3, 4)
    return sheet


def roof():
    sheet = landscape("#7fb4d8", "#d8dcc0", "#5c7d4a", 3)
    sheet.shape(dark(RED, 0.25), 34, 90, 80, 46, 126, 90)
    for step in range(4):
        sheet.line(dark(RED, 0.45), 0.6, 75 - 11 * step, 52 + 10.5 * step, 85 + 11 * step, 52 + 10.5 * step)
    sheet.line(INK, 1.8, 80, 46, 80, 34)
    sheet.line(INK, 1.4, 72, 30, 80, 38, 88, 30)
    sheet.disc("#c99570", 80, 30, 4)
    return sheet


def shoes():
    sheet = landscape("#5b4638", "#8a6344", "#3a2c24", 4)
    for row in range(8):
        for column in range(13):  # 104 in all, as a comment below the picture says
            sheet.arc(STEEL, 8 + 12 * column, 9 + 10.5 * row, 4, 1.6, 130, 410)
    return sheet


def snow():
    sheet = landscape("#5d7590", "#c8d6e2", "#e6eef4", 5)
    for number in range(90):
        sheet.disc("#ffffff", number * 37 % 160, number * 23 % 90, 0.5 + number % 3 * 0.25)
    return sheet


def gate():
    sheet = landscape("#e0a878", "#f0d8a8", "#5c6b3e", 6)
    for x in (52, 60, 68, 76, 84, 92, 100, 108):
        sheet.box(WOOD, x - 2, 44, x + 2, 86, 1.5)
    for y in (52, 74):
        sheet.box(dark(WOOD), 48, y, 112, y + 4)
    for x in (46, 114):
        sheet.box(dark(WOOD, 0.4), x - 3, 38, x + 3, 90)
        sheet.disc(PAPER, x, 36, 3.4)
    lamp(sheet, 132, 84, 2)
    return sheet


def make():
    for photograph in (harbour, garden, roof, shoes, snow, gate):
        photograph().save(f"PhoneMomentsImage/{photograph.__name__}.png")
