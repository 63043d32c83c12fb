// Payments: tickets for money, diamonds for tickets, and what recharging earns.
#include "account/account_data.h"
#include "dispatch/requests/recharge_requests.h"
#include "engine/slider.h"
#include "features/pve/adventuring.h"
#include "features/shop/recharge/buy_diamond_mgr.h"
#include "features/shop/recharge/hero_price.h"
#include "features/shop/recharge/level_recharge_bag_mgr.h"
#include "features/shop/recharge/offers.h"
#include "features/shop/recharge/recharge_mgr.h"
#include "features/shop/recharge/recharge_tiers.h"
#include "features/shop/recharge/vip_mgr.h"
#include "foundation/time_mgr.h"
#include "lobby/ui_lobby_event.h"
#include "net/protocol/statistics.h"
#include "services/third_mgr.h"
#include "tables/paid_offers.h"
#include "tables/shop.h"

namespace {

struct Recharging : Adventuring {
  // Runs before the login, so the tests start without tickets; those that need some set them
  // before they enter.
  Recharging() { servers.Do("account.role.ticket = 0"); }

  static int32_t Stat(uint32_t type) { return Player().GetDBStaticValue(type); }
  // Asks for the dot's own switch, whatever its parents do, so it can be read while its page isn't
  // shown.
  static bool Dot(const Live<Object>& dot) { return dot->IsActiveSelf(); }
  // Shows the lobby again, which updates its offers.
  void Return() {
    UI_LobbyEvent::Instance()->ShowLobby(true, false);
    Frame();
  }
};

TEST_F(Recharging, TicketsBecomeDiamondsAndTheLaddersPay) {
  ASSERT_TRUE(Go({"VIP", "Recharge"}));
  const auto& dot = BuyDiamondMgr::Instance()->rootCanvas->WelfareRedPoint;
  TakePictures("recharge_diamonds");
  ASSERT_TRUE(Push("600 diamonds the first time"));
  EXPECT_EQ(BoxText(), "Do you want to get more tickets?");
  ASSERT_TRUE(Push("m_GoCancel"));
  EXPECT_FALSE(Dot(dot));

  ASSERT_TRUE(Then({"Tickets", "68 tickets"}));
  EXPECT_EQ(HintText(), "68 tickets received.");
  EXPECT_EQ(Role().ticket, 68u);
  EXPECT_TRUE(Dot(dot));
  TakePictures("recharge_tickets");
  const auto diamonds = Role().diamond;
  ASSERT_TRUE(Then({"Diamonds", "600 diamonds the first time"}));
  EXPECT_EQ(BoxText(),
            "Do you want to pay with tickets for the pack of 300 diamonds? Any bonus that it shows comes on top.");
  ASSERT_TRUE(Confirm());
  // The first pack of 300 counts double and the second doesn't: 600 + 300 = 900. Each costs 30
  // tickets, so 68 - 60 = 8 remain.
  EXPECT_EQ(Role().diamond, diamonds + 600);
  ASSERT_TRUE(Push("300 diamonds") && Confirm()) << "twice as much only once";
  EXPECT_EQ(Role().diamond, diamonds + 900);
  EXPECT_EQ(Role().ticket, 8u);

  ASSERT_TRUE(Push("Rewards"));
  TakePictures("recharge_rewards");
  const auto gold = Role().gold;
  ASSERT_TRUE(Then({"Claim", "Claim"}));
  EXPECT_EQ(Role().gold, gold + 70000);
  // This dot goes with the claims of the rewards page: it is out although the season page still
  // has two.
  EXPECT_FALSE(Dot(dot));
  EXPECT_FALSE(Pressable("Claim"));
  ASSERT_TRUE(Then({"Season", "Claim", "Claim"}));
  EXPECT_EQ(Role().gold, gold + 100000);
  EXPECT_FALSE(Pressable("Claim"));
  TakePictures("recharge_season");
  EXPECT_TRUE(AllIsWell());
}

TEST_F(Recharging, TheShopSellsTicketsAndItsDotsGoWithTheLastClaim) {
  ASSERT_TRUE(Go({"Shop", "Gifts"}));
  const auto& lobby_dot = UI_LobbyEvent::Instance()->shopHint;
  EXPECT_TRUE(Dot(lobby_dot)) << "the gift of the day";
  ASSERT_TRUE(Then({"Open", "Take it"}));
  TakePictures("shop_gifts");
  ASSERT_TRUE(Push("addBtnObj")) << "beside the tickets";
  ASSERT_TRUE(Push("328 tickets"));
  TakePictures("shop_tickets");
  // The first purchase pays 680 twice, which is 1360; afterwards the same pack is shown with 40
  // more.
  ASSERT_TRUE(Then({"Diamonds", "1360 diamonds the first time"}) && Confirm());
  EXPECT_TRUE(Sees("680 diamonds") && Sees("40 more"));
  TakePictures("shop_diamonds");
  for (const char* page : {"Rewards", "Season"}) {
    // Claims until nothing is left on the page, since the lobby's dot is expected to go out only
    // with the last claim.
    ASSERT_TRUE(Push(page));
    while (Pressable("Claim")) ASSERT_TRUE(Push("Claim"));
  }
  TakePictures("shop_season");
  ASSERT_TRUE(Then({"Gifts", "Small Travel Bag", "x1"}));
  EXPECT_TRUE(Sees("0 of 1 left today"));
  Press(Key::Escape);
  EXPECT_FALSE(Dot(lobby_dot));
  EXPECT_TRUE(AllIsWell());
  Command("skip 1 day");
  Return();
  EXPECT_TRUE(Dot(lobby_dot)) << "a new day";
}

TEST_F(Recharging, TiersTellWhatIsLeftAndWaitForTheirTarget) {
  // Ten points make a ticket, and the figures are rounded down: 1995 points are 199 tickets, and
  // the 5 points missing to 2000 read as 0 to go. The 1 in TotalRechargeAward marks the first
  // step, 6 tickets, as claimed.
  servers.Do("set_stat('TotalRecharge', 1995) set_stat('TotalRechargeAward', 1) set_stat('TimeRechargeAward', 1)");
  ASSERT_TRUE(Go({"VIP", "Recharge", "Rewards"}));
  EXPECT_TRUE(Sees("Bought so far: 199"));
  EXPECT_TRUE(Sees("0 to go")) << "of the 200 tickets of step 3";
  const auto& tiers = BuyDiamondMgr::Instance()->rootCanvas->pages->RebateLists;
  EXPECT_EQ(tiers.front()->titleText->text(), "50 tickets");
  EXPECT_EQ(tiers.back()->titleText->text(), "6 tickets") << "claimed ones stand last";
  ASSERT_TRUE(Push("Season"));
  EXPECT_TRUE(Sees("297 days and 13 hours left"));
  EXPECT_FALSE(Sees("to go"));
  // At the later date the season page counts in points: 3000 - 1995 = 1005 to go.
  Command("clock 2028-01-01 00:00");
  ASSERT_TRUE(Then({"Rewards", "Season"}));
  EXPECT_TRUE(Sees("Tickets bought so far: 199 (10 points each)") && Sees("3000 points") && Sees("1005 to go"));
}

// The store keeps a paid order until the game server has taken it.
TEST_F(Recharging, APaidOrderIsCreditedOnceHoweverTheLineBehaves) {
  ASSERT_TRUE(Go({"VIP", "Recharge", "Tickets"}));
  const char* const cut_when[] = {"silence(true)", "delay(2)"};  // before the server has heard of it, and after
  for (const char* when : cut_when) {
    // In both rounds the store has the order while the client has no answer from the server. The
    // next login hands the order over, and the sums of 30 and then 60 show that it is credited,
    // and just once.
    Command(when);
    Click(*Pressable("30 tickets"));
    world.Run(1);
    Command("silence(false) cut()");
    ASSERT_TRUE(LogInAgain());
    // This compares pointers, not text, which works because when is copied from that very array.
    EXPECT_EQ(Role().ticket, when == cut_when[0] ? 30u : 60u) << when;
    ASSERT_TRUE(Then({"VIP", "Recharge", "Tickets"}));
  }
  EXPECT_EQ(Command("#books('payments').open"), "0");

  // An order with a false receipt is put into the store's books, and Init_IAP takes up open
  // orders. The server's refusal must close the order too, or it would come back whenever open
  // orders are taken up.
  Command("books('payments').open = { { signature = 'forged', product = 77 } }");
  ThirdMgr::Instance()->Init_IAP();
  Settle();
  EXPECT_EQ(HintText(), "The server doesn't accept the store's receipt: 1");
  EXPECT_EQ(Command("#books('payments').open"), "0");
  EXPECT_EQ(Role().ticket, 60u);
  Player().m_bNoRecharge = true;
  ASSERT_TRUE(Push("6 tickets"));
  EXPECT_EQ(BoxText(), "Recharging is closed at the moment.");
}

TEST_F(Recharging, AnOrderWhoseLineBrokeIsCreditedWhereThePlayerGoesOn) {
  int receipts = 0;
  servers.on_request = [&](const std::string& name, const Protocol::Message*) {
    receipts += name == "AppleReceiptVerifyReq";
  };
  ASSERT_TRUE(Go({"VIP", "Recharge", "Tickets"}));
  // The first receipt meets a handler that puts the real one back and cuts the line, so it is lost
  // unprocessed. After the confirmation the order is handed over again: two receipts, but one
  // credit of 30.
  servers.Do(
      "local real = AppleReceiptVerifyReq function AppleReceiptVerifyReq() AppleReceiptVerifyReq = real cut() end");
  Click(*Pressable("30 tickets"));
  ASSERT_TRUE(Reach([this] { return !BoxText().empty(); }) && Confirm());
  EXPECT_EQ(Role().ticket, 30u);
  EXPECT_EQ(receipts, 2);

  // This handler holds a receipt for 3 seconds. Init_IAP runs after the first of them, while the
  // order is still pending, and must not send it again; the 5 seconds that follow let the answer
  // arrive.
  servers.Do(
      "local real = AppleReceiptVerifyReq function AppleReceiptVerifyReq(r) after(3, function() real(r) end) end");
  Click(*Pressable("30 tickets"));
  world.Run(1);
  ThirdMgr::Instance()->Init_IAP();  // as the next lobby does
  world.Run(5);
  EXPECT_EQ(Role().ticket, 60u);
  EXPECT_EQ(receipts, 3) << "an order that is being looked at isn't handed over again";
  // The callback refers to the local counter, so it must be gone before the test returns.
  servers.on_request = nullptr;
}

TEST_F(Recharging, AVipLevelComesWithTheNextLoginAndBringsItsGift) {
  // Half of the 60 points for VIP 1, and 100 diamonds: too few for the second level's gift at 120,
  // enough for the first's at 60.
  servers.Do("set_stat('VipExp', 30) account.role.diamond = 100");
  ASSERT_TRUE(Go({"VIP"}));
  const VipCanvas& page = *VipMgr::Instance()->rootCanvas;
  EXPECT_TRUE(Sees("30 more points to VIP 1") && Sees("30/60"));
  EXPECT_TRUE(page.sliderLightObj->IsActive());
  ASSERT_TRUE(Push("buyBtn"));
  EXPECT_EQ(HintText(), "Your VIP level is too low.");
  Command("recharge 2");
  // The level rises at the login, so for now the points are complete while the level is still 0.
  EXPECT_EQ(Role().vipLv, 0u);
  ASSERT_TRUE(Push("rightBtnObj") && Push("leftBtnObj"));
  EXPECT_TRUE(Sees("0 more points to VIP 1"));
  EXPECT_FALSE(page.sliderLightObj->IsActive());

  ASSERT_TRUE(LogInAgain() && Push("VIP"));
  EXPECT_EQ(Role().vipLv, 2u);
  // Fetched anew, since page belongs to the canvas from before the login.
  EXPECT_FALSE(VipMgr::Instance()->rootCanvas->expSlider->object()->IsActive());
  ASSERT_TRUE(Push("buyBtn"));
  EXPECT_EQ(BoxText(), "You can get more in the shop.") << "120 diamonds";
  ASSERT_TRUE(Confirm() && Push("leftBtnObj") && Push("buyBtn"));
  // The gift of level 1 costs 60 diamonds and contains 50, which leaves 90 of the 100.
  EXPECT_EQ(Role().diamond, 100u - 60 + 50);
  EXPECT_FALSE(Pressable("buyBtn"));
  TakePictures("vip");
  // Eleven turns lead from page 1 to page 12, the last, where the button to the right is gone.
  for (int turn = 0; turn < 11; ++turn) ASSERT_TRUE(Push("rightBtnObj"));
  EXPECT_TRUE(Sees("V12"));
  EXPECT_FALSE(Pressable("rightBtnObj"));
  EXPECT_TRUE(AllIsWell());
}

TEST_F(Recharging, TheFirstGiftIsAHeroByChoice) {
  ASSERT_TRUE(Go({"First gift", "What else is in it"}));
  TakePictures("first_award");
  // The window's button follows the progress: get tickets, get diamonds, choose a hero. The 6
  // tickets bought here pay for the diamonds of the second stage.
  ASSERT_TRUE(Then({"Get tickets", "6 tickets", "btnBack"}));
  EXPECT_TRUE(Pressable("Claim")) << "the open screen hears of the recharge";
  ASSERT_TRUE(Push("backdrop")) << "a press beside the window closes it";
  EXPECT_FALSE(RechargeMgr::Instance()->_canvas);
  ASSERT_TRUE(Then({"Get diamonds", "120 diamonds the first time", "m_GoConfirm", "btnBack"}));
  Press(Key::Escape);
  ASSERT_TRUE(Push("First gift") && Pressable("Choose a hero"));
  ASSERT_TRUE(Then({"What else is in it", "Claim"}));
  TakePictures("first_hero");
  const uint32_t fragments = Player().GetItemCount(6012), gold = Role().gold;
  ASSERT_TRUE(Push("heroToggleList", 2));
  ASSERT_TRUE(Push("Claim"));
  EXPECT_EQ(Player().GetItemCount(6012), fragments + 20);
  EXPECT_EQ(Role().gold, gold + 50000);
  // The gift can be claimed once: the second press ends in the hint with error 3, and the offer
  // then leaves the lobby.
  ASSERT_TRUE(Push("Claim"));
  EXPECT_EQ(HintText(), "FirstCharge  3");
  Press(Key::Escape);
  Press(Key::Escape);
  EXPECT_FALSE(Pressable("First gift"));
  // Another answer arrives when the window is already closed, so its handler has to manage without
  // a canvas.
  Command("send('FirstChargeAwardRes', { addHero = { opType = 'Create', heroInfo = { account.heros[1] } } })");
  EXPECT_TRUE(AllIsWell());
}

TEST_F(Recharging, TheFirstGiftIsForThoseWhoPayWithTicketsTheyHadToo) {
  // These tickets are there from the start, so no ticket purchase comes before the diamonds;
  // spending them has to open the gift by itself.
  servers.Do("account.role.ticket = 20");
  ASSERT_TRUE(Go({"First gift", "Get diamonds", "120 diamonds the first time", "m_GoConfirm", "btnBack"}));
  Press(Key::Escape);
  ASSERT_TRUE(Then({"First gift", "Choose a hero", "heroToggleList"}));
  const int64_t gold = Role().gold;
  ASSERT_TRUE(Push("Claim"));
  EXPECT_EQ(Role().gold, gold + 50000) << HintText();
}

TEST_F(Recharging, OffersNeedTheirConditionsAndLeaveTheLobbyOnceBought) {
  using List = List<uint32_t>;
  const auto pushed = PushGiftMgr::CheckRequest, of_the_day = TimeLimitGiftMgr::CheckRequest;
  // The list holds the lowest and the highest value, both included: 5 and 7 pass, 4 and 8 don't. A
  // list with one value shuts the pushed offer but doesn't limit that of the day.
  EXPECT_TRUE(pushed(List{5, 7}, 5) && pushed(List{5, 7}, 7) && of_the_day(List{5, 7}, 7));
  EXPECT_FALSE(pushed(List{5, 7}, 8) || of_the_day(List{5, 7}, 4) || pushed(List{5}, 5));
  EXPECT_TRUE(of_the_day(List{5}, 6)) << "switched off";

  // The pushed offer takes 12 tickets and adds 120 diamonds, 501 to 621. That of the day takes 6
  // more, which leaves 2 of the 20.
  servers.Do("account.role.ticket = 20 account.role.diamond = 501");
  ASSERT_TRUE(EnterLobby());
  ASSERT_TRUE(Pressable("Offer")) << "the level is enough";
  ASSERT_TRUE(Then({"Offer"}));
  TakePictures("offer_pushed");
  ASSERT_TRUE(Push("x12"));
  EXPECT_EQ(Role().diamond, 621u);
  EXPECT_FALSE(Pressable("Offer"));

  ASSERT_TRUE(Then({"timeLimitGiftRemind", "What is in it"}));
  TakePictures("offer_of_the_day");
  Press(Key::Escape);
  ASSERT_TRUE(Push("x6"));
  Frame();
  EXPECT_FALSE(TimeLimitGiftMgr::Instance()->rootCanvas);
  EXPECT_FALSE(Pressable("timeLimitGiftRemind"));
  EXPECT_EQ(Role().ticket, 2u);
  Return();
  EXPECT_FALSE(Pressable("timeLimitGiftRemind") || Pressable("Offer"));
  EXPECT_TRUE(AllIsWell());

  // A minute of this day remains, and 50 + 12 seconds run past its end. The window must then close
  // by itself, although a purchase has just been tried and the box for more tickets came up.
  Command("clock 2027-03-10 23:59");
  Return();
  ASSERT_TRUE(Push("timeLimitGiftRemind"));
  world.Run(50);
  EXPECT_TRUE(Sees("00:00:0"));
  ASSERT_TRUE(Push("x6"));
  EXPECT_EQ(BoxText(), "Do you want to get more tickets?");
  world.Run(12);
  EXPECT_FALSE(TimeLimitGiftMgr::Instance()->rootCanvas) << "midnight";
  EXPECT_TRUE(Sees("23:59:")) << "the offer of the new day";
  // With the clock set back, the time left has to be worked out again: just under twelve hours
  // from noon to midnight.
  Command("clock 2027-03-10 12:00");
  world.Run(1);
  EXPECT_TRUE(Sees("11:59:")) << "it was no new day after all";
}

TEST_F(Recharging, AMonthCardPaysEachDayWhileItRuns) {
  // The cards at 30 and 45 use up the 75 tickets, so the one at 18 must lead to the offer of more.
  servers.Do("account.role.ticket = 75");
  ASSERT_TRUE(Go({"Shop", "Monthly Cards"}));
  TakePictures("cards");
  const auto diamonds = Role().diamond;
  ASSERT_TRUE(Push("x30") && Confirm());
  EXPECT_EQ(Role().diamond, diamonds + 300);
  EXPECT_TRUE(Sees("Days left:") && Sees("30"));
  ASSERT_TRUE(Push("Claim today's award"));
  // 300 diamonds came with the purchase and the day's claim adds 100, so the sum is 400 above the
  // first figure.
  EXPECT_EQ(Role().diamond, diamonds + 400);
  EXPECT_FALSE(Pressable("Claim today's award"));
  TakePictures("cards_claimed");
  ASSERT_TRUE(Push("Training Card") && Push("x45") && Confirm());
  TakePictures("cards_grow");
  EXPECT_TRUE(Pressable("Claim today's award"));
  ASSERT_TRUE(Push("Fortnight Card") && Push("x18") && Confirm());
  EXPECT_EQ(BoxText(), "Do you want to get more tickets?");
  ASSERT_TRUE(Push("m_GoCancel"));
  ASSERT_TRUE(Push("Rules"));
  Press(Key::Escape);
  EXPECT_TRUE(AllIsWell());

  Command("skip 1 day");
  ASSERT_TRUE(Push("Monthly Card"));
  EXPECT_TRUE(Push("Claim today's award")) << "the new day opens it";
  // Together with the day skipped before, 30 days have passed and the card is over. Going to
  // another card and back draws the page again.
  Command("skip 29 days");
  ASSERT_TRUE(Push("Training Card") && Push("Monthly Card"));
  EXPECT_TRUE(Pressable("x30")) << "it has run out";
}

TEST_F(Recharging, ALevelBringsABagForADayThatIsPaidWithABill) {
  servers.Do("set_stat('LevelBagType2BuyInfo', 2)");
  ASSERT_TRUE(EnterLobby());
  // The first round buys a bag of gold that is there from the login on; reaching level 10 brings
  // the second, with stamina.
  for (bool is_gold : {true, false}) {
    if (!is_gold) servers.Do("emit('level up', 10)");
    world.Run(1);
    EXPECT_TRUE(Sees("23:59:"));
    ASSERT_TRUE(Push("levelBagBtnObj"));
    TakePictures("level_bag");
    const auto gold = Role().gold;
    const auto stamina = Role().stamina;
    ASSERT_TRUE(Push("buyBtn"));

    ASSERT_TRUE(Then({is_gold ? "WeChat Pay" : "Alipay"}));
    TakePictures("level_bag_paid");
    // Just one of the two grows in a round, by 100000 gold or 120 stamina, so one sum serves for
    // both.
    EXPECT_EQ(Role().gold + Role().stamina, gold + stamina + (is_gold ? 100000 : 120));
    EXPECT_EQ(bool(Push("OK")), is_gold) << "stamina is told by a hint";
    EXPECT_EQ(bool(Pressable("buyBtn")), !is_gold) << "the second bag has another offer";
    EXPECT_TRUE(AllIsWell());
    Press(Key::Escape);
    EXPECT_EQ(bool(Pressable("levelBagBtnObj")), !is_gold);
  }
  Command("skip 1 day");
  EXPECT_FALSE(Pressable("levelBagBtnObj"));
  RechargeRequests::RechargeBillReq(999, 1);
  Settle();
  EXPECT_EQ(HintText(), "RechargeBillRes Error 1");
}

TEST_F(Recharging, ADoubleClickPaysOneBill) {
  ASSERT_TRUE(Go({"Starter", "¥1"}));
  // Taken before the first click, because the button may be gone by the second. The server's count
  // of purchases tells whether that one paid again.
  const Vector2 way_to_pay = MiddleOf(*Pressable("Alipay"));
  Click(way_to_pay);
  Click(way_to_pay);
  Settle();
  EXPECT_EQ(Stat(Protocol::OneRmbBuyTimes), 1);
}

TEST_F(Recharging, ALevelBagStaysOpenWhenItIsBoughtThoughAnotherFollows) {
  servers.Do("emit('level up', 10) set_stat('LevelBagType1BuyInfo', 2)");
  ASSERT_TRUE(Go({"levelBagBtnObj", "buyBtn", "Alipay"}));
  // The window must go on showing the bag just bought, now without its button, instead of turning
  // to the next one.
  EXPECT_TRUE(Sees("Stamina for the road ahead"));
  EXPECT_FALSE(Pressable("buyBtn"));
}

TEST_F(Recharging, APriceTagIsRedForWhoHoldsTooLittle) {
  ASSERT_TRUE(EnterLobby());
  UI_HeroPrice& tag = *Object::Make("tag")->Add<UI_HeroPrice>();
  tag.costText = Object::Make("cost", tag.object())->Add<Text>();
  tag.diamondObj = Object::Make("diamond", tag.object());
  tag.goldObj = Object::Make("gold", tag.object());
  ShopStaticData hero;
  hero.m_uiCurrencyCommon = 1;
  const Color enough{1, 238 / 255.0f, 77 / 255.0f, 1}, too_little{1, 0, 0, 1};
  // Holding exactly the price is enough; one diamond too few turns the figure red.
  for (uint32_t missing : {0, 1}) {
    hero.m_uiPrice1 = uint32_t(Role().diamond) + missing;
    tag.Init(hero);
    EXPECT_EQ(tag.costText->color(), missing ? too_little : enough);
  }
  EXPECT_TRUE(tag.diamondObj->IsActiveSelf() && !tag.goldObj->IsActiveSelf());
  // The tag is still red from the last round of the loop. For currency 4 Init writes the new price
  // and leaves the colour as it was.
  hero.m_uiCurrencyCommon = 4;
  hero.m_uiPrice1 = 5;
  tag.Init(hero);
  EXPECT_EQ(tag.costText->text(), "5");
  EXPECT_EQ(tag.costText->color(), too_little) << "other currencies change nothing but the figure";
}

TEST_F(Recharging, PatronsAreThankedStepByStep) {
  // 100 is enough for two steps, which give 150 diamonds together.
  servers.Do("set_stat('Activity_Ticket_Rechage', 100)");
  ASSERT_TRUE(Go({"Activities", "Limited time", "Thanks to Patrons", "normalBtn1"}));
  TakePictures("patrons");
  const auto diamonds = Role().diamond;
  ASSERT_TRUE(Then({"Claim", "Claim"}));
  EXPECT_EQ(Role().diamond, diamonds + 150);
  EXPECT_FALSE(Pressable("Claim"));
  EXPECT_TRUE(AllIsWell());
}

}  // namespace
