// The shop, played against the practice server.
#include "net/protocol/shop.h"

#include "account/account_data.h"
#include "dispatch/requests/shop_requests.h"
#include "engine/patch.h"
#include "features/growth/bag/bag_mgr.h"
#include "features/shop/buy_button.h"
#include "features/shop/draws/gacha_scroll_result_mgr.h"
#include "features/shop/shop_canvas.h"
#include "features/shop/shop_mgr.h"
#include "features/shop/stock_show.h"
#include "features/shop/tabs/exchange_page.h"
#include "foundation/language_text.h"
#include "net/protocol/common.h"
#include "playing.h"
#include "tables/item_data.h"

namespace {

struct Shop : Playing {
  // Runs the given script on the server before the login, so the client starts with the changed
  // account instead of being told of a change. GoogleTest's fatal assertions need a function that
  // returns void, hence no result here.
  void Enter(const char* before = "") {
    servers.Do(before);
    ASSERT_TRUE(EnterLobby());
    ASSERT_TRUE(Push("Shop"));
    ASSERT_TRUE(ReachVisible<ShopCanvas>());
  }
  // Finds the button by its component instead of a label, so it serves every panel that has one. A
  // panel with a BuyButton must be open, since the result of Visible is used unchecked.
  testing::AssertionResult PushBuy() { return Push(*Visible<BuyButton>()->btn->object()); }
  // Closes a run of purchases: what the client has booked by itself must agree with what a fresh
  // login brings.
  void ExpectNothingLost() {
    EXPECT_TRUE(MatchesFreshLogin());
    EXPECT_EQ(Complaints(), "");
  }
};

TEST_F(Shop, TheExitComesBackThoughAnotherScreenHasCoveredIt) {
  Enter();
  Visible<ShopCanvas>()->RestExit();
  EXPECT_FALSE(Pressable("btnBack"));
  BagMgr::Instance()->Show();
  // The time runs while the bag lies over the shop, so whatever brings the exit back has to work
  // on a covered screen.
  world.Run(3);
  Press(Key::Escape);
  world.Run(1);
  EXPECT_TRUE(Pressable("btnBack"));
}

TEST_F(Shop, ScriptsMayReplaceEachStepThatFillsIt) {
  constexpr std::pair<const char*, const char*> steps[] = {{"ShopMgr", "CheckHaveDailyGiftAward"},
                                                           {"ShopScrollCanvas", "UpdateCanvas"},
                                                           {"UI_StockShow", "UpdateData"},
                                                           {"UI_StockShow", "InitScroll"}};
  // The steps are replaced after the lobby is reached but before the shop opens, so that its first
  // filling already goes through the replacements.
  ASSERT_TRUE(EnterLobby());
  // Holds the steps not yet called, by step name alone. Two classes with a step of the same name
  // would share one entry, and a call to either would strike it off.
  std::set<std::string> unused;
  for (const auto& [owner, step] : steps) {
    unused.insert(step);
    // Strikes the step off and then calls the original, so the shop still fills and the later
    // steps get their turn. The set is captured by reference, so the replacements must be taken
    // back before the test ends.
    ReplaceOperation(*FindClass(owner), step, [&, owner, step](void* self, const Values& arguments) {
      unused.erase(step);
      return CallOriginal(*FindClass(owner), step, self, arguments);
    });
  }
  ASSERT_TRUE(Push("Shop"));
  // The result of the wait isn't checked here, because the comparison below prints the names of
  // the steps that were never called.
  Reach([&] { return unused.empty(); });
  RestoreAllOperations();
  EXPECT_EQ(testing::PrintToString(unused), "{}");
}

TEST_F(Shop, AQuestionThatOutlivesTheShopIsAnsweredInVain) {
  Enter();
  ASSERT_TRUE(Push("Draw 1"));
  ASSERT_NE(BoxText(), "");
  // The box about the draw is still open when the new login begins. Confirming it then runs its
  // answer after the shop it was asked in has gone, which must do no harm.
  ASSERT_TRUE(LogInAgain()) << "it confirms on the way";
}

TEST_F(Shop, GoodsThatTheTablesLackArentOffered) {
  Enter();
  ASSERT_TRUE(Push("Exchange"));
  const auto offered = [this] { return Visible<ShopExchangeCanvas>()->object()->AllBelow<UI_StockShow>(false).size(); };
  const size_t all = offered();
  // Changes only the client's copy, to an id the tables lack. Going to Honour and back makes the
  // page fill its list again, which must leave out just this one offer.
  Player().materialGoods[0]->id = 99999;
  ASSERT_TRUE(Push("Honour") && Push("Materials"));
  EXPECT_EQ(offered(), all - 1);
}

TEST_F(Shop, APurchaseWaitsForTheAnswerToTheLast) {
  Enter();
  // The request itself says whether it was accepted. While an earlier purchase is unanswered it
  // returns false, so Settle stands between the purchases that are meant to succeed.
  const auto buy = [](size_t place) { return ShopRequests::BuyGoodsReq(Player().materialGoods[place]->goods, 0, 1); };
  ASSERT_TRUE(buy(0));
  EXPECT_FALSE(buy(1));
  Settle();
  // The refused purchase is still sent, so the call returns true although nothing is bought. Only
  // the next call shows that the refusal has cleared the wait.
  servers.Do("refuse.BuyGoodsRes = E.GoodsError_Config_Not_Found_Error");
  ASSERT_TRUE(buy(1));
  Settle();
  servers.Do("refuse = {}");
  EXPECT_TRUE(buy(1)) << "a refusal is an answer, too";
  Settle();
  EXPECT_TRUE(Player().materialGoods[0]->isBuyed && Player().materialGoods[1]->isBuyed);
  EXPECT_TRUE(MatchesFreshLogin());
}

TEST_F(Shop, WhoCantPayForASetIsOfferedDiamondsAlsoAfterTheAccountHasChanged) {
  // Takes away all diamonds and every one of item 73, so neither the draw nor the set that would
  // make up for it can be paid.
  Enter("account.role.diamond = 0 pay({ items = { [73] = item_count(73) } })");
  ASSERT_TRUE(Push("Draw 5") && Push("OK"));
  // Changes the account while the buying panel is open. The button must still lead to the offer of
  // diamonds after that update.
  Command("give stamina 1");
  ASSERT_TRUE(PushBuy());
  EXPECT_EQ(BoxText(), LanguageText("MessageBoxContent635"));
}

TEST_F(Shop, DrawsCardsForTicketsThatTheTipSells) {
  // Leaves exactly one ticket, so a draw of five lacks four.
  Enter("pay({ items = { [73] = item_count(73) - 1 } })");
  ASSERT_TRUE(Push("Cards in it"));
  TakePictures("Pool");
  ASSERT_TRUE(Push("›"));
  Press(Key::Escape);
  ASSERT_TRUE(Push("Draw 5"));
  EXPECT_TRUE(Sees("You don't have enough card tickets."));
  TakePictures("TicketTip");
  ASSERT_TRUE(Push("OK"));
  // The panel starts at one, and three presses make it four: the hint reads x4, and with the
  // ticket kept there are the five that the draw needs.
  ASSERT_TRUE(Push("plus"));
  ASSERT_TRUE(Push("plus"));
  ASSERT_TRUE(Push("plus"));
  TakePictures("TicketPanel");
  ASSERT_TRUE(PushBuy());
  EXPECT_EQ(HintText(), "Card Ticket x4 received.");
  ASSERT_TRUE(Push("Draw 5"));
  ASSERT_TRUE(Push("m_GoConfirm"));
  ASSERT_TRUE(ReachVisible<GachaScrollCanvas>());
  world.Run(2);
  TakePictures("CardsFaceDown");
  GachaScrollCanvas& table = *Visible<GachaScrollCanvas>();
  // All five cards are clicked without a frame in between, and the close follows at once. It must
  // be ignored while cards are turning, or the player would miss what was drawn.
  for (int card = 0; card < 5; ++card) table.OnCardClick(card);
  table.OnCloseClick();
  EXPECT_TRUE(Visible<GachaScrollCanvas>()) << "a card is still being turned";
  world.Run(2);
  TakePictures("CardsTurned");
  // A click on a card that has been turned enlarges it. Escape must close only the enlargement,
  // for the OK of the table is pressed afterwards.
  table.OnCardClick(3);
  Frame();
  TakePictures("CardEnlarged");
  Press(Key::Escape);
  ASSERT_TRUE(Push("OK"));
  EXPECT_TRUE(Reach([&] { return !Visible<GachaScrollCanvas>(); }, 1));

  ASSERT_TRUE(Push("Card packs"));
  ASSERT_TRUE(Push("Knight Pack"));
  TakePictures("Pack");
  ASSERT_TRUE(Push("Buy"));
  EXPECT_EQ(HintText(), "Knight Pack x1 received.");
  EXPECT_FALSE(Pressable("Knight Pack")) << "it is sold once";
  ExpectNothingLost();
}

TEST_F(Shop, DrawsOfCardsThatTheTablesLackCanBeClosed) {
  Enter();
  // Tries an unknown card alone and then unknown ones between known ones, so a card that can't be
  // shown must neither stop the others nor keep the table from closing.
  for (const List<uint32_t>& drawn : {List<uint32_t>{99999}, {3001, 99999, 3002, 99998, 3003}}) {
    auto cards = New<Protocol::OperateItem>();
    for (uint32_t card : drawn) cards->items.push_back(ItemData{card, 1}.ToDBItem());
    GachaScrollResultMgr::Instance()->Show(cards);
    world.Run(2);
    for (int card = 0; card < int(drawn.size()); ++card) Visible<GachaScrollCanvas>()->OnCardClick(card);
    world.Run(2);
    TakePictures("CardsUnknown");
    ASSERT_TRUE(Push("OK"));
    EXPECT_TRUE(Reach([&] { return !Visible<GachaScrollCanvas>(); }, 1));
  }
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Shop, ExchangesGoodsAndHasThemChangedAtRisingPrices) {
  Enter();
  ASSERT_TRUE(Push("Exchange"));
  ASSERT_TRUE(Push("stockShowList"));
  TakePictures("Prop");
  ASSERT_TRUE(PushBuy());
  EXPECT_TRUE(Sees("Sold out"));
  // The price is read before each change of goods. It rises from 10 over 20 to 30, and after the
  // third change the button is gone for this tab.
  for (const char* price : {"x10", "x20", "x30"}) {
    EXPECT_TRUE(Sees(price));
    ASSERT_TRUE(Push("New goods"));
    ASSERT_TRUE(Push("OK"));
  }
  EXPECT_FALSE(Pressable("New goods"));

  ASSERT_TRUE(Push("Honour"));
  EXPECT_FALSE(Pressable("addBtnObj")) << "honour isn't sold";
  ASSERT_TRUE(Push("currencyItemList"));
  EXPECT_TRUE(Sees("Won in battles against other players."));
  Press(Key::Escape);
  // Works although the changes under Materials are used up, so each of the two tabs has its own
  // count.
  ASSERT_TRUE(Push("New goods"));
  ASSERT_TRUE(Push("OK"));
  // The client's count of item 97 must equal the server's after the change of goods has been paid.
  EXPECT_EQ(Player().GetItemCount(97), uint32_t(std::stoi(Command("item_count(97)"))));
  ASSERT_TRUE(Push("Market"));
  ASSERT_TRUE(Push("Ivy wreath"));
  TakePictures("Icon");
  ASSERT_TRUE(PushBuy());
  EXPECT_TRUE(Sees("Owned"));
  ASSERT_TRUE(Push("Awakening"));
  ASSERT_TRUE(Push("Skill notes"));
  ASSERT_TRUE(PushBuy());
  EXPECT_EQ(HintText(), "Skill notes x5 received.");
  // One purchase brings five notes but uses up one of the three allowed a day, which leaves two.
  EXPECT_TRUE(Sees("2 of 3 left today"));
  ExpectNothingLost();

  // Lowers the level in the client only, so this has to come after the comparison with a fresh
  // login. Asked for the Awaken tab, which was open to this player a moment ago, the shop must now
  // fall back to Material.
  Player().RoleInfo->level = 15;
  ShopMgr::Instance()->ShowExchangeShop(eShopType::Awaken);
  Settle();
  EXPECT_EQ(eShopType(Visible<ShopExchangeCanvas>()->curShop->m_iSheetId), eShopType::Material) << "it is closed";
}

TEST_F(Shop, ACostumeNeedsItsHeroAndIsOwnedThen) {
  Enter();
  ASSERT_TRUE(Push("Costumes"));
  ASSERT_TRUE(Push("Harbour Watch"));
  world.Run(1);
  TakePictures("Costume");
  // Switches the view before buying, so the purchase is also tried with the drawing in place of
  // the model.
  ASSERT_TRUE(Push("Model"));
  TakePictures("CostumeDrawing");
  ASSERT_TRUE(PushBuy());
  EXPECT_EQ(HintText(), "Harbour Watch x1 received.");
  ExpectNothingLost();
}

}  // namespace
