// The hubs' tiles, the lessons about what lies behind them and the levels there name their opening levels in tables of
// their own.
#include <gtest/gtest.h>

#include <regex>

#include "features/tutorial/tutorial_script.h"
#include "tables/activities.h"
#include "tables/battle_hubs.h"
#include "tables/daily_modes.h"
#include "tables/feature_gates.h"
#include "tables/language.h"
#include "tables/levels.h"
#include "tables/load_sequence.h"
#include "tables/tutorials.h"

namespace {

// Loads the tables as the game has them, with no rows made up for the test. A failure here
// therefore means that the data disagrees with itself, and editing a table is enough to cause one.
struct DoorsTest : testing::Test {
  DoorsTest() {
    for (std::string_view table :
         {"UnlockSetStaticDataSingleton", "TutorialLobbyStaticDataSingleton", "SortDailyInfoStaticSingleton",
          "SortAdventureInfoStaticDataSingleton", "LevelStaticDataSingleton", "DailyEventInfoStaticDataSingleton",
          "InfiniteInfoStaticDataSingleton", "CakeChallengeStaticDataSingleton", "ActivityEnterStaticDataSingleton",
          "OperationActivityStaticDataSingleton"})
      LoadTable(table);
  }
  static uint32_t OpeningOf(int32_t gate) {
    return UnlockSetStaticDataSingleton::Instance()->GetStaticData(gate)->m_uOpenLv;
  }
  // Lessons are found by their note, and the level comes from the gate they name, not from the
  // lesson. A missing lesson is reported and gives 0, so the caller goes on to its other checks.
  static uint32_t LessonAt(std::string_view name) {
    for (const auto& lesson : TutorialLobbyStaticDataSingleton::Instance()->GetUnlockDataList())
      if (lesson->m_strNote == name) return OpeningOf(lesson->m_iUnlockSetId);
    ADD_FAILURE() << "There is no lesson " << name;
    return 0;
  }
  // A door may open later than its levels but not earlier: a gate at 20 with a level that needs 25
  // would let players in to a fight they can't start.
  static void ExpectFights(const std::string& door, uint32_t opening, const List<uint32_t>& levels) {
    for (uint32_t id : levels) EXPECT_GE(opening, LevelRow(id)->m_uiOpenLv) << door << " opens before its level " << id;
  }
  // The daily and the adventure tiles have different row types. This works for both since it uses
  // only UnlockSetID and Note.
  template <class Tile>
  static void ExpectOpen(const Tile& tile, std::string_view lesson, const List<uint32_t>& first_levels) {
    const uint32_t opening = OpeningOf(int32_t(tile.UnlockSetID));
    EXPECT_EQ(LessonAt(lesson), opening) << "The lesson about " << tile.Note << " comes at another level";
    ExpectFights(tile.Note, opening, first_levels);
  }
};

TEST_F(DoorsTest, OpenWithTheirLessonsOntoLevelsThatMayBeFought) {
  List<uint32_t> kings, descents, college;
  // Only what a player meets first counts: the front of a day's list, and below the descents that
  // need no other one before them. Later levels may ask for more than the door.
  for (const auto& day : DailyEventInfoStaticDataSingleton::Instance()->m_mapStaticData)
    kings.push_back(day.m_LevelList.front());
  for (const auto& descent : InfiniteInfoStaticDataSingleton::Instance()->m_mapStaticData)
    if (descent.m_uiNeedID == 0) descents.push_back(descent.m_uiLevelID);
  const auto& levels = *LevelStaticDataSingleton::Instance();
  for (const auto& level : levels.GetCollegeLevelList(eCollegeLevelType::OneStar)) college.push_back(level->m_uiID);
  const auto& cakes = CakeChallengeStaticDataSingleton::Instance()->GetCackChallengeDataList();

  const auto& daily = *SortDailyInfoStaticSingleton::Instance();
  ExpectOpen(*daily.GetStaticData(1), "GoldCopy", {levels.goldLevelList.front()->m_uiID});
  // No level is given here, so only the door and its lesson are compared.
  ExpectOpen(*daily.GetStaticData(2), "HeroCopy", {});
  ExpectOpen(*daily.GetStaticData(3), "Devil", kings);
  ExpectOpen(*daily.GetStaticData(4), "Tower", {9001});
  ExpectOpen(*daily.GetStaticData(5), "Abyss", descents);
  ExpectOpen(*daily.GetStaticData(6), "Dessert", {cakes.front()->m_uLevelId});
  const auto& adventure = *SortAdventureInfoStaticDataSingleton::Instance();
  ExpectOpen(*adventure.GetStaticData(2), "BranchLine", {9501});
  ExpectOpen(*adventure.GetStaticData(3), "College", college);
}

TEST_F(DoorsTest, OfEventsOpenOntoLevelsThatMayBeFought) {
  using enum OperationActivityType;
  // Each entry is an event's type, its number and the level that it leads to first.
  for (auto [type, number, level] : {std::tuple{LimitActivity, 3, 9601u},
                                     {LimitActivity, 5, 9701u},
                                     {LimitActivity, 7, 9801u},
                                     {MonthMultiActivity, 1, 9651u}}) {
    auto event = OperationActivityStaticDataSingleton::Instance()->GetOperationCfg(type, number, false);
    ExpectFights(event->m_Name, uint32_t(event->m_OpenLv), {level});
  }
  for (const auto& entrance : ActivityEnterStaticDataSingleton::Instance()->m_mapStaticData) {
    // A level of 0 means that the entrance doesn't lead to a fight.
    if (entrance.m_uiLevelID == 0) continue;
    // These entrances are taken as open from level 1 on, so a level behind one may not ask for
    // more.
    ExpectFights("An entrance of the lobby", 1, {entrance.m_uiLevelID});
    EXPECT_EQ(LevelRow(entrance.m_uiLevelID)->m_uiIsSetTeam, 0u) << "an entrance of the lobby leads to a lesson";
  }
}

TEST_F(DoorsTest, LessonsTellWhatHasToBePressed) {
  // The texts are loaded here since no other test in this fixture reads them.
  LoadTable("LangStaticDataSingleton");
  for (const TutorialLobbyStaticData& step : TutorialLobbyStaticDataSingleton::Instance()->m_mapStaticData) {
    const std::vector<TutorialTip>* tips = TutorialTips::Find("Tutorial" + step.m_strNote);
    // Tips and text keys belong together by position, and either list may be longer, so only the
    // shared part is checked. Find gives null for a lesson without tips, which ends the loop
    // before it starts.
    for (size_t i = 0; tips && i < std::min(tips->size(), step.m_ListLangKey.size()); ++i) {
      const auto row = LangStaticDataSingleton::Instance()->GetStaticData(step.m_ListLangKey[i]);
      // The fixed tips of ShopSummon go on at any press, so their texts needn't name one.
      const bool takes_any_press = step.m_strNote == "ShopSummon" && (*tips)[i].form == TutorialTip::Form::Static;
      if ((*tips)[i].OnlyExplains() || takes_any_press || !row) continue;
      const std::string& text = At(row->m_mapContent, eLangType::zhCN);
      // The space in the pattern asks for the word itself: "Press the button" will do, "pressed"
      // won't.
      EXPECT_TRUE(std::regex_search(text, std::regex("[Pp]ress |[Dd]rag ")))
          << step.m_strNote << " " << i + 1 << ": " << text;
    }
  }
}

}  // namespace
