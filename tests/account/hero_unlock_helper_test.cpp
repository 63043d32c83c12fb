/*
 * Checks the rules that decide from flag sets whether levels, books, icons, skins and goods are
 * open. The fixture fills the level table with a chain of five levels and supplies a flag set in
 * which the first is complete. The tests ask the helper about single flags, then let it complete
 * levels and see the following ones open. Calls without a flag set work on the one in the account
 * data.
 */
#include "account/hero_unlock_helper.h"

#include "account/account_data.h"
#include "engine/world.h"
#include "tables/chapters.h"
#include "tables/levels.h"
#include "ui/ui_lobby_singleton.h"

namespace {

struct HeroUnlockHelperTest : testing::Test {
  // Levels 101 to 105, each opened by the one before; the first stands in no activity.
  HeroUnlockHelperTest() {
    auto& levels = LevelStaticDataSingleton::Instance()->m_mapStaticData;
    for (uint32_t i = 0; i < 5; ++i) {
      LevelStaticData& level = levels.Add();
      level.m_uiID = 101 + i;
      level.m_uiUniqueIndex = level.m_EventUniqueIndex = i;
      // Level 101 has no predecessor; 102 names 101, and so on up to 105, which names 104.
      level.m_uiPreLevel = i ? 100 + i : 0;
      // Rows are indexed after their fields have been filled, as the index needs the id.
      levels.IndexLast();
    }
  }
  static Ref<FlagSet> Bytes(std::string_view bytes) { return New<FlagSet>(bytes); }

  World world;
  // The length is spelled out because the literal contains zero bytes, at which a plain conversion
  // from a C string would stop.
  Ref<FlagSet> levels = New<FlagSet>(std::string_view("\x40\0\0\0\0", 5));  // the first level is complete
  UILobbySingleton* lobby = Object::Make("lobby")->Add<UILobbySingleton>();
};

using Helper = HeroUnlockHelper;

TEST_F(HeroUnlockHelperTest, FlagsStandWhereTheServerPutsThem) {
  // Within each byte the first flag is the highest bit: flag 0 is bit 7, flag 8 is bit 15 and flag
  // 31 is bit 24.
  for (auto [flag, place] : {std::pair{0, 7}, {7, 0}, {8, 15}, {31, 24}}) EXPECT_EQ(Helper::EndianConvert(flag), place);
  // Levels lie ten flags apart, with completion at flag 1 of each group. For index 3 that is flag
  // 31, the 0x01 of the fourth byte, and the challenges are the flags 32 to 34, the 0xE0 of the
  // fifth.
  const std::string_view fourth("\0\0\0\x01\xE0", 5);  // complete, with all three challenges
  EXPECT_TRUE(Helper::IsLevelComplete(Bytes(fourth), 104));
  EXPECT_FALSE(Helper::IsLevelComplete(Bytes(fourth), 103));
  EXPECT_TRUE(Helper::IsLevelCompleteChallenge1(Bytes(fourth), 104));
  EXPECT_TRUE(Helper::IsLevelCompleteChallenge3(Bytes(fourth), 104));
  EXPECT_TRUE(Helper::IsActivityLevelComplete(Bytes(fourth), 105));  // counts from 1
}

TEST_F(HeroUnlockHelperTest, WhatIsUnknownNeverBlocksButWhatLiesOutsideDoes) {
  EXPECT_TRUE(Helper::IsLevelComplete(levels, 0));
  EXPECT_TRUE(Helper::IsLevelComplete(levels, 999));
  EXPECT_TRUE(Helper::IsLevelComplete(nullptr, 102));
  // Index 4 would need flag 41, but five bytes end at flag 39, so this level counts as not
  // complete.
  EXPECT_FALSE(Helper::IsLevelComplete(levels, 105));
  EXPECT_FALSE(Helper::IsActivityLevelComplete(levels, 101));
  EXPECT_FALSE(Helper::IsLevelLocked(levels, 101));
  EXPECT_FALSE(Helper::IsLevelLocked(levels, 102));
  // A level is locked while its predecessor isn't complete, and 102 isn't. Level 999 has no row
  // and is locked too, although asking for its completion gives true.
  EXPECT_TRUE(Helper::IsLevelLocked(levels, 103));
  EXPECT_TRUE(Helper::IsLevelLocked(levels, 999));
}

TEST_F(HeroUnlockHelperTest, AWonLevelOpensTheNextOne) {
  Helper::CompleteLevel(levels, 102);
  EXPECT_FALSE(Helper::IsLevelLocked(levels, 103));
  EXPECT_EQ(lobby->CurCompleteLevelId, 102);
  Helper::CompleteLevel(levels, 105);  // beyond the set
  EXPECT_FALSE(Helper::IsLevelComplete(levels, 105));

  auto* account = Object::Make("account")->Add<AccountData>();
  // The account shares the set used above, so level 102 is still complete for the calls that take
  // no set.
  account->LevelUnlockInfo = levels;
  Helper::CompleteLevelChallenge2(103);
  // The index counts from 0, so the second challenge has index 1.
  EXPECT_TRUE(Helper::IsLevelCompleteChallenge(103, 1));
  EXPECT_FALSE(Helper::IsLevelCompleteChallenge(103, 0));

  auto& books = BookStaticDataSingleton::Instance()->m_mapStaticData;
  for (uint32_t id = 1; id <= 3; ++id) {
    BookStaticData& book = books.Add();
    book.m_uiID = id;
    // Book 1 gets the levels 103 and 105, book 2 gets 104 and 105, and book 3 none. Level 103 is
    // open because 102 was won, which is enough for book 1; 104 waits for 103, of which only a
    // challenge is done. A book without levels or without a row isn't locked.
    if (id < 3) book.m_uiLevelIDSet = {102 + id, 105};
    books.IndexLast();
  }
  EXPECT_FALSE(Helper::IsBookLocked(1));
  EXPECT_TRUE(Helper::IsBookLocked(2));
  EXPECT_FALSE(Helper::IsBookLocked(3));
  EXPECT_FALSE(Helper::IsBookLocked(0));
}

TEST_F(HeroUnlockHelperTest, IconsSkinsAndGoods) {
  // Icons count from 1, so 0x80, the first flag, belongs to icon 1. Icon 9 lies outside the single
  // byte and isn't locked.
  EXPECT_FALSE(Helper::IsProfileIconLock(Bytes("\x80"), 1));
  EXPECT_TRUE(Helper::IsProfileIconLock(Bytes("\x80"), 2));
  EXPECT_FALSE(Helper::IsProfileIconLock(Bytes("\x80"), 9));
  // Skins use plain bits: 5 is 0b101, so bit 2 is set and bit 1 isn't. Skin 40 is beyond the
  // number's width and stays locked.
  EXPECT_FALSE(Helper::IsSkinLocked(5, 2));
  EXPECT_TRUE(Helper::IsSkinLocked(5, 1));
  EXPECT_TRUE(Helper::IsSkinLocked(5, 40));
  // Goods count from 1 as well, but here whatever lies outside the set is not unlocked.
  EXPECT_TRUE(Helper::IsGoodsUnLock(Bytes("\x80"), 1));
  EXPECT_FALSE(Helper::IsGoodsUnLock(Bytes("\x80"), 0));
  EXPECT_FALSE(Helper::IsGoodsUnLock(Bytes("\x80"), 8));
  EXPECT_FALSE(Helper::IsGoodsUnLock(New<FlagSet>(uint32_t(1) << 31), 31));
}

}  // namespace
