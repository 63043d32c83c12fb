"""The garden: its buildings, what is worked at in them, and the baker. Scenes are drawings of 160 by 90."""
from . import BLUE, CONTENT, GOLD, GREEN, INK, PAPER, RED, STEEL, VIOLET, WOOD, Sheet, dark, light, mix, save_small
from .adventure import small
from .adventure_modes import lay
from .backgrounds import landscape
from .items import icon

PINK, WATER, STONE = "#e58fb0", "#6fb3d6", "#8b98a6"


def meadow(sky, land, seed):
    return landscape(dark(sky, 0.35), mix(sky, PAPER, 0.35), land, seed)


def save_scene(sheet, path, width=480):
    small(sheet, width)
    save_small(sheet.image.resize(sheet.size).convert("RGB"), CONTENT / "UI" / path)


def house(sheet, wall, roof, x=80, foot=78, width=56, height=28):
    left, right, top = x - width / 2, x + width / 2, foot - height
    sheet.disc(dark(GREEN, 0.6), x, foot, width * 0.7, 5)
    sheet.box(wall, left, top, right, foot)
    sheet.box(dark(wall, 0.2), left, top, left + width * 0.3, foot)
    sheet.shape(roof, left - 6, top, x, top - 20, right + 6, top)
    sheet.shape(dark(roof, 0.25), left - 6, top, x, top - 20, left + width * 0.3, top)
    sheet.box(dark(WOOD, 0.4), x - 5, foot - 15, x + 5, foot, 2)
    for side in (-1, 1):
        sheet.box(GOLD, x + side * width * 0.32 - 4, foot - 19, x + side * width * 0.32 + 4, foot - 10, 1)


def fountain():
    sheet = meadow(BLUE, "#2b5541", 3)
    sheet.disc(STONE, 80, 76, 46, 9)
    sheet.disc(WATER, 80, 74, 40, 6.5)
    sheet.box(STONE, 75, 44, 85, 74)
    sheet.disc(STONE, 80, 45, 21, 5)
    sheet.disc(WATER, 80, 44, 18, 3.4)
    for side in (-1, 1):
        for reach in (8, 18, 30):
            sheet.arc(light(WATER, 0.5), 80 + side * reach / 2, 44, reach / 2, 1.4, 180, 360)
            sheet.line(light(WATER, 0.5), 1.4, 80 + side * reach, 44, 80 + side * reach, 72 if reach > 20 else 45)
    return sheet


def laboratory():
    sheet = meadow(VIOLET, "#33445a", 4)
    house(sheet, "#7d7399", dark(VIOLET, 0.1))
    for x, color in ((112, GREEN), (126, PINK), (139, BLUE)):
        lay(sheet, icon("flask", color), x, 74, 15)
    return sheet


def kitchen():
    sheet = meadow(GOLD, "#4a4f35", 5)
    house(sheet, "#c9a27c", RED)
    sheet.disc(INK, 122, 74, 13, 9)
    sheet.disc("#c8763a", 122, 67, 12, 3)
    for step in range(3):
        sheet.disc(mix(PAPER, STONE, 0.3), 118 + 5 * step, 56 - 9 * step, 4 + step)
    return sheet


def lodge():
    sheet = meadow(GREEN, "#24402f", 6)
    house(sheet, "#7b5a3e", dark(GREEN, 0.35))
    for x in (28, 40, 124, 136, 146):
        sheet.shape(dark(GREEN, 0.5), x - 9, 80, x, 42, x + 9, 80)
    sheet.arc(WOOD, 80, 42, 7, 1.5, 200, 340)
    return sheet


def mine():
    sheet = meadow(STEEL, "#46505c", 7)
    sheet.shape("#5b6672", 16, 82, 52, 28, 84, 18, 118, 34, 148, 82)
    sheet.shape("#6f7b88", 52, 28, 84, 18, 92, 50, 60, 60)
    sheet.disc(INK, 82, 80, 21, 27)
    sheet.box("#5b6672", 58, 80, 106, 92)
    for x in (61, 103):
        sheet.line(WOOD, 4, x, 54, x, 82)
    sheet.line(WOOD, 4, 58, 54, 106, 54)
    for x, color in ((30, BLUE), (126, GOLD), (138, VIOLET)):
        lay(sheet, icon("gem", color), x, 76, 13)
    return sheet


def camp():
    sheet = meadow(BLUE, "#3d5a3c", 8)
    for x, color in ((58, RED), (104, BLUE)):
        sheet.shape(color, x - 24, 80, x, 40, x + 24, 80)
        sheet.shape(dark(color, 0.5), x - 8, 80, x, 52, x + 8, 80)
        sheet.line(WOOD, 1.5, x, 40, x, 30)
        sheet.shape(GOLD, x, 30, x + 10, 33, x, 36)
    lay(sheet, icon("boot", WOOD), 81, 80, 12)
    return sheet


def bakery():
    sheet = meadow(PINK, "#5a4a44", 9)
    house(sheet, "#e0c09a", "#b0684a", width=64)
    for x in (54, 66, 94, 106):
        sheet.disc("#c98a4b", x, 80, 5, 3)
    lay(sheet, icon("coin", "#d9a05b"), 80, 40, 16)
    return sheet


def identify_room():
    sheet = meadow(VIOLET, "#2f3a52", 2)
    house(sheet, "#6d7f96", dark(BLUE, 0.2))
    sheet.arc(GOLD, 122, 58, 13, 3.4)
    sheet.disc(light(BLUE, 0.6), 122, 58, 10)
    sheet.line(WOOD, 4, 131, 68, 141, 80)
    return sheet


def training_ground():
    sheet = meadow(GREEN, "#4a5a38", 1)
    sheet.line(WOOD, 4, 80, 82, 80, 40)
    sheet.line(WOOD, 4, 58, 52, 102, 52)
    sheet.disc(GOLD, 80, 58, 11, 14)
    sheet.disc(light(GOLD, 0.3), 80, 36, 9)
    sheet.line(dark(GOLD, 0.5), 1.5, 70, 62, 90, 62)
    for side in (-1, 1):
        sheet.disc(INK, 80 + 3.2 * side, 35, 1.1)
    sheet.line(STEEL, 3, 118, 82, 132, 46)
    return sheet


def smithy():
    sheet = meadow(RED, "#453a38", 10)
    house(sheet, "#77706b", INK)
    sheet.box("#f6a04a", 74, 62, 86, 78, 5)
    sheet.shape(STEEL, 106, 66, 140, 66, 130, 73, 128, 82, 114, 82, 114, 73)
    return sheet


BUILDINGS = {"garden_1": fountain, "garden_2": laboratory, "garden_3": kitchen, "garden_4": lodge, "garden_5": mine,
             "garden_6": camp, "garden_7": bakery, "garden_8": identify_room, "garden_training": training_ground,
             "garden_smithy": smithy}
POPUPS = {"Smithy": "garden_smithy", "Point": "garden_1", "Dust": "garden_2", "Food": "garden_3", "Hunt": "garden_4",
          "Mine": "garden_5", "Explore": "garden_6", "Bake": "garden_7", "Training": "garden_training", "Check": "garden_8"}
# What is worked at: the thing, and the scene behind it.
WORKS = {"dish_tea": ("flask", GREEN), "dish_treat": ("drop", GOLD), "dish_wine": ("flower", PINK), "hunt_iron": ("bar", STEEL),
         "hunt_leather": ("bar", WOOD), "hunt_gem": ("gem", RED), "hunt_flux": ("flask", GOLD)}
VEINS = {"vein_silver": "#d5dee8", "vein_iron": "#a9714f", "vein_crystal": VIOLET}


def expedition(number):
    sky, land = [(GOLD, "#3f5a33"), (STEEL, "#6a5f50"), (BLUE, "#29465c"), (VIOLET, "#74809a")][number - 1]
    sheet = landscape(dark(sky, 0.4), mix(sky, PAPER, 0.4), land, number, water=number == 3)
    if number == 1:
        for x in range(14, 160, 17):
            sheet.box(PAPER, x, 34 + x % 5, x + 4, 84)
            sheet.disc(mix(GREEN, GOLD, x % 3 / 3), x + 2, 30 + x % 7, 13, 16)
    elif number == 2:
        for step in range(4):
            sheet.box(mix("#8d7f6a", INK, step / 7), 24 + 12 * step, 46 + 9 * step, 136 - 4 * step, 90)
        lay(sheet, icon("coin", STEEL), 80, 40, 14)
    elif number == 3:
        sheet.box(STONE, 62, 36, 98, 74)
        sheet.shape(dark(STONE, 0.2), 58, 36, 80, 10, 102, 36)
        sheet.line(GOLD, 1.6, 80, 10, 80, 1)
        sheet.box(GOLD, 76, 46, 84, 60, 4)
        sheet.box(dark(BLUE, 0.45), 0, 70, 160, 90)
    else:
        for x, top in ((44, 30), (84, 12), (122, 34)):
            sheet.shape("#7d8aa6", x - 34, 90, x, top, x + 34, 90)
            sheet.shape(PAPER, x - 8, top + 14, x, top, x + 8, top + 14, x + 3, top + 11, x - 2, top + 16)
        for x in (20, 70, 118):
            sheet.disc(light(STEEL, 0.6), x, 74, 24, 6)
    return sheet


def vein(color):
    sheet = Sheet((960, 540), (0, 0, 160), "#333c47")
    for x in range(-10, 170, 22):
        sheet.shape(mix("#333c47", STEEL, 0.12 + x % 3 * 0.06), x, 90, x + 14, 10 + x % 20, x + 34, 90)
    for x, y, size in ((46, 52, 15), (70, 34, 10), (86, 60, 18), (112, 40, 12), (120, 68, 9)):
        sheet.shape(color, x - size, y, x - size / 3, y - size, x + size, y - size / 3, x + size / 2, y + size, x - size / 2, y + size / 2)
        sheet.shape(light(color, 0.5), x - size / 3, y - size, x + size, y - size / 3, x, y)
    return sheet


def baker(sheet, pose):
    """In a drawing of 100 by 100, cut off by the table."""
    skin, apron = "#e6b996", PAPER
    sheet.shape(PINK, 32, 52, 68, 52, 78, 96, 22, 96)
    sheet.shape(apron, 38, 56, 62, 56, 66, 96, 34, 96)
    sheet.disc("#a9542f", 50, 33, 17, 18)
    sheet.disc(skin, 50, 36, 13, 14)
    sheet.shape("#a9542f", 36, 34, 38, 22, 62, 22, 64, 34, 50, 27)
    sheet.box(apron, 38, 14, 62, 24, 3)
    for x in (40, 50, 60):
        sheet.disc(apron, x, 11, 9)
    for x in (44.5, 55.5):
        if pose == "rest":
            sheet.arc(INK, x, 36, 2.6, 1, 20, 160)
        else:
            sheet.disc(INK, x, 36, 1.6, 2.1)
    sheet.arc(dark(skin, 0.5), 50, 39, 4.5, 1, 30, 150)
    if pose != "work":
        arms(sheet, 78 if pose == "rest" else 60)
    sheet.box(WOOD, 0, 88, 100, 100)
    sheet.box(light(WOOD, 0.15), 0, 88, 100, 91)
    if pose == "done":
        for x in (36, 50, 64):
            sheet.disc("#c98a4b", x, 84, 10, 7)
            sheet.line("#e8c48a", 1.6, x - 4, 82, x + 4, 80)
    elif pose == "work":
        sheet.disc(light(PAPER, 0.3), 50, 87, 22, 6)
    return sheet


def arms(sheet, height):
    for side in (-1, 1):
        sheet.line(dark(PINK, 0.12), 8, 50 + 18 * side, 58, 50 + 24 * side, 70, 50 + 13 * side, height)
        sheet.disc("#e6b996", 50 + 12 * side, height, 5)


def make_baker():
    for pose in ("rest", "work", "done"):
        baker(Sheet((512, 512)), pose).save(f"GardenIcon/Baker_{pose}.png")
    hands = Sheet((512, 512))
    arms(hands, 80)
    hands.save("GardenIcon/Baker_hands.png")
    flour, sweat = Sheet((128, 128)), icon("drop", WATER)
    for x, y, size in ((30, 60, 20), (52, 44, 24), (72, 62, 19), (50, 70, 22)):
        flour.disc("#ffffffb0", x, y, size)
    flour.save("GardenIcon/Flour.png")
    sweat.save("GardenIcon/Sweat.png")


def room(wall, floor):
    sheet = Sheet((960, 540), (0, 0, 160), wall)
    for x in range(0, 160, 16):
        sheet.box(dark(wall, 0.08), x, 0, x + 1, 66)
    sheet.box(floor, 0, 66, 160, 90)
    return sheet


def make_rooms():
    bakehouse = room("#5d4a40", "#4a3a31")
    sheet = bakehouse
    sheet.box("#8a5a44", 8, 26, 48, 70, 4)
    sheet.disc(INK, 28, 58, 13, 12)
    sheet.disc("#f0a04a", 28, 62, 9, 6)
    for y in (22, 38):
        sheet.box(WOOD, 112, y, 152, y + 2.4)
        for x in range(116, 152, 9):
            sheet.disc("#c98a4b", x, y - 2.6, 4, 2.8)
    small(bakehouse).save("GardenIcon/Bakery.jpg")
    forge = room("#2c2f36", "#22252b")
    forge.box("#4b5058", 40, 10, 120, 80, 4)
    forge.disc(INK, 80, 52, 26, 25)
    forge.disc("#d9662f", 80, 60, 18, 14)
    small(forge).save("GardenIcon/Forge.jpg")


def make():
    ground = landscape("#2a5570", "#9fb08a", "#2f5a3c", 2)
    for x, y in ((20, 80), (48, 86), (96, 82), (128, 87), (150, 79)):
        lay(ground, icon("flower", [PINK, GOLD, BLUE][x % 3]), x, y, 9)
    small(ground, 960).save("GardenIcon/Garden.jpg")
    cloud = Sheet((300, 140), (0, 20, 100))
    for x, y, size in ((24, 46, 16), (44, 38, 22), (66, 42, 18), (82, 50, 12), (50, 52, 20)):
        cloud.disc("#ffffff60", x, y, size, size * 0.6)
    cloud.save("GardenIcon/Cloud.png")

    scenes = {name: draw() for name, draw in BUILDINGS.items()}
    for name, sheet in scenes.items():
        save_scene(sheet, f"GardenIcon/MillSmallBg/{name}.png")
    for name, building in POPUPS.items():
        save_scene(scenes[building], f"GardenIcon/MillSmillIcon/{name}.png", 320)
    for number in range(1, 5):
        save_scene(expedition(number), f"GardenIcon/MillSmallBg/expedition_{number}.png")
    for name, thing in WORKS.items():
        scene = meadow(thing[1], "#3a4640", len(name))
        save_scene(lay(scene, icon(*thing), 80, 48, 46), f"GardenIcon/MillSmallBg/{name}.png")
    for name, color in VEINS.items():
        save_scene(vein(color), f"MillMineIcon/{name}.png")
    make_baker()
    make_rooms()
