// Stamina that time brings: the countdowns, and the free stamina of certain hours.
#include "account/account_data.h"
#include "engine/template.h"
#include "features/activities/activity_rules.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "lobby/currency/free_stamina_mgr.h"
#include "lobby/currency/game_common_unit.h"
#include "lobby/currency/recover_panels.h"
#include "lobby/currency/stamina_mgr.h"
#include "net/protocol/statistics.h"
#include "playing.h"
#include "tables/stamina_claims.h"

namespace {

struct Countdowns : Playing {
  void SetUp() override { ASSERT_TRUE(EnterLobby()); }

  // Server time in seconds. A negative number gives a moment in the past, because the unsigned sum
  // wraps round to the right value.
  static uint64_t In(int seconds) { return TimeMgr::Instance()->GetCurrentServerTime() + uint64_t(seconds); }
  // Works for each of the recovery panels, as they share RecoverCanvas. Empty means that none is
  // open.
  std::string Shown() {
    auto* screen = Visible<RecoverCanvas>();
    return screen ? screen->m_nextStaminaTime->text() + ", " + screen->m_totalStaminaTime->text() : "";
  }
};

TEST_F(Countdowns, OfStaminaNeverGoBelowZero) {
  const uint32_t most = AccountData::Instance()->maxStamina;
  // A point takes five minutes. With 20 missing, the first comes in 2:10 and the other 19 take 95
  // minutes more, which makes 1:37:10. With one missing, or with more than the maximum, both times
  // are the same. A time already past gives zero for both.
  for (auto [held, seconds, shown] : {std::tuple{most - 20, 130, "Next stamina in 00:02:10, Full in 01:37:10"},
                                      {most - 1, 130, "Next stamina in 00:02:10, Full in 00:02:10"},
                                      {most + 50, 130, "Next stamina in 00:02:10, Full in 00:02:10"},
                                      {most - 20, -5, "Next stamina in 00:00:00, Full in 00:00:00"}}) {
    StaminaMgr::Instance()->StaminaUpdateNtf(held, most, In(seconds));
    StaminaRecoverPanel::Instance()->Show(true);
    EXPECT_EQ(Shown(), shown);
  }
  StaminaMgr::Instance()->StaminaUpdateNtf(most - 2, most, In(2));
  StaminaRecoverPanel::Instance()->Show(true);
  // The first point is due after two seconds, and no message about it comes from the server. The
  // total then stops at the five minutes of the second point instead of running on.
  world.Run(5);
  EXPECT_EQ(Shown(), "Next stamina in 00:00:00, Full in 00:05:00");
}

TEST_F(Countdowns, OpenFromTheBarAndFollowThePointThatArrives) {
  const uint32_t before = AccountData::Instance()->RoleInfo->stamina;
  Click(*Visible<GameCommonUnit>()->currencyItemList[0]->countText);
  TakePictures("stamina_countdown");
  // The next point is a minute overdue, so the server grants it and counts on from the time it was
  // due. That leaves 4:00 of the five minutes, and a few seconds later the display reads 3:5x.
  servers.Do("account.role.nextStaminaTime = now() - 60");
  world.Run(5);
  EXPECT_EQ(AccountData::Instance()->RoleInfo->stamina, before + 1);
  EXPECT_TRUE(Shown().starts_with("Next stamina in 00:03:5")) << Shown();
  Click(*Visible<RecoverCanvas>()->object()->FirstBelow<Button>());
  EXPECT_EQ(Shown(), "");
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Countdowns, OfKeysAndEventCoinsHaveTheirOwnPace) {
  AccountData& player = *AccountData::Instance();
  // The keys and the time of the next one both arrive as statistics, so the time has to fit the
  // same value field as a count.
  for (auto [type, value] : {std::pair{Protocol::TowerKey, 2}, {Protocol::NextTowerKeyTime, int(In(61))}}) {
    auto statistic = New<Protocol::DBStatistics>();
    statistic->type = type;
    statistic->value = value;
    player.UpdateDBStatisticsInfo(statistic);
  }
  TowerRecoverPanel::Instance()->Show(true);
  // The third key comes after 61 seconds, and two more up to the full five take half an hour each:
  // 1:01 + 1:00:00 = 1:01:01.
  EXPECT_EQ(Shown(), "00:01:01, 01:01:01");
  TakePictures("tower_countdown");
  TowerRecoverPanel::Instance()->Show(false);

  // The seventh coin comes in 9 seconds, and the three still missing from ten take an hour each.
  player.curActivityCoin = 6;
  player.nextActivityTime = In(9);
  ActivityCoinRecoverPanel::Instance()->Show(true);
  EXPECT_EQ(Shown(), "Next stamina in 00:00:09, Full in 03:00:09");
}

// The windows are 6:00 to 11:00, 12:00 to 15:00, 16:00 to 19:00 and 20:00 to 24:00.
struct FreeStamina : Playing {
  void SetUp() override {
    ASSERT_TRUE(EnterLobby());
    // Instance() has to mean the widget made here, so one that is already there must go first.
    if (!FreeStaminaMgr::IsNull()) Destroy(FreeStaminaMgr::Instance()->object());
    Template::Parse("<screen order='5'><freeStamina/></screen>", "Free.xml")->Make();
  }

  // Moves the server's clock on, and waits until the client has heard of it.
  void GoTo(int hour, int minute) {
    servers.Do(Format("clock.set('{0}:{1}')", hour, minute));
    world.Run(3.5f);
  }
  static FreeStaminaMgr& Widget() { return *FreeStaminaMgr::Instance(); }
  static std::string Tip() {
    // The tip that names a window comes first, so it wins if both should be active.
    for (Text* tip : {Widget().textTimeTip.get(), Widget().textStaminaTip.get()})
      if (tip->object()->IsActive()) return tip->text();
    return "";
  }
  static std::string TipWhenShown() {
    // Hiding and showing the widget makes it choose its tip anew. Tip() alone reads what time and
    // messages have left there.
    for (bool shown : {false, true}) Widget().object()->SetActive(shown);
    return Tip();
  }
  void Claim() {
    Click(*Widget().claimButton);
    world.Run(0.3f);
  }

  const std::string kReady = "Free stamina is ready.", kMorning = "Free stamina from 6:00 to 11:00",
                    kNoon = "Free stamina from 12:00 to 15:00", kAfternoon = "Free stamina from 16:00 to 19:00";
};

TEST_F(FreeStamina, FirstAndLastMinuteBelongToAWindow) {
  // Both ends count to the minute: 12:00 and 15:00 are inside, 11:59 and 15:01 are not. Outside,
  // the tip names the window that comes next.
  for (auto [hour, minute, tip] :
       {std::tuple{11, 59, kNoon}, {12, 0, kReady}, {15, 0, kReady}, {15, 1, kAfternoon}, {23, 59, kReady}}) {
    GoTo(hour, minute);
    EXPECT_EQ(TipWhenShown(), tip) << hour << ":" << minute;
  }
}

TEST_F(FreeStamina, IsTheGiftOfTheActivitiesSoThatNeitherTakesTheOthers) {
  // Asks the rules of the activities screen rather than the widget, so the loop below compares two
  // independent views of the same gift.
  auto is_offered = [] {
    return std::ranges::any_of(GetStaminaStaticDataSingleton::Instance()->GetDataList(),
                               [](auto gift) { return WindowOf(*gift) == StaminaWindow::Open; });
  };
  for (auto [hour, is_free] :
       {std::pair{5, false}, {6, true}, {11, false}, {12, true}, {15, false}, {16, true}, {19, false}, {20, true}}) {
    GoTo(hour, 30);
    EXPECT_EQ(is_offered(), is_free) << hour;
    EXPECT_EQ(TipWhenShown() == kReady, is_free) << hour;
    // Claimed through the widget, the gift must also be gone from the activities. The next window
    // offers it afresh.
    if (is_free) Claim();
    EXPECT_FALSE(is_offered()) << hour;
  }
}

TEST_F(FreeStamina, WindowsOpenAndEndWhileThePlayerWaits) {
  GoTo(11, 30);
  TipWhenShown();
  TakePictures("free_stamina_later");
  // Noon comes while the tip for the later window is still running down. Its end, within the six
  // seconds, must not hide the claim.
  GoTo(12, 0);
  world.Run(6);
  EXPECT_EQ(Tip(), kReady) << "the time tip's end doesn't take the claim with it";
  TakePictures("free_stamina");
  // The window closes unclaimed. The widget changes to the next window by itself, and that tip
  // fades after a while.
  GoTo(15, 1);
  EXPECT_EQ(Tip(), kAfternoon);
  world.Run(5);
  EXPECT_EQ(Tip(), "");
}

TEST_F(FreeStamina, IsClaimedOnceAWindowUntilTheServerStartsAnew) {
  // The reference follows the account, while before below is a copy.
  const uint32_t& stamina = AccountData::Instance()->RoleInfo->stamina;
  GoTo(22, 0);
  TipWhenShown();
  const uint32_t before = stamina;
  Claim();
  EXPECT_EQ(stamina, before + 60);
  // After the day's last window the tip goes on to the first one of the morning.
  EXPECT_EQ(Tip(), kMorning);
  EXPECT_EQ(TipWhenShown(), kMorning);

  // Reaches the client alone and clears its record of the claim. The server's own record stays,
  // which is why the next claim is refused and the offer remains.
  servers.Do("send('StatisticsUpdateNotify', { st = { type = 255, value = 0 } })");
  world.Run(0.3f);
  EXPECT_EQ(Tip(), kReady);
  Claim();  // refused: the server still knows of the first claim
  EXPECT_EQ(HintText(), LanguageText("ScriptText017"));
  EXPECT_EQ(Tip(), kReady);
  EXPECT_EQ(Complaints(), "");
}

}  // namespace
