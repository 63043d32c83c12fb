"""The mail box's marks, the guild's banner, its bosses and the digits of their rankings and reward tiers."""
from . import BLUE, GOLD, INK, PAPER, RED, STEEL, WOOD, Sheet, dark, light, rows
from .fighters import enemy_portrait
from .results import write

TIER_COLORS = {"yellow": light(GOLD, 0.2), "purple": "#c0a2f0", "red": "#ff8f7d", "gray": STEEL}


def letter(is_open):
    sheet, paper = Sheet((96, 96)), dark(PAPER, 0.45) if is_open else PAPER
    if is_open:
        sheet.shape(dark(paper, 0.2), 8, 36, 50, 6, 92, 36)
    sheet.box(paper, 8, 34 if is_open else 22, 92, 88 if is_open else 80, 5)
    if is_open:
        sheet.shape(dark(paper, 0.35), 9, 35, 50, 64, 91, 35)
    else:
        sheet.line(dark(paper, 0.3), 3, 11, 25, 50, 56, 89, 25)
        sheet.disc(RED, 50, 55, 9)
    return sheet


def parcel(is_open):
    sheet, wood = Sheet((96, 96)), dark(WOOD, 0.2) if is_open else light(WOOD, 0.25)
    sheet.box(wood, 16, 42, 84, 90, 4)
    if is_open:
        sheet.shape(light(wood, 0.2), 16, 42, 2, 24, 30, 24, 44, 42)
        sheet.shape(light(wood, 0.2), 84, 42, 98, 24, 70, 24, 56, 42)
    else:
        sheet.box(light(wood, 0.2), 10, 28, 90, 46, 4)
        sheet.box(GOLD, 43, 28, 57, 90)
        for x in (38, 62):
            sheet.arc(GOLD, x, 19, 12, 6)
    return sheet


def banner():
    sheet = Sheet((96, 96))
    sheet.shape(BLUE, 20, 12, 80, 12, 80, 94, 50, 76, 20, 94)
    sheet.line(GOLD, 7, 10, 10, 90, 10)
    sheet.disc(INK, 50, 44, 20)
    sheet.star(GOLD, 50, 45, 16)
    return sheet


def glyph(sign, color):
    sheet = Sheet((48, 68))
    write(sheet, sign, 50, 70, 125 if sign.isdigit() else 100, color)
    return sheet


def make():
    for suffix, is_open in (("", False), ("Open", True)):
        letter(is_open).save(f"Mail/Letter{suffix}.png")
        parcel(is_open).save(f"Mail/Parcel{suffix}.png")
    banner().save("Guild/Banner.png")
    jobs, npcs = {job["ID"]: job for job in rows("JobInfo")}, {npc["ID"]: npc for npc in rows("NPCInfo")}
    for drawing, npc in {row["Drawing"]: row["NpcID"] for row in rows("GuildBoss")}.items():
        enemy_portrait(jobs[npcs[npc]["Job"]], 384, "#00000000").save(f"MonsterDrawing/{drawing}.png")
    for name, sign in [(digit, digit) for digit in "0123456789"] + [("more", "+"), ("between", "\u2013")]:
        for tier, color in TIER_COLORS.items():
            glyph(sign, color).save(f"RangeNum/{name}_{tier}.png")
    for digit in "0123456789":
        glyph(digit, STEEL).save(f"RankNumGray/{digit}.png")
