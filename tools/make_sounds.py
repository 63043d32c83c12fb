#!/usr/bin/env python3
"""Makes the sounds under content/Audio/: soft bells for the interface, the noises of a battle, and music that can be repeated
without end. With arguments, only those whose path begins with one of them.

Needs nothing but libsndfile, which the game plays them with."""
import ctypes
import ctypes.util
import functools
import json
import math
import pathlib
import random
import sys

RATE = 32000
FOLDER = pathlib.Path(__file__).parent.parent / "content" / "Audio"

# Overtones of a bell: how high above the note, how loud, how much faster it fades.
BELL = [(1, 1, 1), (2, 0.35, 1.6), (3.01, 0.12, 2.5), (5.4, 0.05, 5)]
PAD = [(1, 1, 1), (2, 0.2, 1), (0.5, 0.5, 1)]


def pitch(note):
    """Hertz of a note such as "C5"."""
    return 440 * 2 ** (("C D EF G A B".index(note[0]) - 9) / 12 + int(note[1]) - 4)


def add(sound, start, length, note, loudness, overtones, rise=0.004, fade=5.0):
    """Lays a note over what is there. What reaches beyond the end goes on at the start, so that music can repeat."""
    first = int(start * RATE)
    for overtone, part, faster in overtones:
        turn = 2 * math.pi * pitch(note) * overtone / RATE
        for i in range(int(length * RATE)):
            time = i / RATE
            swell = min(time / rise, 1) * min((length - time) / min(0.3, length / 2), 1)
            sound[(first + i) % len(sound)] += loudness * part * swell * math.exp(-time * fade * faster) * math.sin(
                turn * i)


def chime(notes, step=0.07, fade=9.0, loudness=0.16):
    """Notes one after another, each ringing on."""
    ring = 0.35 if fade > 6 else 0.9
    sound = [0.0] * int((step * (len(notes) - 1) + ring) * RATE)
    for number, note in enumerate(notes):
        add(sound, number * step, ring, note, loudness, BELL, fade=fade)
    return sound


def music(chords, melody, beat):
    """Four beats a chord: a soft ground, and a bell on each beat that has a note."""
    sound = [0.0] * int(len(chords) * 4 * beat * RATE)
    for number, chord in enumerate(chords):
        for note in chord.split():
            add(sound, number * 4 * beat, 4 * beat + 1.2, note, 0.028, PAD, rise=1.2, fade=0.05)
    for number, note in enumerate(melody.split()):
        if note != "-":
            add(sound, number * beat / 2, 1.6, note, 0.07, BELL, rise=0.01, fade=2.6)
    return sound


def rush(length, waves, brightness):
    """Noise that swells and ebbs so many times: wind where it is dull, water where it is bright."""
    chance, level, sound = random.Random(1), 0.0, []
    for i in range(int(length * RATE)):
        swell = math.sin(math.pi * waves * i / (length * RATE)) ** 2
        level += (chance.uniform(-1, 1) - level) * brightness * (0.4 + 0.6 * swell)
        sound.append(0.05 * swell * level / math.sqrt(brightness))
    return sound


def noise(length, rise, bright_from, bright_to, loudness=0.09):
    """Noise that peaks after `rise` seconds and dies away, while it turns duller or brighter."""
    chance, level, sound = random.Random(2), 0.0, []
    for i in range(int(length * RATE)):
        time = i / RATE
        brightness = bright_from + (bright_to - bright_from) * time / length
        level += (chance.uniform(-1, 1) - level) * brightness
        sound.append(loudness * min(time / rise, (1 - time / length) / (1 - rise / length)) ** 2 * level / math.sqrt(brightness))
    return sound


def thud(length, high, low, loudness=0.3):
    """A tone that slides from one frequency to another as it dies away."""
    phase, sound = 0.0, []
    for i in range(int(length * RATE)):
        left = 1 - i / (length * RATE)
        phase += 2 * math.pi * (low + (high - low) * left ** 2) / RATE
        sound.append(loudness * min(i / 60, 1) * left ** 2 * math.sin(phase))
    return sound


def together(*parts):
    """Each part is a sound, or the second at which it starts and the sound."""
    parts = [part if isinstance(part, tuple) else (0, part) for part in parts]
    sound = [0.0] * max(int(start * RATE) + len(part) for start, part in parts)
    for start, part in parts:
        for i, value in enumerate(part, int(start * RATE)):
            sound[i] += value
    return sound


@functools.cache
def murmur(base, seed):
    """A few hummed syllables at that pitch, for heroes whose lines nobody has recorded."""
    chance, sound = random.Random(seed), []
    for syllable in range(4 + seed):
        length, vowel, phase = chance.uniform(0.11, 0.2), chance.choice((450, 650, 900)), 0.0
        start = base * chance.uniform(0.9, 1.25) * (1 - 0.02 * syllable)
        slide = chance.uniform(-0.12, 0.1)
        parts = [(overtone, 1 / (1 + ((overtone * start - vowel) / 220) ** 2)) for overtone in range(1, 8)]
        for i in range(int(length * RATE)):
            share = i / (length * RATE)
            phase += 2 * math.pi * start * (1 + slide * share) / RATE
            tone = sum(part * math.sin(overtone * phase) for overtone, part in parts)
            sound.append(0.08 * math.sin(math.pi * share) * tone)
    return sound


def speech(base, text):
    """Murmured phrases for as long as the text takes to read, since the game waits for the end of a voice."""
    length, seed = int(max(3, len(text) / 14) * RATE), sum(map(ord, text))
    sound = murmur(base, 1 + seed % 3)
    while len(sound) < length - 1.5 * RATE:
        seed //= 3
        sound = sound + [0.0] * (RATE // 3) + murmur(base, 1 + seed % 3)
    return sound + [0.0] * (length - len(sound))


def march(chords, melody, beat):
    """Music with a plucked bass and drums below it."""
    sound = music(chords, melody, beat)
    for step in range(len(chords) * 8):
        add(sound, step * beat / 2, beat / 2, chords[step // 8].split()[step % 4 // 3], 0.07, BELL, fade=7)
    drum, brush = thud(0.16, 130, 50, 0.16), noise(0.09, 0.003, 0.7, 0.5, 0.04)
    return together(sound, *((number * beat, brush if number % 2 else drum) for number in range(len(chords) * 4)))


class Info(ctypes.Structure):
    _fields_ = [("frames", ctypes.c_int64)] + [
        (name, ctypes.c_int) for name in ("samplerate", "channels", "format", "sections", "seekable")]


def rows_of(table):
    return json.loads((FOLDER.parent / "StaticData" / f"{table}.json").read_text())


def write(path, sound):
    if sys.argv[1:] and not path.startswith(tuple(sys.argv[1:])):
        return
    library = ctypes.CDLL(ctypes.util.find_library("sndfile"))
    library.sf_open.restype = ctypes.c_void_p
    vorbis, quality = 0x200060, 0x1300
    file = (FOLDER / path).with_suffix(".ogg")
    file.parent.mkdir(parents=True, exist_ok=True)
    handle = ctypes.c_void_p(library.sf_open(str(file).encode(), 0x20, ctypes.byref(Info(0, RATE, 1, vorbis, 0, 0))))
    library.sf_command(handle, quality, ctypes.byref(ctypes.c_double(0.2)), 8)
    data = (ctypes.c_float * len(sound))(*sound)
    for start in range(0, len(sound), 4096):  # the encoder takes no more at once
        part = (ctypes.c_float * min(4096, len(sound) - start)).from_buffer(data, start * 4)
        library.sf_write_float(handle, part, ctypes.c_int64(len(part)))
    library.sf_close(handle)
    print(f"{file.stat().st_size:7} {file.relative_to(FOLDER)}")


write("UI/UI_ButtonConfirm", chime(["E5", "A5"]))
write("UI/UI_ButtonCancel", chime(["A5", "E5"], loudness=0.12))
write("UI/UI_PanelOpen", chime(["C5", "E5", "G5"], step=0.05, loudness=0.09))
write("UI/UI_PanelClose", chime(["G5", "E5", "C5"], step=0.05, loudness=0.08))
write("UI/UI_PanelOutIn", noise(0.2, 0.07, 0.3, 0.7, 0.05))
write("UI/UI_Tab", chime(["D5"], fade=16))
write("UI/UI_Tick", chime(["A5"], fade=30, loudness=0.1))
write("UI/UI_Correct", chime(["E5", "A5"], step=0.09))
write("UI/UI_Error", chime(["E4", "C4"], step=0.12))
write("UI/UI_WaitTel", chime(["E5", "G5"] * 8, step=0.1, fade=14, loudness=0.08))
write("UI/UI_New_Unlock", chime(["C5", "G5", "C6"], step=0.12, fade=4))
write("UI/UI_Intensify", chime(["G5", "C6", "E6"], step=0.06, fade=5))
write("UI/UI_CreateEquip", chime(["C4", "C4", "G4"], step=0.14, fade=12))
write("UI/UI_GetEquip", chime(["G4", "D5", "G5"], step=0.08, fade=5))
write("UI/UI_LevelUp", chime(["C5", "E5", "G5", "C6"], step=0.1, fade=4))
write("UI/UI_Sweep", chime(["G4", "C5", "G5", "C6"], step=0.05, fade=6))
write("UI/UI_MachineButton", chime(["C4", "G4"], step=0.04, fade=18))
write("UI/UI_Manipulator", chime(["G4", "F4", "E4", "D4", "C4"], step=0.09, loudness=0.1))
write("UI/UI_Caterpillar", rush(3, 9, 0.02))
write("UI/UI_TimeAlert", chime(["B5"], fade=14, loudness=0.12))
write("UI/UI_EggButton", chime(["A4", "E5"], step=0.05, fade=18, loudness=0.08))
write("UI/UI_EggCoin", chime(["E6", "B6"], step=0.05, fade=16, loudness=0.07))
write("UI/UI_EggWorking", rush(1.5, 5, 0.2))
for kind, notes in enumerate((["C5", "G5"], ["D5", "A5", "D6"], ["E5", "G5", "B5", "E6", "B6"]), 1):
    write(f"UI/UI_EggCloud{kind}", chime(notes, step=0.07, fade=6, loudness=0.1))
write("UI/UI_WaWa", chime(["E5", "B5"], step=0.04, fade=20, loudness=0.06))
write("UI/UI_Hint", chime(["C6", "E6"], step=0.06, fade=8, loudness=0.1))
write("UI/UI_HeroLevelUp", chime(["G4", "C5", "E5", "G5", "E6"], step=0.07, fade=4))
for number in (1, 2, 3):
    write(f"Voice/StandIn/Low{number}", murmur(125, number))
    write(f"Voice/StandIn/High{number}", murmur(235, number))
    write(f"Voice/Phone/Event/Mira_{number}", murmur(225, 3 + number))
for number in (1, 2):
    write(f"Voice/Phone/Gift/Nyx_{number}", murmur(190, 1 + number))
write("Voice/Phone/Gift/Odette_1", chime(["E5", "B5", "G5", "D6", "B5"], step=0.3, fade=2, loudness=0.1))
write("Voice/Phone/Gift/Serra_1", chime(["G4", "B4", "D5", "C5", "A4", "G4"], step=0.28, fade=3, loudness=0.12))
write("Voice/Phone/Event/Vale_1", murmur(110, 5))
texts = {row["ID"]: row["LangContent_zhCN"] for row in rows_of("LangInfo")}
for row in rows_of("GameGuideInfo") + rows_of("TuitionInfo"):  # what the tutorials say
    for text in sorted(str(row[column]) for column in row if column.startswith("Text") and not str(row[column]).isdigit()):
        write(f"Voice/Tutorial/Voice_Tutorial_{text}", speech(215, texts[text]))
write("UI/UI_LotteryEnd", chime(["E5", "G5", "B5", "E6"], step=0.09, fade=4))
write("UI/UI_GachaHero", chime(["C4", "G4", "C5", "D5", "G5", "C6", "D6"], step=0.18, fade=3, loudness=0.11))
write("UI/UI_OpenPackage", noise(0.4, 0.2, 0.2, 0.8, 0.06))
write("UI/UI_OpenCard", noise(0.12, 0.03, 0.7, 0.3, 0.06))
write("UI/UI_Scroll4", chime(["A5", "E6", "A6"], step=0.08, fade=4, loudness=0.1))
write("BGM/BGM_Gacha", music(["D3 A3 F4", "G2 D3 B3"], "D5 - F5 A5 - F5 A5 -  G5 - D5 B4 - D5 G5 -", 0.6))
write("Battle/Battle_Win", chime(["G4", "C5", "E5", "G5", "C6"], step=0.14, fade=3))
write("Battle/Battle_Lose", chime(["G4", "E4", "D4", "C4"], step=0.22, fade=3))
write("Dialog/Wind", rush(3, 1, 0.03))
write("Dialog/Sea", rush(4, 2, 0.15))
write("Dialog/Bell", chime(["G3", "G3"], step=0.7, fade=2, loudness=0.22))
write("BGM/BGM_Login", music(["C3 G3 E4", "A2 E3 C4", "F2 C3 A3", "G2 D3 B3"],
                             "E5 - G5 - C5 - D5 -  C5 - E5 - A4 - - -  A4 - C5 - F5 - E5 -  D5 - G4 - B4 - - -", 0.9))
write("BGM/BGM_ED_Piano", music(["A2 E3 C4", "D3 A3 F4", "E2 B2 G3", "A2 E3 C4"],
                                "E5 - - C5 B4 - A4 -  F5 - - D5 C5 - A4 -  G5 - - E5 D5 - B4 -  C5 - - - - - - -", 1.0))
write("BGM/BGM_Egg", music(["G2 D3 B3", "C3 G3 E4", "A2 E3 C4", "D3 A3 F4"],
                           "G5 - B5 - D6 - B5 -  E5 G5 C6 - G5 - E5 -  C5 - E5 A5 - E5 C6 -  A5 - F5 D5 F5 - A5 -", 0.42))
write("BGM/BGM_WaWa", music(["C3 G3 E4", "F2 C3 A3", "G2 D3 B3", "C3 G3 E4"],
                            "C5 E5 G5 E5 C5 - G4 -  A4 C5 F5 C5 A4 - F5 -  D5 G5 D5 B4 G4 - B4 -  C5 G4 E5 D5 C5 - - -", 0.45))
write("BGM/BGM_Lobby", music(["F2 C3 A3", "C3 G3 E4", "D3 A3 F4", "G2 D3 B3"],
                             "A4 C5 F5 - C5 - A4 -  G4 C5 E5 - G5 - E5 -  F5 E5 D5 - A4 - - -  B4 D5 G5 - D5 - B4 -",
                             0.7))
write("BGM/BGM_Codex", music(["D3 A3 F4", "F2 C3 A3", "C3 G3 E4", "A2 E3 C4"],
                             "A4 - D5 - F5 - E5 -  C5 - - - A4 - - -  G4 - C5 - E5 - D5 -  C5 - - - E4 - - -", 0.8))
write("BGM/BGM_Ready", music(["A2 E3 C4", "F2 C3 A3", "D3 A3 F4", "E2 B2 G3"],
                             "A4 - A4 C5 E5 - C5 -  A4 - A4 C5 F5 - C5 -  D5 - D5 F5 A5 - F5 -  E5 - B4 - G4 - B4 -", 0.5))
write("BGM/BGM_Battle", march(["A2 E3 C4", "F2 C3 A3", "C3 G3 E4", "G2 D3 B3", "A2 E3 C4", "F2 C3 A3", "D3 A3 F4", "E2 B2 G3"],
                              "A4 - C5 E5 A5 - G5 E5  F5 - E5 C5 A4 - C5 -  E5 - G5 E5 C5 - D5 E5  D5 - B4 G4 B4 - D5 - "
                              "A4 - C5 E5 A5 - B5 C6  A5 - F5 A5 C6 - A5 -  F5 E5 D5 F5 A5 - F5 D5  E5 - B4 - E5 D5 C5 B4", 0.48))
write("Battle/Battle_AcquireScroll", noise(0.16, 0.05, 0.3, 0.8, 0.05))
write("Battle/Battle_RecoverMana", chime(["G5", "D6"], step=0.06, loudness=0.07))
for name, sound in {
    "Blow": together((0.05, thud(0.16, 220, 70)), (0.05, noise(0.08, 0.003, 0.4, 0.1))),
    "Smash": together((0.05, thud(0.4, 160, 38, 0.38)), (0.05, noise(0.35, 0.004, 0.3, 0.02))),
    "Slash": together(noise(0.2, 0.07, 0.9, 0.25, 0.13), (0.07, thud(0.1, 260, 110, 0.16))),
    "Pierce": together(noise(0.06, 0.003, 0.9, 0.5), thud(0.1, 520, 160, 0.2)),
    "Whoosh": noise(0.3, 0.1, 0.08, 0.5, 0.07),
    "Burst": together(noise(0.4, 0.01, 0.35, 0.03), thud(0.22, 300, 80, 0.2)),
    "Storm": together(noise(0.9, 0.38, 0.4, 0.03, 0.08), (0.36, thud(0.4, 140, 40))),
    "Splash": noise(0.6, 0.08, 0.7, 0.2),
    "Frost": together(chime(["E6", "B6", "G6"], step=0.035, fade=18, loudness=0.07), noise(0.15, 0.004, 0.95, 0.8, 0.06)),
    "Clang": together(chime(["F5"], fade=16), chime(["B5"], fade=20, loudness=0.1), noise(0.05, 0.002, 0.9, 0.6)),
    "Curse": together(thud(0.6, 330, 150, 0.1), thud(0.6, 349, 160, 0.1)),
    "Heal": chime(["C5", "E5", "G5", "E6"], step=0.08, fade=6, loudness=0.09),
    "Bless": chime(["D5", "A5", "D6"], step=0.08, fade=6, loudness=0.09),
    "Gather": together(noise(0.9, 0.8, 0.05, 0.6, 0.05), thud(0.9, 200, 700, 0.07)),
    "Card": together(noise(0.18, 0.05, 0.4, 0.8, 0.04), (0.1, chime(["B5"], loudness=0.07))),
    "Fall": thud(0.5, 420, 90, 0.14),
}.items():
    write("Skill/Hit/" + name, sound)
