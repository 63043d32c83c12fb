// The events that are pages of the activity hub.
#include "account/account_data.h"
#include "features/activities/claiming.h"
#include "features/events/monthly/month_multi_canvas.h"
#include "features/events/monthly/month_multi_mgr.h"
#include "features/events/newcomer_activity_mgr.h"
#include "foundation/language_text.h"
#include "net/protocol/task.h"

namespace {

// The monthly page is watched from both ends: OpenMonthly follows the labels that lead to it, and
// WasTabClosed takes a missing tab of its type in the hub for a closed one.
struct HubPages : Claiming {
  static MonthMultiMgr& Monthly() { return *MonthMultiMgr::Instance(); }
  testing::AssertionResult OpenMonthly() { return Then({"Activities", "Limited time", "Harvest Month"}); }
  static bool WasTabClosed() { return !Tab(Type::MonthMultiActivity); }
};

TEST_F(HubPages, ANewcomerClaimsAGoalAndTheDaysCountDown) {
  ASSERT_TRUE(EnterLobby());
  ASSERT_TRUE(Then({"Activities", "Growing up", "Newcomer: Visits"}));
  EXPECT_TRUE(Dot(Type::NewcomerWelfare));
  EXPECT_TRUE(Sees("14 d"));
  TakePictures("newcomer");
  // The index counts from 0, so this asks for a second Claim button: on the first day a single
  // goal is ready.
  EXPECT_FALSE(Pressable("Claim", 1));
  // The refusal holds until the table is emptied below. Meanwhile a claim must end without box or
  // hint and leave its button in place, because the same push is repeated.
  Command("refuse.GetNoviceRewardRes = 1");
  ASSERT_TRUE(Push("Claim"));
  EXPECT_EQ(BoxText() + HintText(), "");
  Command("refuse = {}");
  ASSERT_TRUE(Push("Claim"));
  EXPECT_TRUE(Sees("Claimed"));
  // Of the two pushes one was refused, and the refused one must not count.
  EXPECT_EQ(Player().GetDBStaticValue(176), 1);
  EXPECT_FALSE(Dot(Type::NewcomerWelfare));

  for (int day = 0; day < 2; ++day) Command("skip 1 day");
  EXPECT_TRUE(Pressable("Claim")) << "the third day has come while the page was open";
  EXPECT_EQ(NewcomerActivityMgr::remainTime(), 12);
  EXPECT_TRUE(MatchesFreshLogin());
  // The 2 days above and these 13 make 15, one more than the 14 at the start, so remainTime has to
  // stop at 0 instead of running below it.
  Command("skip 13 days");
  EXPECT_EQ(NewcomerActivityMgr::remainTime(), 0);
  EXPECT_TRUE(NewcomerActivityMgr::GetAchieves(1).empty());
  EXPECT_NE(Hub().nowType(), Type::NewcomerWelfare) << "its tab has closed";
  EXPECT_EQ(Complaints(), "");
}

TEST_F(HubPages, ANewcomerTabClosesWithItsLastGoal) {
  // Set before Go opens anything, so both goals are already met and two claims in a row use the
  // page up.
  servers.Do("set_stat('EnhanceHeroTimes', 3)");
  ASSERT_TRUE(Go({"Activities", "Growing up", "Newcomer: Heroes", "Claim", "Claim"}));
  EXPECT_FALSE(Pressable("Newcomer: Heroes"));
  EXPECT_TRUE(AllIsWell());
}

TEST_F(HubPages, TheMonthsSheetsArePlayedToTheirEnd) {
  ASSERT_TRUE(EnterLobby());
  ASSERT_TRUE(OpenMonthly());
  ASSERT_TRUE(Push("Harvest Fair"));
  EXPECT_EQ(HintText(), LanguageText("Activity001", "Harvest Home"));
  // The counts rise while the page is open, so the Claim that follows depends on the page noticing
  // the change.
  Command("add_stat('DailyTask_PveWinTimes', 5) add_stat('Daily_ConsumeStamina', 100)");
  TakePictures("monthly");
  ASSERT_TRUE(Push("Claim"));
  EXPECT_TRUE(Sees("The Fields Are Safe"));
  world.Run(3);
  TakePictures("monthly_complete");
  ASSERT_TRUE(Push("OK"));
  ASSERT_TRUE(Push("Claim"));

  ASSERT_TRUE(Push("Challenge"));
  world.Run(3);
  TakePictures("monthly_level");
  ASSERT_TRUE(Then({"Fight", "m_BtnEnterBattle"}));
  ASSERT_TRUE(Rest());
  ASSERT_TRUE(End("win"));
  EXPECT_EQ(Cells(), "30x200 101x3 495x14") << "with the entry's gift";
  ASSERT_TRUE(Leave());
  // OpenMonthly begins at the Activities label, so panels left over from the battle have to go
  // first.
  LoadingCanvasMgr::Instance()->DestroyAllPanel();

  ASSERT_TRUE(OpenMonthly());
  // No sheet was pushed since the page opened, so 2 is the page's own choice.
  EXPECT_EQ(Monthly().GetChooseID(), 2u);
  auto fair = Monthly().rootCanvas->sheets[0];
  EXPECT_FALSE(MonthMultiMgr::CheckRemind(fair));
  ASSERT_TRUE(Push("Remind me"));
  EXPECT_TRUE(MonthMultiMgr::CheckRemind(fair));
  TakePictures("monthly_exchange");
  // Three exchanges sell it out, yet the tab outlives them: a reward is still unclaimed, and the
  // tab goes once that is taken.
  for (int exchange = 0; exchange < 3; ++exchange) ASSERT_TRUE(Push("Exchange"));
  EXPECT_TRUE(Sees("Sold out"));
  EXPECT_FALSE(WasTabClosed());
  ASSERT_TRUE(Push("Claim"));
  EXPECT_TRUE(WasTabClosed());
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(HubPages, EventPacketsKeepTheRolesListInOrder) {
  ASSERT_TRUE(EnterLobby());
  // Joins the ids without a separator, which stays readable because the ids used here have one
  // digit.
  auto ids = [] {
    std::string ids;
    for (auto& event : Player().RoleInfo->event_infos->eventInfos) ids += std::to_string(event->eventId);
    return ids;
  };
  // With the list gone, the first AddNewEventNtf has to create it.
  Player().RoleInfo->event_infos = nullptr;
  for (int id : {2, 1, 2}) Command("send('AddNewEventNtf', { newEvent = { eventId = " + std::to_string(id) + " } })");
  EXPECT_EQ(ids(), "212");
  // An update for id 2 leaves one entry of that id, behind 1: 212 becomes 12, so the duplicate is
  // gone.
  Command("send('UpdateEventInfosNtf', { eventInfos = { eventInfos = { { eventId = 2 } } } })");
  EXPECT_EQ(ids(), "12");
  // The same stat arrives twice and has to fill one entry, not two.
  for (int twice = 0; twice < 2; ++twice)
    Command("send('UpdateEventStatNtf', { eventId = 2, statId = 502, value = 2 })");
  EXPECT_EQ(MonthMultiMgr::FindEvent(2)->stats.size(), 1u);

  auto exchange = MonthMultiStaticDataSingleton::Instance()->GetDetails(2)[0];
  EXPECT_EQ(MonthMultiMgr::GetRechargeNum(exchange), 0u) << "it has no task record yet";
  // Type 3 sets the reminder without marking the reward as taken. Once this answer has come,
  // GetRechargeNum gives 2 instead of 0.
  Command("send('OperateEventTaskRes', { eventId = 2, taskId = 4, type = 3, isNotify = true })");
  EXPECT_TRUE(MonthMultiMgr::IsRemind(exchange));
  EXPECT_FALSE(MonthMultiMgr::IsGetAchieveReward(exchange));
  EXPECT_EQ(MonthMultiMgr::GetRechargeNum(exchange), 2u);

  // Event 77 is not in the list, so a handler that gave up as soon as its search failed would lose
  // the 5 gold.
  const uint32_t gold = Player().RoleInfo->gold;
  Command("send('OperateEventTaskRes', { eventId = 77, taskId = 4, type = 1, addGold = 5 })");
  EXPECT_EQ(Player().RoleInfo->gold, gold + 5) << "an unknown event is credited all the same";
  EXPECT_EQ(Complaints(), "");
}

}  // namespace
