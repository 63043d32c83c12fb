"""Badges for what the get-stronger guide recommends and for the features that open later."""
from . import BLUE, GOLD, GREEN, PAPER, RED, STEEL, VIOLET, WOOD, Sheet, dark, light, rows
from .cards import draw

GATES = {6: ("cards", BLUE), 9: ("flag", RED), 14: ("leaf", GREEN), 15: ("sword", RED), 16: ("heart", RED), 17: ("star", GOLD),
         22: ("up", STEEL), 25: ("glass", WOOD), 26: ("bubble", BLUE), 32: ("trap", WOOD), 36: ("book", VIOLET),
         37: ("halo", GOLD), 41: ("flask", VIOLET)}
JUMPS = {1: ("sun", GREEN), 2: ("book", WOOD), 3: ("sparks", VIOLET), 4: ("claw", RED), 5: ("cards", GOLD), 6: ("hammer", STEEL),
         7: ("flag", BLUE), 8: ("fist", RED), 9: ("heart", GREEN), 10: ("gem", BLUE), 11: ("star", GREEN), 12: ("key", BLUE),
         13: ("hammer", GOLD), 14: ("boot", GOLD), 15: ("skull", RED), 16: ("shield", RED), 17: ("gem", VIOLET), 18: ("leaf", GREEN),
         19: ("halo", BLUE), 20: ("eye", VIOLET), 21: ("glass", WOOD), 23: ("sword", STEEL)}


def badge(symbol, color):
    sheet = Sheet((128, 128))
    sheet.disc(light(color), 50, 50, 48)
    sheet.disc(dark(color, 0.45), 50, 50, 43)
    draw(sheet, symbol, 50, 50, 58, PAPER if symbol in ("up", "book") else None)
    return sheet


def make():
    looks = {f"icon_gate_{gate}": look for gate, look in GATES.items()} | {f"Jump_{jump}": look for jump, look in JUMPS.items()}
    for name in {row["ResID"] for row in rows("NextSystemInfo")} | {row["Icon"] for row in rows("BeStrongerInfo")}:
        badge(*looks[name]).save(f"Strengthen/{name}.png")
