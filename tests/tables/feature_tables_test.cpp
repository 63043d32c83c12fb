/*
 * Feeds handwritten JSON rows to the tables of garden, guilds, stories, phone posts, tutorials and
 * weekly tasks, and checks what their Load builds from them. A test first makes a TableTexts,
 * which has to be in scope while Load runs, then loads a table object of its own and queries it.
 * RowsLike supplies the cells a test doesn't name, so an expected id may appear nowhere in the
 * test. The changed cells are JSON text, hence the escaped quotes around strings.
 */
#include <gtest/gtest.h>

#include "table_texts.h"
#include "tables/garden.h"
#include "tables/guild.h"
#include "tables/guild_battles.h"
#include "tables/handbook.h"
#include "tables/hero_stories.h"
#include "tables/phone.h"
#include "tables/seven_day_tasks.h"
#include "tables/tutorials.h"

namespace {

TEST(FeatureTablesTest, GardenBuildingsGrowByPairs) {
  // Texts and table are made anew for each call, so one input can't affect the next. The list is
  // returned as a copy and outlives the local table.
  auto load = [](const std::string& text) {
    TableTexts texts{{"GardenInfo.json", text}};
    GardenInfoStaticDataSingleton garden;
    garden.Load();
    return garden.m_mapStaticData[0].LVup;
  };
  auto row = [](const char* pairs) { return RowsLike("GardenInfo", {{{"LVup", pairs}}}); };
  // The second text breaks off inside its second pair and the third has no pair. Both have to make
  // Load fail instead of giving a shorter list.
  const std::string sound = row("\"{100,30},{200,60}\""), half = row("\"{100,30},{200\""), empty = row("\"\"");
  EXPECT_EQ(load(sound), (List<GardenPair>{{100, 30}, {200, 60}}));
  EXPECT_NE(ErrorOf([&] { load(half); }), "");
  EXPECT_NE(ErrorOf([&] { load(empty); }), "");
}

TEST(FeatureTablesTest, GuildBossesPassThroughStages) {
  auto stage = [](const char* id, const char* boss, const char* points) {
    return ChangedCells{{"ID", id}, {"BOSSID", boss}, {"Hp", points}};
  };
  auto season = [](const char* from) { return ChangedCells{{"OpenTime", from}, {"BossResetDays", "7"}}; };
  TableTexts texts{
      {"GuildBossTime.json", RowsLike("GuildBossTime", {season("\"2026-01-01\""), season("\"2026-02-01\"")})},
      {"GuildBoss.json", RowsLike("GuildBoss", {stage("1", "9", "[600,1000]"), stage("2", "4", "[0,50]"),
                                                stage("3", "9", "[300,599]"), stage("4", "9", "[0,299]")})},
      {"GuildDrop.json", RowsLike("GuildDrop", {{{"BOSSID", "9"}, {"RankMin", "6"}, {"RankMax", "0"}}})},
      {"GuildRank.json", "[]"}};
  GuildBattleStaticDataSingleton battles;
  EXPECT_FALSE(battles.BattleConfigStaticData());
  battles.Load();
  // The later season counts: 1 February plus 7 days is 8 February, while the first row would end
  // on 8 January.
  EXPECT_EQ(battles.BattleConfigStaticData()->m_dtEndTime, DateTime(2026, 2, 8));
  // Boss 9 has three rows but is listed once, at the place where it first appears.
  EXPECT_EQ(battles.GetBossIdList(), (List<int32_t>{9, 4}));
  // Points select the stage whose range holds them, so 450 falls into [300,599] of row 3. 1200 is
  // above every range and gets the boss's last stage, row 4.
  for (auto [points, id] : {std::pair(1000, 1), {450, 3}, {0, 4}, {1200, 4}})
    EXPECT_EQ(battles.GetBossData(9, points)->m_uId, id) << points;
  // Row 4 itself ends at 299, yet it reports the 1000 with which the boss begins.
  EXPECT_EQ(battles.GetBossData(9, 0)->m_iMaxHp, 1000);
  // The index counts from 0 among the stages of the same boss: rows 1, 3 and 4 are 0, 1 and 2, and
  // the row of boss 4 between them isn't counted.
  EXPECT_EQ(battles.GetBossData(9, 0)->m_iIndex, 2);
  EXPECT_FALSE(battles.GetBossData(5, 1));
  // A RankMax of 0 stands for no upper limit, so it becomes the largest number and comparisons
  // need no special case.
  EXPECT_EQ(battles.GetBossAwardDataList(9)[0]->m_iRankMax, INT32_MAX);
}

TEST(FeatureTablesTest, GuildPositionsAndActivityGifts) {
  auto gift = [](const char* from, const char* to) {
    return ChangedCells{{"RankMin", from}, {"RankMax", to}, {"Gift1", "[0, 201, 0]"}, {"Gift1Num", "[5, 2]"}};
  };
  TableTexts texts{{"GuildInfo.json", RowsLike("GuildInfo", {{{"Function3", "null"}}})},
                   {"GuildActivityGift.json", RowsLike("GuildActivityGift", {gift("4", "10"), gift("1", "3")})}};
  GuildStaticDataSingleton guild;
  guild.Load();
  const auto& positions = guild.GetStaticData(1)->m_mapMemberSaticData;
  EXPECT_TRUE(positions.At(3).m_HandlePerList.empty());
  EXPECT_FALSE(positions.At(4).m_HandlePerList.empty());
  // The result is the RankMax of the row that stands last, although the other row reaches 10.
  EXPECT_EQ(guild.MaxActivityRank(), 3);
  // Items and counts pair up by place before the gaps go: 0 with 5 is dropped, 201 keeps its 2,
  // and the last 0 needs no count.
  EXPECT_EQ(guild.GetActivityData(10)->m_ListChiefGiftItem, (List<ItemData>{{201, 2}}));
  EXPECT_FALSE(guild.GetActivityData(11));
}

TEST(FeatureTablesTest, StoriesOfTheHandbookCountWithinTheirType) {
  auto row = [](const char* type, const char* levels) {
    return ChangedCells{{"ID", "1"}, {"Type", type}, {"LevelID", levels}};
  };
  auto load = [](HandBookStoryInfoSingleton& stories, const std::string& text) {
    TableTexts texts{{"HandbookStoryInfo.json", text}};
    stories.Load();
  };
  HandBookStoryInfoSingleton stories;
  // Both rows have ID 1, which is allowed because their types differ. The same ID with the same
  // type, as in the second text below, makes Load fail.
  load(stories, RowsLike("HandbookStoryInfo", {row("1", "[101]"), row("3", "[101,102]")}));
  // The main line row names level 101, but its list stays empty, while the activity row keeps its
  // levels.
  EXPECT_TRUE(stories.GetStaticData(1, HandBookStoryType::MainLine)->m_ListLevelId.empty());
  EXPECT_EQ(stories.GetStaticData(1, HandBookStoryType::Activity)->m_ListLevelId, (List<uint32_t>{101, 102}));
  EXPECT_EQ(stories.GetStoryTypeCount(HandBookStoryType::BranchLine), 0);
  HandBookStoryInfoSingleton doubled;
  const std::string twice = RowsLike("HandbookStoryInfo", {row("1", "0"), row("1", "0")});
  EXPECT_NE(ErrorOf([&] { load(doubled, twice); }), "");
}

TEST(FeatureTablesTest, PostsPartTheirSequencesFromTheChoice) {
  auto post = [](const char* id, const char* review, const char* mine) {
    return ChangedCells{{"ID", id}, {"Review", review}, {"IsMine", mine}, {"CanReview", "1"}};
  };
  TableTexts texts{{"PhoneCircleInfo.json",
                    RowsLike("PhoneCircleInfo", {post("1", "\"1001,1002,C7\"", "0"), post("2", "\"C3\"", "1")})}};
  PhoneMomentsStaticDataSingleton posts;
  posts.Load();
  // Plain numbers form the sequence up to the part with a C, whose number becomes the choice:
  // "1001,1002,C7" gives 1001, 1002 and choice 7.
  EXPECT_EQ(posts.GetStaticData(1)->m_ListCommentSequence, (List<uint32_t>{1001, 1002}));
  EXPECT_EQ(posts.GetStaticData(1)->m_uChoiceId, 7);
  EXPECT_EQ(posts.m_listSelfData[0]->m_uChoiceId, 3);
  EXPECT_EQ(posts.m_listHeroData.size(), 1);
}

TEST(FeatureTablesTest, AHerosStoryFillsTheTabsWithText) {
  TableTexts texts{
      {"StoryInfo.json",
       RowsLike("StoryInfo", {{{"Story0", "\"a\""}, {"Story2", "\"b\""}, {"Story3", "\"c\""}, {"Story4", "\"d\""}}})}};
  StoryStaticDataSingleton stories;
  stories.Load();
  EXPECT_EQ(stories.GetStaticData(1001)->contentList, (List<std::string>{"a", "b", "c", "d"}));
  EXPECT_TRUE(stories.GetRecordStaticData(1001));
}

TEST(FeatureTablesTest, LessonsBeforeTheFirstFeatureAreTheFirstSteps) {
  const auto step = [](const char* id, const char* gate) { return ChangedCells{{"ID", id}, {"UnlockID", gate}}; };
  const auto last_of = [](const std::string& text) {
    TableTexts texts{{"GameGuideInfo.json", text}};
    TutorialLobbyStaticDataSingleton steps;
    steps.Load();
    return int(steps.eLastInitialStep());
  };
  // The result is one less than the ID of the first row in the file with an UnlockID: row 9 gives
  // 8, although row 8 has one too.
  EXPECT_EQ(last_of(RowsLike("GameGuideInfo", {step("9", "12"), step("2", "0"), step("8", "21")})), 8)
      << "in file order";
  // Row 1 would give 0, which is also the answer when no row has an UnlockID, so the next such row
  // decides and 5 gives 4.
  EXPECT_EQ(last_of(RowsLike("GameGuideInfo", {step("1", "12"), step("5", "21")})), 4);
  EXPECT_EQ(last_of(RowsLike("GameGuideInfo", {step("1", "0"), step("2", "0")})), 0);
}

TEST(FeatureTablesTest, ATutorialBattlesTextsAndTheirTypesLoseTheirGapsApart) {
  TableTexts texts{{"TuitionInfo.json", RowsLike("TuitionInfo", {{{"LevelId", "0"}, {"Text1", ""}},
                                                                 {{"Type", "[0, 3, 0, 1]"}, {"Text2", "\"0\""}}})}};
  TutorialBattleStaticDataSingleton battles;
  battles.Load();
  // The row with LevelId 0 is left out.
  EXPECT_EQ(battles.m_mapStaticData.size(), 1u);
  const auto row = battles.GetStaticData(505);
  using enum eTutorialBattleDialogType;
  // Types and texts lose their gaps separately. Types 0, 3, 0, 1 shrink to 3 and 1, and without
  // the "0" of Text2 the second key is that of the third text.
  EXPECT_EQ(row->m_ListDialogType, (List<eTutorialBattleDialogType>{StaticTip, DynamicTip}));
  EXPECT_EQ(row->m_ListDialogKey[1], "Tuition505_03");
}

TEST(FeatureTablesTest, EachLoginLoadsTheSevenDaysAfresh) {
  SevenDayTaskStaticDataSingleton tasks;
  // Loading the same object twice must replace the rows. If Load appended, day 1 would have six
  // tasks instead of three.
  for (int login = 0; login < 2; ++login) tasks.Load();
  EXPECT_EQ(tasks.maxCount, int32_t(tasks.m_mapStaticData.size()));
  EXPECT_EQ(tasks.GetDataList(1).size(), 3);
  EXPECT_TRUE(tasks.GetDataList(8).empty());
  EXPECT_TRUE(tasks.getConfigData("LastDays"));
}

}  // namespace
