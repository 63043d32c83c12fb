#!/usr/bin/env python3
"""Checks what the compiler can't: that no include leads to a higher floor, and that calls by name (`Feature`) and their
fakes serve only the managers on the list of unbuilt ones. See ARCHITECTURE.md. Prints the faults and exits with 1."""
import re
import sys
from pathlib import Path

ROOT = Path(__file__).resolve().parent.parent
UNBUILT = "src/features/unbuilt_managers.cpp"

# From the bottom up, by the beginning of the path below src/. The longest match counts.
FLOORS = [
    ["engine/"],
    ["foundation/"],
    ["net/"],
    ["tables/"],
    ["boot/"],
    ["account/"],
    ["services/"],
    ["ui/"],
    ["dispatch/requests/", "dispatch/message_send.", "dispatch/refusal.", "dispatch/message_handler.h"],
    ["login/", "lobby/", "battle/", "features/", "devtools/"],
    ["dispatch/"],
    ["wiring."],
    ["main.cpp", "practice/"],
]

INCLUDE = re.compile(r'^#include "([^"]+)"', re.M)
COMMENT = re.compile(r'^\s*//.*', re.M)
DEFINITION = re.compile(r'^(?:class|struct) (\w+)(?: final)?(?: :[^:]| \{|$)', re.M)
# Each finds text in which every string is the name of a manager, or of a part of one ("TaskMgr.rootCanvas").
NAMED = [
    re.compile(r'\bFeature(?: \w+)?[({]\s*("[^"]*")'),
    re.compile(r'\bOpens\(("\w+")'),
    re.compile(r'\bFakeFeatures(?: \w+)?[({]((?:\s*"[^"]*",?)+)'),
    re.compile(r'\bfeatures\.(?:Add\(|answers\[)("[^"]*")'),
    re.compile(r'\bStandIns\(\)(?:\[|\.erase\()("[^"]*")'),
]


def floor_of(path):
    matches = [(len(start), floor) for floor, starts in enumerate(FLOORS) for start in starts if path.startswith(start)]
    return max(matches)[1] if matches else None


def sources(folder):
    """Path -> text, without the lines of comment."""
    files = sorted(file for file in (ROOT / folder).rglob("*") if file.suffix in (".h", ".cpp"))
    blank = lambda comment: "\n" * comment[0].count("\n")
    return {str(file.relative_to(ROOT)): COMMENT.sub(blank, file.read_text(encoding="utf-8")) for file in files}


def place(path, text, match):
    return "%s:%d" % (path, text.count("\n", 0, match.start()) + 1)


def upward_includes(code):
    for path, text in code.items():
        own = floor_of(path.removeprefix("src/"))
        if own is None:
            yield f"{path}: stands on no floor; move it, or add its folder to FLOORS in tools/check_floors.py"
            continue
        for match in INCLUDE.finditer(text):
            other = floor_of(match[1])
            if other is None:
                yield f"{place(path, text, match)}: {match[1]} is on no floor; write the path from src/"
            elif other > own:
                yield f"{place(path, text, match)}: the include of {match[1]} leads upwards"


def built_but_listed(code, unbuilt):
    for path, text in code.items():
        for match in DEFINITION.finditer(text):
            if match[1] in unbuilt:
                yield (f"{place(path, text, match)}: {match[1]} is built; take it off {UNBUILT} "
                       "and turn its calls by name and its fakes into real ones")


def named_but_unlisted(code, unbuilt):
    for path, text in code.items():
        if "eature" not in text:
            continue
        for match in (match for pattern in NAMED for match in pattern.finditer(text)):
            for name in re.findall(r'"(\w+)[^"]*"', match[1]):
                if name not in unbuilt:
                    yield (f"{place(path, text, match)}: {name} is not in {UNBUILT}; "
                           "call it directly if it is built, else check the spelling or list it")


def main():
    code = sources("src")
    listed = re.findall(r'^\s*"(\w+)",$', code.get(UNBUILT, ""), re.M)
    unbuilt = set(listed)
    faults = [f"{UNBUILT}: {name} is listed twice" for name in sorted(unbuilt) if listed.count(name) > 1]
    faults += upward_includes(code)
    faults += built_but_listed(code, unbuilt)
    faults += named_but_unlisted(code | sources("tests"), unbuilt)
    for fault in faults:
        print(fault)
    return 1 if faults else 0


if __name__ == "__main__":
    sys.exit(main())
