/*
 * Checks which offers the shop, recharge, gift bag, summon and activity tables give out, to whom,
 * when and in what order. A test writes a few rows as raw JSON cells, mostly on top of the
 * project's first row, puts them in place of the real file, loads a holder and compares what it
 * lists. The replaced texts have to be in place before Load, because that is when the rows are
 * read. The clock and the FakeFacts are asked later, by the look-ups themselves, so one loaded
 * table can be tried at several moments and for several states of the player.
 */
#include <gtest/gtest.h>

#include "engine/object.h"
#include "engine/world.h"
#include "foundation/debug_output.h"
#include "foundation/time_mgr.h"
#include "log_catcher.h"
#include "net/protocol/statistics.h"
#include "table_texts.h"
#include "tables/activities.h"
#include "tables/fake_facts.h"
#include "tables/gift_bags.h"
#include "tables/recharge.h"
#include "tables/shop.h"
#include "tables/summons.h"

namespace {

// The clock is made in the constructor's body, when the world member already exists.
struct OffersTest : testing::Test {
  OffersTest() { clock = Object::Make("time")->Add<TimeMgr>(); }
  // Passes the time since the start of 1970, so the moment is exact and a date without an hour
  // means midnight. Many checks below stand on such a boundary.
  void SetTime(DateTime time) { clock->SyncTimeRes(uint64_t(time - DateTime(1970, 1, 1)), 0); }
  World world;
  TimeMgr* clock = nullptr;
};

// Lets tables with differently named ID members share one comparison. The order of the rows is
// kept, so the checks cover sorting as well as choice.
template <class Refs>
List<uint32_t> IdsOf(const Refs& rows) {
  List<uint32_t> ids;
  for (auto& row : rows) {
    // The first member name that the row type has is used. The other branches are dropped at
    // compile time, so they may name members the type lacks.
    if constexpr (requires { row->m_uiID; })
      ids.push_back(row->m_uiID);
    else if constexpr (requires { row->m_uId; })
      ids.push_back(row->m_uId);
    else
      ids.push_back(uint32_t(row->id));
  }
  return ids;
}

TEST_F(OffersTest, SheetsListWhatIsOpenAndTipsEndAtTheFirstZero) {
  auto goods = [](const char* id, const char* sheet, const char* open) {
    return ChangedCells{{"ID", id}, {"SheetID", sheet}, {"OpenLimit", open}, {"UniqueIndex", "[0, 5, 0, 7]"}};
  };
  auto sheet = [](const char* id, const char* order, const char* second_tip) {
    return ChangedCells{{"SheetID", id}, {"Order", order}, {"CostItemTips1", "\"a\""}, {"CostItemTips2", second_tip}};
  };
  // Goods 2 and 9 have OpenLimit 0. The sheets stand in the file against their order, 7 with order
  // 3 before 8 with order 1.
  TableTexts texts{{"ShopInfo.json", RowsLike("ShopInfo", {goods("4", "3", "1"), goods("2", "3", "0"),
                                                           goods("3", "3", "1"), goods("9", "4", "0")})},
                   {"SortShopInfo.json", RowsLike("SortShopInfo", {sheet("7", "3", "\"0\""), sheet("8", "1", "0")})}};
  ShopStaticDataSingleton shop;
  shop.Load();
  // Goods 4 and 3 keep their file order, and the closed 2 between them is left out.
  EXPECT_EQ(IdsOf(shop.GetDataListByType(eShopType::Material)), (List<uint32_t>{4, 3}));
  EXPECT_TRUE(shop.GetDataListByType(eShopType::Honour).empty());
  // A closed row is still found by its ID. Zeros in the index list are skipped wherever they
  // stand, so 7 survives behind the second one.
  EXPECT_EQ(shop.GetStaticData(2)->m_ListUniqueIndex, (List<uint32_t>{5, 7}));
  ShopExchangeStaticDataSingleton exchange;
  exchange.Load();
  EXPECT_EQ(exchange.GetStaticDataList()[0]->m_iSheetId, 8);
  // The tips work differently from the index list: a text of 0 ends them, which leaves sheet 7
  // with the first tip only.
  EXPECT_EQ(exchange.GetStaticDataBySheetId(7)->m_ListCostItemTip, (List<std::string>{"a"}));
}

TEST_F(OffersTest, AwardsOfALevelNameEachItemOnce) {
  auto level = [](const char* item, const char* gold) {
    return RowsLike(
        "ChargeRewardInfo",
        {{{"Item1", "0"}, {"Item2", item}, {"ItemNum2", "4"}, {"Diamond", "100"}, {"Dust", "0"}, {"Gold", gold}}});
  };
  // Gold is paid as item 30, so the second text names that item both in Item2 and through its
  // gold, while the first has nothing twice.
  const std::string sound = level("8", "50"), twice = level("30", "50");
  auto load = [](const std::string& text) {
    TableTexts texts{{"ChargeRewardInfo.json", text}};
    auto levels = RechargeWelfareDataSingleton::CreateInstance();
    levels->Load();
    // The lambda returns the list by value, so it outlives the replaced texts and the loaded
    // holder.
    return levels->m_mapStaticData[0].items;
  };
  // Listed items come first, then diamonds as item 31 and gold as item 30. Item1 and the dust are
  // 0 and leave no entry.
  EXPECT_EQ(load(sound), (List<ItemData>{{8, 4}, {31, 100}, {30, 50}}));
  EXPECT_NE(ErrorOf([&] { load(twice); }).find("gives item 30 twice"), std::string::npos);
}

TEST_F(OffersTest, OfTwoPeriodsTheFirstInTheFileCounts) {
  // Both rows have ID 1, so a holder that kept one row for each ID would lose a period.
  TableTexts texts{{"RechargeRewardTimeInfo.json",
                    R"([{"ID": 1, "Group": 1, "StartTime": "2026-05-01", "EndTime": "2026-05-10"},
                        {"ID": 1, "Group": 2, "StartTime": "2026-05-05", "EndTime": "2026-05-20"}])"}};
  RechargeRewardTimeInfoStaticDataSingleton periods;
  periods.Load();
  // Both ends are outside a period: the 1st and the 20th at midnight give 0, meaning no group. On
  // the 6th both periods run and the first in the file wins. On the 10th the first has just ended
  // and the second takes over.
  for (auto [day, group] : {std::pair(1, 0), {6, 1}, {10, 2}, {15, 2}, {20, 0}}) {
    SetTime({2026, 5, day});
    EXPECT_EQ(periods.GetCurGroup(), group) << day;
  }
}

TEST_F(OffersTest, ABagStandsInOneListAndThereIsAlwaysADailyOne) {
  auto bag = [](const char* id, const char* free, const char* push, const char* timed, const char* order) {
    // The ID is also the day in May on which the bag ends, which works only for IDs of one digit.
    return ChangedCells{{"ID", id},
                        {"IsFree", free},
                        {"IfPush", push},
                        {"IsTimeLimit", timed},
                        {"DailyLimit", ""},
                        {"StartTime", "\"2026-05-01\""},
                        {"EndTime", "\"2026-05-0" + std::string(id) + "\""},
                        {"GoodsType2", "0"},
                        {"GoodsType4", "2"},
                        {"GoodsID4", "101"},
                        {"GoodsNum4", "6"},
                        {"ShowID", order},
                        {"Request1", "[1,2]"},
                        {"Request2", "[0]"},
                        {"Request3", "[3,4]"},
                        {"Request4", "[0]"},
                        {"Request5", "[5,6]"}};
  };
  TableTexts texts{{"RechargeGiftbagInfo.json",
                    RowsLike("RechargeGiftbagInfo",
                             {bag("3", "1", "1", "0", "1"), bag("5", "0", "1", "1", "9"), bag("6", "0", "1", "0", "8"),
                              bag("7", "0", "0", "1", "1"), bag("8", "1", "0", "0", "1")})}};
  RechargeGiftbagInfoStaticDataSingleton bags;
  // Before Load there are no bags at all, and the look-up answers with null.
  EXPECT_FALSE(bags.GetDailyGiftData());
  bags.Load();
  // The kinds are tried in the order free, pushed, timed. Bag 3 is free and pushed and stands only
  // here; bag 5 is pushed and timed and stands only among the pushed.
  EXPECT_EQ(IdsOf(bags.m_ListDailyGift), (List<uint32_t>{3, 8}));
  // Sorted by ShowID: bag 6 has 8 and bag 5 has 9.
  EXPECT_EQ(IdsOf(bags.m_ListPushGift), (List<uint32_t>{6, 5}));
  EXPECT_EQ(IdsOf(bags.m_ListTimeGift), (List<uint32_t>{7}));
  auto pushed = bags.GetStaticData(5);
  // The three lists come from the first, third and fifth request, and their numbers differ so that
  // a mix-up shows.
  EXPECT_EQ(pushed->m_ListRequestDiamond, (List<uint32_t>{1, 2}));
  EXPECT_EQ(pushed->m_ListRequestLv, (List<uint32_t>{3, 4}));
  EXPECT_EQ(pushed->m_ListRequestTicket, (List<uint32_t>{5, 6}));
  // The first goods come from the project's first row, so an edit there changes this expectation.
  // The second slot has type 0 and is skipped without ending the list, as the fourth still
  // follows.
  EXPECT_EQ(pushed->goodsDataList, (List<RechargeGiftbagGoodsStaticData>{{1, 2, 2000}, {2, 101, 6}}));
  // Bag 3 serves until the 3rd begins, then bag 8. On the 9th bag 8 is over too and is still
  // given, since no other is left.
  for (auto [day, id] : {std::pair(2, 3), {3, 8}, {9, 8}}) {
    SetTime({2026, 5, day});
    EXPECT_EQ(bags.GetDailyGiftData()->m_uiID, id) << day;
  }
}

TEST_F(OffersTest, SummonPoolsOpenByTheirTime) {
  auto pool = [](const char* id, const char* event, const char* end) {
    return ChangedCells{{"ID", id},       {"IsEvent", event},    {"ShowName", ""},      {"StartTime", "\"2026-05-01\""},
                        {"EndTime", end}, {"EventHero", "1003"}, {"EventTitle", "\"\""}};
  };
  std::map<std::string, std::string> files{
      {"HeroGachaInfo.json", RowsLike("HeroGachaInfo", {pool("1", "0", "\"0\""), pool("2", "1", "\"2026-05-08\""),
                                                        pool("3", "1", "\"2026-05-09\"")})}};
  // These copies must be taken before the source is replaced below, because afterwards only the
  // files in this map can be read.
  for (const char* file : {"LotteryNote", "LotteryExHero", "LotteryExHeroGroup", "LotterySP", "LotterySkinInfo",
                           "LotterySkinSet", "LotterySkinCost", "SortLotteryLeftInfo"})
    files[std::string(file) + ".json"] = ReadTableText("StaticData/" + std::string(file) + ".json").value();
  // The folder is cut off the path; without a slash find gives npos, and adding 1 wraps to 0,
  // which keeps the whole path. A file that is not in the map counts as missing.
  TextSource before = ReplaceTextSource([&](const std::string& path) -> std::optional<std::string> {
    auto file = files.find(path.substr(path.find('/') + 1));
    return file == files.end() ? std::nullopt : std::optional(file->second);
  });
  LotteryStaticDataSingleton summons;
  summons.Load();
  ReplaceTextSource(before);
  FakeFacts facts;
  facts.player_created = [] { return DateTime(2026, 5, 3); };
  SetTime({2026, 5, 8});
  // Pool 1 has the text 0 as its end and stays open.
  EXPECT_EQ(IdsOf(summons.GetStaticDataList(eLotteryType::Diamond)), (List<uint32_t>{1}));
  // Pool 2 ended as the 8th began, which is the present moment; pool 3 has one more day.
  EXPECT_EQ(IdsOf(summons.GetStaticDataList(eLotteryType::Activity)), (List<uint32_t>{3}));
  EXPECT_TRUE(summons.GetStaticDataList(eLotteryType::SpecialActivity).empty()) << "its file may be missing";

  uint32_t draws = 0;
  // Refers to draws, so raising the number below takes effect without a new load.
  facts.statistic = [&](uint32_t type) { return type == Protocol::LotterySpCount ? draws : 0; };
  EXPECT_EQ(summons.GetNewPlayerStaticData()->m_uId, 1);
  EXPECT_EQ(summons.NoviceEndTime(), DateTime(2026, 5, 10));  // seven days from the player's creation
  // From the 8th to the 10th are two days, yet 3 is expected: the count is one more than the whole
  // days left. At the end itself it is 0.
  EXPECT_EQ(summons.NoviceRemianTime(), 3);
  draws = 1;
  EXPECT_EQ(summons.GetNewPlayerStaticData()->m_uId, 2);
  EXPECT_EQ(summons.NoviceRemainLotteryTimes(), 2);
  SetTime({2026, 5, 10});
  EXPECT_EQ(summons.NoviceRemianTime(), 0);
}

TEST_F(OffersTest, ActivitiesRunByTheirTimeOrUntilTheyAreClosed) {
  // Logging has to be on before Load, which writes the message that the catcher takes.
  DebugOutput::m_isShowLog = true;
  LogCatcher log;
  auto row = [](const char* id, const char* limited, const char* is_new, const char* start, const char* end,
                const char* order, const char* tab) {
    return ChangedCells{{"ID", id},       {"IsLimitTime", limited}, {"IsNew", is_new},  {"StartTime", start},
                        {"EndTime", end}, {"Order", order},         {"FirstType", tab}, {"OpenLv", "5"},
                        {"Type", "6"},    {"EventType", "0"}};
  };
  // Row 1 is for new players, and its times 0 and 7 are days counted from the player's creation.
  // Row 2 has fixed dates, and rows 3 and 4 have no limit. Row 4 also lacks its FirstType, which
  // is logged and replaced by 1.
  TableTexts texts{
      {"SortActivityInfo.json",
       RowsLike("SortActivityInfo", {row("1", "1", "1", "\"0\"", "\"7\"", "3", "2"),
                                     row("2", "1", "0", "\"2026-05-01\"", "\"2026-05-08\"", "2", "2"),
                                     row("3", "0", "", "", "", "1", "2"), row("4", "0", "", "", "", "0", "")})}};
  OperationActivityStaticDataSingleton activities;
  activities.Load();
  EXPECT_NE(log.Take().find("FirstType is null currentID :4"), std::string::npos);
  EXPECT_EQ(activities.GetOperationCfg(4)->m_FirstType, 1);
  EXPECT_EQ(activities.GetOperationCfg(4)->m_LangTitle, "Test");
  uint32_t level = 5;
  FakeFacts facts;
  facts.level = [&] { return level; };
  // Row 4 has the lowest order and would lead the list if it were not closed here.
  facts.is_activity_closed = [](const OperationActivityCfg& activity) { return activity.id == 4; };
  facts.player_created = [] { return DateTime(2026, 5, 3); };
  SetTime({2026, 5, 3});
  // Sorted by order. Row 1 runs from the very moment of the player's creation, so its start
  // belongs to it.
  EXPECT_EQ(IdsOf(activities.GetMeetActivity(2)), (List<uint32_t>{3, 2, 1}));
  SetTime({2026, 5, 8});
  // Row 2 ended as the 8th began.
  EXPECT_EQ(IdsOf(activities.GetMeetActivity()), (List<uint32_t>{3, 1}));
  EXPECT_EQ(activities.GetOperationCfg(OperationActivityType::LimitActivity, 0, true)->id, 1);
  SetTime({2026, 5, 10});
  // Seven days from the 3rd end as the 10th begins, and that moment is already outside.
  EXPECT_FALSE(activities.GetOperationCfg(1)->isRunning());
  // With false as the last argument an activity that no longer runs is still found.
  EXPECT_EQ(activities.GetOperationCfg(OperationActivityType::LimitActivity, 0, false)->id, 1);
  // The rows open at level 5, so 5 was enough and 4 hides even the activity without a time limit.
  level = 4;
  EXPECT_TRUE(activities.GetMeetActivity().empty());
}

}  // namespace
