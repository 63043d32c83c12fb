"""The newcomer's books."""
from . import BLUE, GOLD, GREEN, dark, rows
from .adventure import small
from .backgrounds import landscape
from .items import icon


def books():
    for book, color in zip(rows("DeckCourseSet"), (BLUE, GREEN)):
        folder = "NoviceCollectionBg/"
        small(landscape(dark(color, 0.7), dark(color, 0.1), "#141a26", book["ID"]), 480).save(f"{folder}{book['Picture']}.png")
        icon("book", color).save(f"{folder}{book['Pic2']}.png")
        icon("book", color).save(f"{folder}{book['Pic1']}.png")
        icon("ticket", GOLD).save(f"{folder}{book['SmallPicture']}.png")


def make():
    books()
