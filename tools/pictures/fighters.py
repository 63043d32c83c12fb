"""The sheets of parts that the puppets of content/StandIns/ wear, and the enemies' icons (content/BATTLE.md).

A part is drawn around its bone, 100 to a unit of the world, y downwards, facing right."""
import dataclasses

from PIL import Image, ImageFilter

from . import (BLUE, CONTENT, GOLD, GREEN, HERO_COLORS, INK, PAPER, RED, STEEL, VIOLET, WOOD, Sheet, dark, light, mix, rows,
               save_small)
from .heroes import palette
from .monsters import MONSTERS, slime

PIXELS = 1.6  # to one of the drawing's hundredths
COLOR_NAMES = {1: "Red", 2: "Green", 3: "Blue", 4: "White", 5: "Dark"}


@dataclasses.dataclass
class Look:
    skin: str
    hair: str
    color: str
    weapon: str
    female: bool = False
    hat: str = ""
    shield: bool = False
    robe: bool = False
    grim: bool = False
    awakened: bool = False
    fringe: int = 0


CLASS_WEAPONS = {1: "short sword", 2: "sword", 3: "bow", 4: "bell staff", 5: "star staff"}
OWN_WEAPONS = {"Bram": "hammer", "Garrick": "anchor", "Vale": "spade", "Fenn": "club", "Elin": "candle"}
SKIN_HATS = {"Watch": "helmet", "Coat": "brim", "Cloak": "hood", "Robe": "hood", "Ball": "mask", "Night": "witch",
             "Best": "top", "Sweep": "top", "Gardener": "brim", "Hat": "brim", "Oilskin": "tricorn"}
HUMAN_ENEMIES = {
    "Raider": Look("#c99570", "#5d4030", "#9a5b3c", "short sword", hat="helmet", shield=True, grim=True),
    "Gatekeeper": Look("#9aa3b5", "#2f2c3a", "#453a66", "hammer", hat="horns", shield=True, grim=True),
    "Witch": Look("#b9cf9a", "#3a2f45", "#4f7a4a", "thorn staff", True, "witch", robe=True, grim=True),
    "ThornMother": Look("#c8d8b8", "#6e2a44", "#37503f", "thorn staff", True, "thorns", robe=True, grim=True),
    "Sailor": Look("#9cc4c0", "#3f6b62", "#56718f", "anchor", hat="tricorn", grim=True),
    "DrownedKing": Look("#8db8bd", "#d9dde6", "#2c4a70", "trident", hat="crown", robe=True, grim=True),
    "MossKing": Look("#9fb4c4", "#2d5240", GREEN, "thorn staff", hat="crown", robe=True, grim=True),
    "EmberKing": Look("#c99570", "#5f3036", RED, "sword", hat="crown", robe=True, grim=True),
    "TideKing": Look("#b9a8d0", "#2c4a70", BLUE, "trident", hat="crown", robe=True, grim=True),
    "RootKing": Look("#c9b8a4", "#4a3a34", WOOD, "club", hat="crown", robe=True, grim=True),
    "DuskKing": Look("#9fb4c4", "#3d3560", VIOLET, "star staff", hat="crown", robe=True, grim=True),
    "FeatherKing": Look("#c99570", "#636b78", "#aeb9c6", "bow", hat="crown", robe=True, grim=True),
    "MaskedKing": Look("#b9a8d0", "#6f5f3c", "#b8913c", "short sword", hat="mask and crown", robe=True, grim=True),
    "HarbourMaster": Look("#c99570", "#3a2f2a", "#2f4a5e", "anchor", hat="tricorn", grim=True),
    "WinterRegent": Look("#cfe0ea", "#f2f6fa", "#5f86a8", "star staff", hat="crown", robe=True, grim=True),
    "FurnaceQueen": Look("#d9a27c", "#a8382a", "#7a2f2a", "hammer", True, "crown", robe=True, grim=True),
    "Lamplighter": Look("#c9b8a4", "#8b98a6", "#3a3346", "candle", hat="top", robe=True, grim=True),
}


def hero_look(hero, index, skin_name):
    hat = next((hat for word, hat in SKIN_HATS.items() if skin_name.endswith(word)), "flower") if 0 < index < 30 else ""
    return Look(*palette(hero, index), OWN_WEAPONS.get(hero["Name"], CLASS_WEAPONS[hero["ClassType"]]),
                female=hero["Sex"] == 2, hat=hat, shield=hero["ClassType"] == 1, robe=hero["ClassType"] > 3,
                awakened=index > 30, fringe=hero["ID"] % 100 % 3)


def hat(s, look):
    color = dark(look.color, 0.25)
    if look.hat in ("helmet", "horns"):
        metal = STEEL if look.hat == "helmet" else "#6d7488"
        if look.hat == "horns":
            for side in (-1, 1):
                s.shape(PAPER, 26 * side, -62, 48 * side, -72, 52 * side, -98, 38 * side, -78, 20 * side, -74)
        s.pen.pieslice(s.points((-39, -80, 39, -8)), 180, 360, metal)
        s.box(dark(metal), -40, -49, 40, -42, 3)
        s.box(dark(metal), 7, -46, 13, -28, 2)
    elif look.hat == "brim":
        s.box(color, -26, -86, 26, -56, 12)
        s.box(GOLD, -26, -66, 26, -60)
        s.disc(dark(color, 0.15), 0, -56, 52, 7)
    elif look.hat == "top":
        s.box(INK, -22, -100, 22, -62, 3)
        s.box(look.color, -22, -73, 22, -65)
        s.disc(INK, 0, -62, 38, 5)
    elif look.hat == "tricorn":
        s.shape(color, -48, -54, -34, -82, 0, -88, 34, -82, 48, -54, 8, -62)
        s.line(GOLD, 3, -47, -54, 8, -62, 47, -54)
    elif look.hat == "witch":
        s.shape(color, -28, -60, -14, -92, -34, -112, 6, -100, 28, -60)
        s.line(GOLD, 5, -24, -65, 24, -65)
        s.disc(dark(color, 0.15), 0, -57, 54, 7)
    elif look.hat == "hood":
        s.arc(color, 0, -36, 43, 12, 140, 385)
        s.shape(color, -28, -68, -56, -58, -40, -30)
    elif look.hat.endswith("crown"):
        s.shape(GOLD, -27, -60, -32, -92, -15, -76, 0, -98, 15, -76, 32, -92, 27, -60)
        s.disc("#58c7c0", 0, -70, 4.5)
    elif look.hat == "thorns":
        for x in range(-30, 31, 15):
            s.shape("#4a3626", x - 7, -62 + abs(x) / 5, x * 1.4, -100 + abs(x) / 2, x + 7, -62 + abs(x) / 5)
        s.star("#d8506a", -24, -58, 11, 6, 0.7)
    elif look.hat == "flower":
        s.star(light(look.color, 0.5), -24, -60, 14, 6, 0.68)
        s.disc(GOLD, -24, -60, 5)
    if look.awakened:
        s.pen.ellipse(s.points((-28, -94, 28, -80)), outline=GOLD, width=round(4 * s.unit))


def head(s, look, hurt=False):
    s.box(dark(look.skin, 0.12), -7, -8, 9, 6, 3)
    s.disc(look.hair, -1, -38, 37)
    s.disc(look.skin, 4, -29, 31, 29)
    s.shape(look.hair, -36, -24, -33, -56, 0, -72, 30, -58, 36, -34, 27, -45, 6 + 6 * look.fringe, -52, -12, -43, -23, -20)
    if look.hat.startswith("mask"):
        s.box(GOLD, -14, -39, 35, -21, 9)
    for x in (-1, 21):
        if hurt:
            outer = -4 if x < 0 else 4
            s.line(INK, 2.6, x + outer, -34, x - outer, -29, x + outer, -25)
        else:
            s.disc(INK, x, -29, 3.6, 5.4)
            s.disc("#ffffff", x + 1, -31, 1.2)
        if look.grim:
            s.line(dark(look.hair), 2.6, x - 5, -40 if x < 0 else -36, x + 5, -36 if x < 0 else -40)
    s.disc(mix(look.skin, "#e0605a", 0.25), -10, -18, 5, 3)
    if hurt:
        s.disc(dark(look.skin, 0.65), 11, -13, 4, 4.6)
    elif look.grim:
        s.line(dark(look.skin, 0.55), 2, 6, -13, 16, -14)
    else:
        s.arc(dark(look.skin, 0.55), 11, -20, 8, 2, 45, 135)
    hat(s, look)


def back_hair(s, look):
    if look.female:
        s.box(dark(look.hair, 0.2), -42, -62, 28, 22 + 6 * look.fringe, 26)


def body(s, look):
    hem = 34 if look.robe else 16
    s.shape(look.color, -21, -60, 21, -60, 20, -16, 25 + hem / 4, hem, 0, hem + 4, -25 - hem / 4, hem, -20, -16)
    s.shape(light(look.color), -1, -58, 9, -58, 9, -14, 15, hem + 2, 4, hem + 3.5, -6, hem + 3, -1, -14)
    s.box(dark(WOOD), -21, -19, 21, -10, 2)
    s.box(GOLD, -1, -20.5, 10, -8.5, 2)
    s.shape(GOLD if look.awakened else light(look.color, 0.55), -29, -55, -8, -65, 3, -58, 12, -65, 29, -55, 4, -38)
    s.disc(GOLD, 4, -48, 4)


def cape(s, look):
    s.shape(dark(look.color, 0.45), -22, -2, 20, -2, 26, 84, -12, 94, -52, 84)
    if look.awakened:
        s.line(GOLD, 3, 25, 83, -12, 93, -51, 83)


def leg(s, look):
    s.box(INK, -8, -6, 8, 34, 4)
    s.box(dark(WOOD), -9.5, 24, 9.5, 50, 5)
    s.box(dark(WOOD), -9.5, 38, 16, 50, 6)


def weapon(s, look):
    """Held upright in the hand at 32, 22."""
    kind = look.weapon
    if kind.endswith("sword"):
        tip = -48 if kind == "short sword" else -74
        s.shape(STEEL, 28, 10, 34, tip + 12, 41, tip, 46, tip + 13, 39, 11)
        s.line(light(STEEL, 0.7), 2, 34, 8, 40.5, tip + 8)
        s.line(GOLD, 5, 22, 10, 45, 13)
        s.line(WOOD, 5, 33, 14, 31, 34)
    elif kind == "bow":
        s.arc(WOOD, -24, 18, 60, 6, -62, 62)
        s.line(PAPER, 1.2, 3, -32, 3, 68)
    else:
        s.line("#4a3626" if kind == "thorn staff" else WOOD, 5.5, 29, 62 if look.robe else 38, 39, -48)
        if kind == "hammer":
            s.shape(dark(STEEL, 0.2), 20, -64, 63, -59, 60, -34, 17, -39)
            s.shape(STEEL, 52, -60.5, 63, -59, 60, -34, 49, -35.5)
        elif kind == "club":
            s.line(light(WOOD, 0.15), 17, 37, -22, 40, -52)
            s.disc("#6fae5c", 52, -50, 8, 4)
        elif kind == "anchor":
            s.arc(dark(STEEL, 0.25), 39, -38, 26, 8, 190, 360)
            s.line(dark(STEEL, 0.25), 7, 34, 0, 40, -60)
        elif kind == "spade":
            s.shape(STEEL, 26, -42, 28, -68, 42, -80, 54, -66, 52, -39)
        elif kind == "trident":
            s.arc(GOLD, 40, -62, 17, 5, 0, 180)
            for x in (25, 40, 55):
                s.shape(GOLD, x - 4, -58, x + 1, -86, x + 4, -58)
        elif kind == "candle":
            s.box(PAPER, 34, -62, 46, -42, 2)
            s.disc("#ffb347", 40, -72, 6, 10)
        elif kind == "bell staff":
            s.shape(GOLD, 26, -46, 31, -68, 41, -74, 51, -66, 54, -43)
            s.disc(dark(GOLD), 40, -42, 4)
        else:
            s.arc("#4a3626" if kind == "thorn staff" else GOLD, 41, -63, 17, 4)
            s.star("#e0607a" if kind == "thorn staff" else light(look.color, 0.65), 41, -63, 11, 6)
    s.line(dark(look.color, 0.15), 14, 0, 0, 12, 17, 25, 21)
    s.disc(look.skin, 32, 22, 7.5)


def off_arm(s, look):
    s.line(dark(look.color, 0.15), 14, 0, 0, -7, 16, -6, 27)
    s.disc(look.skin, -5, 35, 7.5)
    if look.shield:
        s.shape(GOLD, -26, 12, -4, 5, 18, 12, 16, 42, -4, 62, -24, 42)
        s.shape(dark(look.color), -21.5, 15, -4, 10, 13.5, 15, 12, 40, -4, 56, -20, 40)
        s.star(GOLD, -4, 30, 11, 4)


def part(draw, pin, size=256):
    """One cell, with a thin dark edge that sets it off from any backdrop. `pin` is as in the puppet's template."""
    span = size / PIXELS
    sheet = Sheet((size, size), (-pin[0] * span, (pin[1] - 1) * span, span))
    draw(sheet)
    image = sheet.image.resize(sheet.size, Image.BOX)
    edge = Image.new("RGBA", image.size, "#1a1f2b")
    edge.putalpha(image.getchannel("A").filter(ImageFilter.MaxFilter(3)).filter(ImageFilter.GaussianBlur(0.5)))
    return Image.alpha_composite(edge, image)


def human_sheet(look):
    cells = [(head, (0.5, 0.15)), (lambda s, look: head(s, look, True), (0.5, 0.15)), (body, (0.5, 0.4)),
             (cape, (0.6, 0.8)), (weapon, (0.25, 0.45)), (off_arm, (0.5, 0.5)), (back_hair, (0.5, 0.42))]
    image = Image.new("RGBA", (1024, 512))
    for number, (draw, pin) in enumerate(cells):
        image.paste(part(lambda s: draw(s, look), pin), (number % 4 * 256, number // 4 * 256))
    image.paste(part(lambda s: leg(s, look), (0.5, 0.8), 128), (768, 256))
    return image


def monster_sheet(draw, color):
    image = Image.new("RGBA", (1152, 384))
    for number, what in enumerate(("calm", "hurt", "back")):
        image.paste(part(lambda s: draw(s, color, what), (0.5, 1 / 12), 384), (number * 384, 0))
    return image


def monster_of(job):
    draw, focus = MONSTERS.get(job["Name"], (slime, (0, -50, 150)))
    return draw, HERO_COLORS.get(job["Color"], STEEL), focus


def enemy_portrait(job, size, ground):
    if job["Race"] < 9:
        sheet, look = Sheet((size, size), (-58, -92, 120), ground), HUMAN_ENEMIES.get(job["Name"], HUMAN_ENEMIES["Raider"])
        back_hair(sheet, look)
        sheet.disc(look.color, 0, 34, 36, 32)
        head(sheet, look)
    else:
        draw, color, (x, y, span) = monster_of(job)
        sheet = Sheet((size, size), (x - span / 2, y - span / 2, span), ground)
        draw(sheet, color, "back")
        draw(sheet, color, "calm")
    return sheet


def enemy_icon(npc, job):
    sheet = enemy_portrait(job, 128, dark(HERO_COLORS.get(npc["Color"], STEEL), 0.6))
    sheet.save(f"HeroIconSmall/{npc['DisplayName']}.png")
    sheet.save(f"ProfileIcon/monster_{npc['ID']}.png")


def folder(job, skin="Default"):
    color = COLOR_NAMES.get(job["Color"], "")
    if job["Race"] >= 9:
        return f"Monsters/Jobs/{job['Name']}/{color}/Var00{skin if skin != 'Default' else job['MonsterValue']}"
    race = "Human" + (str(job["Race"]) if job["Race"] > 1 else "")
    return f"Heros/Jobs/{race}/{['', 'Male', 'Female'][job['Sex']]}/{job['Name']}/{color}/{skin}"


def make():
    jobs = {job["ID"]: job for job in rows("JobInfo")}
    sheets = {"StandIns/Hero.png": human_sheet(Look("#e6b996", "#5d4030", "#7d8796", "sword")),
              "StandIns/Monster.png": monster_sheet(slime, "#7d8796")}
    for hero in rows("HeroInfo"):
        skins = {0: "Default"} | {s["SkinIndex"]: s["Name"] for s in rows("SkinInfo") if s["HeroID"] == hero["ID"]}
        for index, name in skins.items():
            sheets[folder(jobs[hero["Job1"]], name) + "/Figure.png"] = human_sheet(hero_look(hero, index, name))
    for npc in rows("NPCInfo"):
        job = jobs[npc["Job"]]
        enemy_icon(npc, job)
        if (path := folder(job) + "/Figure.png") not in sheets:
            sheets[path] = (human_sheet(HUMAN_ENEMIES.get(job["Name"], HUMAN_ENEMIES["Raider"])) if job["Race"] < 9
                            else monster_sheet(*monster_of(job)[:2]))
    for pet in rows("PetInfo"):
        sheets[folder(jobs[pet["Job"]], "1") + "/Figure.png"] = monster_sheet(*monster_of(jobs[pet["Job"]])[:2])
    for path, image in sheets.items():
        save_small(image, CONTENT / path)
