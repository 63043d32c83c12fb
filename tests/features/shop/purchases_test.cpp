// Every kind of purchase with the game's currencies: whatever happens between the press and the answer, the player
// is charged at most once, and has what was paid for.
#include "account/account_data.h"
#include "dispatch/requests/task_requests.h"
#include "features/shop/buy_button.h"
#include "features/shop/shop_mgr.h"
#include "features/shop/stock_show.h"
#include "features/shop/summon/shop_summon_mgr.h"
#include "lobby/ui_lobby_event.h"
#include "playing.h"
#include "ui/loading_canvas_mgr.h"

namespace {

struct Purchase {
  const char* name;
  // Without its ending: "Req" is added to count or delay the request, "Res" to refuse its answer.
  const char* request;
  std::vector<const char*> way;  // labels; "goods" is the first thing that can be bought, "buy" the button of its panel
  const char* before = "";       // lets the server sell it again
};
std::ostream& operator<<(std::ostream& out, const Purchase& purchase) { return out << purchase.name; }

const Purchase kPurchases[] = {
    {"CardDraw", "BuyGoods", {"Shop", "Draw 1", "m_GoConfirm"}},
    {"CardPack", "BuyGoods", {"Shop", "Card packs", "goods", "Buy"}},
    {"ServersGoods", "BuyGoods", {"Shop", "Exchange", "goods", "buy"}},
    {"GoodsForAnItem", "BuyGoods", {"Shop", "Exchange", "Honour", "goods", "buy"}},
    {"GoodsForDust", "BuyGoods", {"Shop", "Exchange", "Awakening", "Skill notes", "buy"}},
    {"NewGoods", "RefreshGoodsInfo", {"Shop", "Exchange", "Honour", "New goods", "OK"}},
    {"Costume", "BuyGoods", {"Shop", "Costumes", "goods", "buy"}},
    {"GiftBag", "BuyRechargeGoods", {"Shop", "Gifts", "goods", "buy"}},
    {"Tickets", "BuyGoods", {"Summons", "currencyItem1/addBtnObj", "plus", "buy"}},
    {"Calls", "HeroGachaRarity", {"Summons", "Call 10"}},
    {"SpecialCall", "GetLotteryAward", {"Summons", "Events", "Eclipse Call", "Call"}},
    {"GuestsCall", "LotteryEx", {"Summons", "Guest", "Call"}},
    {"NewcomersCall", "LotterySp", {"Summons", "Newcomers", "Call"}},
    {"CostumeCall", "LotterySkin", {"Summons", "Costumes", "m_btnGetLotteryButton"}},
    {"Diamonds", "BuyRechargeGoods", {"VIP", "Recharge", "dimondItemList", "m_GoConfirm"}},
    {"MonthCard",
     "BuyRechargeGoods",
     {"Shop", "Monthly Cards", "btn_Buy", "m_GoConfirm"},
     "set_stat('MonthCardEndTime', 0)"},
    {"GrowthFund",
     "BuyRechargeGoods",
     {"Activities", "Growing up", "Growth Fund", "buyfund_btn", "m_GoConfirm"},
     "set_stat('GrowFundFlag', 0)"},
    {"PushedOffer", "BuyRechargeGoods", {"Offer", "buy"}, "set_stat('GiftBag_30', 0)"},
    {"OfferOfTheDay",
     "BuyRechargeGoods",
     {"timeLimitGiftRemind", "buy"},
     "set_stat('Daily_Gift_Bag8', 0) set_stat('Daily_Limited_Time_Award', 0)"},
    {"VipGift", "BuyVipBox", {"VIP", "buyBtn"}, "set_stat('VipExp', 60) set_stat('VipBoxInfo', 0)"},
};

// Runs one row of the table through four trials: a refusal, repeated presses, screens closed too
// early and a lost line. The account is stocked before the login, so that the prices can be paid,
// and requests counts how often the row's request reaches the server.
struct EveryPurchase : Playing, testing::WithParamInterface<Purchase> {
  void SetUp() override {
    servers.Do(
        "account.role.ticket = 1000 account.role.diamond = 50000 account.role.dust = 50000 "
        "give({ items = { [92] = 200, [74] = 200, [512] = 99 } })");
    servers.Do(GetParam().before);
    ASSERT_TRUE(EnterLobby());
    servers.on_request = [this](const std::string& name, const Protocol::Message*) {
      requests += name == GetParam().request + std::string("Req");
    };
  }
  // Turns a label of the way into something to press. "buy" and "goods" are looked up by
  // component, where locked goods are passed over, and other labels by what can be pressed. Null
  // means that it isn't there, which GoThere waits on.
  Object* Find(std::string_view what) {
    if (what == "buy") return Visible<BuyButton>() ? Visible<BuyButton>()->btn->object() : nullptr;
    if (what != "goods") return Pressable(what);
    for (Object* object : world.roots())
      for (UI_StockShow* row : object->AllBelow<UI_StockShow>(false))
        if (!row->isLock) return row->stockNameText->object();
    return nullptr;
  }
  // The control whose press buys. The screens of the last time are closed first.
  Object* GoThere() {
    // The order matters: the old screens are closed, the server makes the thing buyable again,
    // Settle lets the news arrive, and only then is the lobby shown from the new state.
    LoadingCanvasMgr::Instance()->DestroyAllPanel();
    ShopMgr::Instance()->Show(false);
    servers.Do(GetParam().before);
    Settle();
    UI_LobbyEvent::Instance()->ShowLobby(true, false);
    const auto& way = GetParam().way;
    // Presses the labels up to the last, which is returned unpressed. For "Shop", "Draw 1",
    // "m_GoConfirm" it presses the first two and returns the third.
    for (size_t step = 0; step + 1 < way.size(); ++step) {
      Reach([&] { return Find(way[step]) != nullptr; }, 3);
      Object* next = Find(way[step]);
      if (!next || !Push(*next)) return nullptr;
    }
    Reach([&] { return Find(way.back()) != nullptr; }, 3);
    // Counting starts here, so that requests sent on the way don't count as purchases.
    requests = 0;
    return Find(way.back());
  }

  int requests = 0;
};

TEST_P(EveryPurchase, IsChargedOnceAndDelivered) {
  Object* button = GoThere();
  ASSERT_TRUE(button);
  // A refusal must leave the client with the account that a fresh login shows, with no price taken
  // off.
  servers.Do(std::string("refuse.") + GetParam().request + "Res = 5");
  Click(*button);
  EXPECT_TRUE(MatchesFreshLogin()) << "refused";
  servers.Do("refuse = {}");

  button = GoThere();
  ASSERT_TRUE(button);
  // The place is kept instead of the button, since the button may be gone after the first press
  // while later presses still land there.
  const Vector2 place = MiddleOf(*button);
  // The request is held up for longer than the presses take. Three come at once and a fourth after
  // the answer to another request, which must not open the button early; still just one purchase
  // may go out.
  servers.Do(std::string("late.") + GetParam().request + "Req = 2");
  for (int press = 0; press < 3; ++press) Click(place);
  TaskRequests::DailyTaskInfoReq();  // its answer comes first
  world.Run(1);
  Click(place);
  EXPECT_TRUE(MatchesFreshLogin()) << "pressed again";
  EXPECT_EQ(requests, 1) << "pressed again";
  servers.Do("late = {}");

  button = GoThere();
  ASSERT_TRUE(button);
  // The answer is on its way when both screens close, so the goods must be booked without them.
  servers.Do("delay(0.5)");
  Click(*button);
  ShopMgr::Instance()->Show(false);
  ShopSummonMgr::Instance()->DestoryCanvas();
  EXPECT_TRUE(MatchesFreshLogin()) << "closed meanwhile";
  EXPECT_EQ(requests, 1) << "closed meanwhile";
  EXPECT_EQ(Complaints(), "");

  button = GoThere();
  ASSERT_TRUE(button);
  // The line is cut 0.2 into a delay of 2, when the request has gone out and its answer hasn't
  // come. Connecting again must bring the account up to date without sending the request a second
  // time.
  servers.Do("delay(2)");
  Click(*button);
  world.Run(0.2f);
  servers.Do("cut()");
  ASSERT_TRUE(Push("Confirm")) << "to connect again";
  EXPECT_TRUE(MatchesFreshLogin()) << "the line was cut";
  // The way may have ended with this purchase: the newcomers' last call takes its tab away, an offer leaves the lobby.
  EXPECT_TRUE(Pressable("btnBack") || Pressable("Adventure") ||
              std::ranges::any_of(GetParam().way, [this](auto what) { return Find(what) != nullptr; }))
      << "the screen must take presses again";
  EXPECT_EQ(requests, 1) << "the line was cut";
}

// gtest wants these names unique and made of letters and digits, which binds the names in the
// table.
INSTANTIATE_TEST_SUITE_P(Shop, EveryPurchase, testing::ValuesIn(kPurchases),
                         [](const auto& each) { return each.param.name; });

}  // namespace
