#!/usr/bin/python3
"""Writes the two tables that take a row for each week or day: the rules of ranked battles and a pool's daily prizes.

To let them run on, move FIRST and LAST."""
import datetime
import json
import pathlib

TABLES = pathlib.Path(__file__).parent.parent / "content" / "StaticData"
FIRST = datetime.date(2026, 12, 21)  # a Monday
LAST = datetime.date(2029, 12, 31)
PRIZES = [[101, 107], [108], [109, 110]]
FREE_DECKS = [sorted(2 * [first + i for i in range(6)] + 2 * [37, 161, 3034]) for first in (3001, 3007, 3013, 3025)]
RULES = 8  # so many weeks, then they begin again


def days(step):
    return enumerate(FIRST + datetime.timedelta(day) for day in range(0, (LAST - FIRST).days + 1, step))


def rule(number, monday):
    turn = number % RULES
    return {"ID": number + 1, "StarTime": f"{monday} 05:00", "BanHero": [1001 + turn],
            "BanScroll": [3001 + turn, 3020 + turn], "FreeScroll": FREE_DECKS[turn % len(FREE_DECKS)]}


def prizes(number, day):
    return {"Time": str(day), "ID": number + 1, "Item2Num": 5, "Item2ID": PRIZES[number % len(PRIZES)]}


def write(table, rows):
    (TABLES / f"{table}.json").write_text("[\n" + ",\n".join(map(json.dumps, rows)) + "\n]\n")


write("RankRule", (rule(*week) for week in days(7)))
write("LotteryExHeroGroup", (prizes(*day) for day in days(1)))
