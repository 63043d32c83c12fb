"""Icons of items, in a drawing of 100 by 100."""
from . import BLUE, GOLD, GREEN, INK, PAPER, RED, STEEL, VIOLET, WHITE, WOOD, Sheet, dark, light, rows


def same(color):
    return color


# Strokes as (what, shade, numbers); a shade is a colour, or a function of the icon's colour.
COIN = [("disc", dark, 50, 50, 38), ("disc", same, 50, 50, 32)]
TICKET = [("box", same, 8, 26, 92, 74, 7), ("line", dark, 3, 70, 32, 70, 68)]
PAGE = [("box", same, 22, 8, 78, 92, 4), ("box", PAPER, 27, 13, 73, 87, 2), ("line", dark, 3, 36, 66, 64, 66),
        ("line", dark, 3, 36, 76, 64, 76)]
TOME = [("box", PAPER, 24, 16, 80, 88, 4), ("box", same, 20, 12, 80, 78, 5), ("box", dark, 20, 12, 30, 78, 3)]
ICONS = {
    "coin": COIN + [("star", light, 50, 51, 20)],
    "holed coin": COIN + [("box", INK, 41, 41, 59, 59, 2)],
    "phone coin": COIN + [("box", INK, 37, 29, 63, 71, 5), ("box", PAPER, 41, 35, 59, 61, 1)],
    "game coin": COIN + [("box", INK, 32, 58, 68, 70, 4), ("line", INK, 6, 50, 60, 50, 42), ("disc", RED, 50, 38, 9)],
    "cross coin": COIN + [("line", PAPER, 11, 50, 34, 50, 66), ("line", PAPER, 11, 34, 50, 66, 50)],
    "scales coin": COIN + [("line", PAPER, 4, 50, 30, 50, 70), ("line", PAPER, 4, 32, 36, 68, 36),
                           ("shape", PAPER, 23, 52, 32, 36, 41, 52), ("shape", PAPER, 59, 52, 68, 36, 77, 52)],
    "gem": [("shape", same, 28, 20, 72, 20, 90, 42, 50, 88, 10, 42), ("shape", light, 28, 20, 72, 20, 90, 42, 10, 42),
            ("shape", dark, 64, 42, 90, 42, 50, 88)],
    "dust": [("star", same, 42, 56, 34, 4, 0.3), ("star", light, 74, 26, 17, 4, 0.3), ("star", light, 76, 76, 11, 4)],
    "key": [("arc", same, 32, 32, 22, 9), ("line", same, 9, 45, 45, 82, 82), ("line", same, 8, 68, 70, 57, 81)],
    "ticket": TICKET + [("star", PAPER, 39, 51, 16)],
    "crown ticket": TICKET + [("shape", GOLD, 23, 64, 20, 38, 31, 50, 39, 34, 47, 50, 58, 38, 55, 64)],
    "card ticket": TICKET + [("box", PAPER, 28, 33, 50, 67, 3), ("star", same, 39, 50, 8, 4)],
    "coat ticket": TICKET + [("shape", PAPER, 33, 35, 39, 39, 45, 35, 59, 45, 54, 53, 49, 50, 50, 66, 28, 66, 29, 50,
                              24, 53, 19, 45)],
    "deep ticket": TICKET + [("arc", PAPER, 39, 50, 17, 4), ("arc", PAPER, 39, 50, 10, 3), ("disc", PAPER, 39, 50, 4)],
    "duel ticket": TICKET + [("line", PAPER, 5, 26, 63, 52, 37), ("line", PAPER, 5, 26, 37, 52, 63)],
    "target ticket": TICKET + [("disc", PAPER, 39, 50, 17), ("disc", same, 39, 50, 11), ("disc", PAPER, 39, 50, 5)],
    "sprout ticket": TICKET + [("line", PAPER, 4, 39, 66, 39, 50), ("disc", PAPER, 30, 44, 10, 7),
                               ("disc", PAPER, 48, 44, 10, 7)],
    "hill ticket": TICKET + [("shape", PAPER, 17, 64, 34, 36, 43, 50, 48, 43, 61, 64)],
    "name card": [("box", same, 8, 20, 92, 80, 7), ("box", PAPER, 14, 34, 86, 74, 3), ("disc", dark, 31, 54, 9),
                  ("line", dark, 4, 50, 48, 76, 48), ("line", dark, 4, 50, 60, 68, 60)],
    "card": [("box", same, 22, 8, 78, 92, 7), ("box", PAPER, 28, 14, 72, 62, 3), ("disc", same, 50, 44, 13),
             ("shape", same, 50, 16, 61, 38, 39, 38), ("line", PAPER, 4, 32, 74, 68, 74)],
    "bolt": [("shape", same, 60, 6, 22, 56, 46, 56, 38, 94, 78, 40, 54, 40)],
    "star": [("star", same, 50, 53, 44), ("star", light, 50, 53, 24)],
    "arrows": [("shape", same, 50, 12, 86, 50, 14, 50), ("shape", light, 50, 46, 86, 84, 14, 84)],
    "seal": [("star", same, 50, 50, 44, 12, 0.84), ("disc", dark, 50, 50, 28), ("star", light, 50, 51, 20, 4)],
    "book": [("box", PAPER, 24, 16, 80, 88, 4), ("box", same, 20, 12, 80, 78, 5), ("star", GOLD, 52, 44, 16, 4)],
    "tome": TOME + [("arc", GOLD, 55, 45, 15, 4), ("disc", GOLD, 55, 45, 5)],
    "star tome": TOME + [("star", GOLD, 55, 45, 20, 8)],
    "lantern": [("arc", WOOD, 50, 16, 10, 4), ("disc", same, 50, 52, 34, 28), ("disc", light, 50, 52, 15, 28),
                ("box", GOLD, 34, 21, 66, 29, 3), ("box", GOLD, 34, 75, 66, 83, 3), ("line", GOLD, 4, 50, 83, 50, 95)],
    "drop": [("disc", same, 50, 62, 28), ("shape", same, 50, 8, 74, 48, 26, 48), ("disc", light, 41, 66, 9)],
    "leaf": [("disc", same, 50, 44, 22, 36), ("line", dark, 4, 50, 26, 50, 92)],
    "sprout": [("line", dark, 6, 50, 50, 50, 84), ("disc", same, 31, 38, 21, 13), ("disc", light, 69, 34, 21, 13),
               ("disc", WOOD, 50, 86, 34, 8)],
    "cloth": [("box", same, 26, 18, 74, 82), ("line", dark, 3, 26, 34, 74, 44), ("line", dark, 3, 26, 50, 74, 60),
              ("line", dark, 3, 26, 66, 74, 76), ("box", WOOD, 18, 10, 82, 22, 4), ("box", WOOD, 18, 78, 82, 90, 4)],
    "piece": [("box", same, 12, 32, 68, 88, 4), ("disc", same, 40, 26, 13), ("disc", same, 74, 60, 13),
              ("star", light, 40, 60, 17, 4)],
    "star bar": [("shape", same, 22, 52, 78, 52, 92, 84, 8, 84), ("shape", light, 30, 38, 70, 38, 78, 52, 22, 52),
                 ("star", GOLD, 74, 26, 19, 4, 0.3)],
    "bar": [("shape", same, 22, 42, 78, 42, 92, 74, 8, 74), ("shape", light, 30, 28, 70, 28, 78, 42, 22, 42)],
    "chest": [("box", same, 12, 22, 88, 82, 9), ("box", dark, 12, 44, 88, 50), ("box", GOLD, 42, 38, 58, 60, 3)],
    "parcel": [("box", same, 12, 22, 88, 84, 4), ("line", PAPER, 5, 50, 24, 50, 82), ("line", PAPER, 5, 14, 50, 86, 50),
               ("arc", PAPER, 41, 18, 8, 4), ("arc", PAPER, 59, 18, 8, 4)],
    "biscuit": [("disc", dark, 50, 54, 36), ("disc", same, 50, 50, 36), ("disc", dark, 38, 38, 6),
                ("disc", dark, 62, 44, 6), ("disc", dark, 44, 62, 6), ("disc", dark, 66, 64, 5)],
    "jar": [("box", same, 20, 26, 80, 90, 16), ("box", PAPER, 16, 14, 84, 30, 5), ("box", PAPER, 34, 48, 66, 70, 3)],
    "flask": [("disc", same, 50, 62, 29), ("box", light, 40, 18, 60, 40), ("box", WOOD, 37, 8, 63, 20, 3)],
    "flower": [("line", GREEN, 5, 50, 50, 50, 92), ("star", same, 50, 38, 32, 8, 0.65), ("disc", GOLD, 50, 38, 11)],
    "glass": [("shape", same, 26, 16, 74, 16, 54, 50, 74, 84, 26, 84, 46, 50), ("line", WOOD, 7, 22, 14, 78, 14),
              ("line", WOOD, 7, 22, 86, 78, 86)],
    "medal": [("shape", RED, 28, 6, 72, 6, 58, 44, 42, 44), ("disc", same, 50, 64, 28), ("star", dark, 50, 65, 16)],
    "locket": [("line", same, 4, 20, 8, 50, 44, 80, 8), ("disc", dark, 50, 66, 27), ("disc", same, 50, 66, 22),
               ("disc", RED, 43, 63, 8), ("disc", RED, 57, 63, 8), ("shape", RED, 35, 66, 65, 66, 50, 81)],
    "title": [("shape", dark, 4, 44, 24, 44, 24, 78, 4, 78, 12, 61),
              ("shape", dark, 96, 44, 76, 44, 76, 78, 96, 78, 88, 61), ("box", same, 16, 30, 84, 68, 4),
              ("star", PAPER, 50, 50, 15)],
    "wreath": [("arc", same, 50, 52, 34, 7)] + [("disc", light, 50 + x, 52 + y, 10, 7) for x, y in (
        (-32, 0), (32, 0), (-23, -23), (23, -23), (-23, 23), (23, 23), (0, 32))],
    "coat": [("shape", same, 38, 14, 50, 24, 62, 14, 92, 34, 82, 50, 72, 44, 74, 88, 26, 88, 28, 44, 18, 50, 8, 34)],
    "glove": [("box", same, 32, 12, 74, 72, 18), ("line", same, 15, 36, 58, 20, 42), ("box", dark, 30, 68, 76, 88, 4)],
    "boot": [("box", same, 24, 14, 58, 80), ("box", same, 24, 56, 88, 86, 12), ("box", dark, 20, 10, 62, 24, 3)],
    "page": PAGE + [("star", same, 50, 40, 16, 4)],
    "ring page": PAGE + [("arc", same, 50, 39, 16, 6)],
    "leaf page": PAGE + [("disc", same, 50, 38, 10, 18), ("line", PAPER, 3, 50, 30, 50, 54)],
    "note page": PAGE + [("line", same, 5, 58, 46, 58, 24, 68, 30), ("disc", same, 50, 47, 10, 8)],
    "picture": [("box", same, 10, 18, 90, 82, 5), ("box", INK, 17, 25, 83, 75), ("disc", PAPER, 66, 40, 7),
                ("shape", light, 17, 75, 40, 46, 62, 75)],
    "ring": [("arc", GOLD, 50, 60, 30, 9), ("star", same, 50, 28, 20, 4, 0.7)],
}
# By the end of an item's icon. No two may look the same, since many stand side by side.
ITEMS = {
    "gold": ("coin", GOLD), "diamond": ("gem", "#7fd0f0"), "dust": ("dust", "#b89cf0"), "258": ("dust", GOLD),
    "110": ("holed coin", "#b5835a"), "152": ("cross coin", "#d9708f"), "259": ("phone coin", STEEL),
    "307": ("game coin", BLUE), "637": ("scales coin", GREEN), "999": ("coin", RED),
    "71": ("crown ticket", "#7e3550"), "73": ("card ticket", BLUE), "74": ("coat ticket", VIOLET),
    "75": ("target ticket", WOOD), "77": ("ticket", GREEN), "92": ("ticket", RED), "226": ("hill ticket", WOOD),
    "512": ("coat ticket", "#d9708f"),
    "515": ("ticket", GOLD), "529": ("duel ticket", "#c8702e"), "600": ("deep ticket", "#3f4a86"),
    "852": ("sprout ticket", "#4fa39a"), "151": ("name card", BLUE), "5003": ("card", RED),
    "72": ("key", GOLD), "203": ("key", STEEL), "91": ("bolt", "#8fdc8a"), "98": ("bolt", GOLD),
    "76": ("star", BLUE), "95": ("star", GOLD), "308": ("star", RED), "96": ("arrows", BLUE), "111": ("seal", GOLD),
    "97": ("medal", STEEL), "498": ("medal", GREEN), "1154": ("medal", GOLD),
    "101": ("book", RED), "107": ("book", BLUE),
    "102": ("drop", "#ee8a4c"), "103": ("drop", BLUE), "104": ("leaf", GREEN), "105": ("leaf", WHITE),
    "106": ("gem", VIOLET), "108": ("star bar", STEEL), "109": ("cloth", WHITE), "112": ("biscuit", "#dca45a"),
    "221": ("bar", STEEL), "222": ("bar", WOOD), "223": ("gem", RED), "224": ("flask", STEEL), "225": ("sprout", GREEN),
    "9997": ("piece", BLUE), "9998": ("piece", VIOLET),
    "227": ("glass", GREEN), "228": ("glass", BLUE), "229": ("glass", GOLD),
    "495": ("leaf", GOLD), "496": ("lantern", RED), "497": ("flask", "#e08a2e"),
    "201": ("chest", WOOD), "202": ("chest", RED), "205": ("chest", VIOLET), "214": ("chest", STEEL),
    "233": ("chest", BLUE),
    "231": ("parcel", "#6b5338"), "7001": ("parcel", GREEN), "232": ("flask", VIOLET),
    "204": ("flask", GREEN), "206": ("flower", "#e58fb0"), "207": ("locket", STEEL), "209": ("coat", RED),
    "211": ("jar", "#e0a52e"), "212": ("picture", VIOLET), "213": ("note page", GREEN),
    "7003": ("wreath", GREEN), "7004": ("picture", RED), "7005": ("picture", BLUE),
    "7006": ("title", STEEL), "7031": ("title", WOOD), "7032": ("title", BLUE), "7033": ("title", RED),
    "7034": ("title", VIOLET), "7035": ("title", GREEN),
    "7011": ("tome", "#8b98a6"), "7012": ("tome", "#4c9ad4"), "7013": ("tome", "#a88bdc"), "7014": ("tome", "#c8922e"),
    "7015": ("star tome", "#8b98a6"), "7016": ("star tome", "#4c9ad4"),
    "7021": ("page", "#8b98a6"), "7022": ("page", BLUE), "7023": ("page", VIOLET), "7024": ("page", GOLD),
    "7025": ("ring page", "#8b98a6"), "7026": ("leaf page", BLUE), "7027": ("ring page", VIOLET),
    "7028": ("ring page", GOLD), "7029": ("leaf page", "#8b98a6"),
}


def icon(kind, color):
    sheet = Sheet((128, 128))
    for stroke, shade, *numbers in ICONS[kind]:
        getattr(sheet, stroke)(shade(color) if callable(shade) else shade, *numbers)
    return sheet


def make():
    assert len(set(ITEMS.values())) == len(ITEMS)
    for name in {item["Icon"] for item in rows("ItemInfo") if item["Type"] not in (2, 6)}:
        icon(*ITEMS[name.split("_")[-1]]).save(f"Items/{name}.png")
    for name in {piece["Icon"] for piece in rows("EquipmentInfo")}:
        slot, grade = (int(number) - 1 for number in name.split("_")[1:])
        icon(["coat", "glove", "boot", "ring"][slot], [WOOD, STEEL, "#7fd0f0", GOLD][grade]).save(f"Items/{name}.png")
