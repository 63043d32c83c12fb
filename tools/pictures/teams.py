"""What the team and deck screens show: job icons, the star of a hero, pets with their hosts, the banners of deck rows."""
from PIL import Image

from . import CONTENT, GOLD, HERO_COLORS, INK, PAPER, Sheet, dark, light, rows
from .cards import ground_of, mark
from .heroes import figure, portrait

JOB_SYMBOLS = {"Knight": "shield", "Swordmaster": "sword", "Ranger": "arrow", "Priest": "cross", "Wizard": "sparks",
               "Raider": "claw", "Witch": "moon", "Sailor": "wave", "ThornMother": "thorn", "DrownedKing": "skull",
               "Gatekeeper": "key", "MossKing": "thorn", "EmberKing": "sword", "TideKing": "wave", "RootKing": "thorn",
               "DuskKing": "moon", "FeatherKing": "arrow", "MaskedKing": "skull", "HarbourMaster": "wave",
               "WinterRegent": "sparks", "FurnaceQueen": "sword", "Lamplighter": "sparks"}


def pet(row):
    color = light(HERO_COLORS[row["Color"]], 0.25)
    sheet = Sheet((128, 128))
    sheet.disc(dark(color, 0.7), 50, 50, 50)
    if "Moth" in row["NickName"]:
        for side in (-1, 1):
            sheet.disc(GOLD, 50 + 22 * side, 42, 18, 22)
            sheet.disc(dark(GOLD), 50 + 18 * side, 68, 12)
            sheet.line(PAPER, 2, 50 + 4 * side, 36, 50 + 10 * side, 18)
        sheet.disc(color, 50, 54, 14, 24)
    elif "Turtle" in row["NickName"]:
        sheet.disc(dark(color), 50, 60, 38, 26)
        sheet.star(dark(color, 0.5), 50, 64, 22, 3, 1)
        sheet.disc(color, 50, 46, 18, 16)
    else:
        for side in (-1, 1):
            sheet.disc(dark(color), 50 + 24 * side, 32, 9)
        sheet.disc(color, 50, 52, 30, 27)
        sheet.disc(PAPER, 50, 63, 15, 11)
        sheet.disc(INK, 50, 58, 5, 3.5)
    for side in (-1, 1):
        sheet.disc(INK, 50 + 8 * side, 45, 3.2)
    return sheet


def banner(card):
    """The card's colour, with its artwork at the right end."""
    image = Image.new("RGB", (240, 40), ground_of(card["Color"]))
    artwork = Image.open(CONTENT / "UI" / "ScrollArt" / f"{card['Name']}.png").convert("RGB")
    image.paste(artwork.resize((64, 64), Image.BOX), (150, -12), Image.radial_gradient("L").resize((64, 64)).point(
        lambda distance: max(0, min(255, 700 - 4 * distance))))
    file = CONTENT / "UI" / "SmallScroll" / f"{card['Name']}.png"
    file.parent.mkdir(exist_ok=True)
    image.quantize(48).save(file, optimize=True)


def make():
    for job, symbol in JOB_SYMBOLS.items():
        mark(symbol, ground=INK).save(f"JobIcon/{job}.png")
    star = Sheet((48, 48))
    star.star(INK, 50, 54, 52, 5, 0.52)
    star.star(GOLD, 50, 54, 40, 5, 0.5)
    star.save("HeroIcon/Star.png")
    mark("heart").save("HeroIcon/Life.png")
    for row in rows("PetInfo"):
        for suffix in ("", "_Ready"):
            pet(row).save(f"PetHeadIcon/{row['PetIcon']}{suffix}.png")
        host = {**rows("HeroInfo")[row["ID"]], "ID": 20 + row["ID"], "Color": row["Color"]}
        portrait(host).save(f"SummonerHeadIcon/BigIcon/{row['PlayerIcon']}.png")
        portrait(host).save(f"SummonerHeadIcon/{row['PlayerIcon']}.png")
        if row["PlayerIcon"] == "Wren":
            portrait(host).save("ProfileIcon/host_Wren.png")  # the face of every new player
        large = Sheet((700, 840), (0, 0, 100))
        figure(large, host, armed=False)
        large.save(f"SummonerIcon/{row['PlayerIcon']}.png")
        drawing = Sheet((350, 420), (0, 0, 100))
        figure(drawing, host, armed=False)
        drawing.save(f"SummonerDrawing/{row['PlayerIcon']}.png")
    for card in rows("ScrollInfo"):
        banner(card)
    Sheet((240, 40), ground=ground_of(0)).save("SmallScroll/Default.png")
