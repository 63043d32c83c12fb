/*
 * Checks the helper for writing durations, pricing a speed-up, comparing dates and ordering
 * heroes. Prices and hero ranks come from table rows that the tests add themselves. The questions
 * about the present time need a world and a synchronised time manager, which are made just before
 * them.
 */
#include "account/math_helper.h"

#include "engine/world.h"
#include "foundation/time_mgr.h"
#include "net/protocol/common.h"
#include "tables/game_config.h"
#include "tables/heroes.h"

namespace {

TEST(MathHelper, WritesTimesAndPricesThem) {
  EXPECT_EQ(MathHelper::GetFormatTime(3'661), "01:01:01");
  // Hours aren't carried over into days, so 360,000 seconds are written with three digits for the
  // hours.
  EXPECT_EQ(MathHelper::GetFormatTime(360'000), "100:00:00");
  auto& values = GameConfigStaticDataSingleton::Instance()->m_mapStaticData;
  GameConfigStaticData& price = values.Add();
  price.m_sKey = "GardenSpeedUpPerMin";
  price.m_fValue = 3.9f;
  values.IndexLast();
  // Each minute begun is charged, and the price per minute is cut to a whole number first: 61
  // seconds are two minutes at 3, which is 6, while 2 x 3.9 would give 7.
  for (auto [seconds, diamonds] : {std::pair{0, 0}, {1, 3}, {60, 3}, {61, 6}})
    EXPECT_EQ(MathHelper::SpeedNeedDimond(seconds), diamonds) << seconds;

  World world;
  Object::Make("time")->Add<TimeMgr>()->SyncTimeRes(1'709'611'200, 8);
  EXPECT_EQ(MathHelper::GetNowTime(), 1'709'611'200);
  // 31 days on, the day of the month is the same, so comparing that alone would wrongly give true.
  EXPECT_FALSE(MathHelper::JudgeSameDay(1'709'611'200 + 31 * 86'400));  // the 5th of the next month
}

TEST(MathHelper, OrdersHeroes) {
  struct {
    uint32_t id, rarity;
    eColor color;
  } const heroes[] = {{1, 3, eColor::Red}, {2, 5, eColor::Dark}, {3, 5, eColor::Red}, {4, 5, eColor::Red}};
  auto& rows = HeroStaticDataSingleton::Instance()->m_mapStaticData;
  std::vector<uint32_t> by_id;
  std::vector<Ref<Protocol::DBHeroInfo>> owned;
  for (const auto& hero : heroes) {
    HeroStaticData& row = rows.Add();
    row.m_uiID = hero.id;
    row.m_uiRarity = hero.rarity;
    row.m_eColor = hero.color;
    rows.IndexLast();
    by_id.push_back(hero.id);
    owned.push_back(New<Protocol::DBHeroInfo>());
    owned.back()->heroId = hero.id;
  }
  // Sorts returns a negative number when its first argument comes first. It takes hero records as
  // well as bare ids, and the two orders differ.
  auto comes_first = [](const auto& a, const auto& b) { return MathHelper::Sorts(a, b) < 0; };
  std::ranges::stable_sort(owned, comes_first);
  std::string order;
  for (const auto& hero : owned) order += std::to_string(hero->heroId);
  // Both orders put rarity 5 before 3. Among the rare ones the records run 4, 3, 2 and the ids 2,
  // 3, 4.
  EXPECT_EQ(order, "4321");
  std::ranges::stable_sort(by_id, comes_first);
  EXPECT_EQ(by_id, (std::vector<uint32_t>{2, 3, 4, 1}));
}

}  // namespace
