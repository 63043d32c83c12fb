"""The hand of the tutorials, and the badges of the features that they introduce."""
from . import BLUE, GOLD, GREEN, INK, RED, STEEL, VIOLET, WOOD, Sheet, dark
from .guides import badge

STEPS = {8: ("book", WOOD), 9: ("claw", RED), 10: ("flask", BLUE), 11: ("bubble", BLUE), 12: ("sword", RED), 13: ("star", VIOLET),
         14: ("heart", GREEN), 15: ("boot", WOOD), 16: ("flag", RED), 17: ("star", GOLD), 18: ("up", STEEL), 19: ("halo", GOLD),
         20: ("skull", VIOLET), 21: ("sun", GOLD), 22: ("shield", RED), 23: ("heart", RED), 24: ("book", GREEN),
         25: ("glass", WOOD), 26: ("flask", VIOLET)}


def hand():
    """Points up and to the left, with the tip of the finger at 30, 5."""
    sheet = Sheet((128, 128))
    skin, rim = "#f6dcc0", INK
    for color, more in ((rim, 5), (skin, 0)):
        sheet.line(color, 14 + more, 30, 14, 44, 62)
        for x, top in ((55, 44), (67, 48), (78, 55)):
            sheet.line(color, 12 + more, x, top, x + 2, 66)
        sheet.line(color, 13 + more, 24, 56, 42, 72)
        sheet.shape(color, 36 - more / 2, 56, 85 + more / 2, 54, 82 + more / 2, 86 + more / 2, 44 - more / 2, 86 + more / 2)
    sheet.box(rim, 39, 82, 87, 98, 3)
    sheet.box(dark(RED, 0.1), 42, 85, 84, 98, 2)
    return sheet


def make():
    hand().save("Tutorial/hand.png")
    for step, look in STEPS.items():
        badge(*look).save(f"TutorialTitle/title_{step}.png")
