"""The backdrops of the levels, the score board's digits and the shapes that effects are made of.

A backdrop is 260 by 150, ten to a unit of the world; the fighters stand around 130, 84 and the horizon lies at HORIZON.
A wide window sees about 60 to 200 across and 40 to 115 down; others see more."""
import math
import random

from PIL import ImageFont

from . import GOLD, INK, PAPER, STEEL, WOOD, Sheet, dark, light, mix

HORIZON = 71


def sky(top, low, seed, stars=0):
    s, chance = Sheet((2600, 1500), (0, 0, 260)), random.Random(seed)
    for y in range(2 * HORIZON):
        s.box(mix(top, low, max(0, (y / 2 - 25) / (HORIZON - 25)) ** 1.5), 0, y / 2, 260, y / 2 + 1)
    for _ in range(stars):
        s.disc(light(top, 0.7), chance.uniform(0, 260), chance.uniform(0, 58), chance.uniform(0.08, 0.2))
    return s, chance


def clouds(s, chance, color):
    for x in range(10, 260, 34):
        y = chance.uniform(24, 54)
        for step in range(3):
            s.box(color, x + step * 3, y - step * 1.5, x + 22 - step * 4.5, y + 2 - step * 1.2, 1.2)


def ridge(s, chance, color, level, height):
    phase = chance.uniform(0, 6)
    line = [(x, level + height * (math.sin(x / 17 + phase) + 0.35 * math.sin(x / 6 + 2 * phase))) for x in range(261)]
    s.shape(color, *(number for point in line for number in point), 260, HORIZON + 2, 0, HORIZON + 2)


def ground(s, far, near):
    for y in range(2 * HORIZON, 300):
        s.box(mix(far, near, min(1, (y / 2 - HORIZON) / 50)), 0, y / 2, 260, y / 2 + 1)


def paving(s, color, width):
    """Joints that run towards a point above the horizon, and rows that grow towards the viewer."""
    for x in range(-260, 520, width):
        s.line(color, 0.22, x, HORIZON + 0.2, 130 + (x - 130) * 2.6, 150)
    y, step = HORIZON, 2.2
    while y < 150:
        s.line(color, 0.22, 0, y, 260, y)
        y, step = y + step, step * 1.22


def tree(s, x, y, size, color):
    s.box(dark(WOOD, 0.4), x - size * 0.09, y - size, x + size * 0.09, y, 0.3)
    for dx, dy, radius, shade in ((-0.4, 1.0, 0.45, 0.15), (0.4, 1.05, 0.45, 0.15), (0, 1.35, 0.55, 0)):
        s.disc(dark(color, shade), x + dx * size, y - dy * size, radius * size)
    s.disc(light(color, 0.1), x - 0.15 * size, y - 1.5 * size, 0.28 * size)


def tufts(s, chance, color, flowers=()):
    for _ in range(260):
        x, y = chance.uniform(0, 260), chance.uniform(HORIZON + 1, 150)
        if 77 < y < 93 and chance.random() < 0.85:
            continue
        size = 0.5 + (y - HORIZON) / 45
        for lean in (-0.7, 0, 0.7):
            s.shape(color, x + lean * size * 0.5 - 0.25, y, x + lean * size, y - size * 1.3, x + lean * size * 0.5 + 0.25, y)
        if flowers and chance.random() < 0.3:
            s.disc(chance.choice(flowers), x, y - size * 1.4, size * 0.3)


def arch(s, color, x, top, bottom, half):
    s.disc(color, x, top + half, half)
    s.box(color, x - half, top + half, x + half, bottom)


def lantern(s, x, y, wall):
    for radius, share in ((3.4, 0.12), (2.3, 0.25)):
        s.disc(mix(wall, "#ffd27a", share), x, y, radius)
    s.box("#ffdf94", x - 0.8, y - 1.2, x + 0.8, y + 1.2, 0.4)
    s.shape(INK, x - 1.2, y - 1.1, x, y - 2.1, x + 1.2, y - 1.1)


def meadow():
    s, chance = sky("#3d6a9c", "#e9c99b", 1)
    s.disc("#f6dfae", 158, 58, 7)
    clouds(s, chance, "#c9cdd2")
    ridge(s, chance, "#8fa0a8", 61, 3.5)
    ridge(s, chance, "#6c917f", 66, 2.2)
    ground(s, "#6f9a5c", "#2f5540")
    for x in range(4, 260, 13):
        tree(s, x + chance.uniform(-4, 4), HORIZON + 0.6, chance.uniform(3.5, 6), "#4a7a58")
    s.disc("#8fa066", 130, 85, 92, 11)
    s.disc("#a7a172", 130, 85, 84, 8.6)
    for x in range(96, 168, 6):
        s.box(dark(WOOD, 0.15), x, HORIZON - 2.2, x + 0.7, HORIZON + 2, 0.2)
    s.line(dark(WOOD, 0.15), 0.5, 96, HORIZON - 0.8, 162.5, HORIZON - 0.8)
    for x, size in ((58, 17), (203, 19), (22, 20), (240, 16)):
        tree(s, x, HORIZON + 4, size, "#3f7350")
    tufts(s, chance, "#3f6b45", (PAPER, GOLD, "#e59aa8"))
    return s


def harbour():
    s, chance = sky("#27335c", "#e0917a", 2, 60)
    s.disc("#ffd9a0", 118, 62, 5)
    clouds(s, chance, "#87688a")
    for y in range(126, 2 * HORIZON):
        s.box(mix("#9a7790", "#35527a", (y - 126) / 14), 0, y / 2, 260, y / 2 + 1)
    for _ in range(90):
        x, y = chance.gauss(118, 30), chance.uniform(63.5, HORIZON)
        s.line("#e2b39a", 0.2, x, y, x + chance.uniform(1, 4), y)
    for x, size in ((92, 1), (146, 0.6), (30, 0.8)):
        s.shape("#2a2c48", x - 8 * size, 64, x + 9 * size, 64, x + 6 * size, 64 + 3 * size, x - 6 * size, 64 + 3 * size)
        s.shape("#d9c2b4", x, 63.5, x, 64 - 15 * size, x + 8 * size, 63.5)
        s.shape("#b79fa4", x - 0.7, 63.5, x - 0.7, 64 - 12 * size, x - 6.5 * size, 63.5)
    s.shape("#2f3352", 162, 68, 170, 61, 196, 59, 260, 56, 260, 70)
    s.shape("#d8ccc4", 174, 62, 175.5, 46, 179.5, 46, 181, 62)
    s.shape("#b0544e", 174.6, 56, 175, 52, 180, 52, 180.4, 56)
    lantern(s, 177.5, 44.5, "#6a5578")
    ground(s, "#8a6d58", "#3f3238")
    paving(s, "#54423e", 7)
    for x in range(6, 260, 19):
        s.box("#4a3830", x - 0.9, HORIZON - 4.5, x + 0.9, HORIZON + 1, 0.5)
        s.arc("#b79b72", x + 9.5, HORIZON - 25.2, 24, 0.35, 67, 113)
    for x in (63, 196):
        s.box(INK, x - 0.35, 54, x + 0.35, HORIZON + 3)
        lantern(s, x, 53, "#94697a")
        s.box(WOOD, x + 3, HORIZON - 2, x + 8.5, HORIZON + 3.5, 0.4)
        s.line(dark(WOOD), 0.4, x + 3.4, HORIZON - 1.6, x + 8.1, HORIZON + 3.1)
    return s


def ruins():
    s, chance = sky("#172440", "#5f8a92", 3, 160)
    s.disc("#dfe9dc", 108, 50, 4.5)
    ridge(s, chance, "#456674", 60, 4)
    ridge(s, chance, "#35525e", 66, 2)
    ground(s, "#64767a", "#26343c")
    paving(s, "#45565c", 13)
    stone = "#74858c"
    s.box(dark(stone, 0.2), 138, 50, 166, HORIZON + 0.5)
    arch(s, "#35525e", 152, 54, HORIZON + 0.5, 8)
    s.shape(dark(stone, 0.2), 138, 50, 141, 46, 150, 47, 154, 50)
    for x in (12, 38, 66, 84, 118, 178, 197, 226, 250):
        top = chance.uniform(40, 62)
        s.shape(stone, x - 2.6, HORIZON + 1.5, x - 2.6, top, x, top + 2, x + 2.6, top - 1, x + 2.6, HORIZON + 1.5)
        s.box(dark(stone, 0.2), x + 0.9, top + 2, x + 2.6, HORIZON + 1.5)
        s.box(light(stone, 0.1), x - 3.6, HORIZON, x + 3.6, HORIZON + 2.2, 0.3)
        for _ in range(9):
            s.disc("#4d7a5a", x + chance.uniform(-2.8, 0.5), chance.uniform(top + 3, HORIZON), 0.8)
    tufts(s, chance, "#3f6650")
    return s


def hall(wall, floor, outside, seed):
    """A wall with tall windows, and a tiled floor."""
    s, chance = sky(dark(wall, 0.5), wall, seed)
    for _ in range(240):
        x, y = chance.randrange(0, 260, 3), chance.randrange(20, HORIZON - 2, 2)
        s.box(mix(dark(wall, 0.5), wall, max(0, (y - 20) / (HORIZON - 25)) * 0.75), x, y, x + 5, y + 1.8, 0.3)
    for x in range(10, 260, 40):
        arch(s, light(wall, 0.18), x, 42, 66, 6.6)
        arch(s, outside, x, 43, 65, 5.6)
        s.line(light(wall, 0.18), 0.45, x, 43, x, 65)
        s.line(light(wall, 0.18), 0.45, x - 5.6, 53, x + 5.6, 53)
    ground(s, floor, dark(floor, 0.6))
    paving(s, dark(floor, 0.35), 10)
    s.box(dark(wall, 0.3), 0, HORIZON - 2, 260, HORIZON + 0.3)
    return s, chance


def tower():
    s, _ = hall("#4d4870", "#6b6688", "#1b2350", 4)
    for x in range(30, 260, 40):
        s.box("#5d5884", x - 2.5, 0, x + 2.5, HORIZON + 1)
        s.box("#6f6a98", x - 3.4, HORIZON - 2, x + 3.4, HORIZON + 1.6, 0.3)
        lantern(s, x, 55, "#5d5884")
        s.star(PAPER, x - 22.5, 48.5, 0.8, 4)
    for radius in (76, 70):
        s.pen.ellipse(s.points((130 - radius, 85 - radius / 7, 130 + radius, 85 + radius / 7)), outline="#8d86b8",
                      width=round(0.35 * s.unit))
    return s


def academy():
    s, chance = hall("#8a7058", "#a08462", "#b9d8e8", 5)
    for x in range(30, 260, 40):
        s.box(dark(WOOD, 0.5), x - 10, 46, x + 10, HORIZON + 1, 0.5)
        for y in range(52, HORIZON + 1, 6):
            left = x - 9
            while left < x + 7.8:
                width = chance.uniform(0.8, 1.4)
                s.box(dark(chance.choice(("#c4564c", "#55a070", "#4c86c4", GOLD)), 0.35), left,
                      y - chance.uniform(3.2, 4.6), left + width, y)
                left += width + 0.15
            s.box(WOOD, x - 10, y, x + 10, y + 0.7)
    s.shape(dark(GOLD, 0.25), 58, 76, 202, 76, 216, 95, 44, 95)
    s.shape("#4f6485", 59.5, 76.6, 200.5, 76.6, 213.5, 94.2, 46.5, 94.2)
    return s


def arena():
    s, chance = sky("#3f6fa8", "#c9d6dc", 6)
    clouds(s, chance, "#b5c8dc")
    for tier in range(4):
        y = 47 + tier * 4
        s.box(mix("#86786e", "#a08c74", tier / 3), 0, y, 260, y + 4.2)
        for x in range(0, 260, 2):
            if chance.random() < 0.75:
                s.box(mix(chance.choice(("#c4564c", "#55a070", "#4c86c4", PAPER)), "#80746c", 0.72), x, y + 0.8, x + 1.6, y + 3, 0.6)
                s.disc(mix(chance.choice(("#f0cfb2", "#c99570", "#8f6446")), "#80746c", 0.6), x + 0.8, y + 0.2, 0.65)
    s.box("#b39c7c", 0, 62, 260, HORIZON + 1)
    s.box("#c9b490", 0, 61.4, 260, 62.6)
    for x in range(10, 260, 24):
        arch(s, "#5a4a44", x + 12, 64.5, HORIZON + 1, 2.6)
        if x != 130:  # the score board hangs there
            s.shape("#4c86c4" if x < 130 else "#c4564c", x - 2, 62, x + 2, 62, x + 2, 69, x, 67.4, x - 2, 69)
    ground(s, "#c2a878", "#6d573f")
    s.pen.ellipse(s.points((50, 74.5, 210, 97)), outline="#dcc89a", width=round(0.5 * s.unit))
    for _ in range(300):
        s.disc("#96805a", chance.uniform(0, 260), chance.uniform(HORIZON + 2, 150), 0.35, 0.15)
    return s


def shapes():
    """In a drawing from -50 to 50. Most are white, for effects to tint; what has a direction points right."""
    made = {}

    def new(name, size=128):
        made[name] = Sheet((size, size), (-50, -50, 100), (255, 255, 255, 0))
        return made[name]

    white, clear, soft = "#ffffff", (255, 255, 255, 0), (255, 255, 255, 70)
    s = new("Glow")
    for radius in range(50, 0, -1):
        s.disc((255, 255, 255, round(255 * min(1, (1 - radius / 50) * 1.35) ** 2)), 0, 0, radius)
    new("Disc", 100).disc(white, 0, 0, 49)
    new("Ring", 256).arc(white, 0, 0, 49, 4)
    s = new("Bubble", 256)
    s.disc(soft, 0, 0, 49)
    s.disc((255, 255, 255, 35), 0, 0, 43)
    s.arc(white, 0, 0, 49, 1.6)
    s.arc(white, 0, 0, 41, 3, 200, 250)
    s = new("Sigil", 256)
    s.star(white, 0, 0, 42, 6, 0.58)
    s.star(soft, 0, 0, 37, 6, 0.58)
    s.arc(white, 0, 0, 49, 3)
    s.arc(white, 0, 0, 43, 1.2)
    new("Spark").shape(white, -49, 0, 20, -8, 49, 0, 20, 8)
    new("Twinkle").star(white, 0, 0, 49, 4, 0.24)
    new("Star").star(white, 0, 0, 48)
    new("Impact", 256).star(white, 0, 0, 49, 9, 0.42)
    s = new("Slash", 256)
    s.disc(white, 0, 0, 44, 49)
    s.disc(clear, -14, 0, 44, 52)
    s = new("Claws", 256)
    for x in (-22, 0, 22):
        s.shape(white, x + 20, -46, x + 5, 3, x - 20, 46, x - 4, -3)
    s = new("Puff")
    for x, y, radius in ((-20, 8, 25), (18, 10, 27), (0, -14, 29)):
        s.disc(white, x, y, radius)
    s = new("Flame")
    s.disc(white, 0, 20, 28)
    s.shape(white, -27, 14, -22, -18, -10, -6, 4, -49, 16, -12, 24, -22, 28, 18)
    s = new("Drop")
    s.disc(white, 18, 0, 26)
    s.shape(white, -48, 0, 10, -24.6, 10, 24.6)
    new("Leaf").shape(white, -48, 0, -20, -19, 14, -21, 48, 0, 14, 21, -20, 19)
    new("Shard").shape(white, -48, 0, -4, -17, 48, 0, -4, 17)
    s = new("Flake")
    for turn in range(6):
        x, y = math.cos(turn * math.pi / 3), math.sin(turn * math.pi / 3)
        s.line(white, 7, 0, 0, 44 * x, 44 * y)
        s.line(white, 5, 28 * x - 10 * y, 28 * y + 10 * x, 28 * x + 10 * y, 28 * y - 10 * x)
    s = new("Plus")
    s.box(white, -13, -42, 13, 42, 5)
    s.box(white, -42, -13, 42, 13, 5)
    new("Up").shape(white, 0, -40, 42, 4, 42, 34, 0, -8, -42, 34, -42, 4)
    new("Down").shape(white, 0, 40, 42, -4, 42, -34, 0, 8, -42, -34, -42, -4)
    new("Bolt", 256).shape(white, 2, -50, 16, -50, 5, -16, 15, -18, 0, 18, 8, 16, -8, 50, -4, 24, -12, 26, -3, -8, -12, -6)
    s = new("Shield")
    s.shape(white, -38, -34, 0, -47, 38, -34, 35, 14, 0, 48, -35, 14)
    s.shape((255, 255, 255, 130), -30, -28, 0, -38, 30, -28, 28, 10, 0, 37, -28, 10)
    s = new("Note")
    s.disc(white, -12, 28, 19, 15)
    s.shape(white, -1, 28, -1, -46, 32, -30, 32, -12, 7, -24, 7, 28)
    s = new("Wave", 256)
    s.disc(white, 6, 4, 42, 44)
    s.shape(white, -50, 48, -28, -18, 20, 48)
    s.disc(clear, 30, 18, 26, 28)
    s = new("Rock")
    s.shape("#8d8f96", -42, 12, -28, -32, 12, -42, 42, -12, 34, 30, -8, 42)
    s.shape("#b0b2b8", -28, -32, 12, -42, 20, -12, -18, 2)
    s = new("Arrow")
    s.line(dark(WOOD, 0.5), 6, -44, 0, 34, 0)
    s.shape(white, 26, -11, 49, 0, 26, 11)
    s.shape("#c4564c", -49, -12, -33, -12, -22, 0, -33, 12, -49, 12, -41, 0)
    s = new("Card")
    s.box(PAPER, -30, -44, 30, 44, 6)
    s.box("#8f9ab8", -24, -38, 24, 38, 4)
    s.star(PAPER, 0, 0, 18, 4)
    s = new("Hush")
    s.box(PAPER, -46, -34, 46, 24, 20)
    s.shape(PAPER, -22, 20, -30, 46, 2, 20)
    s.line("#c4564c", 9, -15, -20, 15, 10)
    s.line("#c4564c", 9, 15, -20, -15, 10)
    s = new("Chain", 256)
    for x in range(-42, 43, 12):
        y = 8 - x * x / 190
        s.pen.ellipse(s.points((x - 7.5, y - 4.5, x + 7.5, y + 4.5)), outline=white, width=round(2.2 * s.unit))
    s = new("Ice", 256)
    s.shape((190, 232, 255, 105), -30, 49, -37, -8, -20, -40, 4, -49, 28, -32, 37, 6, 30, 49)
    s.shape((255, 255, 255, 130), -37, -8, -20, -40, 4, -49, -16, -26, -27, 20)
    for x, top in ((-32, 18), (-16, 30), (12, 33), (30, 14)):
        s.shape((214, 241, 255, 235), x - 9, 49, x + x / 6, top, x + 9, 49)
    s = new("Trap")
    s.disc("#4a5060", 0, 26, 46, 15)
    s.disc("#272b38", 0, 25, 36, 10)
    for x in range(-36, 37, 12):
        s.shape(STEEL, x - 5, 20 + x * x / 200, x, -2 + x * x / 120, x + 5, 20 + x * x / 200)
    s.disc(GOLD, 0, 27, 9, 4)
    s = new("Flag", 256)
    s.shape(white, -18, -44, 34, -40, 22, -26, 34, -10, -18, -14)
    s.line("#9a9a9a", 3, -19, -47, -19, 48)
    return made


def digit(number):
    s = Sheet((96, 96), (-50, -50, 100))
    s.box(GOLD, -40, -46, 40, 46, 10)
    s.box(INK, -35, -41, 35, 41, 7)
    s.pen.text(s.points((0, 0))[0], str(number), PAPER, ImageFont.truetype("DejaVuSans-Bold.ttf", round(62 * s.unit)), "mm")
    return s


def make():
    for draw in (meadow, harbour, ruins, tower, academy, arena):
        draw().save(f"../Levels/Backdrops/{draw.__name__.title()}.jpg")
    for name, sheet in shapes().items():
        sheet.save(f"../VFX/Shapes/{name}.png")
    for number in range(7):
        digit(number).save(f"BattleLevel/Arena/{number}.png")
