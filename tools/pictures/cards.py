"""Scroll cards, skills, buffs and the small marks of the battle screen. Symbols are drawn in 100 by 100."""
import collections
import re

from . import BLUE, GOLD, HERO_COLORS, INK, PAPER, RED, STEEL, VIOLET, WHITE, WOOD, Sheet, dark, light, mix, rows
from .items import ICONS, same

FIRE, ICE, VENOM, GREY, ROSE = "#f08a3c", "#a8e2f6", "#9ad452", "#77828f", "#ee7f8e"
SHIELD = (50, 8, 86, 20, 84, 58, 50, 94, 16, 58, 14, 20)


def flake(color):
    spokes = [(50, 10, 50, 90), (15, 30, 85, 70), (15, 70, 85, 30)]
    return [("line", color, 7, *spoke) for spoke in spokes] + [("star", light, 50, 50, 22, 6, 0.55)]


# Each symbol has a colour of its own, and strokes as in items.py.
SYMBOLS = {
    "sword": (STEEL, [("shape", same, 88, 12, 84, 30, 42, 68, 32, 58, 70, 16), ("line", GOLD, 8, 22, 52, 48, 78),
                      ("line", WOOD, 9, 32, 68, 16, 84)]),
    "arrow": (STEEL, [("line", PAPER, 6, 18, 82, 74, 26), ("shape", same, 90, 10, 80, 44, 56, 20),
                      ("shape", RED, 8, 76, 24, 62, 38, 76, 24, 92, 22, 78)]),
    "hammer": (STEEL, [("line", WOOD, 10, 18, 84, 62, 38), ("shape", same, 54, 8, 92, 46, 72, 66, 34, 28)]),
    "claw": (PAPER, [("shape", same, x, 12, x + 2, 50, x - 24, 90, x - 12, 48) for x in (42, 64, 86)]),
    "fang": (PAPER, [("box", RED, 12, 16, 88, 36, 10), ("shape", same, 18, 32, 42, 32, 32, 86),
                     ("shape", same, 58, 32, 82, 32, 68, 86)]),
    "shield": (STEEL, [("shape", same, *SHIELD), ("shape", dark, 50, 8, 86, 20, 84, 58, 50, 94)]),
    "flame": (FIRE, [("disc", same, 50, 64, 28), ("shape", same, 23, 56, 30, 26, 42, 38, 54, 6, 77, 56),
                     ("disc", GOLD, 50, 72, 15), ("shape", GOLD, 36, 68, 52, 42, 64, 68)]),
    "flake": (ICE, flake(same)),
    "wave": (ICE, [("line", same, 9, 10, y, 24, y - 12, 37, y, 50, y - 12, 63, y, 76, y - 12, 90, y) for y in (34, 57, 80)]),
    "wind": (PAPER, [("line", same, 7, 10, 38, 64, 38), ("arc", same, 64, 26, 15, 7, 200, 90),
                     ("line", same, 7, 18, 60, 74, 60), ("arc", same, 74, 72, 15, 7, 270, 160)]),
    "heart": (ROSE, [("disc", same, 33, 36, 22), ("disc", same, 67, 36, 22), ("shape", same, 14, 48, 50, 36, 86, 48, 50, 90)]),
    "cross": ("#a6eebb", [("box", same, 38, 12, 62, 88, 6), ("box", same, 12, 38, 88, 62, 6)]),
    "skull": (PAPER, [("disc", same, 50, 42, 32), ("box", same, 34, 60, 66, 88, 6), ("disc", INK, 37, 46, 9),
                      ("disc", INK, 63, 46, 9), ("shape", INK, 50, 56, 56, 68, 44, 68)]),
    "chain": (STEEL, [("arc", same, 32, 68, 22, 9), ("arc", same, 68, 32, 22, 9), ("line", light, 9, 38, 62, 62, 38)]),
    "thorn": (VENOM, [("line", same, 8, 16, 88, 40, 56, 58, 46, 84, 12), ("shape", same, 24, 74, 12, 50, 36, 60),
                      ("shape", same, 44, 58, 66, 76, 58, 46), ("shape", same, 60, 40, 48, 16, 72, 26)]),
    "bell": (GOLD, [("disc", dark, 50, 82, 10), ("disc", same, 50, 38, 24, 26), ("shape", same, 26, 38, 74, 38, 86, 78, 14, 78)]),
    "note": (PAPER, [("disc", same, 28, 76, 15, 12), ("disc", same, 70, 68, 15, 12), ("line", same, 7, 39, 74, 39, 22, 81, 14, 81, 66)]),
    "moon": (PAPER, [("arc", same, 50, 50, 40, 20, 40, 290), ("star", GOLD, 66, 42, 14, 4)]),
    "sun": (GOLD, [("star", same, 50, 50, 46, 10, 0.62), ("disc", light, 50, 50, 22)]),
    "eye": (PAPER, [("disc", same, 50, 50, 42, 24), ("disc", BLUE, 50, 50, 19), ("disc", INK, 50, 50, 9)]),
    "ghost": (WHITE, [("disc", same, 50, 42, 30), ("shape", same, 20, 42, 80, 42, 80, 90, 65, 76, 50, 90, 35, 76, 20, 90),
                      ("disc", INK, 39, 42, 6), ("disc", INK, 61, 42, 6)]),
    "hush": (PAPER, [("box", same, 12, 16, 88, 68, 16), ("shape", same, 26, 66, 48, 66, 24, 90),
                     ("line", RED, 8, 38, 30, 62, 54), ("line", RED, 8, 62, 30, 38, 54)]),
    "bubble": (PAPER, [("box", same, 12, 16, 88, 68, 16), ("shape", same, 26, 66, 48, 66, 24, 90),
                       *[("disc", INK, x, 42, 6) for x in (31, 50, 69)]]),
    "cards": (PAPER, [("shape", dark, 10, 28, 48, 16, 66, 76, 28, 88), ("box", same, 42, 12, 88, 78, 5), ("star", BLUE, 65, 45, 16, 4)]),
    "trap": (STEEL, [("box", dark, 8, 70, 92, 84, 5), *[("shape", same, x, 72, x + 10, 26, x + 20, 72) for x in (10, 30, 50, 70)]]),
    "rock": ("#b8a892", [("shape", same, 30, 20, 66, 14, 90, 50, 76, 86, 24, 86, 10, 54), ("shape", dark, 56, 50, 90, 50, 76, 86, 40, 86)]),
    "lantern": (GOLD, [("arc", WOOD, 50, 22, 14, 5), ("box", WOOD, 28, 24, 72, 90, 8), ("box", same, 34, 34, 66, 80, 6),
                       ("disc", light, 50, 58, 9, 14)]),
    "flag": (RED, [("line", PAPER, 6, 24, 10, 24, 90), ("shape", same, 27, 12, 88, 16, 70, 36, 88, 56, 27, 54)]),
    "again": (PAPER, [("arc", same, 50, 52, 36, 12, 0, 290), ("shape", same, 54, 4, 86, 28, 50, 42)]),
    "up": (PAPER, [("shape", same, 50, 10, 88, 52, 64, 52, 64, 90, 36, 90, 36, 52, 12, 52)]),
    "twice": (GOLD, [("line", same, 13, x, 20, x + 26, 50, x, 80) for x in (20, 54)]),
    "aim": (PAPER, [("arc", same, 50, 50, 40, 9), ("arc", same, 50, 50, 23, 8), ("disc", RED, 50, 50, 8)]),
    "shout": (GOLD, [("shape", same, 38, 10, 62, 10, 57, 62, 43, 62), ("disc", same, 50, 80, 10)]),
    "halo": (GOLD, [("arc", same, 50, 50, 40, 8), ("star", light, 50, 50, 26, 4, 0.35)]),
    "venom": (VENOM, ICONS["drop"]), "mana": ("#7fc0ff", ICONS["drop"]), "leaf": (VENOM, ICONS["leaf"]),
    "bolt": (GOLD, ICONS["bolt"]), "star": (GOLD, ICONS["star"]), "sparks": (PAPER, ICONS["dust"]),
    "glass": (ICE, ICONS["glass"]), "book": (BLUE, ICONS["book"]), "coat": (STEEL, ICONS["coat"]),
    "boot": (PAPER, ICONS["boot"]), "fist": (PAPER, ICONS["glove"]), "flask": (ROSE, ICONS["flask"]),
    "gem": (WHITE, ICONS["gem"]), "key": (GOLD, ICONS["key"]),
}

# A card or skill gets the symbol of the first word of its name that stands here; else one for what it does.
WORDS = {
    "aim": "arena", "sword": "slash cut blade knife whetstone sword edge", "arrow": "arrow shot feathers needle archers tip sting",
    "hammer": "hammer anvil smiths cudgel swing spade strike staff", "claw": "claw swipe peck hook", "fang": "bite gnaw feast teeth",
    "shield": "shield ward shell stance guard wall", "coat": "apron skin cloak armour",
    "flame": "ember firebrand burning flame oathfire forge heat cinder wildfire fire flicker",
    "flake": "ice snow snowball frost frozen cold winter", "wave": "wave tide undertow water splash spray ebb reef drag rain",
    "wind": "wind gust howl aside fall dust", "cross": "bandage mending healing prayer", "heart": "grace breath",
    "skull": "grave rites", "chain": "rope coil snare grip", "thorn": "thorn bramble briars hedge",
    "leaf": "herb forest root roots moss wardens", "bell": "bell", "note": "note aria hymn encore choir song",
    "moon": "night eclipse midnight black", "sun": "dawn flare blinding light beacon", "eye": "eye observatory",
    "ghost": "veil", "hush": "hush whisper quiet", "rock": "rock stone boulder landslide pebble",
    "lantern": "lantern torchlight", "flag": "flag call crew company order", "venom": "venom slime ink", "mana": "oil",
    "star": "star stars", "bolt": "spark charge", "glass": "time patience counting", "book": "map secret paper",
    "boot": "run nimble paws", "fist": "fist headbutt hands arm", "key": "door", "shout": "come",
}
BY_STATE = {1: "flake", 2: "venom", 5: "chain", 6: "hush", 7: "coat", 8: "halo", 9: "heart", 11: "shout", 13: "again",
            14: "bolt", 15: "ghost"}
BY_EFFECT = {1: "sword", 2: "up", 3: "skull", 4: "mana", 5: "cards", 6: "cards", 7: "cross"}
AKIN = {"sword": ["bolt", "aim", "twice"], "sparks": ["flag", "star"], "shield": ["coat"], "cross": ["heart", "flask"],
        "up": ["halo", "sparks"], "cards": ["book"], "mana": ["flask"]}
CARD_COLORS = {0: ("colorless", "#56616d"), 1: ("red", "#94403a"), 2: ("green", "#35704f"), 3: ("blue", "#35619a"),
               4: ("white", "#e6e1d3"), 5: ("dark", "#43355c")}

GOOD, BAD, GUARD = "#2f6b4a", "#7d2f3a", "#2f5688"
# By icon: symbol, ground. Those named Immune... are struck through.
BUFFS = {
    "Taunt": ("shout", GUARD), "Defense": ("shield", GUARD), "Armor": ("coat", GUARD), "Counter": ("claw", GUARD),
    "Poison": ("venom", BAD), "Frozen": ("flake", BAD), "Silence": ("hush", BAD), "Divine": ("halo", GUARD),
    "Confine": ("chain", BAD), "Invisible": ("ghost", GUARD), "ExtraPower": ("fist", GOOD), "Extramagic": ("sparks", GOOD),
    "Normalatk": ("sword", GOOD), "Lifeup": ("heart", GOOD), "Extracost": ("mana", INK), "Speed": ("boot", GOOD),
    "Doubledamage": ("twice", GOOD), "MustFury": ("flame", GOOD), "MustCritical": ("aim", GOOD),
    "Actionagain": ("again", GOOD), "Gundouble": ("arrow", GOOD), "Charge": ("glass", GOOD), "QuickCharge": ("bolt", GOOD),
    "Immortal": ("sun", GUARD), "Immuneconfine": ("chain", GUARD), "ImmuneDamage": ("sword", GUARD),
    "ImmuneFrozen": ("flake", GUARD), "Immunepoison": ("venom", GUARD), "Attackhp": ("fang", GOOD),
    "ImmuneSilence": ("hush", GUARD), "JianQi": ("wind", GOOD), "Protect": ("gem", GUARD), "Stun": ("star", BAD),
    "SameCost": ("cards", INK), "Confuse": ("wind", BAD),
}
# By the end of a tuition picture's name: two symbols with their colours.
LESSONS = {
    "Attack": (("sword", 3), ("aim", 1)), "Card": (("mana", 3), ("cards", 0)), "504": (("bolt", 1), ("glass", 0)),
    "9401": (("flag", 0), ("again", 3)), "9402": (("cards", 3), ("aim", 1)), "9403": (("flame", 1), ("mana", 1)),
    "9404": (("sword", 1), ("coat", 3)), "9405": (("cards", 3), ("twice", 1)), "9406": (("hush", 5), ("cards", 0)),
    "9407": (("trap", 2), ("chain", 1)), "9408": (("book", 4), ("star", 1)),
}


def draw(sheet, symbol, x, y, size, color=None):
    """Draws the symbol with its middle at x, y."""
    own, strokes = SYMBOLS[symbol]
    origin, unit = sheet.origin, sheet.unit
    sheet.unit = unit * size / 100
    sheet.origin = ((origin[0] - x) * 100 / size + 50, (origin[1] - y) * 100 / size + 50)
    for stroke, shade, *numbers in strokes:
        getattr(sheet, stroke)(shade(color or own) if callable(shade) else shade, *numbers)
    sheet.origin, sheet.unit = origin, unit


def symbol_of(row, does, taken):
    """The best symbol that isn't `taken` yet, so that those who stand side by side differ."""
    named = [symbol for word in re.findall("[a-z]+", row["DisplayName"].lower())
             for symbol, words in WORDS.items() if word in words.split()]
    fitting = named + [BY_STATE[state] for state in row["StateType"] if state in BY_STATE] + [does] + AKIN.get(does, [])
    symbol = next((symbol for symbol in fitting if symbol not in taken), fitting[0])
    taken.add(symbol)
    return symbol


def ground_of(color):
    return dark(HERO_COLORS.get(color, GREY), 0.62 if color == 4 else 0.5)


def artwork(card, taken):
    """Square; the face shows as much of its middle as the text leaves room for."""
    ground = ground_of(card["Color"])
    sheet = Sheet((224, 224), ground=ground)
    sheet.star(light(ground, 0.07), 50, 50, 80, 6 + 2 * card["Rarity"], 0.4)
    sheet.disc(light(ground, 0.14), 50, 50, 29)
    does = "trap" if card["Type"] == 1 else BY_EFFECT.get(card["EffectType"], "star")
    symbol = symbol_of(card, does, taken)
    draw(sheet, symbol, 50, 50, 50)
    if symbol != does:
        draw(sheet, does, 12, 68, 15)
    return sheet


def background(color, frame, width):
    sheet = Sheet((width, width * 520 // 380), (0, 0, 380))
    sheet.box(frame, 0, 0, 380, 520, 22)
    sheet.box(color, 7, 7, 373, 513, 16)
    return sheet


def skill_icon(skill, color, taken):
    ground = ground_of(color)
    passive = skill["Type"] in (4, 5)
    sheet = Sheet((128, 128))
    sheet.box(light(ground, 0.75 if skill["Type"] == 3 else 0.25), 0, 0, 100, 100, 9)
    sheet.box(ground, 3, 3, 97, 97, 7)
    if passive:
        sheet.arc(light(ground, 0.2), 50, 52, 42, 4)
    else:
        sheet.disc(light(ground, 0.12), 50, 52, 40)
    does = "sparks" if passive else "shield" if skill["Category"] == 3 else "sword" if skill["Target"] in (2, 4, 6) else "up"
    draw(sheet, symbol_of(skill, does, taken), 50, 54, 62)
    return sheet


def skill_colors():
    """The colour of whoever has the skill, by its id."""
    colors = {}
    for table in ("PetInfo", "NPCInfo", "HeroInfo"):
        for owner in rows(table):
            for column, value in owner.items():
                if "Skill" in column:
                    colors.update(dict.fromkeys(value if isinstance(value, list) else [value], owner["Color"]))
    for talent in rows("TalentInfo"):
        colors[talent["Skillid"]] = rows("PetInfo")[talent["SummonerID"] - 1]["Color"]
    return colors


def buff_icon(row):
    tint = HERO_COLORS.get(row["Color"])
    symbol, ground = BUFFS.get(row["Icon"], ("gem", INK) if tint else ("up", GOOD))
    sheet = Sheet((64, 64))
    sheet.box(light(ground, 0.4), 0, 0, 100, 100, 22)
    sheet.box(ground, 5, 5, 95, 95, 18)
    draw(sheet, symbol, 50, 50, 76, tint)
    if row["Icon"].startswith("Immune"):
        sheet.line(PAPER, 9, 16, 16, 84, 84)
    return sheet


def mark(symbol, color=None, ground=None):
    sheet = Sheet((64, 64))
    if ground:
        sheet.disc(light(ground, 0.4), 50, 50, 50)
        sheet.disc(ground, 50, 50, 45)
    draw(sheet, symbol, 50, 50, 66 if ground else 100, color)
    return sheet


def marks():
    power = Sheet((96, 96))
    power.star("#ffc9a0", 50, 50, 50, 10, 0.78)
    power.star("#5e1d14", 50, 50, 44, 10, 0.78)
    power.save("Battle/Power.png")
    mark("again", ground=VIOLET).save("Battle/Trigger.png")
    for name, symbol in {"Mana": "mana", "Cards": "cards", "Heroes": "heart", "Speed": "boot", "Aim": "aim",
                         "Trap": "trap", "Defeat": "skull", "Ally": "flag", "Book": "book"}.items():
        mark(symbol).save(f"Battle/{name}.png")
    for number, symbol in {1: "flame", 2: "leaf", 3: "wave", 4: "sun", 5: "moon"}.items():
        mark(symbol, INK if number == 4 else PAPER, HERO_COLORS[number]).save(f"Battle/Color{number}.png")
    mark("bubble", ground=INK).save("Battle/Chat.png")
    target = Sheet((128, 128))
    for color, width in ((INK, 9), ("#ffd45e", 5)):
        target.arc(color, 50, 50, 34 + width / 2, width)
        for tick in ((50, 6, 50, 26), (50, 74, 50, 94), (6, 50, 26, 50), (74, 50, 94, 50)):
            target.line(color, width, *tick)
    target.save("Battle/Target.png")
    shade = Sheet((4, 64), (0, 0, 4))
    for y in range(64):
        shade.pen.rectangle(shade.points((0, y, 4, y + 1)), (10, 15, 20, min(170, y * 14)))
    shade.save("Battle/Shade.png")


def lessons():
    """What a level teaches, as a cause and its effect. The words are the language text of the same name."""
    for name in {level[column] for level in rows("LevelInfo") for column in level if column.startswith("Tuition")} - {"0"}:
        sheet = Sheet((640, 300), (0, 0, 320))
        sheet.box(dark(INK), 0, 0, 320, 150, 8)
        for x, (symbol, color) in zip((70, 250), LESSONS.get(name.split("_")[-1], LESSONS["Attack"])):
            sheet.box(light(ground_of(color), 0.25), x - 44, 19, x + 44, 131, 9)
            sheet.box(ground_of(color), x - 41, 22, x + 41, 128, 7)
            draw(sheet, symbol, x, 75, 66)
        sheet.line(GOLD, 8, 130, 75, 174, 75)
        sheet.shape(GOLD, 170, 58, 196, 75, 170, 92)
        sheet.save(f"WinRequestIcon/{name}.png")


def make():
    cards = rows("ScrollInfo")
    taken = collections.defaultdict(set)  # by a card's colour and kind, or by a skill's owner
    for card in cards:
        artwork(card, taken[card["Color"], card["EffectType"], card["IsGolden"]]).save(f"ScrollArt/{card['Name']}.png")
    for number, (word, color) in CARD_COLORS.items():
        rim = mix(color, INK if number == 4 else "#ffffff", 0.35)
        background(color, rim, 380).save(f"ScrollCard/card_{word}.png")
        background(color, rim, 190).save(f"ScrollCard/card_{word}_thumbnail.png")
        for suffix in {card["IsGolden"] for card in cards if card["Color"] == number} - {"0"}:
            background(color, GOLD, 380).save(f"ScrollCard/card_{word}{suffix}.png")
    colors = skill_colors()
    for skill in rows("SkillInfo"):
        skill_icon(skill, colors.get(skill["ID"], 0), taken[skill["Name"].split("_")[0]]).save(
            f"Skill/{skill['Icon']}.png")
    for row in rows("BuffShow"):
        buff_icon(row).save(f"Buff/{row['Icon']}.png")
    marks()
    lessons()
