// The result screen and the hero's reveal, as other features use them.
#include "account/account_data.h"
#include "engine/files.h"
#include "engine/focus.h"
#include "features/shop/draws/gacha_hero_canvas.h"
#include "features/shop/draws/gacha_result_mgr.h"
#include "features/shop/draws/hero_show_canvas.h"
#include "features/shop/draws/hero_show_panel.h"
#include "features/shop/draws/lottery_panel.h"
#include "net/protocol/shop.h"
#include "playing.h"
#include "tables/item_data.h"
#include "ui/items/item_cell.h"

namespace {

// Each test starts from the lobby and then calls the managers directly, so no draw has to be paid
// for. HeroWithStars and Treasure build the answers a server would send.
struct DrawResults : Playing {
  void SetUp() override { ASSERT_TRUE(EnterLobby()); }

  static GachaResultMgr& Results() { return *GachaResultMgr::Instance(); }
  static Ref<Protocol::DBHeroInfo> HeroWithStars(uint32_t id, uint32_t stars) {
    auto hero = New<Protocol::DBHeroInfo>();
    hero->heroId = id;
    hero->starLevel = stars;
    return hero;
  }
  // Turns each tuple into one result and keeps the order, which the check of the shown items
  // relies on. What the two values mean depends on the type: for a hero they are id and stars,
  // while gold carries its amount in the second.
  static Ref<Protocol::TreasureResult> Treasure(const List<std::tuple<Protocol::GachaType, uint32_t, uint32_t>>& all) {
    auto treasure = New<Protocol::TreasureResult>();
    for (auto [type, first, second] : all) {
      auto& result = *treasure->results.emplace_back(New<Protocol::SingleGachaResult>());
      result.type = type;
      result.value1 = first;
      result.value2 = second;
    }
    return treasure;
  }
  // Reads the ids in cell order and skips cells that are switched off, so one left in the list by
  // an earlier result doesn't count. It goes through rootCanvas, so call it only after something
  // has been shown.
  static List<uint32_t> ShownItems() {
    List<uint32_t> items;
    for (auto& cell : Results().rootCanvas->gachaItemList)
      if (cell->rootObj->IsActive()) items.push_back(cell->m_uiItemId);
    return items;
  }
};

TEST_F(DrawResults, ListsAndUnlocksShareOneScreenAndLeaveNothingOfEachOther) {
  // Of the three leading amounts only the 50 gets a cell, item 30, ahead of the listed items; the
  // zeros get none.
  Results().Show(0, 50, 0, {ItemData{101, 2}.ToDBItem(), ItemData{107, 1}.ToDBItem()});
  EXPECT_EQ(ShownItems(), (List<uint32_t>{30, 101, 107}));
  EXPECT_FALSE(Pressable("gachaAgainBtn"));
  // Twelve equal rewards go in and ten cells are expected: equal ids aren't merged, and the list
  // stops at ten.
  Results().Show(List<ReceiveItemData>(12, {101, 1}));
  EXPECT_EQ(ShownItems().size(), 10u);

  // From here each unlock is shown while the one before is still open. That is why the checks also
  // look for what must have gone: the item cells, then "Nyx", then "Ember".
  Results().ShowHeadIcon("UI/ProfileIcon/icon_1005.png", "Nyx");
  EXPECT_TRUE(ShownItems().empty());
  TakePictures("ResultHeadIcon");
  Results().ShowBackground("UI/Background/lobby_snow.jpg", "Null");
  EXPECT_FALSE(Sees("Nyx"));
  Results().ShowScroll(3001);
  EXPECT_TRUE(Sees("Ember"));
  Results().ShowSkinBySkinId(HeroWithStars(1001, 1), 100101);
  EXPECT_TRUE(Sees("Festival Lantern"));
  EXPECT_FALSE(Sees("Ember"));
  TakePictures("ResultSkin");
  ASSERT_TRUE(Push("Click to continue"));
  EXPECT_FALSE(Results().IsOpen());
  // The screen was closed just before, so finding it closed now means that the unknown skin never
  // opened it.
  Results().ShowSkinBySkinId(HeroWithStars(1001, 1), 999999);
  EXPECT_FALSE(Results().IsOpen()) << "there is no such skin to show";
  EXPECT_EQ(Complaints(), "");
}

TEST_F(DrawResults, HeroesAreRevealedOneByOneUntilTheSkip) {
  using enum Protocol::GachaType;
  // Only the two heroes get a reveal of their own; gold, fragments and stamina wait for the list
  // at the end.
  Results().Show(Treasure({{Gacha_Hero, 1006, 2},
                           {Gacha_Gold, 0, 500},
                           {Gacha_HeroToFragment, 6005, 30},
                           {Gacha_Hero, 1004, 4},
                           {Gacha_Stamina, 5, 5}}),
                 eLotteryType::None, false);
  world.Run(3);
  EXPECT_TRUE(Sees("Bram"));
  EXPECT_TRUE(Sees("P. Garrow"));
  TakePictures("RevealB");
  ASSERT_TRUE(Push("closeClickMask"));

  EXPECT_FALSE(Pressable("closeClickMask"));  // the video of a rare hero comes first
  TakePictures("RevealVideo");
  // Breaks into the running reveal with a hero who isn't in the treasure. Skip must then end
  // everything that is still to come.
  HeroShowPanel::Instance()->Show(HeroWithStars(1001, 1));
  world.Run(5);
  EXPECT_TRUE(Sees("Nyx"));
  TakePictures("RevealEx");
  ASSERT_TRUE(Push("Skip"));
  world.Run(1);
  EXPECT_FALSE(HeroShowPanel::Instance()->IsOpen());
  // The list follows the treasure's order: heroes 1006 and 1004 appear as items 6006 and 6004,
  // gold as 30, stamina as 0. Hero 1001, shown by hand, must not be among them.
  EXPECT_EQ(ShownItems(), (List<uint32_t>{6006, 30, 6005, 6004, 0}));
  TakePictures("ResultTreasure");
  ASSERT_TRUE(Push("OK"));
  EXPECT_EQ(Complaints(), "");
}

TEST_F(DrawResults, AHeroWithoutAVideoIsRevealedAtOnceAndCanBePhotographed) {
  LotteryPanel::Instance()->Show(HeroWithStars(1012, 4));
  world.Run(5);
  TakePictures("RevealS");
  EXPECT_FALSE(Pressable("Skip"));
  HeroShowPanel::Instance()->rootCanvas->OnSnapShotClick();
  // The pictures aren't expected at once, so a little time passes before both files are read.
  world.Run(0.2f);
  EXPECT_TRUE(ReadFile(DataFolder() + "/Screenshot.png") && ReadFile(DataFolder() + "/ScaleText.png"));
  Press(Key::Escape);
  EXPECT_FALSE(HeroShowPanel::Instance()->IsOpen());
}

}  // namespace
