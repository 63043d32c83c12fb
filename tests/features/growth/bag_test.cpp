/*
 * Plays through the bag of a logged-in account: its tabs and stacks, the using of items and the
 * screens that reveal what came out. The tests set up the account on the server, open the bag from
 * the lobby, pick a cell by its item id and press the use button. Reveals then reads the result
 * screen and closes it, which has to happen before the next item is used. At the end, several
 * tests hold the client's account against a fresh login, so that a wrongly credited award shows up
 * even without a check of its own.
 */
#include "account/account_data.h"
#include "features/growth/bag/bag_canvas.h"
#include "features/growth/bag/bag_mgr.h"
#include "features/growth/bag/gift_selection.h"
#include "features/growth/magicbook/magic_book_mgr.h"
#include "features/growth/title/title_config_mgr.h"
#include "features/shared/count_chooser.h"
#include "features/shop/draws/gacha_hero_canvas.h"
#include "features/shop/draws/gacha_result_mgr.h"
#include "foundation/language_text.h"
#include "lobby/currency/stamina_mgr.h"
#include "lobby/ui_lobby_event.h"
#include "playing.h"
#include "ui/items/item_cell.h"

namespace {

struct Bag : Playing {
  // With nothing in it but `items`, a Lua table; without, with what the account has.
  void Open(const std::string& items = "") {
    // Changed before the login, so the client learns of these items as if the account had always
    // had them.
    if (!items.empty()) servers.Do("account.items = {} give({ items = " + items + " })");
    // A failed ASSERT ends only this function; the tests therefore call it within
    // ASSERT_NO_FATAL_FAILURE, which ends them as well.
    ASSERT_TRUE(EnterLobby());
    ASSERT_TRUE(Push("Bag"));
  }
  testing::AssertionResult Choose(const char* tab, uint32_t item) {
    if (auto pushed = Push(tab); !pushed) return pushed;
    // Takes the first cell with this id, which is the first stack where an item fills several.
    for (auto cell : Screen().object()->AllBelow<UI_ItemLobbyShowNew>(false))
      if (cell->m_uiItemId == item) return Push(*cell->object());
    return testing::AssertionFailure() << "no cell shows item " << item;
  }
  testing::AssertionResult Use(const char* tab, uint32_t item) {
    auto chosen = Choose(tab, item);
    // Returns the failed choice itself, so that the message says which step went wrong.
    return chosen ? Push("useButton") : chosen;
  }
  // Whether these words are a text of the result screen, which is closed afterwards.
  testing::AssertionResult Reveals(const char* words, const char* picture = nullptr) {
    // Gives the reveal time to finish before its texts are read.
    world.Run(3);
    if (!GachaResultMgr::Instance()->IsOpen()) return testing::AssertionFailure() << "no result screen";
    // Copied before Escape closes the screen and its texts are gone. The words have to equal a
    // whole text, not a part of one.
    const List<std::string> shown = ShownTexts(GachaResultMgr::Instance()->rootCanvas->object());
    if (picture) TakePictures(picture);
    Press(Key::Escape);
    world.Run(0.5f);
    if (std::ranges::find(shown, words) != shown.end()) return testing::AssertionSuccess();
    return testing::AssertionFailure() << "these are revealed instead: " << testing::PrintToString(shown);
  }
  static BagCanvas& Screen() { return *BagMgr::Instance()->rootCanvas.get(); }
};

TEST_F(Bag, EveryTabListsItsItemsInStacks) {
  ASSERT_NO_FATAL_FAILURE(Open());
  TakePictures("BagBooks");
  // Tops the item up to 2003 in all, whatever the account begins with: holding 3, it is given
  // 2000. A stack takes 999, which makes two full ones and a rest of 5.
  Command("give item 110 " + std::to_string(1998 + 5 - Player().GetItemCount(110)));
  // The materials come last because curItemList follows the open tab, and item 110 is looked for
  // there.
  for (const char* tab : {"Fragments", "Gifts", "Equipment", "Other", "Materials"}) ASSERT_TRUE(Push(tab));
  TakePictures("BagMaterials");
  List<uint32_t> stacks;
  for (const auto& stack : BagMgr::Instance()->curItemList)
    if (stack.m_uId == 110) stacks.push_back(stack.m_uCount);
  EXPECT_EQ(stacks, (List<uint32_t>{999, 999, 5}));
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Bag, AParcelWithoutStaminaLeavesTheNextStaminaToBeShown) {
  ASSERT_NO_FATAL_FAILURE(Open("{ [7001] = 1 }"));
  ASSERT_TRUE(Choose("Gifts", 7001));
  // The first opening is refused and the second succeeds. After either one the flag must be set
  // again, or the next stamina the player receives would go unannounced.
  for (const char* refuse : {"refuse.OpenGiftPackageRes = 1", "refuse = {}"}) {
    servers.Do(refuse);
    ASSERT_TRUE(Push("useButton"));
    EXPECT_TRUE(StaminaMgr::Instance()->m_bShowReceiveItem);
  }
}

TEST_F(Bag, ABeginnerHasNoTabOfBooks) {
  servers.Do("account.role.level = 15");
  ASSERT_NO_FATAL_FAILURE(Open());
  EXPECT_FALSE(Pressable("Books"));
  // Without the books, the fragments are the tab that the bag opens with.
  EXPECT_EQ(BagMgr::Instance()->curFilterType, eItemFilterType::Fragment);
}

TEST_F(Bag, TenPackagesOpenAtOnceAndTheDotGoesWithTheLastGift) {
  ASSERT_NO_FATAL_FAILURE(Open("{ [7001] = 11, [202] = 1, [110] = 1 }"));
  ASSERT_TRUE(Choose("Gifts", 7001));
  // The slider begins at the most that can be opened at once, so one more press on plus leaves it
  // at 10 although 11 are held.
  ASSERT_TRUE(Push("plus"));
  EXPECT_EQ(Screen().itemSlider->count(), 10u);
  ASSERT_TRUE(Push("minus"));
  Command("give item 7001 1");
  EXPECT_EQ(Screen().hasCountText->text(), "12");
  EXPECT_EQ(Screen().itemSlider->count(), 9u) << "the choice stays";
  ASSERT_TRUE(Push("plus"));
  TakePictures("BagUse");
  ASSERT_TRUE(Push("useButton"));
  EXPECT_TRUE(Reveals("Gold", "BagResult"));
  // Of 12 packages 10 are gone. The slider isn't touched this time and stands at 2, so this use
  // empties the stack.
  ASSERT_TRUE(Use("Gifts", 7001));
  EXPECT_TRUE(Reveals("Skill notes"));
  EXPECT_EQ(Player().GetItemCount(7001), 0u);

  // The chest needs a key, item 203, and there is none yet. The refusal must not use up the chest,
  // since it is opened below.
  ASSERT_TRUE(Use("Gifts", 202));
  EXPECT_EQ(HintText(), "You don't have enough keys for Large chest.");
  TakePictures("BagChest");
  Command("give item 203 1");
  EXPECT_TRUE(Screen().giftRedTip->IsActive());
  EXPECT_EQ(Screen().m_tTreasureBoxUseButtonText->text(), LanguageText("ClientLang_52", 1, 1));
  ASSERT_TRUE(Push("useButton"));
  EXPECT_TRUE(Reveals("Spring Rain"));
  EXPECT_EQ(Player().GetItemCount(203), 0u);
  // The dot sits on the tab of gifts and is looked at from another one. With no gift left to open,
  // it has to go here and on the lobby's icon too.
  ASSERT_TRUE(Push("Materials"));
  EXPECT_FALSE(Screen().giftRedTip->IsActive());
  ASSERT_TRUE(Push("btnBack"));
  EXPECT_FALSE(UI_LobbyEvent::Instance()->m_BagTipIcon->IsActiveSelf());
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Bag, EachKindOfItemIsRevealedAndFoundWhereItBelongs) {
  ASSERT_NO_FATAL_FAILURE(Open());
  const uint32_t cards = Player().GetScrollCount(3003);
  const size_t books = MagicBookMgr::Instance()->ownBook.size(), pages = MagicBookMgr::Instance()->ownPage.size();
  // Each item with a text that its reveal has to show: they bring different kinds of things, yet
  // all go through the same result screen.
  const std::pair<uint32_t, const char*> reveals[] = {
      {7002, "Harbour Watch"}, {5003, "Firebrand"}, {7003, "Ivy wreath"}, {7004, "Mischief"}, {7005, "First Snow"}};
  for (auto [item, words] : reveals) {
    ASSERT_TRUE(Use("Other", item));
    EXPECT_TRUE(Reveals(words, ("BagReveal" + std::to_string(item)).c_str())) << item;
  }
  // The shift binds tighter than the and, so this tests bit 2 of the hero's skins, the value 4.
  EXPECT_TRUE(Player().GetHeroInfoByUID(1001)->skinInfo & 1 << 2);
  EXPECT_EQ(Player().GetScrollCount(3003), cards + 1);
  EXPECT_TRUE(Player().GetIconUnlock(104) && Player().GetIconUnlock(19));

  // A title has a window of its own, closed with OK, so Reveals can't be used for it.
  ASSERT_TRUE(Use("Other", 7006));
  TakePictures("TitleResult");
  ASSERT_TRUE(Push("OK"));
  EXPECT_TRUE(TitleConfigMgr::Instance()->GetTitleInfo(4));
  ASSERT_TRUE(Use("Books", 7013));
  EXPECT_TRUE(Sees("The Green Herbal"));
  TakePictures("BagBook");
  // The two items from the tab of books bring one book and one page between them, compared with
  // the sizes taken at the start.
  ASSERT_TRUE(Use("Books", 7024));
  EXPECT_EQ(MagicBookMgr::Instance()->ownBook.size(), books + 1);
  EXPECT_EQ(MagicBookMgr::Instance()->ownPage.size(), pages + 1);
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

// The bag holds nothing but the two gifts at first, so the counts below are exactly what the
// choices gave.
TEST_F(Bag, AGiftOfChoiceGivesExactlyWhatWasChosen) {
  ASSERT_NO_FATAL_FAILURE(Open("{ [205] = 2 }"));
  ASSERT_TRUE(Use("Gifts", 205));
  ASSERT_TRUE(Push("Confirm"));
  EXPECT_EQ(HintText(), "Choose a gift first.");
  ASSERT_TRUE(Push("Seal of awakening"));
  TakePictures("GiftSelection");
  ASSERT_TRUE(Push("Confirm"));
  EXPECT_TRUE(Reveals("Seal of awakening"));
  EXPECT_EQ(Player().GetItemCount(111), 1u);

  ASSERT_TRUE(Use("Gifts", 205) && Push("Mountain tea") && Push("Confirm"));
  EXPECT_TRUE(Reveals("Mountain tea"));
  EXPECT_EQ(Player().GetItemCount(204), 4u);
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Bag, ATreasureCreditsAllThatItHolds) {
  ASSERT_NO_FATAL_FAILURE(Open());
  // The answer is sent without a request. On the server, give credits the account and treasure
  // puts the same things into the message, so the client matches a fresh login only if it credits
  // every kind.
  Command(
      "send('UseItemRes', { itemId = 202, treasureResult = "
      "give({ gold = 5, dust = 7, heroes = { 1010 }, cards = { [3010] = 1 }, items = { [6001] = 2 } }):treasure() })");
  EXPECT_TRUE(Player().GetHeroInfoByUID(1010));
  EXPECT_TRUE(MatchesFreshLogin());
}

}  // namespace
