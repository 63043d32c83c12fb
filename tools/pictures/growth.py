"""Tags, magic books and their pages, titles, pets and talents."""
from . import GOLD, PAPER, RED, Sheet, dark, rows
from .results import write

TAG_WORDS = {"Welcome": "Welcome!", "EveningBattles": "Rush hour"}


def make_tags():
    for name in {tag["Pic"] for tag in rows("Sortpic")}:
        sheet = Sheet((220, 90))
        sheet.shape(GOLD, 20, 28, 36, 28, 18, 40)
        sheet.box(GOLD, 1, 1, 99, 31, 10)
        sheet.box(dark(RED, 0.1), 2.5, 2.5, 97.5, 29.5, 9)
        write(sheet, TAG_WORDS.get(name, "New!"), 50, 16, 15, PAPER)
        sheet.save(f"Tag/{name}.png")


def make():
    make_tags()
