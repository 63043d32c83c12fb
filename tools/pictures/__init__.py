"""What all pictures share: the colours, and a sheet to draw shapes on."""
import json
import math
import pathlib

from PIL import Image, ImageColor, ImageDraw

CONTENT = pathlib.Path(__file__).parents[2] / "content"
FINE = 3  # supersampling factor: pictures are drawn this much larger, then scaled down
GOLD, STEEL, WOOD, PAPER, INK = "#e9bd5c", "#c3d0dc", "#8a6344", "#efe6d2", "#27303b"
RED, GREEN, BLUE, WHITE, VIOLET = "#c4564c", "#55a070", "#4c86c4", "#cfd4de", "#7a5cb0"
HERO_COLORS = {1: RED, 2: GREEN, 3: BLUE, 4: WHITE, 5: VIOLET}


def rows(table):
    return json.loads((CONTENT / "StaticData" / f"{table}.json").read_text())


def mix(color, other, share):
    return "#%02x%02x%02x" % tuple(
        round(a + (b - a) * share) for a, b in zip(ImageColor.getrgb(color), ImageColor.getrgb(other)))


def dark(color, share=0.3):
    return mix(color, "#141a26", share)


def light(color, share=0.35):
    return mix(color, "#ffffff", share)


class Sheet:
    """A picture of `size` pixels that shows the part `view` (left, top, width) of a drawing."""

    def __init__(self, size, view=(0, 0, 100), ground=(0, 0, 0, 0)):
        self.size, self.origin, self.unit = size, view[:2], size[0] * FINE / view[2]
        self.image = Image.new("RGBA", (size[0] * FINE, size[1] * FINE), ground)
        self.pen = ImageDraw.Draw(self.image)

    def points(self, numbers):
        return [((x - self.origin[0]) * self.unit, (y - self.origin[1]) * self.unit)
                for x, y in zip(numbers[::2], numbers[1::2])]

    def shape(self, color, *numbers):
        self.pen.polygon(self.points(numbers), color)

    def box(self, color, left, top, right, bottom, radius=0):
        self.pen.rounded_rectangle(self.points((left, top, right, bottom)), radius * self.unit, color)

    def disc(self, color, x, y, radius, height=None):
        height = height or radius
        self.pen.ellipse(self.points((x - radius, y - height, x + radius, y + height)), color)

    def arc(self, color, x, y, radius, width, start=0, end=360):
        self.pen.arc(self.points((x - radius, y - radius, x + radius, y + radius)), start, end, color,
                     round(width * self.unit))

    def line(self, color, width, *numbers):
        self.pen.line(self.points(numbers), color, round(width * self.unit), joint="curve")
        for end in (numbers[:2], numbers[-2:]):
            self.disc(color, *end, width / 2)

    def star(self, color, x, y, radius, tips=5, inner=0.45):
        numbers = []
        for i in range(2 * tips):
            reach, angle = radius * (inner if i % 2 else 1), math.pi * i / tips
            numbers += [x + reach * math.sin(angle), y - reach * math.cos(angle)]
        self.shape(color, *numbers)

    def save(self, path):
        file = CONTENT / "UI" / path
        file.parent.mkdir(parents=True, exist_ok=True)
        image = self.image.resize(self.size, Image.BOX)
        if file.suffix == ".jpg":
            image.convert("RGB").save(file, quality=88, optimize=True)
        else:
            image.save(file, optimize=True)


def save_small(image, file):
    """With at most 256 colours, which is plenty for flat shapes."""
    file.parent.mkdir(parents=True, exist_ok=True)
    image.quantize(256, Image.FASTOCTREE, dither=Image.NONE).save(file, optimize=True)
