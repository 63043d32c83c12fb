"""Backgrounds and speakers of the story dialogues."""
from . import BLUE, GOLD, INK, PAPER, STEEL, Sheet, dark, mix
from .backgrounds import landscape


def lamp(sheet, x, foot, height, lit=True):
    top, size = foot - height, height / 14
    sheet.line(INK, size / 2, x, foot, x, top)
    sheet.box(GOLD if lit else dark(STEEL, 0.6), x - size, top - 2.4 * size, x + size, top, size / 3)
    sheet.shape(INK, x - 1.5 * size, top - 2.3 * size, x, top - 3.6 * size, x + 1.5 * size, top - 2.3 * size)


def make():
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
