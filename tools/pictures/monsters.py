"""Monsters and pets for fighters.py, by their job's name. Each stands at 0, 0, facing right, 100 to a unit of the world.

`what` is "calm" or "hurt" for the body, and "back" for what sways behind it around the point -20, -80."""
import random

from . import GOLD, INK, PAPER, WOOD, dark, light, mix


def eyes(s, what, *places, size=6, white="#ffffff", fierce=False):
    for x, y in zip(places[::2], places[1::2]):
        if what == "hurt":
            s.line(INK, size / 2.2, x - size, y - size * 0.8, x + size * 0.7, y, x - size, y + size * 0.8)
            continue
        s.disc(white, x, y, size, size * 1.15)
        s.disc(INK, x + size * 0.3, y, size * 0.55, size * 0.8)
        if fierce:
            s.line(INK, size / 2.2, x - size * 1.1, y - size * 1.5, x + size * 1.1, y - size * 0.7)


def mouth(s, what, x, y, width, fangs=False):
    if what == "hurt":
        return s.disc(INK, x, y + 2, width * 0.45, width * 0.55)
    s.arc(INK, x, y - width, width * 1.3, 2.6, 50, 130)
    for side in (-0.5, 0.5) if fangs else ():
        s.shape(PAPER, x + side * width - 3, y + 1, x + side * width + 3, y + 1, x + side * width, y + 9)


def slime(s, color, what):
    if what == "back":
        for x, top in ((-22, -142), (-4, -128), (-38, -122)):
            s.line("#6d9a4e", 4, -16, -80, x, top + 14)
            s.line(WOOD, 9, x, top + 16, x - 1, top)
        return
    s.disc(color, 0, -48, 56, 48)
    s.box(color, -64, -34, 64, 0, 17)
    s.disc(dark(color, 0.18), 0, -9, 54, 8)
    s.disc(light(color, 0.55), -24, -72, 13, 8)
    eyes(s, what, 8, -54, 36, -54, size=8)
    mouth(s, what, 23, -32, 10, True)


def beast(s, what, fur, belly):
    """Four legs, a trunk and a head whose middle is at 48, -88."""
    for x, shade in ((-30, 0.25), (40, 0.25), (-48, 0), (22, 0)):
        s.box(dark(fur, shade), x - 9, -50, x + 9, 0, 8)
        s.box(dark(fur, shade), x - 9, -11, x + 15, 0, 5)
    s.disc(fur, -8, -60, 56, 33)
    s.disc(belly, 28, -56, 22, 23)
    s.disc(fur, 48, -88, 32, 29)


def wolf(s, color, what):
    fur = "#8792a3"
    if what == "back":
        s.shape(dark(fur, 0.15), -50, -58, -86, -66, -108, -116, -74, -102, -48, -78)
        return s.shape(PAPER, -108, -116, -100, -96, -88, -108)
    s.shape(dark(fur, 0.2), 46, -110, 62, -140, 72, -104)
    beast(s, what, fur, light(fur, 0.6))
    s.shape(fur, 22, -100, 28, -142, 50, -112)
    s.shape(dark(fur, 0.3), -34, -90, -22, -102, -12, -92, 2, -104, 10, -92, 20, -100, 16, -76)
    s.box(light(fur, 0.6), 56, -88, 102, -66, 10)
    s.disc(INK, 99, -85, 6, 5)
    eyes(s, what, 54, -97, white=GOLD, fierce=True)
    mouth(s, what, 80, -70, 10, True)


def cat(s, color, what):
    fur = "#d99a52"
    if what == "back":
        s.line(fur, 12, -52, -66, -80, -80, -86, -112, -72, -130)
        return s.disc(mix(WOOD, PAPER, 0.4), -18, -106, 25, 22)
    beast(s, what, fur, PAPER)
    for x in (30, 64):
        s.shape(fur, x - 13, -104, x, -138, x + 14, -104)
    for x in (-40, -22, -4):
        s.line(dark(fur), 5, x, -88, x + 3, -72)
    s.box(INK, 20, -102, 80, -84, 8)
    if what == "hurt":
        s.line(PAPER, 3, 38, -93, 72, -93)
    else:
        eyes(s, what, 44, -93, 66, -93, white="#c8f08a")
    s.disc("#c4564c", 60, -79, 3.5, 2.5)
    mouth(s, what, 58, -71, 7)


def rat(s, color, what):
    fur = "#cfc8b8"
    if what == "back":
        return s.line("#d9a0a0", 6, -55, -55, -86, -50, -104, -72, -96, -100)
    beast(s, what, fur, light(fur))
    for x in (-42, -26, -10, 6):
        s.arc(dark(fur, 0.45), x + 22, -60, 26, 4, 140, 220)
    s.shape(fur, 58, -108, 108, -76, 56, -62)
    s.disc(fur, 28, -118, 18)
    s.disc("#d9a0a0", 29, -118, 11)
    s.disc("#d9a0a0", 106, -77, 5)
    s.box(PAPER, 86, -71, 94, -58, 2)
    eyes(s, what, 62, -92, white="#ff8a7a", fierce=True)


def ram(s, color, what):
    if what == "back":
        return s.disc(PAPER, -70, -74, 13)
    beast(s, what, "#6b5a50", "#6b5a50")
    for x, y in ((-44, -66), (-22, -80), (4, -82), (18, -58), (-8, -50), (-34, -46), (36, -112)):
        s.disc(PAPER, x, y, 24 if y > -100 else 15)
    s.box("#8a776b", 56, -88, 92, -62, 12)
    s.arc(GOLD, 30, -94, 26, 12, 60, 350)
    s.disc(dark(GOLD), 34, -90, 8)
    eyes(s, what, 64, -96, fierce=True)
    mouth(s, what, 78, -68, 7)


def brute(s, what, skin, cloth, radius):
    for x in (-24, 24):
        s.box(dark(skin, 0.2), x - 17, -48, x + 19, 0, radius / 2)
    s.box(dark(skin, 0.2), 38, -128, 72, -52, radius * 0.7)
    s.disc(dark(skin, 0.1), 62, -52, 23)
    s.box(skin, -52, -142, 52, -38, radius * 1.4)
    s.box(cloth, -48, -58, 48, -30, 8)
    s.box(light(skin, 0.12), -12, -178, 52, -118, radius)
    s.box(light(skin, 0.08), -74, -132, -38, -56, radius * 0.7)
    s.disc(light(skin, 0.18), -56, -50, 25)


def golem(s, color, what):
    if what == "back":
        return
    brute(s, what, "#949aa3", "#6f757f", 13)
    s.line("#5d636e", 3, -20, -110, -6, -96, -14, -78)
    s.star("#8fe3ff", 16, -92, 14, 4)
    s.disc("#6f9a5a", -52, -132, 22, 8)
    s.disc("#6f9a5a", 6, -177, 17, 6)
    eyes(s, what, 16, -152, 38, -152, white="#8fe3ff")
    s.line(INK, 3, 16, -132, 40, -132)


def troll(s, color, what, skin="#7fa06a"):
    if what == "back":
        return s.line(WOOD, 20, -50, -70, -84, -160)
    brute(s, what, skin, WOOD, 26)
    s.disc(light(skin, 0.35), 8, -86, 30, 26)
    s.shape(dark(WOOD), -14, -160, -8, -190, 6, -176, 18, -194, 28, -176, 42, -184, 46, -166)
    eyes(s, what, 14, -154, 38, -154, white=PAPER, fierce=True)
    s.disc(dark(skin, 0.15), 32, -141, 10, 7)
    mouth(s, what, 26, -128, 13)
    for x in (12, 42):
        s.shape(PAPER, x - 4, -126, x, -142, x + 4, -126)


def giant(s, color, what):
    troll(s, color, what, "#d2a17c")
    if what != "back":
        s.shape("#a9542f", -6, -134, 26, -124, 54, -134, 46, -100, 26, -84, 4, -102)


def wisp(s, color, what):
    glow = {"#c4564c": "#ff9440"}.get(color, "#8fd0f0")
    if what == "back":
        return s.shape(dark(glow, 0.15), -40, -84, -58, -140, -30, -120, -16, -176, 6, -134, 28, -156, 38, -90)
    s.shape(glow, -36, -72, -30, -130, -12, -112, 2, -152, 20, -114, 36, -128, 42, -76)
    s.disc(glow, 3, -72, 41)
    s.shape(glow, -26, -44, -34, -10, 14, -34)
    s.disc(light(glow, 0.7), 8, -70, 28)
    eyes(s, what, 2, -76, 24, -76)
    mouth(s, what, 14, -56, 7)


def wasp(s, color, what):
    if what == "back":
        s.disc("#cfe6f2", -34, -138, 17, 38)
        return s.disc("#e8f4fa", -6, -140, 15, 34)
    s.shape(INK, -66, -66, -92, -44, -56, -52)
    s.disc(GOLD, -32, -72, 40, 28)
    for x, half in ((-50, 23), (-28, 27)):
        s.line(INK, 9, x, -72 - half + 4, x, -72 + half - 4)
    for x in (4, 20):
        s.line(INK, 4, x, -74, x + 8, -54, x + 2, -40)
    s.disc(dark(WOOD), 10, -90, 23)
    s.line(INK, 3, 46, -122, 54, -144, 68, -148)
    s.disc(GOLD, 44, -102, 26)
    eyes(s, what, 52, -106, size=9, fierce=True)
    mouth(s, what, 56, -86, 6, True)


def swarm(s, color, what):
    chance = random.Random(2 if what == "back" else 5)
    for _ in range(6 if what == "back" else 8):
        x, y = chance.uniform(-60, 60), chance.uniform(-145, -30)
        s.disc("#e8f4fa", x - 4, y - 12, 6, 11)
        s.line(INK, 2.4, x, y, x + 30, y + 3)
        s.disc("#9db84a" if what != "back" else "#71873a", x, y, 16, 11)
        eyes(s, what, x + 7, y - 2, size=4)


def serpent(s, color, what):
    skin = "#3f9a94"
    if what == "back":
        return s.line(dark(skin, 0.2), 12, -40, -22, -78, -34, -90, -66)
    s.disc(dark(skin, 0.2), -6, -19, 60, 19)
    s.disc(skin, -4, -42, 46, 18)
    s.line(skin, 30, 14, -46, 0, -80, 6, -112, 28, -130)
    s.line(light(skin, 0.6), 11, 24, -50, 11, -80, 16, -106)
    s.shape("#c4564c", -14, -104, -26, -134, -4, -132, -4, -160, 16, -146, 28, -166, 36, -140)
    s.disc(skin, 42, -130, 36, 22)
    s.line("#e0606a", 3, 74, -122, 94, -118)
    eyes(s, what, 46, -137, white=GOLD, fierce=True)
    mouth(s, what, 56, -118, 10, True)


def crow(s, color, what):
    coat = "#434a68"
    if what == "back":
        return s.shape(dark(coat, 0.2), 6, -92, -20, -166, -96, -176, -74, -150, -100, -140, -70, -122, -88, -106, -30, -76)
    s.shape(dark(coat, 0.2), -30, -78, -92, -58, -84, -44, -20, -52)
    for x in (-6, 14):
        s.line(GOLD, 4, x, -46, x + 2, -24, x + 12, -20)
    s.disc(coat, 0, -74, 44, 33)
    s.shape(GOLD, 58, -116, 98, -100, 58, -92)
    s.disc(coat, 38, -106, 27)
    s.shape("#ffe680", -4, -92, -20, -70, -6, -72, -14, -52, 12, -78, -2, -77, 8, -92)
    eyes(s, what, 46, -111, size=7, fierce=True)


def crystal(s, color, what):
    if what == "back":
        return
    gem = "#ffc879" if what == "calm" else "#ffe9c8"
    for x, top, half in ((-36, -84, 18), (38, -96, 18), (0, -164, 30)):
        s.shape(gem, x - half * 0.6, -14, x - half, top * 0.7, x, top, x + half, top * 0.7, x + half * 0.6, -14)
        s.shape(mix(gem, "#e0703a", 0.5), x, -14, x, top, x + half, top * 0.7, x + half * 0.6, -14)
    s.box("#6f757f", -58, -22, 58, 0, 9)
    s.star("#ffffff", -10, -112, 11, 4, 0.3)


def scarecrow(s, color, what):
    if what == "back":
        return
    s.line(WOOD, 9, 0, -4, 0, -110)
    s.line(WOOD, 7, -58, -98, 58, -98)
    for side in (-1, 1):
        s.star(GOLD, 58 * side, -98, 15, 7)
    s.star(GOLD, 0, -46, 26, 9)
    s.shape("#7d8fb0", -48, -108, 48, -108, 48, -88, 24, -84, 27, -48, -27, -48, -24, -84, -48, -88)
    s.arc("#c4564c", 0, -76, 15, 5)
    s.disc("#dcc394", 3, -132, 28)
    s.shape(dark(GOLD, 0.2), -42, -146, -16, -154, 0, -182, 20, -154, 46, -146)
    eyes(s, what, -2, -134, 18, -134, size=5)
    mouth(s, what, 9, -117, 9)


def moth(s, color, what):
    if what == "back":
        s.disc(GOLD, -26, -104, 28, 32)
        s.disc("#fff0b8", -28, -108, 12)
        return s.disc(dark(GOLD), -32, -66, 22, 17)
    s.disc(light(color, 0.25), 0, -68, 17, 26)
    s.disc(PAPER, 6, -86, 19, 10)
    for x in (4, 18):
        s.line(PAPER, 3, x, -112, x + 8, -134)
    s.disc(light(color, 0.25), 12, -102, 19)
    eyes(s, what, 10, -103, 23, -103, size=4.5)


def otter(s, color, what):
    fur = "#9a7352"
    if what == "back":
        return s.line(dark(fur, 0.2), 14, -14, -16, -44, -14, -58, -34)
    s.disc(fur, 0, -38, 27, 38)
    s.disc(PAPER, 8, -36, 16, 26)
    s.disc(fur, -10, -102, 7)
    s.disc(fur, 8, -84, 26, 22)
    s.box(color, -16, -68, 28, -58, 5)
    s.disc(PAPER, 20, -77, 13, 9)
    s.disc(INK, 25, -81, 4, 3)
    eyes(s, what, 6, -90, 26, -91, size=4)
    s.disc("#9aa3b0", 26, -44, 10)


def turtle(s, color, what):
    if what == "back":
        return
    for x in (-26, 18):
        s.box("#a8c47a", x - 9, -24, x + 9, 0, 7)
    s.disc("#a8c47a", 48, -42, 21, 18)
    s.pen.pieslice(s.points((-48, -74, 40, 38)), 180, 360, dark(color, 0.2))
    s.box(light(WOOD), -50, -23, 42, -13, 5)
    for x, y in ((-24, -38), (-2, -54), (16, -36)):
        s.star(light(color, 0.2), x, y, 11, 3, 1)
    s.star("#ffd9e0", -12, -76, 9, 5, 0.6)
    eyes(s, what, 54, -46, size=5)


# With the middle and the width of what an icon shows.
MONSTERS = {
    "Slime": (slime, (6, -62, 150)), "Wolf": (wolf, (56, -92, 112)), "Cat": (cat, (48, -94, 104)),
    "Rat": (rat, (58, -92, 116)), "Ram": (ram, (50, -92, 104)), "Golem": (golem, (14, -134, 120)),
    "Troll": (troll, (16, -142, 120)), "Giant": (giant, (16, -138, 124)), "Wisp": (wisp, (4, -90, 130)),
    "Wasp": (wasp, (24, -104, 124)), "Swarm": (swarm, (4, -88, 150)), "Serpent": (serpent, (36, -124, 120)),
    "Crow": (crow, (38, -100, 124)), "Crystal": (crystal, (0, -90, 170)), "Scarecrow": (scarecrow, (2, -130, 116)),
    "Moth": (moth, (0, -90, 110)), "Otter": (otter, (6, -64, 110)), "Turtle": (turtle, (10, -40, 130)),
}


def make():
    """fighters.py saves these."""
