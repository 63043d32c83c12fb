// The programme for a returning player, and the recall codes.
#include "dispatch/requests/returning_player_requests.h"
#include "engine/button.h"
#include "engine/slider.h"
#include "features/activities/claiming.h"
#include "features/activities/returning/new_system_mgr.h"
#include "features/activities/returning/questionnaire_mgr.h"
#include "features/activities/returning/reback_activity_mgr.h"
#include "features/activities/returning/reback_mgr.h"
#include "net/protocol/activity.h"
#include "net/protocol/statistics.h"

namespace {

// One overload of Waits reads the programme's hint in the lobby, the other that of a single tab.
// The second needs the programme's canvas to be open, the first doesn't.
struct Returning : Claiming {
  static const RebackMgr& Programme() { return *RebackMgr::Instance(); }
  static bool Waits() { return Programme().m_HintObj->IsActiveSelf(); }
  static bool Waits(RebackActivityType tab) {
    // The tabs are numbered from one and the cells from zero, so the tab with value 1 owns
    // m_Cells[0].
    return Programme().m_RootCanvas->m_Cells[size_t(tab) - 1]->hintObj->IsActiveSelf();
  }
};

using enum RebackActivityType;

TEST_F(Returning, TheProgrammeLastsFourteenDaysFromTheReturn) {
  ASSERT_TRUE(EnterLobby());
  EXPECT_FALSE(Pressable("Welcome back")) << "only for who has been away";
  Command("returning");
  ASSERT_TRUE(Push("Welcome back"));
  EXPECT_TRUE(Sees("Time left: 14 days"));
  // Each pair gives the time that remains and the text for it. The return is moved to 14 days ago
  // plus that time, and the text rounds up: one second less than two days still reads "2 days",
  // and one second less than a day already counts in hours.
  for (auto [left, text] :
       {std::pair{"2 * DAY - 1", "2 days"}, {"DAY - 1", "24 hours"}, {"30 * MINUTE - 1", "30 minutes"}}) {
    Command(Format("set_stat('RebackTotalLoginTime', now() - 14 * DAY + {0})", left));
    EXPECT_TRUE(Sees(Format("Time left: {0}", text)));
  }
  // The loop's last step left one second less than 30 minutes, so this skip passes the end while
  // the screen is still open.
  Pass("skip 30 minutes");
  EXPECT_FALSE(Programme().m_RootCanvas) << "it closes by itself";
  EXPECT_FALSE(Pressable("Welcome back"));
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Returning, LoginDaysAndMissionsAreClaimedOnce) {
  servers.Type("returning");
  ASSERT_TRUE(Go({"Welcome back"}));
  EXPECT_TRUE(Waits() && Waits(AccumulateLogin));
  TakePictures("reback_login");
  const auto gold = Role().gold;
  ASSERT_TRUE(Push("Claim"));
  EXPECT_EQ(Role().gold, gold + 1000);
  // The give credits the server's account and the message tells the client, so both sides gain the
  // same 5 on top of the 1000. The message leaves out the list of items on purpose.
  Command("send('RebackSignAwardRes', { add_gold = give({ gold = 5 }).gold })");
  EXPECT_EQ(Role().gold, gold + 1005) << "a reward may hold no items";
  EXPECT_FALSE(Pressable("Claim") || Waits(AccumulateLogin));

  ASSERT_TRUE(Push("Old Roads"));
  TakePictures("reback_missions");
  EXPECT_TRUE(Waits(RebackMission));
  ASSERT_TRUE(Push("Claim"));
  // With the login and the mission both claimed, no tab has anything left, and the lobby's hint
  // must go out together with the tab's.
  EXPECT_FALSE(Waits(RebackMission) || Waits());
  EXPECT_TRUE(AllIsWell());

  Pass("skip 1 day");
  EXPECT_TRUE(Waits() && Waits(AccumulateLogin)) << "another login day has been counted";
  EXPECT_TRUE(Then({"Welcome Back", "Claim"}));
}

TEST_F(Returning, WhoWasAwayForAMonthIsWelcomed) {
  ASSERT_TRUE(EnterLobby());
  for (int days : {29, 30}) {
    // The line is cut before the clock moves, so that the days pass while the player is away.
    // Waiting for the message box makes sure that the client has noticed the loss before it logs
    // in again.
    servers.Do("cut()");
    ASSERT_TRUE(Reach([this] { return !BoxText().empty(); }));
    servers.Do(Format("clock.advance({0} * DAY)", days));
    ASSERT_TRUE(LogInAgain());
    // The limit is exact: 29 days away bring no button, 30 do.
    EXPECT_EQ(bool(Pressable("Welcome back")), days == 30);
  }
}

TEST_F(Returning, EachLoginDayIsRewardedOnce) {
  servers.Type("returning");
  // A day's bit stands at the position of its number, so day 1 is 1 << 1 = 2. With it set, the
  // loop can begin at day 2.
  servers.Do("set_stat('RebackTotalLoginFlag', 2)");  // the first day's
  ASSERT_TRUE(EnterLobby());
  // Day 8 runs as well, to show that nothing can be claimed after the seventh. The loop ends at
  // the first failure, since later days build on the earlier ones.
  for (int day = 2; day <= 8 && !HasFailure(); ++day) {
    SCOPED_TRACE(day);
    Command("skip 1 day");
    ASSERT_TRUE(LogInAgain() && Push("Welcome back"));
    EXPECT_EQ(Waits(AccumulateLogin), day <= 7);
    ASSERT_EQ(bool(Push("Claim")), day <= 7);
    EXPECT_FALSE(Waits(AccumulateLogin) || Pressable("Claim"));
    const std::string before = Wealth();
    // These requests go past the buttons, so it is the server that has to refuse them: the day
    // just claimed, one that hasn't come yet, and 40, which lies beyond the programme and beyond
    // the bits of a 32-bit flag.
    for (int other : {day, day + 1, 40}) ReturningPlayerRequests::RebackSignAwardReq(other);
    Settle();
    EXPECT_EQ(Wealth(), before);
    EXPECT_TRUE(AllIsWell());
  }
}

TEST_F(Returning, ACardOfWhatIsNewUnfoldsAlone) {
  servers.Type("returning");
  ASSERT_TRUE(Go({"Welcome back", "What Is New"}));
  const auto cards = NewSystemMgr::Instance()->rootCanvas->object()->AllBelow<NewSystemCell>(false);
  ASSERT_TRUE(Push(*cards[1]->object()));
  world.Run(1);
  TakePictures("reback_new");
  EXPECT_EQ(cards[1]->object()->Size().x, 1200);
  // Card 1 is still unfolded at 1200, so this call must have no effect: card 2 keeps its folded
  // width of 504.
  cards[2]->ShowIntro();
  world.Run(1);
  EXPECT_EQ(cards[2]->object()->Size().x, 504);
  ASSERT_TRUE(Push("×"));
  world.Run(1);
  EXPECT_EQ(cards[1]->object()->Size().x, 504);
  // Once card 1 has folded, another must be able to open; a lock left behind by the first would
  // show here.
  EXPECT_TRUE(Push(*cards[0]->object()) && Push("×"));
  EXPECT_TRUE(AllIsWell());
}

TEST_F(Returning, TheQuestionnaireIsSentOnceItIsComplete) {
  servers.Type("returning");
  // The first sending fails, so the test can check that a refused questionnaire stays open and its
  // last answer can still be changed.
  servers.Do("refuse.RebackQuestionnaireRes = 1");
  ASSERT_TRUE(Go({"Welcome back", "A Few Questions"}));
  EXPECT_FALSE(Pressable("Next")) << "an answer comes first";
  ASSERT_TRUE(Then({"I play for the cards.", "Next", "I missed the battles.", "Next", "I stay for an hour."}));
  TakePictures("reback_questions");
  ASSERT_TRUE(Push("Finish"));
  Command("refuse = {}");
  ASSERT_TRUE(Then({"I stay until somebody calls me.", "Finish"}));
  // The third answer was given twice, before and after the refusal. The list must hold one entry
  // for each question, with the later choice in place of the earlier one, and not four entries.
  EXPECT_EQ(QuestionnaireMgr::Instance()->rootCanvas->m_listAnswers, (List<std::string>{"B", "A", "C"}));
  EXPECT_TRUE(Sees("Thank you."));
  // Leaving the tab and coming back builds its view again, which must still know that the answers
  // were sent.
  ASSERT_TRUE(Then({"Old Roads", "A Few Questions"}));
  EXPECT_TRUE(Sees("Thank you."));
  EXPECT_TRUE(AllIsWell());
}

TEST_F(Returning, AFriendsRecallCodeIsRewardedOnce) {
  servers.Type("returning");
  ASSERT_TRUE(Go({"Activities", "Together", "Bring a Friend", "m_InactivityPlayerInputObj"}));
  const std::string before = Wealth();
  ::Type("LANTERN");
  // An incomplete code earns nothing, and the field must accept another attempt after it.
  ASSERT_TRUE(Push("Claim"));
  EXPECT_EQ(Wealth(), before);
  ASSERT_TRUE(Push("m_InactivityPlayerInputObj"));
  ::Type("LANTERN-77");
  ASSERT_TRUE(Push("Claim"));
  EXPECT_NE(Wealth(), before);
  TakePictures("recall_used");
  EXPECT_TRUE(Sees("LANTERN-77"));
  ASSERT_TRUE(LogInAgain() && Then({"Activities", "Together", "Bring a Friend"}));
  EXPECT_TRUE(Sees("LANTERN-77")) << "remembered";
  EXPECT_FALSE(Pressable("Claim"));
  EXPECT_TRUE(MatchesFreshLogin());
}

TEST_F(Returning, AnActivePlayerIsRewardedForEachTierOfInvitees) {
  servers.Type("active 5");
  ASSERT_TRUE(Go({"Activities", "Together", "Bring a Friend"}));
  const auto& tiers = RebackActivityMgr::Instance()->rootCanvas->tierCells;
  EXPECT_TRUE(Sees(Format("HARBOUR-{0}", Role().roleId)));
  // The tiers are claimed out of order, because none of them may depend on the one before it.
  for (size_t i : {1, 0, 2}) {
    const std::string before = Wealth();
    ASSERT_TRUE(Push(*tiers[i]->getButton->object()));
    EXPECT_NE(Wealth(), before) << i;
  }
  for (const auto& tier : tiers) EXPECT_FALSE(tier->getButton->IsInteractable());
  // Each tier sets a bit of its own: 1 + 2 + 4 = 7 once the three are claimed, whatever the order.
  EXPECT_EQ(Stat(Protocol::RebackInviteAwardInfo), 7);

  const Slider& bar = *RebackActivityMgr::Instance()->rootCanvas->m_ActivityPlayerAwardProgressImage;
  // The bar isn't proportional to the number of invitees: 1 and 2 both stand at 0.1, 4 at 0.3 and
  // 8 at 0.7, and 12 fill it. The panel is called directly with each number, so no invitees have
  // to be made up on the server.
  for (auto [invitees, value] : {std::pair{0, 0.0f}, {1, 0.1f}, {2, 0.1f}, {4, 0.3f}, {8, 0.7f}, {12, 1.0f}}) {
    RebackActivityMgr::Instance()->ShowActivityPlayerPanel("", invitees);
    EXPECT_FLOAT_EQ(bar.Value(), value) << invitees;
  }
  EXPECT_TRUE(AllIsWell());
}

}  // namespace
