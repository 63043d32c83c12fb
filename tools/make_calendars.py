#!/usr/bin/python3
"""Writes the rows that come anew with each month, week or day: the ladder's offer of the month, the rules of ranked
battles, the brawl, the guests of the summon shop, and what comes with them each day.

To let them run on, move FIRST and LAST."""
import datetime
import json
import pathlib

TABLES = pathlib.Path(__file__).parent.parent / "content" / "StaticData"
FIRST = datetime.date(2026, 12, 21)  # a Monday
LAST = datetime.date(2029, 12, 31)
PRIZES = [[101, 107], [108], [109, 110]]
GUESTS = [[1010, "pool_vale", 5], [1003, "pool_isolde", 7]]  # hero, picture and rules
GUEST_DAYS = 14
FREE_DECKS = [[first + i for i in range(6)] + [37, 161, 3034] for first in (3001, 3007, 3013, 3025)]  # each card twice
SPARE_CARD = 3035  # in a free deck, for one that rests
GOLDEN_TWINS = {3001: 3040}
BRAWLS = 7
RULES = 8  # so many weeks, then they begin again
OFFERS = [[111, 2, 200], [204, 3, 120], [110, 20, 100], [107, 10, 150]]  # item, count and price in honour points
FIRST_OFFER, OFFER_STATISTIC, HONOUR = 101, 363, 97


def days(step):
    return enumerate(FIRST + datetime.timedelta(day) for day in range(0, (LAST - FIRST).days + 1, step))


def rule(number, monday):
    turn = number % RULES
    resting = [card for plain in (3001 + turn, 3020 + turn) for card in (plain, GOLDEN_TWINS.get(plain)) if card]
    deck = [SPARE_CARD if card in resting else card for card in FREE_DECKS[turn % len(FREE_DECKS)]]
    return {"ID": number + 1, "StarTime": f"{monday} 05:00", "BanHero": [1001 + turn], "BanScroll": resting,
            "FreeScroll": sorted(2 * deck)}


def brawl(number, monday):
    """Each period begins as the one before ends; the first has always run, and the last never ends."""
    next_monday = monday + datetime.timedelta(7)
    return {"ID": number + 1, "BrawlID": number % BRAWLS + 1,
            "StartTime": f"{'2020-01-01' if monday == FIRST else monday} 00:00",
            "EndTime": f"{next_monday if next_monday <= LAST else '2099-01-01'} 00:00"}


def prizes(number, day):
    return {"Time": str(day), "ID": number + 1, "Item2Num": 5, "Item2ID": PRIZES[number % len(PRIZES)]}


def guest(number, day):
    hero, picture, rules = GUESTS[number % len(GUESTS)]
    return {"ID": 201 + number, "Note": rules, "CostItem": 92, "StartTime": str(day), "Days": GUEST_DAYS, "Picture": picture,
            "RuleLan": "Pool201_Note", "HeroID": hero}


def offer(number):
    item, count, price = OFFERS[number % len(OFFERS)]
    months = FIRST.year * 12 + FIRST.month - 1 + number
    start, end = (f"{month // 12}-{month % 12 + 1:02}-01" for month in (months, months + 1))
    if end > str(LAST):
        end = "2099-01-01"  # the last one stays
    return {"ID": FIRST_OFFER + number, "DaylyStaID": OFFER_STATISTIC, "DaylyNum": 1, "StaID": 0, "Num": 0, "RankID": 1,
            "Item": item, "ItemNum": count, "NeedItemType": 1, "NeedItem": HONOUR, "NeedItemNum": price,
            "StarTime": start, "EndTime": end}


def lasting_goods():
    return [row for row in json.loads((TABLES / "RankShop.json").read_text()) if row["ID"] < FIRST_OFFER]


def write(table, rows):
    (TABLES / f"{table}.json").write_text("[\n" + ",\n".join(map(json.dumps, rows)) + "\n]\n")


write("RankShop", [offer(month) for month in range((LAST.year - FIRST.year) * 12 + 1)] + lasting_goods())
write("RankRule", (rule(*week) for week in days(7)))
write("PlayCycleInfo", (brawl(*week) for week in days(7)))
write("LotteryExHeroGroup", (prizes(*day) for day in days(1)))
guests = [guest(*fortnight) for fortnight in days(GUEST_DAYS)]
guests[-1]["Days"] = 25000  # the last one stays
write("LotteryExHero", guests)
