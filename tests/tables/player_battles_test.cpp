// The tables of battles between players.
#include <gtest/gtest.h>

#include "engine/object.h"
#include "engine/world.h"
#include "foundation/time_mgr.h"
#include "table_texts.h"
#include "tables/arena_battles.h"
#include "tables/balance_battles.h"
#include "tables/currencies.h"
#include "tables/fake_facts.h"
#include "tables/feature_gates.h"
#include "tables/magic_books.h"
#include "tables/ranked_battles.h"
#include "tables/timed_battles.h"

namespace {

// The clock is added only after the world member has been built. Each test gets its own pair, so
// no time carries over from one to the next.
struct PlayerBattlesTest : testing::Test {
  PlayerBattlesTest() { clock = Object::Make("time")->Add<TimeMgr>(); }
  // Turns the moment into the distance from the start of 1970. Left out parts of the date are
  // zero, so a bare day is its midnight.
  void SetTime(DateTime time) { clock->SyncTimeRes(uint64_t(time - DateTime(1970, 1, 1)), 0); }
  World world;
  TimeMgr* clock = nullptr;
};

TEST_F(PlayerBattlesTest, AScoreBeyondAllRanksHasTheLastOne) {
  auto row = [](const char* id, const char* from, const char* to) {
    return ChangedCells{{"Grade", id}, {"Rank", id}, {"RankScoreMin", from}, {"RankScoreMax", to}};
  };
  // The ranks leave a gap from 1000 to 1099, which belongs to no row.
  TableTexts texts{{"RankInfo.json",
                    RowsLike("RankInfo", {row("1", "0", "999"), row("2", "1100", "1999"), row("3", "2000", "2999")})}};
  RankStaticDataSingleton ranks;
  // With no rows there is no last rank to fall back on, so the answer is null.
  EXPECT_FALSE(ranks.GetStaticDataByScore(0));
  ranks.Load();
  // Both limits belong to a rank, as 999 and 1999 show. 1050 lies in the gap and gets the last
  // rank, 3, not a neighbouring one, just as 5000 does above all ranks.
  for (auto [score, rank] : {std::pair(0, 1), {999, 1}, {1050, 3}, {1999, 2}, {5000, 3}})
    EXPECT_EQ(ranks.GetStaticDataByScore(uint32_t(score))->m_uiRank, rank) << score;
  EXPECT_EQ(ranks.GetRankCount(), 3);
}

TEST_F(PlayerBattlesTest, RankedHoursAndWeeks) {
  TableTexts texts{
      {"RankMatchTimeInfo.json", R"([{"OpenHour1": [12,14], "OpenHour2": [20,22]}])"},
      {"RankRule.json", RowsLike("RankRule", {{{"StarTime", "\"2026-01-05 05:00\""}, {"BanHero", "[3,0,5]"}}})}};
  RankMatchTimeStaticDataSingleton hours;
  EXPECT_FALSE(hours.GetRankMatchTime());
  hours.Load();
  // The first hour of a pair is open and the last is not: 13:59 is still inside 12 to 14, while
  // 14:00 is outside. The minutes play no part in this.
  for (auto [hour, minute, open] : {std::tuple(13, 59, true), {14, 0, false}, {20, 0, true}, {22, 30, false}}) {
    SetTime({2026, 1, 5, hour, minute});
    EXPECT_EQ(hours.IsOpen(), open) << hour;
  }
  RankRuleStaticDataSingleton rules;
  rules.Load();
  // The rule is not yet in force at its very start, only one second later, and exactly seven days
  // after the start it is gone again.
  EXPECT_FALSE(rules.GetRankRuleStaticDataByTime({2026, 1, 5, 5}));
  // Zeros among the banned heroes are dropped.
  EXPECT_EQ(rules.GetRankRuleStaticDataByTime({2026, 1, 5, 5, 0, 1})->m_uiListBanHero, (List<uint32_t>{3, 5}));
  EXPECT_FALSE(rules.GetRankRuleStaticDataByTime({2026, 1, 12, 5}));
}

TEST_F(PlayerBattlesTest, TasksPayInMoneyFirst) {
  auto row = [](const char* first, const char* second) {
    return ChangedCells{{"Bonus1", first},  {"Bonus1num", "9"}, {"Bonus2", second},
                        {"Bonus2num", "8"}, {"Bonus3", "2"},    {"Bonus3num", "7"}};
  };
  // The currencies are loaded into their shared instance first, from the project's own file,
  // because the bonus rows need them to turn a kind of money into an item.
  CurrencyStaticDataSingleton::CreateInstance()->Load();
  TableTexts texts{{"PvpBonusInfo.json", RowsLike("PvpBonusInfo", {row("2", "0"), row("55", "1"), row("0", "0")})}};
  PVPBonusStaticDataSingleton table;
  table.Load();
  // Bonus1 names a currency when there is one with that number, so its 2 becomes item 30. The 2 in
  // Bonus3 is taken as an item and stays 2.
  EXPECT_EQ(table.m_rows[0].m_ListBonusItem, (List<ItemData>{{30, 9}, {2, 7}}));
  // No currency has the number 55, so it is kept as an item.
  EXPECT_EQ(table.m_rows[1].m_ListBonusItem, (List<ItemData>{{55, 9}, {1, 8}, {2, 7}}));
  // A bonus of 0 is left out and the ones behind it move up.
  EXPECT_EQ(table.m_rows[2].m_ListBonusItem, (List<ItemData>{{2, 7}}));
}

TEST_F(PlayerBattlesTest, ScenesComeAsOftenAsTheirWeight) {
  auto row = [](const char* id, const char* weight) { return ChangedCells{{"ID", id}, {"Priority", weight}}; };
  TableTexts texts{{"PVPBGInfo.json", RowsLike("PVPBGInfo", {row("1", "2"), row("2", "0"), row("3", "1")})}};
  PVPBgStaticDataSingleton scenes;
  // Without rows the weights add up to 0, and the look-up gives null for a number it could not
  // place.
  EXPECT_FALSE(scenes.GetRandomData(3));
  scenes.Load();
  // The weights 2, 0 and 1 make three places, held by scenes 1, 1 and 3. The number is taken
  // modulo 3: 3 falls on place 0 and scene 1, 5 on place 2 and scene 3. Scene 2 has weight 0 and
  // never comes.
  for (auto [number, id] : {std::pair(0, 1), {1, 1}, {2, 3}, {3, 1}, {5, 3}})
    EXPECT_EQ(scenes.GetRandomData(number)->m_uiID, id) << number;
}

TEST_F(PlayerBattlesTest, TimedModes) {
  TableTexts texts{{"SortPVP.json", RowsLike("SortPVP", {{{"Type", "3"},
                                                          {"DayStar", "\"2026-05-01 00:00\""},
                                                          {"DayEnd", "\"2026-05-08 00:00\""},
                                                          {"StartTime1", "12"},
                                                          {"EndTime1", "14"},
                                                          {"StartTime2", "20"},
                                                          {"EndTime2", "22"}}})}};
  PVPTimeLimitStaticDataSingleton pages;
  pages.Load();
  // Both the day and the hour have to fit. On the 8th the dates are over although 13:59 is a good
  // hour. On the 3rd 14:59 lies after the first pair of hours and 21:59 inside the second. The
  // first day itself counts.
  for (auto [day, hour, open] : {std::tuple(8, 13, false), {3, 14, false}, {3, 21, true}, {1, 12, true}}) {
    SetTime({2026, 5, day, hour, 59});
    EXPECT_EQ(pages.CheckTypeIsOpen(ePVPTimetLimitType::Brawel), open) << day << " " << hour;
    // There is no row for this type, and a type without a row is closed.
    EXPECT_FALSE(pages.CheckTypeIsOpen(ePVPTimetLimitType::Arena));
  }
}

TEST_F(PlayerBattlesTest, BrawlRulesCountAnewForEachKindOfTeam) {
  using Rule = BrawlStaticData::eTeamExtraType;
  auto row = [](const char* id, const char* team, const char* rule) {
    return ChangedCells{{"ID", id},          {"TeamType", team},  {"TeamExtra1", rule},
                        {"TeamHero1", "7"},  {"TeamHero2", "0"},  {"ScrollType", "1"},
                        {"RankAward1", "0"}, {"RankAward2", "5"}, {"RankAward3", "0"}};
  };
  // Rows 1 and 2 have the same rule number, 2, but different team types, and the type decides
  // which rule the number means. Row 3 has no rule at all.
  TableTexts texts{
      {"BrawlInfo.json", RowsLike("BrawlInfo", {row("1", "4", "2"), row("2", "1", "2"), row("3", "2", "")})}};
  BrawlStaticDataSingleton brawls;
  brawls.Load();
  EXPECT_EQ(brawls.GetStaticData(1)->m_eTeamExtraType1, Rule::AssignJob);
  EXPECT_EQ(brawls.GetStaticData(2)->m_eTeamExtraType1, Rule::JobSame);
  EXPECT_EQ(brawls.GetStaticData(3)->m_eTeamExtraType1, Rule::None);
  // The hero list drops its zero, while the awards below keep theirs, so that an award's place in
  // the list still tells its rank.
  EXPECT_EQ(brawls.GetStaticData(1)->m_ListTeamHero, (List<uint32_t>{7}));
  EXPECT_EQ(brawls.GetStaticData(1)->m_ListRankAward, (List<uint32_t>{0, 5, 0}));
}

TEST_F(PlayerBattlesTest, BalanceDaysAndWeeks) {
  // Days of the week count from Sunday as 0, so the table opens on Saturday and Sunday. The second
  // pair of times is 0 and adds no hours.
  TableTexts texts{{"BalanceBattleInfo.json", RowsLike("BalanceBattleInfo", {{{"OpenDay", "[6,0]"},
                                                                              {"StartTime1", "\"12:00\""},
                                                                              {"EndTime1", "\"14:00\""},
                                                                              {"StartTime2", "\"0\""},
                                                                              {"EndTime2", "\"0\""},
                                                                              {"RuleStartTime", "\"2026-01-05 00:00\""},
                                                                              {"BattleRuleID", "[3,7,9]"}}})}};
  BalanceBattleInfoStaticDataSingleton info;
  // Before Load there is no rule to choose, and 0 says so.
  EXPECT_EQ(info.GetRuleId(), 0);
  info.Load();
  // 10 January 2026 is a Saturday: 12:00 is open and 14:00 already closed. The 11th is the Sunday,
  // and on Monday the 12th the same hour is closed.
  for (auto [day, hour, open] : {std::tuple(10, 12, true), {10, 14, false}, {11, 13, true}, {12, 13, false}}) {
    SetTime({2026, 1, day, hour});
    EXPECT_EQ(info.CheckOpen(), open) << day << " " << hour;
  }
  // Each rule lasts a week from Monday the 5th: 3 up to the 11th, 7 from the 12th, 9 up to the
  // 25th. On the 26th three weeks have passed and the list starts again with 3. The 3rd lies
  // before the start and gets the first rule.
  for (auto [day, rule] : {std::pair(3, 3), {11, 3}, {12, 7}, {25, 9}, {26, 3}}) {
    SetTime({2026, 1, day, 23});
    EXPECT_EQ(info.GetRuleId(), rule) << day;
  }
}

TEST_F(PlayerBattlesTest, ArenaAndPractice) {
  auto stage = [](const char* page, const char* id, const char* level) {
    return ChangedCells{{"PageType", page}, {"PageID", id}, {"OpenLV", level}, {"BattleType", page}};
  };
  std::string gates = RowsLike("UnlockSetInfo", {{{"ID", "36"}, {"OpenLv", "20"}}});
  TableTexts texts{{"ArenaAwardInfo.json", R"([{"Win": 1, "Gold": 100, "Diamond": 0, "Dust": 5, "Item1": 40,
                     "Item1Num": 2, "Item2": 0}])"},
                   {"TrainningInfo.json",
                    RowsLike("TrainningInfo", {stage("2", "1", "10"), stage("1", "2", "30"), stage("2", "3", "20")})},
                   {"UnlockSetInfo.json", gates}};
  ArenaAwardInfoStaticDataSingleton awards;
  awards.Load();
  // Money comes first here, gold as item 30 and dust as 32, and then the listed items. The amounts
  // and items of 0 are left out.
  EXPECT_EQ(awards.GetStaticData(1)->m_AwardList, (List<ItemData>{{30, 100}, {32, 5}, {40, 2}}));

  ManMachineStaticDataSingleton practice;
  practice.Load();
  // The magic books are not loaded here; their condition goes by this shared table, whose gate
  // opens at level 20.
  UnlockSetStaticDataSingleton::CreateInstance()->Load();
  MagicBookStaticDataSingleton books;
  uint32_t level = 9;
  FakeFacts facts;
  facts.level = [&] { return level; };
  // The lowest stage opens at level 10, so at 9 no page is unlocked.
  EXPECT_TRUE(practice.m_UnLockMachineLevel().empty());
  EXPECT_FALSE(books.MeetOpenCondition());
  level = 20;
  // At level 20 page 2 is open with both its stages, 10 and 20, and stands at index 0. Page 1
  // needs level 30, so index 1 gives null.
  EXPECT_EQ(practice.GetMachineLevel(0)->manManMachineStages().size(), 2);
  EXPECT_FALSE(practice.GetMachineLevel(1));
  EXPECT_TRUE(books.MeetOpenCondition());
  // This does not depend on the level, as page 1 is still locked. The 3 below is a PageID but no
  // page or battle type.
  EXPECT_TRUE(practice.IsManMachineStage(1));
  EXPECT_FALSE(practice.IsManMachineStage(3));
}

}  // namespace
