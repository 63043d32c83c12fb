"""Icons of items, in a drawing of 100 by 100."""
from . import BLUE, GOLD, GREEN, PAPER, RED, STEEL, VIOLET, WHITE, WOOD, Sheet, dark, light, rows


def same(color):
    return color


# Strokes as (what, shade, numbers); a shade is a colour, or a function of the icon's colour.
ICONS = {
    "coin": [("disc", dark, 50, 50, 38), ("disc", same, 50, 50, 32), ("star", light, 50, 51, 20)],
    "gem": [("shape", same, 28, 20, 72, 20, 90, 42, 50, 88, 10, 42), ("shape", light, 28, 20, 72, 20, 90, 42, 10, 42),
            ("shape", dark, 64, 42, 90, 42, 50, 88)],
    "dust": [("star", same, 42, 56, 34, 4, 0.3), ("star", light, 74, 26, 17, 4, 0.3), ("star", light, 76, 76, 11, 4)],
    "key": [("arc", same, 32, 32, 22, 9), ("line", same, 9, 45, 45, 82, 82), ("line", same, 8, 68, 70, 57, 81)],
    "ticket": [("box", same, 8, 26, 92, 74, 7), ("line", dark, 3, 70, 32, 70, 68), ("star", PAPER, 39, 51, 16)],
    "bolt": [("shape", same, 60, 6, 22, 56, 46, 56, 38, 94, 78, 40, 54, 40)],
    "star": [("star", same, 50, 53, 44), ("star", light, 50, 53, 24)],
    "book": [("box", PAPER, 24, 16, 80, 88, 4), ("box", same, 20, 12, 80, 78, 5), ("star", GOLD, 52, 44, 16, 4)],
    "drop": [("disc", same, 50, 62, 28), ("shape", same, 50, 8, 74, 48, 26, 48), ("disc", light, 41, 66, 9)],
    "leaf": [("disc", same, 50, 44, 22, 36), ("line", dark, 4, 50, 26, 50, 92)],
    "bar": [("shape", same, 22, 42, 78, 42, 92, 74, 8, 74), ("shape", light, 30, 28, 70, 28, 78, 42, 22, 42)],
    "chest": [("box", same, 12, 22, 88, 82, 9), ("box", dark, 12, 44, 88, 50), ("box", GOLD, 42, 38, 58, 60, 3)],
    "flask": [("disc", same, 50, 62, 29), ("box", light, 40, 18, 60, 40), ("box", WOOD, 37, 8, 63, 20, 3)],
    "flower": [("line", GREEN, 5, 50, 50, 50, 92), ("star", same, 50, 38, 32, 8, 0.65), ("disc", GOLD, 50, 38, 11)],
    "glass": [("shape", same, 26, 16, 74, 16, 54, 50, 74, 84, 26, 84, 46, 50), ("line", WOOD, 7, 22, 14, 78, 14),
              ("line", WOOD, 7, 22, 86, 78, 86)],
    "medal": [("shape", RED, 28, 6, 72, 6, 58, 44, 42, 44), ("disc", same, 50, 64, 28), ("star", dark, 50, 65, 16)],
    "coat": [("shape", same, 38, 14, 50, 24, 62, 14, 92, 34, 82, 50, 72, 44, 74, 88, 26, 88, 28, 44, 18, 50, 8, 34)],
    "glove": [("box", same, 32, 12, 74, 72, 18), ("line", same, 15, 36, 58, 20, 42), ("box", dark, 30, 68, 76, 88, 4)],
    "boot": [("box", same, 24, 14, 58, 80), ("box", same, 24, 56, 88, 86, 12), ("box", dark, 20, 10, 62, 24, 3)],
    "page": [("box", same, 22, 8, 78, 92, 4), ("box", PAPER, 27, 13, 73, 87, 2), ("star", same, 50, 40, 16, 4),
             ("line", dark, 3, 36, 66, 64, 66), ("line", dark, 3, 36, 76, 64, 76)],
    "picture": [("box", same, 10, 18, 90, 82, 5), ("box", "#27303b", 17, 25, 83, 75), ("disc", PAPER, 66, 40, 7),
                ("shape", light, 17, 75, 40, 46, 62, 75)],
    "ring": [("arc", GOLD, 50, 60, 30, 9), ("star", same, 50, 28, 20, 4, 0.7)],
}
# By the number at the end of an item's icon; what isn't here is a coin.
ITEMS = {
    ("leaf", GOLD): [495], ("drop", "#e08a2e"): [496], ("flask", "#e08a2e"): [497], ("medal", GREEN): [498],
    ("gem", "#7fd0f0"): ["diamond"], ("dust", "#b89cf0"): ["dust", 258], ("key", GOLD): [72], ("key", STEEL): [203],
    ("ticket", BLUE): [73, 75, 151], ("ticket", VIOLET): [74, 512, 600], ("ticket", RED): [71, 92, 515, 529, 852],
    ("ticket", GREEN): [77], ("bolt", "#8fdc8a"): [91], ("bolt", GOLD): [98], ("star", BLUE): [76, 96],
    ("star", GOLD): [95, 111], ("star", RED): [308], ("medal", STEEL): [97, 207], ("medal", GOLD): [1154],
    ("book", RED): [101], ("book", BLUE): [107], ("drop", "#ee8a4c"): [102], ("drop", BLUE): [103],
    ("leaf", GREEN): [104, 225], ("leaf", WHITE): [105, 109], ("gem", VIOLET): [106, 9998], ("gem", RED): [9997, 223],
    ("bar", STEEL): [108, 221], ("bar", WOOD): [222], ("flask", GOLD): [112, 224], ("flask", GREEN): [204],
    ("chest", WOOD): [201], ("chest", RED): [202], ("chest", VIOLET): [205], ("flower", "#e58fb0"): [206],
    ("coat", RED): [209], ("flask", "#e0a52e"): [211], ("picture", VIOLET): [212], ("page", GREEN): [213], ("chest", STEEL): [214],
    ("chest", GREEN): [7001], ("leaf", "#7ccf9a"): [7003], ("picture", RED): [7004], ("picture", BLUE): [7005],
    ("medal", VIOLET): [7006], ("book", "#8b98a6"): [7011], ("book", "#4c9ad4"): [7012], ("book", VIOLET): [7013],
    ("book", "#c8922e"): [7014], ("page", "#8b98a6"): [7021], ("page", BLUE): [7022], ("page", VIOLET): [7023],
    ("page", GOLD): [7024],
    ("glass", GREEN): [227], ("glass", BLUE): [228], ("glass", GOLD): [229], ("boot", WOOD): [226],
    ("chest", "#6b5338"): [231], ("flask", VIOLET): [232], ("chest", BLUE): [233], ("coin", STEEL): [110, 259, 307], ("coin", RED): [152, 999],
}


def icon(kind, color):
    sheet = Sheet((128, 128))
    for stroke, shade, *numbers in ICONS[kind]:
        getattr(sheet, stroke)(shade(color) if callable(shade) else shade, *numbers)
    return sheet


def make():
    looks = {str(name): look for look, names in ITEMS.items() for name in names}
    for name in {item["Icon"] for item in rows("ItemInfo") if item["Type"] not in (2, 6)}:
        icon(*looks.get(name.split("_")[-1], ("coin", GOLD))).save(f"Items/{name}.png")
    for name in {piece["Icon"] for piece in rows("EquipmentInfo")}:
        slot, grade = (int(number) - 1 for number in name.split("_")[1:])
        icon(["coat", "glove", "boot", "ring"][slot], [WOOD, STEEL, "#7fd0f0", GOLD][grade]).save(f"Items/{name}.png")
