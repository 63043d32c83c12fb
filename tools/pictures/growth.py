"""Tags, magic books and their pages, and titles."""
from . import BLUE, GOLD, GREEN, INK, PAPER, RED, STEEL, VIOLET, Sheet, dark, light, rows
from .cards import draw
from .results import write

TAG_WORDS = {"Welcome": "Welcome!", "EveningBattles": "Rush hour", "Harvest": "Harvest!"}
MAGIC_QUALITIES = {"putong": "#8b98a6", "gaoji": "#4c9ad4", "xiyou": VIOLET, "jueshi": "#c8922e"}
TITLE_COLORS = ["#5b6b7c", "#3f7f5f", "#3c6ea5", "#7a55a8", "#b07b2c"]
TITLES = {1: ("Wanderer", "arrow"), 2: ("Stormcaller", "sparks"), 3: ("Oathkeeper", "shield"), 4: ("Dawnbringer", "up"),
          5: ("First Lantern", "heart"), 6: ("Lorekeeper", "sword")}


def make_tags():
    for name in {tag["Pic"] for tag in rows("Sortpic")}:
        sheet = Sheet((220, 90))
        sheet.shape(GOLD, 20, 28, 36, 28, 18, 40)
        sheet.box(GOLD, 1, 1, 99, 31, 10)
        sheet.box(dark(RED, 0.1), 2.5, 2.5, 97.5, 29.5, 9)
        write(sheet, TAG_WORDS.get(name, "New!"), 50, 16, 15, PAPER)
        sheet.save(f"Tag/{name}.png")


def make_books():
    def layer(name, paint, size=384):
        sheet = Sheet((size, size))
        paint(sheet)
        sheet.save(f"MagicBook/{name}.png")

    def cover(sheet, color):
        sheet.box(PAPER, 19, 8, 86, 97, 4)
        sheet.box(color, 14, 3, 86, 90, 5)
        sheet.box(dark(color), 14, 3, 24, 97, 4)

    def page(sheet, color):
        sheet.box(color, 17, 5, 83, 95, 4)
        sheet.box(PAPER, 21, 9, 79, 91, 2)

    for number, (name, color) in enumerate(MAGIC_QUALITIES.items(), 1):
        layer(f"cover_{number}", lambda sheet: cover(sheet, color))
        layer(f"icon_page_bg_{name}", lambda sheet: page(sheet, color), 256)
        layer(f"quality_magicbooks_item_{name}", lambda sheet: sheet.box(dark(color, 0.15), 6, 6, 94, 94, 6), 128)
        slot = Sheet((96, 250))
        slot.box(color, 0, 0, 99.7, 260, 8)
        slot.box(PAPER, 12, 12, 88, 248, 4)
        slot.save(f"MagicBook/icon_bookpage_{name}.png")
    for letter, color in zip(("C", "B", "A", "S", "ex"), (*MAGIC_QUALITIES.values(), RED)):
        frame = Sheet((128, 128))
        frame.box(light(color), 4, 4, 96, 96, 6)
        frame.box(dark(color, 0.6), 7, 7, 93, 93, 4)
        frame.save(f"../HeroIcon/pic_{letter}.png")
    layer("ornament_1", lambda sheet: sheet.star(light(GOLD), 55, 45, 16, 4))
    layer("ornament_2", lambda sheet: sheet.arc(light(GOLD), 55, 45, 22, 2))
    layer("ornament_3", lambda sheet: [sheet.line(light(GOLD), 2, 32, y, 78, y) for y in (12, 80)])
    layer("ornament_4", lambda sheet: [sheet.star(PAPER, x, y, 5, 4) for x in (34, 76) for y in (21, 71)])
    layer("icon_page_ailisi", lambda sheet: (sheet.arc(dark(GOLD), 50, 42, 19, 2), sheet.star(INK, 50, 42, 15, 4)), 256)
    layer("knowledge", lambda sheet: (sheet.disc(BLUE, 50, 50, 42), sheet.star(PAPER, 50, 50, 32, 4)), 96)
    layer("alchemy", lambda sheet: (
        sheet.disc(STEEL, 50, 64, 32), sheet.box(STEEL, 40, 14, 60, 40), sheet.disc(BLUE, 50, 66, 27),
        sheet.box(GREEN, 36, 8, 64, 18, 3), sheet.star(PAPER, 50, 66, 17, 4)))


def make_titles():
    for quality, color in enumerate(TITLE_COLORS, 1):
        ground = Sheet((128, 128))
        ground.box(color, 0, 0, 99.7, 99.7, 6)
        ground.save(f"Title/role_information_titlebk{quality}.png")
    for title in rows("TitleInfo"):
        (name, symbol), color = TITLES[title["ID"]], TITLE_COLORS[title["Rarity"] - 1]
        plate = Sheet((480, 120))
        plate.shape(dark(color), 0, 6, 100, 6, 95, 14.5, 100, 23, 0, 23, 5, 14.5)
        plate.box(GOLD, 9, 1, 91, 21, 2)
        plate.box(color, 9.7, 1.7, 90.3, 20.3, 1.5)
        write(plate, name, 50, 11, 9.5, PAPER)
        plate.save(f"Title/{title['Icon']}.png")
        icon = Sheet((128, 128))
        icon.disc(GOLD, 50, 50, 44)
        icon.disc(INK, 50, 50, 39)
        draw(icon, symbol, 50, 50, 54)
        icon.save(f"Title/{title['Icon2']}.png")


def make():
    make_tags()
    make_books()
    make_titles()
