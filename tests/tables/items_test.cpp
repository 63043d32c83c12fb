/*
 * Loads drops, disenchanting and item sets from rows written out in full, then checks how they are
 * merged, chosen and paid for. The tables are made with CreateInstance.
 */
#include "tables/items.h"

#include <gtest/gtest.h>

#include "tables/fake_facts.h"
#include "tables/table_texts.h"

namespace {

TEST(ItemTables, ADropListsEachItemOnce) {
  std::string row =
      R"({"ID": 1, "Diamond": 0, "Gold": 7, "Dust": 0, "Exp": 0, "Item1": 5, "Item1NumMax": 2, "Rate1": 30,
    "Item2": 5, "Item2NumMax": 3, "Rate2": 90, "Item3": 6, "Item3NumMax": 0, "Rate3": 1, "Item4": 0})";
  TableTexts texts{{"DropInfo.json", "[" + row + "]"}};
  DropStaticDataSingleton::CreateInstance()->Load();
  // Item 5 stands in two places: the maximums add up, 2 + 3 = 5, and the first rate, 30, stays.
  // Item 6 has a maximum of 0 and is left out.
  EXPECT_EQ(DropStaticDataSingleton::Instance()->GetStaticData(1)->m_ListItemInfo, (List<DropItemInfo>{{5, 30, 5}}));
}

TEST(ItemTables, DisenchantingPrefersTheHerosOwnRow) {
  TableTexts texts{{"DisEnchantInfo.json", R"([{"HeroID": 0, "Rarity": 3, "Dust": 50, "Fragment": 20},
    {"HeroID": 9, "Rarity": 3, "Dust": 60, "Fragment": 25}])"}};
  auto& table = *DisEnchantDataSingleton::CreateInstance();
  table.Load();
  EXPECT_EQ(table.GetStaticData(9, 3)->m_uiDust, 60u);
  // Hero 8 has no row, so the one with HeroID 0 answers for its rarity.
  EXPECT_EQ(table.GetStaticData(8, 3)->m_uiDust, 50u);
  EXPECT_FALSE(table.GetStaticData(8, 4));
}

TEST(ItemTables, ASetIsPaidFromMoneyAndItems) {
  TableTexts texts{{"ItemSetInfo.json", R"([{"ID": 1, "Name": "", "Item1": 101, "Item1Num": 2, "Item2": 0, "Gold": 50,
    "Diamond": 10, "Dust": 0}])"}};
  auto& table = *ItemSetStaticDataSingleton::CreateInstance();
  table.Load();
  std::map<uint32_t, uint32_t> held;
  FakeFacts facts;
  // The map is captured by reference, so later changes to it count. Gold and diamonds are held as
  // items 30 and 31.
  facts.item_count = [&](uint32_t item) { return held[item]; };
  EXPECT_FALSE(table.MeetCondition(1));
  held = {{30, 50}, {31, 10}, {101, 1}};
  EXPECT_FALSE(table.MeetCondition(1));
  held[101] = 2;
  EXPECT_TRUE(table.MeetCondition(1));
  EXPECT_TRUE(table.MeetCondition(2)) << "a set that isn't there costs nothing";
}

}  // namespace
