// What heroes say, daily tasks, sign-ins, and those who fight for the computer.
#include <gtest/gtest.h>

#include "engine/object.h"
#include "engine/world.h"
#include "foundation/time_mgr.h"
#include "table_texts.h"
#include "tables/battle_videos.h"
#include "tables/daily_tasks.h"
#include "tables/hero_talk.h"
#include "tables/load_sequence.h"
#include "tables/npcs.h"
#include "tables/sign_ins.h"

namespace {

TEST(DailyTablesTest, TalkFollowsTheHour) {
  World world;
  TimeMgr* clock = Object::Make("time")->Add<TimeMgr>();
  HeroTalkTimeStaticDataSingleton times;
  // Without any rows the answer is Night, so callers get a usable time before the table is loaded.
  EXPECT_EQ(times.GetCurTalkTime(), HeroTalkTimeType::Night);
  times.Load();
  using enum HeroTalkTimeType;
  // A time of day includes its first minute: 5:59 is still Night and 6:00 is Morning. Night runs
  // past midnight, so both 22:00 and 3:00 have to fall into it, which a plain test for start <=
  // hour < end would miss.
  for (auto [hour, minute, expected] : {std::tuple(5, 59, Night),
                                        {6, 0, Morning},
                                        {12, 0, Afternoon},
                                        {21, 59, Evening},
                                        {22, 0, Night},
                                        {3, 0, Night}}) {
    // The clock is set as the server would set it, with the time passed since the start of 1970.
    clock->SyncTimeRes(uint64_t(DateTime(2031, 5, 6, hour, minute) - DateTime(1970, 1, 1)), 0);
    EXPECT_EQ(times.GetCurTalkTime(), expected) << hour << ":" << minute;
  }
}

TEST(DailyTablesTest, ALineKeepsTheVoiceOfItsFirstColumn) {
  // RowsLike takes the columns that aren't named from a sample row, which is where the id 1001
  // comes from. Two columns share one line here, and the map from lines to voices must keep Chat2;
  // simply overwriting the entry would leave Love1.
  TableTexts texts{
      {"HeroTalkLangInfo.json", RowsLike("HeroTalkLangInfo", {{{"Chat2", "\"Hm.\""}, {"Love1", "\"Hm.\""}}})}};
  HeroTalkLangStaticDataSingleton talk;
  talk.Load();
  EXPECT_EQ(talk.GetStaticData(1001)->m_mapChatKeyData.at("Hm."), "Chat2");
}

TEST(DailyTablesTest, FriendshipReachesLevels) {
  auto row = [](const char* level, const char* from, const char* special) {
    return ChangedCells{{"ID", level}, {"ExpSet", from}, {"UnlockSpLevel", special}};
  };
  // ExpSet is the friendship at which a level begins, and UnlockSpLevel may only stay or rise from
  // row to row.
  const std::string good =
      RowsLike("FriendshipInfo", {row("1", "10", "0"), row("2", "100", "0"), row("3", "300", "1")});
  const std::string bad = RowsLike("FriendshipInfo", {row("1", "0", "0"), row("2", "100", "1"), row("3", "300", "0")});
  {
    TableTexts texts{{"FriendshipInfo.json", good}};
    FriendshipStaticDataSingleton levels;
    EXPECT_FALSE(levels.GetStaticDataByFriendshipValue(50));
    levels.Load();
    EXPECT_FALSE(levels.GetStaticDataByFriendshipValue(9));
    // The highest level already reached wins: 99 is still level 1, 100 is level 2, and 5000 stays
    // at the last level. The 9 above is below the first step of 10 and has no level at all.
    for (auto [value, level] : {std::pair(10u, 1u), {99, 1}, {100, 2}, {5000, 3}})
      EXPECT_EQ(levels.GetStaticDataByFriendshipValue(value)->m_uiID, level) << value;
    // Levels 1 and 2 both have the special level 0. The lookup gives the first level that has it.
    EXPECT_EQ(levels.GetStaticDataByUnlockSpLevel(0)->m_uiID, 1u);
    EXPECT_EQ(levels.GetStaticDataByUnlockSpLevel(1)->m_uiID, 3u);
    EXPECT_FALSE(levels.GetStaticDataByUnlockSpLevel(2));
  }
  TableTexts texts{{"FriendshipInfo.json", bad}};
  FriendshipStaticDataSingleton levels;
  EXPECT_NE(ErrorOf([&] { levels.Load(); }).find("line 3"), std::string::npos);
}

TEST(DailyTablesTest, TasksThatAreOffAreNotThere) {
  // The first two rows keep the same sample id. The load works only because a task with TaskSwitch
  // 0 is dropped before its id could clash with the second row.
  TableTexts texts{{"TaskInfo.json", RowsLike("TaskInfo", {{{"TaskSwitch", "0"}},
                                                           {{"TaskSwitch", "1"}, {"Jump", "0"}},
                                                           {{"ID", "2"},
                                                            {"TaskSwitch", "2"},
                                                            {"Jump", "12"},
                                                            {"Bonus1", "0"},
                                                            {"Bonus2", "5"},
                                                            {"Bonus2num", "10"}}})}};
  TaskStaticDataSingleton tasks;
  tasks.Load();
  // Only the task with switch 1 is a normal one. The one with switch 2 can be found by its id but
  // stays out of this list.
  EXPECT_EQ(tasks.m_ListNormalTaskData, (List<RowRef<TaskStaticData>>{tasks.GetStaticData(1)}));
  EXPECT_FALSE(tasks.GetStaticData(1)->m_bCanJump);
  RowRef<TaskStaticData> special = tasks.GetStaticData(2);
  EXPECT_TRUE(special->m_bCanJump);
  // Bonus1 is 0 and is left out, so the list starts with the second bonus, 10 of item 5.
  EXPECT_EQ(special->bonusDataList, (List<BonusData>{{5, 10}}));
}

TEST(DailyTablesTest, SignInRewardsAreItems) {
  SignStaticDataSingleton signs;
  // The row is built by hand since the conversion needs no loaded table. The type picks which
  // amount counts: type 1 turns the 500 gold into item 30, type 4 passes on loot item 7 three
  // times, and the types 0 and 5 give an empty item.
  SignStaticData row{.m_uiBestGold = 500, .m_uiBestDiamond = 20, .m_uiBestLootItemID = 7, .m_uiBestLootItemNum = 3};
  for (auto [kind, item] :
       {std::pair(0u, ItemData{}), {1, {30, 500}}, {2, {31, 20}}, {3, {32, 0}}, {4, {7, 3}}, {5, {}}}) {
    row.m_uiBestType = kind;
    EXPECT_EQ(signs.ConvertSignData(&row), item) << kind;
  }
  // The amount comes first and the kind second. A kind without an item, such as 4, gives item 0
  // but keeps the amount.
  EXPECT_EQ(signs.ConvertResData(100, 2), (ItemData{30, 100}));
  EXPECT_EQ(signs.ConvertResData(7, 4), (ItemData{0, 7}));
}

TEST(DailyTablesTest, OnlineAwardsKeepTheirEmptyPlaces) {
  TableTexts texts{{"CurrencyInfo.json", R"([{"ID": 2, "ItemID": 30, "Note": "", "ResIcon": ""}])"},
                   {"TimeBonusInfo.json", RowsLike("TimeBonusInfo", {{{"Bonus1", "0"}, {"Bonus1num", "0"}},
                                                                     {{"ID", "2"}, {"Bonus1", "2"}}})}};
  // The currencies have to be loaded before the awards, whose load turns the currency 2 in Bonus1
  // into its item 30.
  LoadTable("CurrencyStaticDataSingleton");
  TimeBonusStaticDataSingleton awards;
  awards.Load();
  // Unlike the bonuses of tasks, empty places stay as {0, 0}, so the position in the list still
  // tells which column an award came from.
  EXPECT_EQ(awards.GetStaticData(1)->m_ListItemData, (List<ItemData>{{0, 0}, {204, 1}, {0, 0}}));
  EXPECT_EQ(awards.GetStaticData(2)->m_ListItemData[0].item_id, 30u);
}

TEST(DailyTablesTest, SignInGroupsStandInTheirOrder) {
  auto row = [](const char* id, const char* place) {
    return ChangedCells{{"ID", id}, {"Group", "3"}, {"GroupIndex", place}};
  };
  // The places 2, 0, 1 belong to the ids 1, 2, 3, so the group has to read 2, 3, 1 whatever the
  // order in the file.
  TableTexts texts{{"SignBonusInfo.json", RowsLike("SignBonusInfo", {row("1", "2"), row("2", "0"), row("3", "1")})}};
  SignBonusStaticDataSingleton bonuses;
  bonuses.Load();
  std::vector<uint32_t> ids;
  for (RowRef<SignBonusStaticData> bonus : bonuses.GetDataList(3)) ids.push_back(bonus->m_uId);
  EXPECT_EQ(ids, (std::vector<uint32_t>{2, 3, 1}));
  EXPECT_TRUE(bonuses.GetDataList(4).empty());
}

TEST(DailyTablesTest, EnemiesMayLeavePairsOut) {
  // A cell changed to nothing leaves its column without a value, unlike "\"\"", which is an empty
  // string. The second row shows that a pair may be written as a string with a comma or as an
  // array.
  TableTexts texts{{"NPCInfo.json", RowsLike("NPCInfo", {{{"RandomBodyScale", ""}, {"Offset", ""}},
                                                         {{"ID", "2"},
                                                          {"RandomBodyScale", "\"0.5,2\""},
                                                          {"Offset", "[-10, 25]"},
                                                          {"PlayerActionTalkInfo", "[-1, 0.5]"}}})}};
  NpcStaticDataSingleton npcs;
  npcs.Load();
  RowRef<NpcStaticData> plain = npcs.GetStaticData(2001), full = npcs.GetStaticData(2);
  // Without a pair the scale runs from 1 to 1, so the enemy keeps its size, and the icon isn't
  // moved.
  EXPECT_EQ(plain->m_fMinBodyScale, 1);
  EXPECT_EQ(plain->m_fMaxBodyScale, 1);
  EXPECT_EQ(plain->m_vIconOffset, Vector3());
  EXPECT_EQ(full->m_fMinBodyScale, 0.5f);
  EXPECT_EQ(full->m_fMaxBodyScale, 2);
  EXPECT_EQ(full->m_vIconOffset, (Vector3{-10, 25, 0}));
  EXPECT_EQ(full->m_iPlayerActionTalkCount, -1);
  EXPECT_EQ(full->m_fPlayerActionTalkChance, 0.5f);
}

TEST(DailyTablesTest, VideosNeedTheirSheet) {
  // Sheet 8 stands second but has the lower Order and must come first. The second video names
  // sheet 9, which doesn't exist.
  TableTexts texts{{"VideoSheet.json", RowsLike("VideoSheet", {{{"ID", "7"}, {"Order", "2"}, {"Rule", "\"\""}},
                                                               {{"ID", "8"}, {"Order", "1"}}})},
                   {"VideoInfo.json", RowsLike("VideoInfo", {{{"Sheet", "7"}}, {{"Sheet", "9"}}})}};
  // The sheets go into the shared instance because the videos' load looks them up there. The
  // videos themselves can stay in a local object.
  VideoSheetStaticSingleton& sheets = *VideoSheetStaticSingleton::CreateInstance();
  sheets.Load();
  ASSERT_EQ(sheets.VideoSheetDatas().size(), 2u);
  EXPECT_EQ(sheets.VideoSheetDatas()[0]->m_uiID, 8u);
  EXPECT_EQ(sheets.VideoSheetDatas()[1]->m_eRuleNoteModule, eRuleNoteModule::None);
  VideoInfoStaticDataSingleton videos;
  EXPECT_NE(ErrorOf([&] { videos.Load(); }).find("\"Sheet\""), std::string::npos);
}

}  // namespace
