/*
 * Exercises the card collection screen: its lesson, the marks for new cards, paging and filtering,
 * and the crafting and giving up of cards. A test first enters the lobby, in some cases with Lua
 * that sets cards, dust or items on the account, and then pushes controls by label or name, as a
 * player would. Results are read both from the screen and from the state behind it. The two
 * helpers of the fixture look up table rows for the cards now listed and bring a card's details up
 * from a known tab.
 */
#include "features/cards/card_screens.h"
#include "features/cards/new_card_effect.h"
#include "features/cards/scroll_details.h"
#include "features/cards/scroll_panels.h"
#include "features/shop/shop_canvas.h"
#include "features/shop/shop_mgr.h"
#include "tables/scrolls.h"
#include "ui/items/item_cell.h"

namespace {

struct CollectionTest : CardScreens {
  // An empty list fails on purpose: all_of is true for an empty range, so a filter that finds
  // nothing would otherwise pass. The condition receives the table row of each listed card, not
  // the cell that shows it.
  template <class Condition>
  static bool AllListed(Condition holds) {
    return !Editor().currentScrolls.empty() &&
           std::ranges::all_of(Editor().currentScrolls, [&](auto& entry) { return holds(*CardRow(entry->scrollId)); });
  }
  // Goes to the All tab first, so that a card is listed whether or not it is owned and whatever
  // tab was left open. An ASSERT that fails in here ends this helper alone; the calling test
  // continues with its next line.
  void OpenDetails(uint32_t id) {
    ASSERT_TRUE(Push("All"));
    ASSERT_TRUE(Push(*Cell(id).object()));
  }
};

TEST_F(CollectionTest, TheLessonIsOfferedOnceAndEndsByItself) {
  ASSERT_TRUE(EnterLobby());
  ASSERT_TRUE(Push("Cards"));
  ASSERT_TRUE(Push("m_GoConfirm"));
  EXPECT_TRUE(Sees("Building a deck"));
  TakePictures("CardsLesson");
  // The lesson gets this time without a single push, and the next line then uses the screen's own
  // back control.
  world.Run(21);
  ASSERT_TRUE(Push("objBackBtn"));
  ASSERT_TRUE(Push("Cards"));
  EXPECT_EQ(BoxText(), "");
  ASSERT_TRUE(Push("Lesson"));
  EXPECT_NE(BoxText(), "");
}

TEST_F(CollectionTest, ACardIsNewUntilItIsLookedAtHoweverOftenItWasGained) {
  Enter();
  // Two separate gifts of one copy, each with its own notification, so the card is gained twice.
  // One look at the details must still clear the mark.
  Command("for copy = 1, 2 do give({ cards = { [3003] = 1 } }):notify() end");
  ASSERT_TRUE(Push("Cards"));
  EXPECT_TRUE(Cell(3003).newIcon->IsActive());
  ASSERT_TRUE(Push(*Cell(3003).object()));
  Press(Key::Escape);
  EXPECT_FALSE(Cell(3003).newIcon->IsActive());
}

TEST_F(CollectionTest, PagesTabsFiltersAndTheSearchChooseTheCards) {
  Enter();
  ASSERT_TRUE(Push("Cards"));
  TakePictures("Cards");
  EXPECT_FALSE(Pressable("leftButton"));
  ASSERT_TRUE(Push("rightButton"));
  // The mean of two cells' centres, a point between cards, so that the drag starts as a swipe and
  // not on a card. Pages count from 0: the right button leads to 1, the swipe by +60 to 2.
  const Vector2 gap =
      MiddleOf(*Parts()._scrollShowList[0]->object()) * 0.5f + MiddleOf(*Parts()._scrollShowList[5]->object()) * 0.5f;
  Drag(gap, gap + Vector2{60, 0});
  EXPECT_EQ(Editor().currentPage, 2) << "a swipe turns the page";

  ASSERT_TRUE(Push("Missing"));
  // Choosing another tab goes back to the first page; page 2 of the old list may not exist in the
  // new one.
  EXPECT_EQ(Editor().currentPage, 0);
  EXPECT_TRUE(AllListed([](auto& card) { return Player().GetScrollCount(card.m_uiID) == 0; }));
  // The button switches between the full list and the Missing tab. From Missing it lists
  // everything, and from the full list it goes to Missing, whether that list was reached by this
  // button or by the All tab.
  ASSERT_TRUE(Push("craftViewButton"));
  EXPECT_EQ(Editor().currentScrolls.size(), Editor().allScrollsList.size());
  ASSERT_TRUE(Push("craftViewButton"));
  EXPECT_EQ(Parts().scrollTabType, eScrollTabType::NotHave);
  ASSERT_TRUE(Push("All"));
  ASSERT_TRUE(Push("craftViewButton"));
  EXPECT_EQ(Parts().scrollTabType, eScrollTabType::NotHave);
  ASSERT_TRUE(Push("All"));

  ASSERT_TRUE(Push("Filter"));
  ASSERT_TRUE(TypeInto("searchInputField", "True damage"));
  ASSERT_TRUE(Push("Search"));
  EXPECT_TRUE(AllListed([](auto& card) { return card.m_eDamageType == eDamageType::Real; }));
  ASSERT_TRUE(TypeInto("searchInputField", "Legendary cards"));
  ASSERT_TRUE(Push("Search"));
  EXPECT_TRUE(AllListed([](auto& card) { return card.m_uiRarity == 4; }));
  // Costs add up, so 5 and 6 are both listed, while the second push of 4 takes the first one back.
  // The rarity from the search stays in force beside the costs and the two colours.
  for (const char* choice : {"5", "6", "4", "4", "Red", "Blue"}) ASSERT_TRUE(Push(choice));
  EXPECT_TRUE(AllListed([](auto& card) {
    return card.m_uiRarity == 4 && card.m_uiMPCost >= 5 &&
           (card.m_eColor == eColor::Red || card.m_eColor == eColor::Blue);
  }));
  TakePictures("CardsFilter");
  // An empty choice of costs lists nothing rather than everything, and the page text then counts
  // one page out of zero.
  ASSERT_TRUE(Push("Any"));
  ASSERT_TRUE(Push("Any"));
  EXPECT_EQ(Parts().scrollPageText->text(), "1/0") << "no cost is chosen";

  Press(Key::Escape);
  ASSERT_TRUE(Push("Owned"));
  const CanvasScrollFilterPanel& filter = *ScrollFilterPanelMgr::Instance()->filterPanel.get();
  // Red and Blue were chosen above, so the first colour toggle being on again shows that the
  // filter was reset together with the search text.
  EXPECT_TRUE(filter.searchInputField->text().empty() && filter.colorFliterTogs[0]->IsOn());
  ASSERT_TRUE(Push("objBackBtn"));
  EXPECT_EQ(LoadingCanvasMgr::Instance()->canvasOrder, 0);
  EXPECT_EQ(Complaints(), "");
}

TEST_F(CollectionTest, CardsAreCraftedAndDisenchanted) {
  // The dust is followed through the whole test: 900 less 800 for crafting leaves 100, and giving
  // the card up again adds 100, which makes 200 before the spare cards are turned in.
  Enter("own(3006, 0) own(3001, 5) own(3005, 3) account.role.dust = 900");
  ASSERT_TRUE(Push("Cards"));
  OpenDetails(3006);
  TakePictures("CardDetails");
  EXPECT_FALSE(Pressable("Disenchant"));
  const uint32_t embers = Player().GetItemCount(102);
  ASSERT_TRUE(Push("composeBtn"));
  EXPECT_EQ(HintText(), "Lantern Festival has been made.");
  EXPECT_EQ(Player().GetItemCount(102), embers - 3);
  EXPECT_EQ(Parts().dustCount->text(), "100");

  OpenDetails(3006);
  EXPECT_FALSE(Pressable("composeBtn")) << "too little dust";
  ASSERT_TRUE(Push("Disenchant"));
  ASSERT_TRUE(Push("m_GoConfirm"));
  EXPECT_EQ(HintText(), "Lantern Festival has turned into 100 dust.");
  EXPECT_TRUE(Cell(3006).grayControl->isGray);

  ASSERT_TRUE(Push("Spare cards"));
  TakePictures("SpareCards");
  // Read before the push, since the panel's promise is compared with the gain: the dust at the end
  // less the 200 held before.
  const std::string promised = Parts().scrollEvent->disenchantAllPanel->dustCount->text();
  ASSERT_TRUE(Push("Disenchant all"));
  ASSERT_TRUE(Push("m_GoConfirm"));
  EXPECT_EQ(std::to_string(Player().RoleInfo->dust - 200), promised);
  // Of five copies two are kept, so only what exceeds two counts as spare.
  EXPECT_EQ(Player().GetScrollCount(3001), 2u);
  ASSERT_TRUE(Push("Spare cards"));
  EXPECT_FALSE(Pressable("Disenchant all"));
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(CollectionTest, TheDetailsTellWhyACardCantBeMadeOrGivenUp) {
  // Paying all but one of item 102 leaves a single piece, and crafting 3006 takes three of them.
  Enter("own(3006, 0) own(37, 2) own(3001, 1) pay({ items = { [102] = item_count(102) - 1 } })");
  ASSERT_TRUE(Push("Cards"));
  OpenDetails(3006);
  EXPECT_FALSE(Pressable("composeBtn")) << "the first item is short";
  EXPECT_TRUE(UI_ScrollDetailsMgr::Instance()->rootCanvas->itemList[1]->foreAddImage->IsActive());
  Press(Key::Escape);
  OpenDetails(37);
  EXPECT_FALSE(Pressable("composeBtn") || Pressable("Disenchant")) << "two are owned, and a deck holds both";
  Press(Key::Escape);
  OpenDetails(3040);
  EXPECT_TRUE(Sees("can't be crafted"));
  Press(Key::Escape);

  OpenDetails(3001);
  // The screen itself finds nothing against giving 3001 up and offers the button, so the reason in
  // the hint has to come from the server's refusal.
  servers.Do("refuse.DisenchantScrollRes = 4");
  ASSERT_TRUE(Push("Disenchant"));
  ASSERT_TRUE(Push("m_GoConfirm"));
  EXPECT_EQ(HintText(), "This card is in a deck.");
  Press(Key::Escape);

  OpenDetails(3038);
  TakePictures("CardOfTheShop");
  ASSERT_TRUE(Push("To the shop"));
  EXPECT_TRUE(Visible<ShopCanvas>());
  EXPECT_EQ(ShopMgr::Instance()->preSubTogIndex, 1);
}

TEST_F(CollectionTest, ANewCardIsPresentedWithItsCount) {
  Enter();
  GetNewCardEffectMgr::Instance()->Show(CardEntry(3006, 2));
  EXPECT_TRUE(Sees("x2"));
  TakePictures("NewCard");
  // Shown while the first card is still up. A single copy has no count, and one push of "Take it"
  // is enough to close the effect after both.
  GetNewCardEffectMgr::Instance()->Show(CardEntry(3001, 1));
  EXPECT_FALSE(Sees("x1"));
  ASSERT_TRUE(Push("Take it"));
  EXPECT_FALSE(GetNewCardEffectMgr::Instance()->rootCanvas);
}

}  // namespace
