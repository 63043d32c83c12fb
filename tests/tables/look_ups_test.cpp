// The smaller tables that sort, group or choose their rows.
#include <gtest/gtest.h>

#include "engine/object.h"
#include "engine/world.h"
#include "foundation/time_mgr.h"
#include "table_texts.h"
#include "tables/activities.h"
#include "tables/coop_event.h"
#include "tables/daily_tasks.h"
#include "tables/egg_draw.h"
#include "tables/equipment.h"
#include "tables/fake_facts.h"
#include "tables/garden.h"
#include "tables/garden_mines.h"
#include "tables/gift_bags.h"
#include "tables/items.h"
#include "tables/month_events.h"
#include "tables/newcomer_welfare.h"
#include "tables/notices.h"
#include "tables/paid_offers.h"
#include "tables/point_event.h"
#include "tables/quiz.h"
#include "tables/ranked_battles.h"
#include "tables/recharge.h"
#include "tables/recharge_event.h"
#include "tables/returning_players.h"
#include "tables/special_events.h"
#include "tables/summons.h"
#include "tables/timed_battles.h"
#include "tables/visual_effects.h"

namespace {

using Ids = std::vector<int64_t>;

// The world is declared before the clock, and members are built in that order, so it already
// stands when Object::Make runs.
struct LookUpsTest : testing::Test {
  // The clock is told the distance from the start of 1970, and the unsigned cast leaves no room
  // for earlier moments. The fixture itself sets no time, so a test whose look-ups ask the clock
  // has to call this first.
  void SetTime(DateTime time) { clock->SyncTimeRes(uint64_t(time - DateTime(1970, 1, 1)), 0); }
  World world;
  TimeMgr* clock = Object::Make("time")->Add<TimeMgr>();
};

// Loads a holder from whatever text source is installed at that moment, which is how the overload
// below can feed it changed rows through this same function. The result refers to the holder's
// shared instance and is not a copy.
template <class Holder>
const Holder& Loaded() {
  Holder::CreateInstance()->Load();
  return *Holder::Instance();
}

// One of the holder's files is made of the project's first row with these cells in these columns.
template <class Holder>
const Holder& Loaded(const std::string& file, const std::vector<std::string>& columns,
                     const std::vector<std::vector<std::string>>& rows) {
  std::vector<ChangedCells> changes;
  for (const auto& cells : rows) {
    changes.emplace_back();
    // Cells belong to columns by their position. A row may have more cells than there are columns
    // and the rest is ignored, so the same rows can serve a table with one changed column or two.
    // A row shorter than the columns would be read past its end.
    for (size_t i = 0; i < columns.size(); ++i) changes.back().emplace_back(columns[i], cells[i]);
  }
  const std::string text = RowsLike(file, changes);
  // Taking the current source out also hands it over, so the lambda can pass on every path but
  // one. A holder that reads several files still finds the others unchanged.
  TextSource others = ReplaceTextSource(nullptr);
  ReplaceTextSource(
      [&](const std::string& path) { return path == "StaticData/" + file + ".json" ? text : others(path); });
  // ErrorOf gives a failure as text and EXPECT_EQ does not leave the function, so the source is
  // put back even after a failed load. That matters because the lambda refers to the locals text
  // and others, which end with this call.
  EXPECT_EQ(ErrorOf([] { Loaded<Holder>(); }), "");
  ReplaceTextSource(others);
  return *Holder::Instance();
}

// Takes the field as a pointer to member and widens its values to int64_t, so signed and unsigned
// IDs of different tables compare with the same Ids.
template <class Refs, class Field>
Ids Each(const Refs& rows, Field field) {
  Ids values;
  for (const auto& row : rows) values.push_back((*row).*field);
  return values;
}

// Cells are raw JSON, so a text brings its own quotes while a number stands bare.
const std::string kMay1 = "\"2026-05-01\"", kMay5 = "\"2026-05-05\"", kMay10 = "\"2026-05-10\"";

// Row 9 has order 1 and leads. Rows 7 and 8 share order 3, and 7 comes first both in the file and
// by its ID.
TEST_F(LookUpsTest, ListsStandInTheirOrder) {
  const std::vector<std::vector<std::string>> rows = {{"7", "3"}, {"9", "1"}, {"8", "3"}};
  auto& banners = Loaded<BannerStaticDataSingleton>("BannerInfo", {"ID", "Order"}, rows);
  EXPECT_EQ(Each(banners.GetBannerList(), &BannerStaticData::m_uId), (Ids{9, 7, 8}));
  auto& adverts = Loaded<AdwareInfoStaticDataSingleton>("AdwareInfo", {"ID", "Order"}, rows);
  EXPECT_EQ(Each(adverts.SortedList(), &AdwareItem::m_uiID), (Ids{9, 7, 8}));
  auto& cards = Loaded<SortShopCardStaticDataSingleton>("SortShopCard", {"ID", "Order"}, rows);
  EXPECT_EQ(Each(cards.GetSortData(), &SortShopCardStaticData::m_uiID), (Ids{9, 7, 8}));
  auto& questions = Loaded<QuestionStaticDataSingleton>("QuestionInfo", {"ID", "Order"}, rows);
  EXPECT_EQ(Each(questions.GetDataList(1), &QuestionStaticData::m_uId), (Ids{9, 7, 8}));
}

TEST_F(LookUpsTest, AGapAmongTheIdsDoesNoHarm) {
  const std::vector<std::vector<std::string>> rows = {{"9", "3"}, {"1", "2"}, {"4", "3"}};
  auto& eggs = Loaded<EggGachaStaticDataSingleton>("NewGachaGroupInfo", {"ID", "Spec"}, rows);
  // Rows 9 and 4 have Spec 3 and come out by ascending ID, not as they stand in the file. Row 1
  // has Spec 2 and is left out.
  EXPECT_EQ(Each(eggs.GetBySpecial(), &EggGachaData::m_uiID), (Ids{4, 9}));
  // Only the first cell of each row is used here, so the indexes are 9, 1 and 4, and the list
  // sorts them.
  auto& hours = Loaded<FreeStaminaStaticDataSingleton>("FreeStaminaInfo", {"Index"}, rows);
  EXPECT_EQ(Each(hours.GetStaticDataList(), &FreeStaminaStaticData::m_Index), (Ids{1, 4, 9}));
  // Both 9 and 4 have type 3. The lower ID is found although 9 stands first in the file.
  EXPECT_EQ(Loaded<SortShopCardStaticDataSingleton>("SortShopCard", {"ID", "Type"}, rows).GetSpeData(3)->m_uiID, 4);
  auto& effects = Loaded<VFXLobbyShowStaticDataSingleton>("VFXLobbyShow", {"ID", "SkinIndex"}, rows);
  // The rows copy their hero from the project's first row, so they all share it and differ only by
  // skin index. The next hero number therefore matches none of them.
  uint32_t hero = effects.GetStaticData(1)->m_uiHeroID;
  EXPECT_EQ(effects.GetStaticDataBySkinIndex(3, hero)->m_uiID, 4);
  EXPECT_FALSE(effects.GetStaticDataBySkinIndex(3, hero + 1));
  // The Refresh cells are 9, 1 and 4, and the answer is one above the greatest.
  EXPECT_EQ(Loaded<CardShopStaticDataSingleton>("CardShopInfo", {"Refresh"}, rows).GetMaxRefreshCount(), 10);
}

// Group 1 has 3 before 1 in the file, so a list sorted by ID would fail these checks.
TEST_F(LookUpsTest, RowsAreGroupedInFileOrder) {
  const std::vector<std::vector<std::string>> rows = {{"3", "1"}, {"2", "0"}, {"1", "1"}, {"4", "0"}};
  auto& recipes = Loaded<RecipeStaticDataSingleton>("RecipeInfo", {"ID", "Type"}, rows);
  EXPECT_EQ(Each(recipes.GetRecipeList(RecipeType::Recipe_Scroll), &RecipeStaticData::m_uiID), (Ids{3, 1}));
  EXPECT_TRUE(recipes.GetRecipeList(RecipeType::Recipe_None).empty());
  auto& offers = Loaded<RechargeStaticDataSingleton>("RechargeInfo", {"ID", "Type"}, rows);
  // Only the rows of type 1 are listed; 2 and 4 have type 0.
  EXPECT_EQ(Each(offers.GetRechargeList(), &RechargeStaticData::m_uiID), (Ids{3, 1}));
  auto& work = Loaded<GardenChooseInfoStaticDataSingleton>("GardenChooseInfo", {"ID", "GardenID"}, rows);
  EXPECT_EQ(Each(work.GetGardenIDFromDic(1), &ChooseInfoEventData::m_uiID), (Ids{3, 1}));
  auto& steps = Loaded<RechargeRewardInfoStaticDataSingleton>("RechargeRewardInfo", {"ID", "Group"}, rows);
  EXPECT_EQ(Each(steps.GetDataList(1), &RechargeRewardInfoStaticData::m_uiID), (Ids{3, 1}));
  auto& awards = Loaded<RebackAwardStaticDataSingleton>("RebackAwardInfo", {"ID", "Type"}, rows);
  EXPECT_EQ(Each(awards.GetActivityPlayerAwardDatas(), &RebackAwardData::m_uiID), (Ids{3, 1}));
  // Rows 2 and 4 both have type 0, but this look-up gives a single row, and it is the later one.
  EXPECT_EQ(awards.GetInactivityAwardPlayerData()->m_uiID, 4);
  // The open row has IsOpen 2, so open does not mean exactly 1. The 0 keeps level 11 out.
  auto& special = Loaded<SpecialStaticDataSingleton>("SpecialEventInfo", {"Id", "IsOpen", "LevelId"},
                                                     {{"1", "0", "11"}, {"2", "2", "12"}});
  EXPECT_EQ(special.GetLevelList(), List<uint32_t>{12});
  // The group is a text in the file but a number in the look-up.
  auto& bags = Loaded<GiftBagInfoStaticDataSingleton>("GiftbagInfo", {"ID", "Group"},
                                                      {{"3", "\"7\""}, {"2", "\"9\""}, {"1", "\"7\""}});
  EXPECT_EQ(bags.GetGiftBagIDListByGroupID(7), (List<uint32_t>{3, 1}));
  // Index 1 belongs to ID 2, so a look-up that went by ID would give the other row.
  auto& event = Loaded<Event01RMB_StaticDataSingleton>("Event01RMB", {"ID", "Index"}, {{"1", "2"}, {"2", "1"}});
  EXPECT_EQ(event.GetStaticDataByIndex(1)->m_uiId, 2);
  EXPECT_FALSE(event.GetStaticDataByIndex(3));
}

TEST_F(LookUpsTest, TheFirstWindowThatHoldsTheMomentCounts) {
  const std::vector<std::vector<std::string>> rows = {{"1", kMay1, kMay5}, {"2", kMay1, kMay10}};
  auto& brawls = Loaded<BrawlTimeStaticDataSingleton>("PlayCycleInfo", {"ID", "StartTime", "EndTime"}, rows);
  // The window of a point event closes with AwardEndTime.
  auto& points = Loaded<PointEventInfoStaticDataSingleton>("PointEvent", {"ID", "OpemTime", "AwardEndTime"}, rows);
  auto& seasons = Loaded<Event02Level_StaticDataSingleton>("Event02Level", {"ID", "StartTime", "EndTime"}, rows);
  auto& shop = Loaded<RankShopStaticDataSingleton>("RankShop", {"ID", "StarTime", "EndTime"}, rows);
  struct Case {
    int day;
    uint32_t with_start, without_start;  // only a brawl's first moment belongs to it
    size_t goods;
  };
  // On the 1st at midnight only the brawl has begun. On the 2nd both rows are open: the single
  // look-ups give row 1 and the shop lists two goods. At the first moment of the 5th row 1 is
  // already over, so row 2 takes its place, and on the 10th nothing is left.
  for (const Case& c : {Case{1, 1, 0, 0}, {2, 1, 1, 2}, {5, 2, 2, 1}, {10, 0, 0, 0}}) {
    SCOPED_TRACE(c.day);
    SetTime({2026, 5, c.day});
    // The holders return different row types, so the lambda is generic. A null row becomes 0,
    // which is no ID in these tables.
    auto id = [](auto row, auto field) { return row ? (*row).*field : 0; };
    EXPECT_EQ(id(brawls.GetCurTime(), &BrawlTimeStaticData::m_uId), c.with_start);
    EXPECT_EQ(id(points.GetEffectActivityData(), &PointEvent::m_uiID), c.without_start);
    EXPECT_EQ(id(seasons.GetCurrentActivity(), &MultipleTeamInfo::ID), c.without_start);
    EXPECT_EQ(shop.GetOpenTimeRankShopStaticData({2026, 5, c.day}).size(), c.goods);
  }
}

TEST_F(LookUpsTest, NewcomersAreOfferedTheirOwnRowsOfAPage) {
  auto& welfare = Loaded<NewcomerWelfareStaticDataSingleton>(
      "SortRegular", {"ID", "SortID", "PlayerType", "Startime", "Days"},
      {{"1", "1", "1", kMay1, "7"}, {"2", "1", "0", kMay1, "9"}, {"3", "2", "1", kMay1, "7"}});
  FakeFacts facts;
  facts.player_created = [] { return DateTime(2026, 5, 3); };
  SetTime({2026, 5, 4});
  // Row 3 belongs to page 2. Row 2 is on the page, but its player type 0 is for players created
  // before the start, and this one was created two days after it.
  EXPECT_EQ(Each(welfare.GetAchieves(1), &NewcomerAchieveCfg::m_uiID), Ids{1});
  EXPECT_EQ(welfare.beginDay(), DateTime(2026, 5, 3));
  // Only row 2 has 9 days, so the value comes from a row of the page that this player is not
  // offered.
  EXPECT_EQ(welfare.day, 9);
}

TEST_F(LookUpsTest, ManagersTellWhichSheetsAreOver) {
  auto& month = Loaded<MonthMultiStaticDataSingleton>(
      "ActivityList", {"ID", "Sheet", "Order", "Task"},
      {{"1", "4", "3", "12"}, {"2", "4", "-1", "0"}, {"3", "5", "0", "12"}, {"4", "1", "0", "1"}});
  // A negative order is allowed and sorts before the others, so -1 puts row 2 ahead of row 1.
  EXPECT_EQ(Each(month.GetDetails(4), &MonthMultiDetailCfg::m_Id), (Ids{2, 1}));
  // Task 12 stands in sheets 4 and 5, and the second argument picks the sheet.
  EXPECT_EQ(month.GetTaskInfoByTaskId(12, 5)->m_Id, 3);

  // The sheets come from the project's own file, as only ActivityList is replaced. Row 4 above
  // gives sheet 1 its one entry.
  const uint32_t event = month.GetSheetById(1)->m_Event;
  EXPECT_EQ(Each(month.GetSheets(event), &MonthMultiSheetCfg::m_Id), Ids{1}) << "the second has nothing to do";
}

// Row 1 keeps its rarity 4 although its position is 2; row 2 has none and gets its position, 3.
TEST_F(LookUpsTest, EquipmentWithoutARarityTakesItsSlot) {
  auto& pieces = Loaded<EquipmentStaticDataSingleton>("EquipmentInfo", {"ID", "Position", "Rarity"},
                                                      {{"1", "2", "4"}, {"2", "3", ""}});
  EXPECT_EQ(pieces.GetEquipmentData(1)->m_uiRarity, 4);
  EXPECT_EQ(pieces.GetEquipmentData(2)->m_uiRarity, 3);
}

// Runs on the project's own rows, so it fails when the data is edited in a way that leaves a day
// uncovered.
TEST_F(LookUpsTest, TheWorldHasSomethingOnForYears) {
  auto& rules = Loaded<RankRuleStaticDataSingleton>();
  auto& summons = Loaded<LotteryStaticDataSingleton>();
  // Each day is tried at noon only, up to 31 December 2029. The assertion stops at the first
  // uncovered day and names it.
  for (DateTime day(2027, 1, 1, 12); day < DateTime(2030, 1, 1); day = day.AddDays(1))
    ASSERT_TRUE(rules.GetRankRuleStaticDataByTime(day) && summons.GetExHeroData(day.Format("yyyy-MM-dd")))
        << day.Format();
  // The remaining look-ups ask the clock, so each table needs a window that still holds this
  // moment.
  SetTime({2098, 1, 1});
  EXPECT_TRUE(summons.GetExData());
  EXPECT_TRUE(Loaded<BrawlTimeStaticDataSingleton>().GetCurTime());
  EXPECT_TRUE(Loaded<PointEventInfoStaticDataSingleton>().GetEffectActivityData());
  EXPECT_TRUE(Loaded<Event02Level_StaticDataSingleton>().GetCurrentActivity());
  EXPECT_TRUE(Loaded<RechargeRewardTimeInfoStaticDataSingleton>().GetCurData());
}

}  // namespace
