"""The small drawings of heroes, and the second drawings, which show them after a hard fight."""
from PIL import Image

from . import CONTENT, FINE, INK, PAPER, Sheet, dark, rows, save_small
from .heroes import figure


def battered(sheet):
    sheet.line(PAPER, 2.6, 39.5, 21.5, 60.5, 19.5)  # bandages
    for y in (55, 58.5):
        sheet.line(PAPER, 2, 28.5, y, 35.5, y + 1.5)
    sheet.line(dark("#c4564c"), 0.6, 55, 30, 57.5, 32.5)
    for x in (27, 36, 64, 72):  # the torn hem of the cloak
        sheet.shape((0, 0, 0, 0), x - 3, 114, x, 101, x + 3, 114)
    for x, y in ((42, 80), (57, 54), (59, 86)):
        sheet.line(INK, 0.7, x - 2, y - 3, x + 1, y, x, y + 1, x + 2, y + 4)


def make():
    known = {hero["ID"]: hero for hero in rows("HeroInfo")}
    for drawing in rows("DrawingInfo"):
        for number in range(1, drawing["Count"] + 1):
            name = drawing[f"Image{number}"]
            sheet = Sheet((750, 900))
            figure(sheet, known[drawing["HeroID"]], drawing["Skin"])
            if number > 1:
                battered(sheet)
                save_small(sheet.image.reduce(FINE), CONTENT / "UI" / "Drawing" / f"{name}.png")
            upper_body = sheet.image.crop([round(edge * sheet.unit) for edge in (18, 2, 88, 95.3)])
            save_small(upper_body.resize(drawing["TransformQ"], Image.BOX), CONTENT / "UI" / "SmallDrawing" / f"{name}.png")
