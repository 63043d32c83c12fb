"""The newcomer's books and the events. Scenes are drawings of 160 by 90."""
from . import BLUE, GOLD, GREEN, INK, PAPER, RED, STEEL, VIOLET, WOOD, Sheet, dark, light, rows
from .adventure import small, tower
from .backgrounds import landscape
from .items import icon

NIGHT = "#141a26"


def evening(color, seed, water=False):
    return landscape(dark(color, 0.7), dark(color, 0.1), NIGHT, seed, water)


def lantern(sheet, color, x, y, size):
    sheet.disc(color, x, y, size, size * 1.15)
    sheet.disc(light(color, 0.45), x, y, size * 0.45, size * 0.9)
    for side in (-1, 1):
        sheet.box(dark(color, 0.6), x - size / 2, y + side * size * 1.15 - size / 6, x + size / 2, y + side * size * 1.15 + size / 6)


def with_lanterns(sheet):
    for number in range(9):
        lantern(sheet, (RED, GOLD)[number % 2], 12 + 17 * number, 34 + number * 7 % 22, 2 + number % 3)
    return sheet


def garland(color):
    sheet = Sheet((960, 150), (0, 0, 160))
    for number in range(8):
        x, y = 10 + 20 * number, 5 + number * 5 % 12
        sheet.line(dark(STEEL, 0.7), 0.2, x, 0, x, y)
        lantern(sheet, dark(color, 0.6), x, y, 1.8)
    return sheet


def with_sheaves(sheet):
    for x in range(20, 160, 30):
        for lean in range(-3, 4):
            sheet.line(dark(GOLD, 0.1 * abs(lean)), 1, x - lean, 62, x + lean * 1.5, 42)
        sheet.box(WOOD, x - 2.5, 52, x + 2.5, 54)
    return sheet


def with_question_mark(sheet):
    sheet.disc(PAPER, 80, 44, 14)
    sheet.arc(INK, 80, 40, 6.5, 2.2, 180, 450)
    sheet.line(INK, 2.2, 80, 45.4, 80, 48)
    sheet.disc(INK, 80, 52.5, 1.4)
    return sheet


def with_telephone(sheet):
    sheet.shape(RED, 72, 41, 88, 41, 94, 58, 66, 58)
    sheet.box(dark(RED), 66, 33, 94, 38, 2)
    for x in (67, 93):
        sheet.disc(dark(RED), x, 38, 4.5, 3.5)
    sheet.disc(PAPER, 80, 50, 5.5)
    sheet.disc(dark(RED), 80, 50, 2)
    return sheet


def with_tents(sheet):
    for x, color, height in ((52, BLUE, 16), (108, GREEN, 16), (80, RED, 24)):
        tower(sheet, color, x, 70, 16, height)
    return sheet


def books():
    for book, color in zip(rows("DeckCourseSet"), (BLUE, GREEN)):
        folder = "NoviceCollectionBg/"
        small(evening(color, book["ID"]), 480).save(f"{folder}{book['Picture']}.png")
        icon("book", color).save(f"{folder}{book['Pic2']}.png")
        icon("book", color).save(f"{folder}{book['Pic1']}.png")
        icon("card", GOLD).save(f"{folder}{book['SmallPicture']}.png")


def festival():
    evening(VIOLET, 3, True).save("MidAutumn/festival.png")
    for seed, (name, color) in enumerate((("1", RED), ("2", BLUE), ("extra", VIOLET))):
        small(with_lanterns(evening(color, seed, name == "2"))).save(f"MidAutumn/festival_{name}.png")
    garland(RED).save("MidAutumn/lanterns.png")
    garland("#e08a2e").save("MidAutumn/pumpkins.png")
    for name, color in (("chapter", "#2f3d4c"), ("chapter_on", "#355a7a"), ("last", "#41355e"), ("last_on", VIOLET)):
        plate = Sheet((300, 66))
        plate.box(color, 0, 0, 99.9, 21.9, 2.6)
        plate.save(f"MidAutumn/festival_{name}.png")


def hub_pages():
    for number, color in enumerate((BLUE, RED, VIOLET, GREEN), 21):
        small(evening(color, number - 20)).save(f"Activity/activity_{number}.png")
    for number, color in enumerate((GOLD, RED), 1):
        small(evening(color, number)).save(f"MonthMultiActivity/harvest_{number}.png")
    icon("leaf", GOLD).save("MonthMultiActivity/Activity51.png")
    small(with_sheaves(evening(GOLD, 4))).save("MonthMulitActivityPic/harvest_entry.png")
    icon("coat", WOOD).save("MonthMulitActivityPic/harvest_level.png")
    icon("bolt", GOLD).save("MonthMulitActivityPic/harvest_enter.png")


def event_cards():
    evening(STEEL, 1).save("Event/soon.png")
    with_question_mark(evening(GREEN, 6)).save("Event/quiz.png")
    with_telephone(evening(VIOLET, 7)).save("Event/phone.png")
    with_tents(evening(GOLD, 5)).save("Event/score.png")
    with_tents(evening(GOLD, 5)).save("Score/tournament.jpg")


def make():
    books()
    festival()
    hub_pages()
    event_cards()
