/*
 * Checks the tables behind the game modes: levels, achievements, side stories, daily modes and
 * challenge brackets. Tests load small sets of rows, often out of order on purpose, and compare
 * the lists the tables build, so that order, grouping and skipped rows all show. Progress in
 * achievement chains is set after loading and kept by the table, so the order of calls matters in
 * that test.
 */
#include "tables/levels.h"

#include <gtest/gtest.h>

#include "net/protocol/common.h"
#include "table_texts.h"
#include "tables/achievements.h"
#include "tables/battle_hubs.h"
#include "tables/challenges.h"
#include "tables/daily_modes.h"
#include "tables/side_stories.h"

namespace {

// Reduces rows of any type that has an m_uiID to their ids and keeps the order, so one comparison
// checks both content and order.
template <class Row>
List<uint32_t> LevelIdsOf(const List<RowRef<Row>>& rows) {
  List<uint32_t> ids;
  for (RowRef<Row> row : rows) ids.push_back(row->m_uiID);
  return ids;
}

TEST(LevelsTest, LevelsStandInTheListsOfTheirMode) {
  auto row = [](const char* id, const char* battle, const char* star, const char* number) {
    return ChangedCells{{"ID", id}, {"BattleType", battle}, {"Star", star}, {"Sequence", number}, {"Chapter", "2"}};
  };
  TableTexts texts{{"LevelInfo.json", RowsLike("LevelInfo", {row("9", "101", "0", "1"), row("3", "101", "1", "2"),
                                                             row("4", "111", "1", "1"), row("5", "300", "3", "1")})}};
  LevelStaticDataSingleton levels;
  levels.Load();
  // Gold levels are asked for by a place counted from 0. Two rows have battle type 101, so place 2
  // lies past the end.
  EXPECT_EQ(levels.GetGoldLevelData(0)->m_uiID, 9);
  EXPECT_FALSE(levels.GetGoldLevelData(2));
  EXPECT_FALSE(levels.GetFragmentLevelData(0));
  // Stars gather levels of different battle types, ordered by Sequence: level 4 with 1 precedes
  // level 3 with 2. Level 9 has no star and isn't in the list.
  EXPECT_EQ(LevelIdsOf(levels.GetCollegeLevelList(eCollegeLevelType::OneStar)), (List<uint32_t>{4, 3}));
  EXPECT_TRUE(levels.GetCollegeLevelList(eCollegeLevelType::TwoStar).empty());
  EXPECT_EQ(LevelIdsOf(levels.GetCollegeLevelList(eCollegeLevelType::ThreeStar)), (List<uint32_t>{5}));
  // All four rows are in chapter 2, and just the one with battle type 111 belongs here.
  EXPECT_EQ(LevelIdsOf(levels.GetAutumnStaticData(2)), (List<uint32_t>{4}));
  EXPECT_TRUE(levels.GetMultipleTeamStaticData(1).empty());
}

TEST(LevelsTest, LentHeroesAndCardsSkipEmptyPlaces) {
  TableTexts texts{{"LevelInfo.json", RowsLike("LevelInfo", {{{"Hero1", "1001"},
                                                              {"Hero1Rank", "4"},
                                                              {"Hero1Level", "2"},
                                                              {"Hero2", "0"},
                                                              {"Hero2Rank", ""},
                                                              {"Hero2Level", ""},
                                                              {"Hero3", "0"},
                                                              {"Hero4", "0"},
                                                              {"Tuition1", "\"0\""},
                                                              {"Tuition2", "\"Card\""},
                                                              {"SpecialScroll", "[0,5001,0]"}}})}};
  LevelStaticDataSingleton levels;
  levels.Load();
  // The row is taken by its position, since the test doesn't set an ID.
  const LevelStaticData& level = levels.m_mapStaticData[0];
  // A hero of 0 is an empty place and is skipped as a whole, so the missing rank and level of
  // Hero2 do no harm. One lent hero is left of four places.
  ASSERT_EQ(level.dbhList.size(), 1);
  EXPECT_EQ(level.dbhList[0]->rankLv, 4);
  EXPECT_EQ(level.dbhList[0]->starLevel, 2);
  EXPECT_EQ(level.m_ListTuitionIcon, (List<std::string>{"Card"}));
  EXPECT_EQ(level.m_uiSpecialScroll, (List<uint32_t>{5001}));
}

TEST(LevelsTest, AchievementsFormChains) {
  auto row = [](const char* id, const char* open, const char* group, const char* place) {
    return ChangedCells{{"ID", id},      {"IfOpen", open}, {"GroupID", group}, {"GroupIndex", place},
                        {"Type", "4"},   {"Item1", "0"},   {"Item2", "5001"},  {"ItemNum2", "3"},
                        {"Gold", "100"}, {"Dust", "0"},    {"Diamond", "0"}};
  };
  TableTexts texts{
      {"AchievementInfo.json",
       RowsLike("AchievementInfo", {row("1", "1", "7", "3"), row("2", "1", "7", "1"), row("3", "2", "7", "2"),
                                    row("4", "0", "7", "4"), row("5", "1", "0", "1")})}};
  AchievementStaticDataSingleton table;
  table.Load();
  // Item1 is 0 and gives nothing. Gold joins the list as item 30 after the real items, while dust
  // and diamonds of 0 are left out. Row 4 isn't open but can still be found by its id.
  EXPECT_EQ(table.GetStaticData(4)->m_ListItemData, (List<BonusData>{{5001, 3}, {30, 100}}));
  // Group 0 means that an achievement is in no chain, so row 5 forms none.
  EXPECT_EQ(table.GetGroupTypeList(), (List<uint32_t>{7}));
  // The chain follows GroupIndex: row 2 is first, row 3 second, row 1 third. An IfOpen of 2 counts
  // as open, and row 4 with 0 is missing.
  EXPECT_EQ(LevelIdsOf(table.GetGroupDataList(7)), (List<uint32_t>{2, 3, 1}));
  EXPECT_EQ(LevelIdsOf(table.GetAchievementTypeData(4)), (List<uint32_t>{1, 2, 3, 5}));

  // Adding to a chain whose progress was never set starts nothing.
  table.AddGroupCompleteProgress(7);
  EXPECT_FALSE(table.GetGroupCurProgressData(7));
  // The number is how many are claimed, so with 1 the second achievement, row 3, is current. The
  // first step leads on to row 1, and the second one stays there because the chain ends.
  table.SetGroupCompleteProgress(7, 1);
  table.AddGroupCompleteProgress(7);
  table.AddGroupCompleteProgress(7);
  EXPECT_EQ(table.GetGroupCurProgressData(7)->m_uiID, 1);
  table.SetGroupCompleteProgress(7, 3);  // all claimed
  EXPECT_FALSE(table.GetGroupCurProgressData(7));
}

TEST(LevelsTest, SideStoriesMayLeaveGapsInTheirIds) {
  auto story = [](const char* id, const char* open) {
    return ChangedCells{{"ID", id}, {"StoryID", id}, {"IsOpen", open}};
  };
  auto point = [](const char* id, const char* number, const char* type) {
    return ChangedCells{
        {"ID", id}, {"StoryID", "1"}, {"PointID", number}, {"PointType", type}, {"LevelIDSet", "[0,301]"}};
  };
  TableTexts texts{
      {"SideStoryBookInfo.json", RowsLike("SideStoryBookInfo", {story("4", "1"), story("1", "1"), story("2", "0")})},
      {"SideStoryLevelInfo.json",
       RowsLike("SideStoryLevelInfo", {point("7", "2", "2"), point("1", "2", "1"), point("3", "1", "1")})}};
  SideStoryBookStaticDataSingleton stories;
  stories.Load();
  // Open stories are sorted by id, and story 2 is closed.
  EXPECT_EQ(LevelIdsOf(stories.GetStaticDataForOpen()), (List<uint32_t>{1, 4}));
  // There are ids on both sides of 3, but a gap must give nothing and not a neighbour.
  EXPECT_FALSE(stories.GetStaticDataByStoryID(3));

  SideStoryLevelStaticDataSingleton points;
  points.Load();
  // Points are ordered by PointID and then by ID: row 3 has point 1, and rows 1 and 7 share point
  // 2.
  EXPECT_EQ(LevelIdsOf(points.GetStaticDataByStoryID(1)), (List<uint32_t>{3, 1, 7}));
  EXPECT_EQ(LevelIdsOf(points.GetStaticDataByStoryID_PointType(1, PointType::destination)), (List<uint32_t>{3, 1}));
  // Two rows have point number 2, and the answer is row 7, which comes last in the sorted list.
  EXPECT_EQ(points.GetStaticDataByStoryID_PointID(1, 2)->m_uiID, 7);
  EXPECT_FALSE(points.GetStaticDataByStoryID_PointID(1, 5));
  // The 0 stays in this list, unlike in that of the special scrolls.
  EXPECT_EQ(points.GetStaticData(1)->m_listLevelIDSet, (List<uint32_t>{0, 301}));
}

TEST(LevelsTest, DailyModes) {
  auto endless = [](const char* id, const char* type, const char* hero) {
    return ChangedCells{{"ID", id}, {"Type", type}, {"HeroID", hero}, {"Difficulty", "2"}};
  };
  auto doll = [](const char* hero, const char* weight) {
    return ChangedCells{{"HeroID", hero}, {"Probability", weight}};
  };
  TableTexts texts{
      {"InfiniteInfo.json", RowsLike("InfiniteInfo", {endless("1", "1", "5"), endless("2", "0", "7"),
                                                      endless("3", "0", "5"), endless("4", "0", "7")})},
      {"UFOCatcherInfo.json", RowsLike("UFOCatcherInfo", {doll("5", "2"), doll("6", "0"), doll("7", "1")})},
      {"SortDailyInfo.json", R"([{"ID": 0, "PicIcon": "Hills"}])"}};
  InfiniteInfoStaticDataSingleton modes;
  modes.Load();
  // Heroes are listed once each in the order of their first row: 7 from row 2, then 5 from row 3.
  EXPECT_EQ(modes.GetHeroIDList(0), (List<uint32_t>{7, 5}));
  EXPECT_TRUE(modes.GetHeroIDList(3).empty());
  // Rows 2 and 4 agree in type, hero and difficulty, and the first of them is kept.
  EXPECT_EQ(modes.GetHeroGroupData(0, 7)->at(InfiniteDifficulty::Normal)->m_uiID, 2);
  EXPECT_FALSE(modes.GetHeroGroupData(1, 7));

  ClipDollAwardDataSingleton dolls;
  dolls.Load();
  // A hero is repeated as often as its Probability says, so an even pick from the list follows the
  // weights: 5 comes twice, 7 once and 6 not at all.
  EXPECT_EQ(dolls.GetRandomIDArr(), (List<uint32_t>{5, 5, 7}));

  SortDailyInfoStaticSingleton hub;
  // The picture can be asked for before loading and is then empty.
  EXPECT_EQ(hub.GetDailyBGImage(), "");
  hub.Load();
  EXPECT_EQ(hub.GetDailyBGImage(), "Hills");
  // The row with ID 0 supplies the picture but can't be looked up as an ordinary row.
  EXPECT_FALSE(hub.GetStaticData(0));
}

TEST(LevelsTest, TheLastBracketTakesWhoIsInNone) {
  auto bracket = [](const char* first, const char* last) {
    return ChangedCells{{"MinRank", first}, {"MaxRank", last}};
  };
  TableTexts texts{{"ChallengeBattleRanking.json",
                    RowsLike("ChallengeBattleRanking", {bracket("1", "1"), bracket("2", "2"), bracket("3", "10")})}};
  ChallengeBattleStaticDataSingleton table;
  // Brackets have a load of their own, LoadRank, and before it there is nothing to give.
  EXPECT_FALSE(table.GetRankData(1));
  table.LoadRank();
  EXPECT_FALSE(table.GetRankData(2)->m_bIsRange);
  // Rank 5 lies within 3 to 10. Ranks 0 and 11 lie in no bracket and get the last one too.
  for (uint32_t rank : {0, 5, 11}) EXPECT_EQ(table.GetRankData(rank)->m_uMinRank, 3);
}

}  // namespace
