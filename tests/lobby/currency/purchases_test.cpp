/*
 * Buys gold, points, tickets and stamina for diamonds and compares the page, the client's account
 * and the server's answers. PowerPanel serves the purchases that have a daily limit and a price
 * per step, while GainStamina also takes gifts. A click sends a request, and the answer changes
 * the account, redraws the page if it is still open and lets rows of received items rise. Helpers
 * click by the position of a button, so the order of the buttons on these screens matters.
 */
#include "account/account_data.h"
#include "dispatch/requests/task_requests.h"
#include "features/growth/role/talent_canvas.h"
#include "features/growth/role/talent_mgr.h"
#include "features/pve/multiple_team/multiple_team_model.h"
#include "features/pvp/challenge/challenge_battle_mgr.h"
#include "features/shop/shop_canvas.h"
#include "features/shop/shop_mgr.h"
#include "foundation/language_text.h"
#include "lobby/currency/game_common_unit.h"
#include "lobby/currency/power_panel.h"
#include "lobby/currency/stamina_mgr.h"
#include "net/protocol/deck.h"
#include "playing.h"
#include "tables/challenges.h"
#include "tables/coop_event.h"
#include "ui/items/item_receive_mgr.h"
#include "ui/waiting_res_mgr.h"

namespace {

struct Purchases : Playing {
  void SetUp() override {
    // Turns off the recovery of stamina on the server before the login, so that sums such as
    // before + 90 stay exact.
    servers.Do("function recover_stamina() end");
    ASSERT_TRUE(EnterLobby());
  }

  static AccountData& Player() { return *AccountData::Instance(); }
  static Protocol::DBRoleInfo& Role() { return *Player().RoleInfo; }
  static PowerPanel& Panel() { return *PowerPanel::Instance(); }

  // The index is that of the lobby's bar: 0 is stamina, 1 is gold.
  void ClickPlus(size_t widget) { Click(*Visible<GameCommonUnit>()->currencyItemList[widget]->addBtnObj); }
  // Of the buttons that are seen there; 0 closes.
  void ClickButton(const Component& screen, size_t index) {
    // The positions count buttons that are seen, so they shift when a part of the page is hidden.
    // A position past the end makes at() throw.
    Click(*screen.object()->AllBelow<Button>(false).at(index));
    // Long enough for the answer and for the next click to count. After 0.3 seconds a second click
    // is still ignored, as ADoubleClickBuysOnce shows.
    world.Run(0.6f);
  }
  void Buy() { ClickButton(*Panel().rootCanvas.get(), 1); }
  static std::string Page() {
    const PowerCanvas& page = *Panel().rootCanvas.get();
    // The sold-out panel has to stand alone, since the texts of the buying panel would still hold
    // the last offer.
    if (page.maxPanel->IsActive() && !page.buyPanel->IsActive()) return "sold out";
    return page.buyValue->text() + " for " + page.costValue->text() + ". " + page.counterValueText->text();
  }
  // The rows of received items that rise until none is left.
  std::string Received() {
    std::string all;
    // The condition is polled and collects as a side effect. A row stays for many polls, so it is
    // added only if the text doesn't already end with its count. Two rows in a row with equal
    // counts are therefore read as one. If no row is there at the first poll, the result is empty.
    Reach([&] {
      auto* row = Visible<UI_ItemReceiveBase>();
      if (row && !all.ends_with(row->itemShow->itemShow->m_TextCount->text()))
        all += row->itemShow->itemShow->m_TextName->text() + row->itemShow->itemShow->m_TextCount->text();
      return !row;
    });
    return all;
  }
  void Tell(const std::string& script) {
    servers.Do(script);
    world.Run(0.3f);
  }
};

TEST_F(Purchases, GoldGetsDearerUntilItIsSoldOut) {
  ClickPlus(1);
  EXPECT_EQ(Page(), "10000 for 20. Purchases left today: 5 of 5");
  TakePictures("gold");
  Buy();
  EXPECT_EQ(Page(), "10000 for 40. Purchases left today: 4 of 5");
  EXPECT_EQ(Received(), "Goldx10000");
  for (int more = 0; more < 4; ++more) Buy();
  EXPECT_EQ(Page(), "sold out");
  // The result isn't needed. The call waits until the rows have left the screen before the picture
  // is taken.
  Received();
  TakePictures("sold_out");
  // Goes past the hidden button. With nothing left to buy, no request may go out, so no waiting
  // sign appears.
  Panel().OnOKClick();
  EXPECT_FALSE(WaitingResMgr::Instance()->IsShow());
  // Five times 10000 on top of the 50000 at the start. The five prices, from 20 and 40 upwards,
  // add up to 300 of 3000 diamonds.
  EXPECT_EQ(Role().gold, 100000);
  EXPECT_EQ(Role().diamond, 2700);
  ClickButton(*Panel().rootCanvas.get(), 0);
  EXPECT_FALSE(Panel().IsOpen());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Purchases, TooFewDiamondsLeadToTheRechargeAndARefusalChangesNothing) {
  // The client believes it can just pay the price of 20, while the server knows of none. So the
  // request goes out and the refusal comes from the server.
  Role().diamond = 20;
  Panel().ShowGoldPanel();
  servers.Do("account.role.diamond = 0");
  Buy();
  EXPECT_EQ(HintText(), "The purchase didn't work. Code: 1");
  EXPECT_EQ(Page(), "10000 for 20. Purchases left today: 5 of 5");

  // One diamond too few: the price turns red, and the click brings a question instead of a
  // request.
  Role().diamond = 19;
  Panel().ShowGoldPanel();
  EXPECT_EQ(Page(), "10000 for <color=#FF0000FF>20</color>. Purchases left today: 5 of 5");
  Buy();
  Visible<MessageBoxUnit>()->OnOKClick();
  ASSERT_TRUE(ReachVisible<ShopCanvas>());
  EXPECT_EQ(ShopMgr::Instance()->preShopType, eShopToggleType::Recharge);
  EXPECT_FALSE(Panel().IsOpen());
}

TEST_F(Purchases, ItemsArriveAlsoWhenThePageWasClosedMeanwhile) {
  // The talent screen shows the same points and has to be open for its text to follow the
  // purchase.
  TalentMgr::Instance()->LoadTalentCanvas(1, true);
  const uint32_t points = Player().GetItemCount(76);
  Panel().ShowPetPointPanel();
  EXPECT_EQ(Page(), "10 for 30. Purchases left today: 1 of 1");
  // The request is on its way when the page is destroyed. The answer must still add the 10 points,
  // without opening the page again.
  Panel().OnOKClick();
  Panel().DestroyCanvas();
  world.Run(0.3f);
  EXPECT_EQ(Player().GetItemCount(76), points + 10);
  EXPECT_EQ(CanvasTalent::Instance()->txt_petPoint->text(), std::to_string(points + 10));
  EXPECT_FALSE(Panel().IsOpen());
}

TEST_F(Purchases, OfEventsFollowTheirOwnPrices) {
  Panel().ShowActivityPanel();
  Buy();
  EXPECT_EQ(Page(), "2 for 40. Purchases left today: 2 of 3");
  // The 10 coins at the start and the 2 bought. The first purchase cost 20, the next one costs 40.
  EXPECT_EQ(Player().curActivityCoin, 12);
  EXPECT_EQ(Role().diamond, 2980);

  Panel().ShowMultipleTeamPanel();
  EXPECT_EQ(Page(), "20 for 30. Purchases left today: 5 of 5") << "also before the event's screen has been open";
  // The limit of 9 is set above the number of prices, so that the list of prices and not the limit
  // ends the sale after three.
  const ChallengeInfoStaticData season{.m_uMaxChallengeItemBuyNum = 9};
  ChallengeBattleMgr::Instance()->curInfoData = &season;
  Panel().ShowChallengeTicketPanel();
  for (int bought = 0; bought < 3; ++bought) Buy();
  EXPECT_EQ(Player().GetItemCount(529), 8u);
  EXPECT_EQ(Page(), "sold out") << "the fourth has no price";

  TeamEvent().Init();
  Panel().ShowMultipleTeamPanel();
  for (int bought = 0; bought < 3; ++bought) Buy();
  EXPECT_EQ(Page(), "20 for 120. Purchases left today: 2 of 5") << "the last price serves all further purchases";
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Purchases, StaminaComesFromGiftsAndForDiamonds) {
  const uint32_t before = Role().stamina;
  ClickPlus(0);
  const GainStamina& page = *Visible<GainStamina>();
  EXPECT_EQ(page.m_tGiftCount->text(), "1/3");
  TakePictures("stamina");
  // Button 1 uses a gift and button 2 pays with diamonds. Three gifts of 30 make the 90, and the
  // fourth click finds none left.
  for (int used = 0; used < 3; ++used) ClickButton(page, 1);
  EXPECT_EQ(Role().stamina, before + 90);
  EXPECT_EQ(page.m_tGiftCount->text(), "1/<color=#FF0000FF>0</color>");
  ClickButton(page, 1);
  EXPECT_EQ(HintText(), LanguageText("StaNotEnough"));

  ClickButton(page, 2);
  EXPECT_EQ(Role().stamina, before + 150);
  EXPECT_EQ(page.m_tDiamondDailyLimit->text(), "Purchases left today: 2 of 3");
  // With this much stamina the purchase is refused before anything is paid: the 50 diamonds
  // missing below are those of the purchase before.
  Role().stamina = 500;
  ClickButton(page, 2);
  EXPECT_EQ(HintText(), "You can't hold any more stamina.");
  EXPECT_EQ(Role().diamond, 2950);

  // Makes room again, so that the last two purchases of the day go through and the page changes to
  // its used-up state.
  Role().stamina = 0;
  for (int more = 0; more < 2; ++more) ClickButton(page, 2);
  EXPECT_TRUE(page.m_goExceedLimitPanel->IsActive());
  EXPECT_FALSE(page.m_goDiamindMainPanel->IsActive());
  world.Run(8);
  TakePictures("stamina_used_up");
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Purchases, ADoubleClickBuysOnce) {
  // The second click comes after the answer, when the page already shows the next price. It has to
  // be ignored, or 3 of 5 would be left instead of 4.
  const auto double_click = [this](const Component& screen, size_t button) {
    Click(*screen.object()->AllBelow<Button>(false).at(button));
    world.Run(0.3f);  // the server has answered
    ClickButton(screen, button);
  };
  Panel().ShowGoldPanel();
  double_click(*Panel().rootCanvas.get(), 1);
  EXPECT_EQ(Page(), "10000 for 40. Purchases left today: 4 of 5");
  Panel().ShowStaminaPanel();
  double_click(*Visible<GainStamina>(), 2);
  EXPECT_EQ(Visible<GainStamina>()->m_tDiamondDailyLimit->text(), "Purchases left today: 2 of 3");
}

// The next purchase costs more than the page shows.
TEST_F(Purchases, NoStaminaIsBoughtWhileTheAnswerIsAwaited) {
  // The server now counts the requests but never answers them, so the client keeps waiting after
  // the first.
  servers.Do("asked = 0 function BuyResourceReq() asked = asked + 1 end");
  ClickPlus(0);
  const auto click = [this] {
    ClickButton(*Visible<GainStamina>(), 2);
    TaskRequests::DailyTaskInfoReq();  // the answer to another request changes nothing
    world.Run(1);
  };
  click();
  click();
  EXPECT_EQ(servers.Type("asked"), "1");
  // By now the wait for the answer has run out, and the next click is sent again.
  world.Run(15);
  click();
  EXPECT_EQ(servers.Type("asked"), "2") << "an answer that never comes doesn't keep the player for ever";
}

TEST_F(Purchases, OnlyLargerGainsOfStaminaAreShown) {
  auto set_stamina = [&](int stamina) {
    // Format turns doubled braces into single ones, so 30 gives the Lua table { stamina = 30 }.
    Tell(Format("send('StaminaUpdateNotify', {{ stamina = {0} }})", stamina));
    return Received();
  };
  EXPECT_EQ(set_stamina(30), "");
  EXPECT_EQ(set_stamina(31), "");
  // Silences the gain from 31 to 50 and no more than that one: the step from 50 to 70 is shown
  // again.
  StaminaMgr::Instance()->SetNoShowReceiveItem();
  EXPECT_EQ(set_stamina(50), "");
  EXPECT_EQ(set_stamina(70), "Staminax20");
}

TEST_F(Purchases, DoNotOutliveTheLobby) {
  Panel().ShowGoldPanel();
  // The page goes with the other canvases when they are all cleared away.
  LoadingCanvasMgr::Instance()->DestoryAllCanvas();
  EXPECT_FALSE(Visible<PowerCanvas>());
}

}  // namespace
