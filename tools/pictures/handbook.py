"""The handbook: its menu, the monsters in full size, the photos, the covers of songs and stories. Scenes are drawings of
160 by 90."""
from . import BLUE, CONTENT, GOLD, GREEN, INK, PAPER, RED, STEEL, VIOLET, WOOD, Sheet, dark, light, mix, rows, save_small
from .adventure import small, tower
from .adventure_modes import doll, dusk, lay
from .backgrounds import landscape
from .dialogues import lamp
from .fighters import HUMAN_ENEMIES, back_hair, body, cape, head, leg, monster_of, off_arm, weapon
from .items import icon

# Where the bones of content/StandIns/Hero.xml hold the parts of an enemy, from the back to the front.
LIMBS = [(cape, 0, -108), (leg, -12, -50), (leg, 12, -50), (back_hair, 0, -112), (weapon, 20, -100), (body, 0, -50),
         (head, 0, -112), (off_arm, -20, -100)]


def monster(npc):
    """Standing on the lower edge."""
    job = next(job for job in rows("JobInfo") if job["ID"] == npc["Job"])
    sheet = Sheet((600, 600), (-115, -222, 230))
    if job["Race"] < 9:
        for draw, x, y in LIMBS:
            sheet.origin = (-115 - x, -222 - y)
            draw(sheet, HUMAN_ENEMIES[job["Name"]])
        return sheet
    draw, color, _ = monster_of(job)
    draw(sheet, color, "back")
    draw(sheet, color, "calm")
    return sheet


class Cast:
    """Heroes and monsters by name, for scenes."""

    def __init__(self):
        self.heroes = {hero["DisplayName"]: hero for hero in rows("HeroInfo")}
        self.npcs = {npc["DisplayName"]: npc for npc in rows("NPCInfo")}

    def enter(self, scene, name, x, size=44):
        thing = doll(self.heroes[name]) if name in self.heroes else monster(self.npcs[name])
        return lay(scene, thing, x, 84 - size * thing.size[1] / thing.size[0] / 2, size)


def night_road():
    scene = landscape("#0f1428", "#45426a", "#141a26", 5)
    scene.shape("#34364a", 78, 72, 82, 72, 112, 90, 48, 90)
    for x, foot, height, lit in ((60, 76, 14, False), (104, 78, 18, False), (22, 86, 34, True), (140, 88, 38, True)):
        lamp(scene, x, foot, height, lit)
    return scene


def mill():
    scene = landscape("#1a2238", "#8a6a55", "#1d2a24", 13)
    scene.shape("#4a3a34", 66, 82, 71, 40, 89, 40, 94, 82)
    scene.shape("#2d2630", 68, 41, 80, 28, 92, 41)
    for x, y in ((48, 16), (112, 16), (48, 66), (112, 66)):
        scene.line("#c9b692", 1.4, 80, 41, x, y)
        scene.shape("#c9b692a0", 80, 41, x, y, x, y + 8)
    for x, y in ((76, 52), (84, 52), (80, 64)):
        scene.box(GOLD, x - 1.6, y, x + 1.6, y + 5, 0.6)
    return scene


def gate():
    scene = landscape("#1a2238", "#7a5a5c", "#1a1e2a", 6)
    for x in (50, 110):
        tower(scene, "#3a4152", x, 86, 15, 50)
    scene.box("#3a4152", 50, 44, 110, 52)
    for x in (70, 90):
        lamp(scene, x, 68, 13)
    return scene


def harbour(sail=PAPER):
    scene = landscape("#3b4856", "#c0a58c", "#3c4854", 8, water=True)
    scene.line(WOOD, 1.4, 126, 72, 126, 30)
    scene.shape(sail, 128, 32, 128, 64, 149, 64)
    scene.shape(mix(sail, RED, 0.6), 124, 37, 124, 64, 110, 64)
    scene.shape(dark(WOOD), 100, 69, 154, 69, 145, 80, 110, 80)
    return scene


def snow(seed=9):
    return landscape("#22334c", "#7088a4", "#8497ad", seed)


def observatory():
    scene = landscape("#0f1428", "#3d3c6e", "#10121f", 3)
    tower(scene, "#56657d", 128, 88, 24, 52)
    scene.line(STEEL, 3, 122, 30, 106, 20)
    for x, y in ((24, 20), (40, 12), (52, 26), (70, 16), (84, 30)):
        scene.star(GOLD, x, y, 2.2)
    scene.line(light(GOLD), 0.3, 24, 20, 40, 12, 52, 26, 70, 16, 84, 30)
    return scene


def festival():
    scene = landscape("#1b1a33", "#8a4a5c", "#171420", 14, water=True)
    scene.line(WOOD, 0.4, 0, 12, 40, 20, 80, 23, 120, 20, 160, 12)
    for x, y, color in ((14, 15, RED), (40, 20, GOLD), (66, 22.5, GREEN), (94, 22.5, RED), (120, 20, GOLD), (146, 15, BLUE)):
        scene.disc(color, x, y + 6, 5, 5.6)
        scene.disc(light(color, 0.5), x, y + 6, 2.2, 5.6)
    return scene


def forge():
    scene = landscape("#241a20", "#a05a35", "#1d1618", 12)
    scene.box("#3a2b2c", 98, 30, 150, 88, 3)
    scene.disc("#ff9440", 124, 72, 15, 17)
    scene.disc("#ffe08a", 124, 77, 8, 10)
    return scene


def stair():
    scene = Sheet((960, 540), (0, 0, 160), "#15172b")
    for step in range(12):
        scene.box(mix("#4b5573", "#20243d", step / 12), 20 + 11 * step, 86 - 6 * step, 160, 92 - 6 * step)
    for x, y in ((20, 14), (46, 30), (70, 10), (96, 22), (30, 52)):
        scene.star(GOLD, x, y, 1.3, 4, 0.3)
    return scene


# Each is a place, and who stands where in it.
PHOTOS = [
    (night_road, ("Mira", 92)),
    (mill, ("Reed Imp", 34, 34), ("Thieving Cat", 126, 36)),
    (lambda: landscape("#3c5d80", "#c9a27c", "#2c4a36", 7), ("Torben", 50), ("Grey Wolf", 112, 52)),
    (gate, ("The Gatekeeper", 80, 56)),
    (harbour, ("Garrick", 44)),
    (lambda: harbour("#8db8bd"), ("Drowned Sailor", 30, 46), ("Marsh Serpent", 70, 46)),
    (festival, ("Elin", 34), ("Mira", 66), ("Tam", 96), ("Odette", 128)),
    (snow, ("Serra", 56), ("Isolde", 104)),
    (observatory, ("Nyx", 56)),
    (lambda: snow(15), ("The Drowned King", 80, 58)),
    (forge, ("Bram", 52), ("Cinder Sprite", 100, 26)),
    (stair, ("Mira", 40), ("Cassian", 70), ("Nyx", 100)),
]
STORIES = {
    "chapter_1": (night_road, ("Mira", 64), ("Torben", 100)),
    "chapter_2": (harbour, ("Torben", 36), ("Garrick", 72)),
    "chapter_3": (snow, ("Isolde", 60), ("Serra", 100)),
    "chapter_4": (forge, ("Bram", 44), ("Maren", 78)),
    "chapter_5": (stair, ("Cassian", 56), ("Nyx", 92)),
    "side_1": (mill, ("Elin", 40)),
    "side_2": (lambda: harbour(STEEL), ("Garrick", 50)),
    "side_3": (observatory, ("Nyx", 52)),
    "festival_1": (festival, ("Tam", 54), ("Elin", 104)),
    "festival_2": (festival, ("Odette", 50), ("Fenn", 80), ("Liora", 110)),
}
SONGS = {"Lobby": BLUE, "Login": GOLD, "Ready": VIOLET, "Battle": RED, "Gacha": GREEN, "WaWa": "#e58fb0", "Codex": WOOD}


def scene_of(cast, place, *guests):
    scene = place()
    for guest in guests:
        cast.enter(scene, *guest)
    return scene


def record(color, number):
    sheet = Sheet((240, 240), ground=dark(color, 0.55))
    for radius, shade in ((44, "#12151c"), (38, "#242a35"), (37, "#12151c"), (30, "#242a35"), (29, "#12151c"), (17, color)):
        sheet.disc(shade, 50, 50, radius)
    sheet.star(light(color, 0.6), 50, 50, 12, 3 + number, 0.5)
    sheet.disc("#12151c", 50, 50, 2.4)
    return sheet


def menu(cast):
    songs = dusk(VIOLET, 3)
    lay(songs, record(VIOLET, 3), 62, 44, 50)
    songs.line(PAPER, 2, 106, 60, 106, 26, 126, 20, 126, 54)
    for x, y in ((101, 60), (121, 54)):
        songs.disc(PAPER, x, y, 5.6, 4.4)
    photos = dusk(GREEN, 4)
    for x, y, land in ((58, 40, harbour()), (98, 48, snow())):
        photos.box(PAPER, x - 25, y - 16, x + 25, y + 20, 1)
        lay(photos, land, x, y, 46)
    terms = dusk(GOLD, 6)
    lay(terms, icon("book", BLUE), 80, 46, 60)
    return {
        "heroes": scene_of(cast, lambda: dusk(BLUE, 1), ("Torben", 50), ("Mira", 80), ("Isolde", 110)),
        "monsters": scene_of(cast, lambda: dusk(RED, 2), ("Hill Giant", 108, 60), ("Grey Wolf", 54, 48)),
        "music": songs, "photos": photos, "stories": scene_of(cast, gate, ("Wick Crystal", 80, 40)), "terms": terms,
    }


def make():
    cast = Cast()
    for npc in cast.npcs.values():
        sheet = monster(npc)
        save_small(sheet.image.reduce(3), CONTENT / "UI" / "MonsterDrawing" / f"monster_{npc['ID']}.png")
    for number, photo in enumerate(PHOTOS, 1):
        scene_of(cast, *photo).save(f"HandbookIcon/Pictures/photo_{number}.jpg")
    for name, story in STORIES.items():
        scene_of(cast, *story).save(f"PlotsBackBgImage/{name}.jpg")
    for number, (name, color) in enumerate(SONGS.items()):
        record(color, number).save(f"HandbookIcon/MusicBg/record_{name}.png")
    for name, sheet in menu(cast).items():
        small(sheet).save(f"HandbookIcon/Menu/{name}.jpg")
