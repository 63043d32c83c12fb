"""Landscapes, in a drawing of 160 by 90; dark enough for texts to stand on them."""
import math
import random

from . import Sheet, dark, light, mix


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


def make():
    landscape("#1a2c44", "#7b6a68", "#16202e", 10, water=True).save("PvELoading/loading_harbour.jpg")
    landscape("#1c2638", "#62748c", "#1d2733", 11).save("PvELoading/loading_pass.jpg")
    landscape("#191630", "#66506a", "#17141f", 12).save("PvELoading/loading_library.jpg")
    landscape("#16233a", "#6b5d72", "#16202e", 1, water=True).save("Background/lobby_harbour.jpg")
    landscape("#1b3040", "#6d7d5c", "#14261f", 2).save("Background/lobby_orchard.jpg")
    landscape("#0f1428", "#3d3c6e", "#10121f", 3).save("Background/lobby_observatory.jpg")
    landscape("#1d2b3f", "#5d7590", "#44586e", 4).save("Background/lobby_snow.jpg")
