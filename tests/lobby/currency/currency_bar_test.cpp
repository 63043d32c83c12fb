/*
 * Checks the bar that shows the player's currencies, both the lobby's own and bars made from a
 * template with chosen states. Amounts change in the account, by a server message or a direct
 * call, and GameCommonMgr passes the change to the bars in its unitList, to their listeners and to
 * the task screen. Bars can be bound to other currencies while open, and then the same widgets are
 * used again. The mark for mail with gifts sits on the same bar and is updated through the same
 * manager.
 */
#include "account/account_data.h"
#include "engine/format.h"
#include "engine/template.h"
#include "features/pvp/challenge/challenge_battle_mgr.h"
#include "features/shop/shop_mgr.h"
#include "features/tasks/task_mgr.h"
#include "features/tutorial/tutorial_mgr.h"
#include "lobby/currency/game_common_mgr.h"
#include "lobby/currency/game_common_unit.h"
#include "playing.h"
#include "tables/challenges.h"

namespace {

using State = CommmonCurrencyState;
using Type = CommonCurrencyType;

struct CurrencyBar : Playing {
  void SetUp() override { ASSERT_TRUE(EnterLobby()); }

  // The states are written as template attributes, such as currencyState1='Gold'. The reference
  // returned belongs to the new screen and ends with it. UpdateData() fills in the amounts before
  // a test reads them.
  GameCommonUnit& Open(const std::string& states) {
    const std::string bar = "<currencies " + states + R"(><button click="OnMailClick" text="Mail">
                                                            <dot name="m_MailTipIcon"/></button></currencies>)";
    Object* screen = Template::Parse("<screen order='500'><backdrop/>" + bar + "</screen>", "Bar.xml")->Make();
    GameCommonUnit& unit = *screen->FirstBelow<GameCommonUnit>();
    unit.UpdateData();
    return unit;
  }
  // Reads the widgets in the order of currencyItemList, which can differ from their order on the
  // screen. Hidden widgets are skipped.
  static std::string Counts(const GameCommonUnit& bar) {
    std::string counts;
    for (const auto& widget : bar.currencyItemList)
      if (widget->object()->IsActive()) counts += (counts.empty() ? "" : " ") + widget->countText->text();
    return counts;
  }
  // The message is the argument list of the server's Lua function send: a name in quotes, then a
  // table. The half second lets the client receive it.
  void Send(const std::string& message) {
    servers.Do("send(" + message + ")");
    world.Run(0.5f);
  }
  // Hands the item straight to the client's account, so the server knows nothing of it.
  void Give(uint32_t item, uint32_t count) {
    auto given = New<Protocol::OperateItem>();
    given->opType = Protocol::OperateType::Create;
    given->items = {New<Protocol::DBItemInfo>()};
    given->items[0]->itemId = item;
    given->items[0]->itemNum = count;
    AccountData::Instance()->ItemOperate(given);
  }
};

TEST_F(CurrencyBar, OfTheLobbyFollowsWhatTheServerTells) {
  const GameCommonUnit& bar = *Visible<GameCommonUnit>();
  const AccountData& player = *AccountData::Instance();
  const std::string most = std::to_string(player.maxStamina);
  EXPECT_EQ(Counts(bar), Format("{0}/{1} 50000 3000", player.RoleInfo->stamina, most));
  EXPECT_EQ(bar.currencyItemList[1]->nameText->text(), "Gold");
  TakePictures("bar");
  Send("'StaminaUpdateNotify', { stamina = 7 }");
  // Each gain still fits into 32 bits, but the sum doesn't: 50000 + 2 x 4000000000 = 8000050000.
  AccountData::Instance()->ResOperate(Protocol::Type_Gold, 4'000'000'000, true);
  AccountData::Instance()->ResOperate(Protocol::Type_Gold, 4'000'000'000, true);
  EXPECT_EQ(Counts(bar), "7/" + most + " 8000050000 3000");
  EXPECT_EQ(Complaints(), "");
}

TEST_F(CurrencyBar, ShowsStatisticsItemsAndEventAmountsWithTheirCaps) {
  // The season supplies the cap of the challenge tickets, the 8 in 5/8. The two tickets given
  // below make it 7/8.
  const ChallengeInfoStaticData season{.m_uMaxChallengeItemNum = 8};
  ChallengeBattleMgr::Instance()->curInfoData = &season;
  auto& bar = Open("currencyState1='TowerTicket' currencyState2='ChallengeTicket' currencyState3='ActivityCoin'");
  EXPECT_EQ(Counts(bar), "5/5 5/8 10/10");
  Send("'StatisticsUpdateNotify', { st = { type = 66, value = 3 } }");
  Send("'ActivityStaminaUpNotify', { stamina = 4 }");
  Give(529, 2);
  EXPECT_EQ(Counts(bar), "3/5 7/8 4/10");
  EXPECT_FALSE(bar.currencyItemList[0]->addBtnObj->IsActive());
  EXPECT_TRUE(bar.currencyItemList[1]->addBtnObj->IsActive());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(CurrencyBar, EndsWithGoldAndDiamondsInWhateverOrderTheyAreNamed) {
  auto& bar = Open("currencyState1='Diamond' currencyState2='Gold' currencyState3='ActivityCoin'");
  auto places = [&] {
    List<size_t> places;
    // The sibling index is the place on the screen. Diamond, Gold and ActivityCoin give 2, 1, 0:
    // the widgets keep their places in the list, while gold moves to the last place but one and
    // diamonds to the last.
    for (const auto& widget : bar.currencyItemList) places.push_back(widget->object()->SiblingIndex());
    return places;
  };
  EXPECT_EQ(places(), (List<size_t>{2, 1, 0}));
  bar.FliterCurrencyDisplay({State::Ticket, State::Diamond, State::Gold});
  EXPECT_EQ(places(), (List<size_t>{0, 2, 1}));
}

TEST_F(CurrencyBar, OnlyChangesOfItsAmountsReachListenersAndTheTasks) {
  TaskMgr& tasks = *TaskMgr::Instance();
  tasks.ShowPanel(eTaskType::Daily);
  // Serves as a probe: redrawing the tasks sets the index to -1, and reading it through
  // were_tasks_redrawn() puts it back to 0.
  tasks.getAwardIndex = 0;
  auto were_tasks_redrawn = [&] { return std::exchange(tasks.getAwardIndex, 0) == -1; };
  auto& bar = Open("currencyState1='Gold'");
  int heard = 0;
  // Adding a listener twice for the same owner must not make it hear twice, since heard is
  // compared with is_told, which counts as 0 or 1.
  for (int twice = 0; twice < 2; ++twice) bar.AddListener(&bar, [&] { ++heard; });
  GameCommonMgr& amounts = *GameCommonMgr::Instance();
  for (auto [type, id, is_told] : {std::tuple{Type::Item, 72u, false},
                                   {Type::Item, 2, false},
                                   {Type::Statistics, 67, false},
                                   {Type::All, 2, false},
                                   {Type::Currency, 4, true},
                                   {Type::Item, 999, true},
                                   {Type::Stamina, 9, true}}) {
    amounts.UpdateCurrencyData(type, id, 1u);
    EXPECT_EQ(std::exchange(heard, 0), is_told) << id;
    EXPECT_EQ(were_tasks_redrawn(), is_told) << id;
  }
  // The 1 passed with each update isn't what is shown. The bar and staminaCount take their amounts
  // from the account.
  EXPECT_EQ(Counts(bar), "50000");
  EXPECT_EQ(amounts.staminaCount, AccountData::Instance()->RoleInfo->stamina);

  // While this is set, listeners still hear of a change, but the task screen isn't redrawn.
  tasks.isGetAwardRes = true;
  amounts.UpdateCurrencyData(Type::Item, 0, int64_t(1));
  EXPECT_EQ(heard, 1);
  EXPECT_FALSE(were_tasks_redrawn());

  // A destroyed bar must be gone from the list after the next update that goes over the bars.
  const size_t bars = amounts.unitList.size();
  Destroy(bar.object());
  amounts.UpdateMailTip();
  EXPECT_EQ(amounts.unitList.size(), bars - 1);
}

TEST_F(CurrencyBar, IsBoundAnewByTabsAndByItems) {
  const ShopMgr& shop = *ShopMgr::Instance();
  auto& bar = Open("currencyState1='Gold' currencyState2='Diamond'");
  // Held across the new bindings below to show that the widget itself stays and only its currency
  // changes.
  GameCommonCurrencyItem& second = *bar.currencyItemList[1];
  // The same two currencies in reverse leave each widget with what it had: gold in the first,
  // diamonds in the second.
  bar.FliterCurrencyDisplay({State::Diamond, State::Gold});
  EXPECT_EQ(Counts(bar), "50000 3000");
  EXPECT_TRUE(second.ZuanShiEffect->IsActive());
  Click(*second.addBtnObj);
  EXPECT_EQ(std::pair(shop.preShopType, shop.preSubTogIndex), std::pair(eShopToggleType::Recharge, 1));
  ShopMgr::Instance()->Show(false);
  // A third widget appears although the bar was opened with two. The second one now stands for
  // tickets, so it loses the diamond effect and its plus leads to another page of the recharge.
  bar.FliterCurrencyDisplay({State::Dust, State::Ticket, State::Gold});
  EXPECT_EQ(Counts(bar), "1000 100 50000");
  EXPECT_FALSE(second.ZuanShiEffect->IsActive());
  Click(*second.addBtnObj);
  EXPECT_EQ(std::pair(shop.preShopType, shop.preSubTogIndex), std::pair(eShopToggleType::Recharge, 0));

  std::string taps;
  Give(1154, 6);
  // Of two callbacks for the same item the first one stays, and it is called once. The 1 it gets
  // equals the widget's index in the list.
  second.Init(1154, [&](int32_t place) { taps += "first " + std::to_string(place); });
  second.Init(1154, [&](int32_t) { taps += "second"; });
  Click(*second.countText);
  EXPECT_EQ(taps, "first 1");
  EXPECT_EQ(Counts(bar), "1000 6 50000");

  // Widgets without a state are hidden, so two of the three counts vanish.
  bar.FliterCurrencyDisplay({State::Diamond});
  EXPECT_EQ(Counts(bar), "3000");
}

TEST_F(CurrencyBar, MarksMailWithGiftsOutsideTheTutorial) {
  TutorialMgr& tutorials = *TutorialMgr::Instance();
  tutorials.skipTutorial = false;
  tutorials.curTutorialStep = eTutorialStep::ShopSummon;
  auto& bar = Open("");
  AccountData& player = *AccountData::Instance();
  for (auto [gifts, in_tutorial, is_marked] : {std::tuple{1, false, true}, {1, true, false}, {0, false, false}}) {
    tutorials.isOnNormalTutorial = in_tutorial;
    player.systemItemMailCount = 0;
    player.seasonItemMailCount = gifts;
    // Nothing else here asks the bar to refresh, so this call is what makes the mark follow the
    // mail counts. They are set by hand just before it.
    player.SortMails();
    EXPECT_EQ(bar.m_MailTipIcon->IsActive(), is_marked);
  }
}

}  // namespace
