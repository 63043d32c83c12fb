#!/usr/bin/env python3
"""Checks what the compiler can't: that no include leads to a higher floor. See ARCHITECTURE.md. Prints the faults and
exits with 1."""
import re
import sys
from pathlib import Path

ROOT = Path(__file__).resolve().parent.parent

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
    ["dispatch/requests/", "dispatch/message_send.", "dispatch/open_requests.", "dispatch/refusal.",
     "dispatch/message_handler.h"],
    ["login/", "lobby/", "battle/", "features/", "devtools/"],
    ["dispatch/"],
    ["wiring."],
    ["main.cpp", "practice/"],
]

INCLUDE = re.compile(r'^#include "([^"]+)"', re.M)
COMMENT = re.compile(r'^\s*//.*', re.M)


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


def main():
    faults = list(upward_includes(sources("src")))
    for fault in faults:
        print(fault)
    return 1 if faults else 0


if __name__ == "__main__":
    sys.exit(main())
