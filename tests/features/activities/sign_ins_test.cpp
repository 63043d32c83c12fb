// The sign-ins, and forty days of coming back for them.
#include "dispatch/message_send.h"
#include "dispatch/requests/activity_requests.h"
#include "dispatch/requests/sign_in_requests.h"
#include "features/activities/activity_rules.h"
#include "features/activities/claiming.h"
#include "features/activities/hub/activity_mgr.h"
#include "features/activities/sign_ins/month_sign_mgr.h"
#include "foundation/language_text.h"
#include "net/protocol/statistics.h"
#include "ui/message_box_mgr.h"

namespace {

struct SignIns : Claiming {
  // The screen of the fifteen days, to which the advice "Time rewards" leads.
  testing::AssertionResult OpenGifts() {
    // The result is passed on instead of asserted, so a failed first push reaches the caller with
    // its own message and the second isn't tried.
    auto pushed = Push("Advice");
    return pushed ? Push("Go", 3) : pushed;
  }
};

TEST_F(SignIns, TheWeekLeadsToTheMonth) {
  ASSERT_TRUE(Go({"Sign-in"}));
  const auto gold = Role().gold;
  // This one hint stands for the week's and the month's sign-in together, so it goes out only when
  // both are done.
  EXPECT_TRUE(UI_LobbyEvent::Instance()->signHint->IsActiveSelf());
  ASSERT_TRUE(Push("Sign in"));
  EXPECT_TRUE(UI_LobbyEvent::Instance()->signHint->IsActiveSelf()) << "the month's sign-in still waits";
  EXPECT_EQ(Role().gold, gold + 500);
  EXPECT_EQ(Hub().nowType(), Type::DailySign);
  EXPECT_TRUE(Sees("March"));
  ASSERT_TRUE(Push("Sign in"));
  TakePictures("month_signed");
  // The list counts the sign-ins made, not the dates: the first of the month fills entry 0
  // although it is the 9th.
  EXPECT_TRUE(MonthSignMgr::Instance()->rootCanvas->itemShowList[0]->getTipObj->IsActive());
  ASSERT_TRUE(Push("First Week"));
  EXPECT_FALSE(Sees("March"));
  TakePictures("week_signed");
  EXPECT_FALSE(Pressable("Sign in"));
  EXPECT_FALSE(UI_LobbyEvent::Instance()->signHint->IsActiveSelf());
  EXPECT_TRUE(AllIsWell());
}

TEST_F(SignIns, ButtonsWorkAgainAfterARefusal) {
  // Every kind of claim is refused once before it succeeds. A button that waits for an answer must
  // be released by a refusal too, or it would stay dead until the next login.
  servers.Do("refuse.MonthSignRes = 2 refuse.SevenDayLoginAwardRes = 2 refuse.ActivitySignRes = 1");
  ASSERT_TRUE(Go({"Sign-in", "Sign in"}));
  EXPECT_EQ(BoxText(), "There is nothing to sign in for now.");
  ASSERT_TRUE(Confirm() && Then({"Monthly Sign-in", "Sign in"}));
  EXPECT_FALSE(MonthSignMgr::Instance()->isWaitingRes);
  ASSERT_TRUE(Confirm() && Then({"Login Gifts", "Claim"}));
  EXPECT_EQ(HintText(), LanguageText("ScriptText016"));
  Command("refuse = {}");
  // The Claim belongs to the login gifts, which are still open. The first "Sign in" is the week's,
  // after which the hub turns to the month by itself, and the second is the month's.
  ASSERT_TRUE(Then({"Claim", "First Week", "Sign in", "Sign in"}));
  EXPECT_EQ(Stat(Protocol::ActivitySignCount) + Stat(Protocol::MonthSignDay) + Stat(Protocol::Daily_SevenDayLoginAward),
            3);
  EXPECT_TRUE(AllIsWell());
}

TEST_F(SignIns, ButtonsWorkAgainAfterALostLine) {
  ASSERT_TRUE(Go({"Activities"}));
  for (auto [tab, button] : {std::pair{"Monthly Sign-in", "Sign in"}, {"Login Gifts", "Claim"}}) {
    ASSERT_TRUE(Push(tab));
    // The server keeps silent, so the click leaves a request without an answer. Cutting the line
    // then tests that the wait ends with the connection, not only with a reply.
    servers.Do("silence(true)");
    Click(*Pressable(button));
    world.Run(0.2f);
    servers.Do("silence(false) cut()");
    ASSERT_TRUE(Push("Confirm")) << "to connect again";
    EXPECT_TRUE(Push(button));
  }
  // Each button was pressed twice, but each reward may count only once.
  EXPECT_EQ(Stat(Protocol::MonthSignDay) + Stat(Protocol::Daily_SevenDayLoginAward), 2);
}

TEST_F(SignIns, TheSinglePageSignsTheMonth) {
  ASSERT_TRUE(EnterLobby());
  Press(Key::F5);
  ASSERT_TRUE(Push("Draw"));
  EXPECT_FALSE(Player().canSignToday);
  // The day is already signed, so the second push may only bring the hint and must not send a
  // claim that changes anything.
  ASSERT_TRUE(Push("Draw"));
  EXPECT_EQ(HintText(), LanguageText("errortips10008"));
  EXPECT_TRUE(AllIsWell());
}

TEST_F(SignIns, TheFifteenthSignEarnsTheSkinOnce) {
  // One sign is missing from the fifteen, and the hero has no costume yet, so a single claim
  // brings the test to the costume.
  servers.Do("set_stat('HalfMonthStep', 14) hero_of(1001).skinInfo = 0");
  ASSERT_TRUE(EnterLobby());
  ASSERT_TRUE(OpenGifts() && Push("Fifteen Days"));
  EXPECT_FALSE(Pressable("Take the costume"));
  ASSERT_TRUE(Push("Claim"));
  TakePictures("fifteen");
  ASSERT_TRUE(Push("The costume"));
  TakePictures("fifteen_skin");
  ASSERT_TRUE(Then({"×", "Take the costume"}));
  EXPECT_EQ(HintText(), "You have the costume Festival Lantern.");
  EXPECT_EQ(Player().GetHeroInfoByUID(1001)->skinInfo, 2u);
  // Going to another tab and back draws the screen again, which must not offer the costume a
  // second time.
  ASSERT_TRUE(Then({"Tea Time", "Fifteen Days"}));
  EXPECT_FALSE(Pressable("Take the costume"));
  EXPECT_TRUE(AllIsWell());
}

struct FortyDays : SignIns {
  // Claims a tab's reward: its dot shows until then, and neither dot nor button remains.
  void ClaimOnce(Type type, const char* button) {
    SCOPED_TRACE(Tab(type)->cfg->m_Name);
    EXPECT_TRUE(Dot(type));
    EXPECT_TRUE(HeaderDot(1));
    EXPECT_TRUE(LobbyDot());
    ASSERT_TRUE(Push(*Tab(type)->object()) && Push(button));
    // A claim may turn the hub to another tab, as the week does to the month, so the test returns
    // to this one before it looks. The week's tab must therefore outlast its seventh claim and go
    // only with the next login.
    ASSERT_TRUE(Push(*Tab(type)->object()));
    EXPECT_FALSE(Dot(type));
    EXPECT_FALSE(Pressable(button));
  }

  void ClaimTheFifteenDays(int day) {
    ASSERT_TRUE(OpenGifts());
    const auto& hint = ActivityMgr::Instance()->rootCanvas->fifteenSignHint;
    // Days count from zero. Days 0 to 14 have something to claim, days 15 to 29 show the screen
    // with nothing left, and from day 30 on its tab is gone.
    ASSERT_EQ(bool(Pressable("Fifteen Days")), day < 30);
    EXPECT_EQ(hint->IsActive(), day < 15);
    if (day < 30) {
      ASSERT_TRUE(Push("Fifteen Days"));
      EXPECT_EQ(bool(Pressable("Claim")), day < 15);
      ASSERT_TRUE(day >= 15 || Push("Claim"));
      // Day 14 is the fifteenth sign, the only one that earns the costume.
      ASSERT_TRUE(day != 14 || Push("Take the costume"));
      EXPECT_FALSE(hint->IsActive());
      EXPECT_FALSE(Pressable("Claim"));
    }
    ASSERT_TRUE(Then({"btnBack", "btnBack"}));
  }

  // What the server answers to a second claim of each reward.
  void ExpectSecondClaimsRefused() {
    // The requests below are sent without the buttons, which are gone by now, so the server alone
    // has to keep the player's wealth unchanged.
    const std::string before = Wealth();
    for (auto id :
         {Protocol::PID_ACTIVITY_SIGN_REQ, Protocol::PID_MONTH_SIGN_REQ, Protocol::PID_SEVEN_DAY_LOGIN_AWARD_REQ})
      MessageSend::Send(id);
    SignInRequests::HalfMonthSignReq(false);
    SignInRequests::HalfMonthSignReq(true);
    ActivityRequests::GetStaminaReq(1, false);
    Settle();
    EXPECT_EQ(Wealth(), before);
    while (Visible<MessageBoxUnit>()) Visible<MessageBoxUnit>()->OnOKClick();
  }
};

TEST_F(FortyDays, EachDaysRewardsAreClaimedExactlyOnce) {
  // What isn't daily is taken already, so that the lobby's dot tells of the day's rewards alone.
  servers.Do("set_stat('LevelFundAward', -1) set_stat(175, -1) set_stat(176, -1) set_stat('DailyTask_PveWinTimes', 0)");
  // An ASSERT inside a helper leaves only that helper, so the loop itself has to look for failures
  // and stop.
  for (int day = 0; day < 40 && !HasFailure(); ++day) {
    SCOPED_TRACE("day " + std::to_string(day));
    ASSERT_TRUE(day == 0 ? EnterLobby() : LogInAgain());
    ASSERT_TRUE(Push("Sign-in"));
    ASSERT_EQ(Tab(Type::SevenWelfare) != nullptr, day < 7);
    EXPECT_EQ(Hub().nowType(), day < 7 ? Type::SevenWelfare : Type::DailySign);
    if (day < 7) ClaimOnce(Type::SevenWelfare, "Sign in");
    ClaimOnce(Type::DailySign, "Sign in");
    ClaimOnce(Type::LoginReward, "Claim");
    ClaimOnce(Type::GetStamina, "Claim");
    // The header's dot covers the tabs claimed above, so it can go out only after the last of
    // them.
    EXPECT_FALSE(HeaderDot(1));
    ASSERT_TRUE(Push("btnBack"));
    // The fifteen days haven't been claimed yet at this point, so this also shows that they don't
    // light the lobby's dot.
    EXPECT_FALSE(LobbyDot());
    ClaimTheFifteenDays(day);
    ExpectSecondClaimsRefused();

    const int days_in_march = 23;  // from the 9th on
    // From the 9th to the 31st there are 23 days. Day 22 is the last of March and gives 23; day 23
    // is the first of April and starts again at 1.
    EXPECT_EQ(Stat(Protocol::MonthSignDay), day < days_in_march ? day + 1 : day + 1 - days_in_march);
    EXPECT_EQ(Stat(Protocol::ActivitySignCount), std::min(day + 1, 7));
    // Day 13 brings the step to 14. On day 14 the fifteenth sign and the costume each add one,
    // which makes 16, and there it stays.
    EXPECT_EQ(Stat(Protocol::HalfMonthStep), day < 14 ? day + 1 : 16);
    EXPECT_TRUE(AllIsWell());
    Command("skip 1 day");
  }
}

}  // namespace
