// Gifts of stamina, time online, levels, the fund and the jigsaw.
#include "dispatch/requests/activity_requests.h"
#include "features/activities/claiming.h"
#include "features/activities/hub/activity_mgr.h"
#include "features/activities/rewards/scroll_jigsaw_panel.h"
#include "features/activities/rewards/time_bonus_panel.h"
#include "features/item_sources/get_item_panel.h"
#include "features/shop/shop_mgr.h"
#include "net/protocol/activity.h"
#include "net/protocol/statistics.h"

namespace {

using ActivityRewards = Claiming;

TEST_F(ActivityRewards, StaminaIsFreeInItsHoursAndCostsDiamondsAfterwards) {
  // At four in the afternoon one window is past, one is open and one is still to come. The 20
  // diamonds pay for exactly one gift that was missed.
  servers.Do("clock.set('2027-03-09 16:00') account.role.diamond = 20");
  ASSERT_TRUE(Go({"Activities", "Tea Time", "Not yet"}));
  EXPECT_EQ(HintText(), "It isn't time yet.");
  TakePictures("tea");
  const auto stamina = Role().stamina;
  ASSERT_TRUE(Push("Make up"));
  EXPECT_EQ(Role().diamond, 0u);
  EXPECT_TRUE(Dot(Type::GetStamina)) << "the open one still waits";
  // Nothing is left after the first purchase, so the second must offer the shop instead of taking
  // the balance below zero.
  ASSERT_TRUE(Push("Make up"));
  EXPECT_EQ(BoxText(), "You can get more in the shop.");
  ASSERT_TRUE(Confirm() && Push("Claim"));
  // The amount was noted before the purchase, so the 120 are the bought gift and the free one
  // together.
  EXPECT_EQ(Role().stamina, stamina + 120);
  EXPECT_FALSE(Dot(Type::GetStamina));

  // The end of this window, taken as an hour of the day, is 0 and so smaller than its start. Two
  // minutes before midnight it must still count as open.
  Pass("clock 23:58");
  EXPECT_TRUE(Dot(Type::GetStamina)) << "a window that ends at midnight";
  EXPECT_TRUE(Push("Claim"));
  EXPECT_TRUE(AllIsWell());
}

TEST_F(ActivityRewards, MinutesOnlineRunAndStartAgainAtMidnight) {
  ASSERT_TRUE(EnterLobby());
  // This takes the way by which an item's list of sources leads to the time rewards, without going
  // through the hub.
  GetItemPanel::Instance()->Handle(ComeOrigin::TimeRewards, 0);
  const ActivityMgr& centre = *ActivityMgr::Instance();
  Frame();
  EXPECT_FALSE(Pressable("Claim"));
  Pass("skip 5 minutes");
  EXPECT_TRUE(centre.rootCanvas->timeAwardHint->IsActive());
  const auto gold = Role().gold;
  ASSERT_TRUE(Push("Claim"));
  EXPECT_EQ(Role().gold, gold + 200);
  EXPECT_FALSE(centre.rootCanvas->timeAwardHint->IsActive());
  EXPECT_TRUE(AllIsWell());

  ASSERT_TRUE(LogInAgain());
  GetItemPanel::Instance()->Handle(ComeOrigin::TimeRewards, 0);
  EXPECT_EQ(ActivityMgr::Instance()->CurOnlineTime(), 5) << "the earlier visit counts";
  // The 5 earlier minutes and these 180 make 185, but the display stops at 120 and the bar at
  // full.
  Pass("skip 3 hours");
  TakePictures("online");
  EXPECT_TRUE(Sees("120/120"));
  EXPECT_EQ(TimeBonusPanel::Instance()->rootCanvas->timePgImage->fill(), 1);
  // The reward for 5 minutes was claimed before the second login, so three of the four remain.
  ASSERT_TRUE(Then({"Claim", "Claim", "Claim"}));
  Command("clock 2027-03-10 00:00");
  ActivityMgr::Instance()->UpdateTimeAsyc();  // the centre notices midnight before the hub does
  EXPECT_EQ(ActivityMgr::Instance()->online.onlineAwardCount, 0);
  EXPECT_TRUE(Sees("0/120"));
  EXPECT_TRUE(AllIsWell());

  // The clock goes back to the day before. The time online would come out negative, and it must
  // show as 0 instead.
  Command("clock 2027-03-09 23:00");
  world.Run(6);
  EXPECT_TRUE(Sees("0/120")) << "the server's clock was ahead";
  // The first login is stamped with noon of the 10th, the second happens a day earlier. The
  // difference of minus 1440 minutes must count as none.
  for (const char* time : {"2027-03-10 12:00", "2027-03-09 12:00"}) {
    Command(std::string("clock ") + time);
    ASSERT_TRUE(LogInAgain());
  }
  EXPECT_EQ(ActivityMgr::Instance()->CurOnlineTime(), 0) << "a login from when it was ahead";
}

TEST_F(ActivityRewards, LevelRewardsKeepTheirDotUntilTheLast) {
  servers.Do("set_stat('LevelFundAward', 127 - 2 - 8 - 16)");  // all but those of level 10, 20 and 30
  ASSERT_TRUE(Go({"Activities", "Growing up", "Claim"}));
  // The stat began at 127 - 26 = 101. Claiming level 10 adds its bit, 2, which makes 103; the bits
  // 8 and 16 for levels 20 and 30 are still missing.
  EXPECT_EQ(Stat(Protocol::LevelFundAward), 127 - 8 - 16);
  EXPECT_TRUE(Dot(Type::LevelReward));
  ASSERT_TRUE(Push("Claim"));
  // The dot follows what can be claimed now, not what is unclaimed: level 30 is still open, yet
  // the dot is out.
  EXPECT_FALSE(Dot(Type::LevelReward));
  EXPECT_FALSE(Pressable("Claim")) << "level 30 is out of reach";
  EXPECT_TRUE(AllIsWell());
}

TEST_F(ActivityRewards, TheFundIsBoughtWithTickets) {
  // The player has one ticket less than the price, and the fund is marked as neither bought nor
  // claimed.
  servers.Do("account.role.ticket = 97 set_stat('GrowFundFlag', 0) set_stat('GrowFundAward', 0)");
  ASSERT_TRUE(Go({"Activities", "Growing up", "Growth Fund", "Buy for 98 tickets"}));
  ASSERT_TRUE(Confirm());
  EXPECT_TRUE(ShopMgr::Instance()->rootCanvas) << "where there are more";

  // Now the balance equals the price, which must be enough and leave 0. The new login brings the
  // client the changed account.
  servers.Do("account.role.ticket = 98");
  ASSERT_TRUE(LogInAgain() && Then({"Activities", "Growing up", "Growth Fund"}));
  EXPECT_FALSE(Pressable("Claim"));
  ASSERT_TRUE(Push("Buy for 98 tickets") && Confirm());
  EXPECT_EQ(Role().ticket, 0u);
  EXPECT_TRUE(Dot(Type::StartServerWelfare));
  const auto diamonds = Role().diamond;
  ASSERT_TRUE(Push("Claim"));
  EXPECT_EQ(Role().diamond, diamonds + 200);
  EXPECT_TRUE(AllIsWell());
}

TEST_F(ActivityRewards, TheFundStaysUntilItsLastStepIsClaimed) {
  // 63 has the six lowest bits set, so six steps are taken. Level 40 opens the rest, which two
  // claims exhaust.
  servers.Do("account.role.level = 40 set_stat('GrowFundFlag', 1) set_stat('GrowFundAward', 63)");
  ASSERT_TRUE(Go({"Activities", "Growing up", "Growth Fund"}));
  const auto diamonds = Role().diamond;
  ASSERT_TRUE(Push("Claim"));
  EXPECT_TRUE(Dot(Type::StartServerWelfare));
  ASSERT_TRUE(Push("Claim"));
  EXPECT_EQ(Role().diamond, diamonds + 2200);
  EXPECT_FALSE(Dot(Type::StartServerWelfare));
  // The hub is opened anew, because the finished fund's tab is dropped when the list of tabs is
  // built again.
  ASSERT_TRUE(Then({"btnBack", "Activities"}));
  EXPECT_FALSE(Tab(Type::StartServerWelfare));
  EXPECT_TRUE(AllIsWell());
}

TEST_F(ActivityRewards, ThreeMissionsUncoverAPieceADay) {
  servers.Do("set_stat('DailyTask_PveWinTimes', 0)");
  ASSERT_TRUE(Go({"Activities", "Card Jigsaw"}));
  EXPECT_FALSE(Dot(Type::ScrollJigsaw));
  EXPECT_FALSE(Pressable("Uncover"));
  Command("jigsaw 3");
  ASSERT_TRUE(Then({"btnBack", "Activities", "Card Jigsaw", "txtMission"}));
  // This is a reference to the panel's member and not a copy, so the checks after the push see the
  // new state even if the panel has replaced the object.
  const auto& shown = ScrollJigsawPanel::Instance()->jigsawInfo;
  EXPECT_EQ(shown->taskAwardFlag, 1u);
  TakePictures("jigsaw");
  EXPECT_TRUE(Dot(Type::ScrollJigsaw));
  ASSERT_TRUE(Push("Uncover"));
  // One push claims the missions that were left and uncovers the piece: the flag goes from 1 to 1
  // + 2 + 4 = 7, and the pieces from 3 to 4.
  EXPECT_EQ(shown->taskAwardFlag, 7u);
  EXPECT_EQ(shown->pieceCnt, 4u);
  EXPECT_FALSE(Pressable("Uncover"));
  EXPECT_FALSE(Dot(Type::ScrollJigsaw));
  EXPECT_TRUE(AllIsWell());
}

TEST_F(ActivityRewards, TheNinthPieceBringsTheCardOrElseItsButtonDoes) {
  // In the first round the button uncovers the ninth piece and the card comes with it. In the
  // second the piece is asked for directly, the card stays behind, and its own button has to fetch
  // it.
  for (bool is_refused : {false, true}) {
    // The first round has finished the jigsaw, so its state is cleared before the second sets
    // eight pieces again.
    servers.Type("books('jigsaw').info = nil");
    servers.Type("jigsaw 8");
    ASSERT_TRUE(is_refused ? LogInAgain() : EnterLobby());
    ASSERT_TRUE(Then({"Activities", "Card Jigsaw"}));
    // The count is taken in each round, since the first has already added a card.
    const uint32_t cards = Player().GetScrollCount(3040);
    if (is_refused) {
      ActivityRequests::JigswaAwardReq(2);  // asks for the piece, without a button
      ASSERT_TRUE(Settle());
      Press(Key::Escape);
      EXPECT_TRUE(Dot(Type::ScrollJigsaw));
    }
    ASSERT_TRUE(Push(is_refused ? "The card" : "Uncover"));
    TakePictures("jigsaw_card");
    EXPECT_EQ(Player().GetScrollCount(3040), cards + 1);
    EXPECT_TRUE(AllIsWell());
  }
}

TEST_F(ActivityRewards, AJigsawThatOpensEarlyFillsWhenItsStateArrives) {
  servers.Do("refuse.JigsawInfoRes = 1");
  ASSERT_TRUE(Go({"Activities", "Card Jigsaw"}));
  EXPECT_FALSE(Sees("The card"));
  Command("refuse = {}");
  // The hub's midnight update asks for the state again. Calling it here fills the open panel
  // without waiting for a real midnight.
  Hub().ZeroUpdate();
  EXPECT_TRUE(Push("The card"));
}

TEST_F(ActivityRewards, MidnightDealsNewMissionsUntilTheJigsawIsOver) {
  // The clock starts 20 seconds before midnight, so the 40 seconds below end 20 seconds into the
  // new day, with the panel open all the time.
  servers.Do("clock.set('2027-03-09 23:59:40')");
  ASSERT_TRUE(EnterLobby());
  Command("jigsaw 3");
  ASSERT_TRUE(Then({"Activities", "Card Jigsaw", "Uncover"}));
  EXPECT_EQ(ScrollJigsawPanel::Instance()->jigsawInfo->taskAwardFlag, 7u);
  world.Run(40);
  EXPECT_EQ(ScrollJigsawPanel::Instance()->jigsawInfo->taskAwardFlag, 0u);
  EXPECT_TRUE(Sees("Next"));

  // This is the last evening of the jigsaw. Its tab vanishes while it is the one on show, so the
  // hub has to fall back to another.
  Command("clock 2098-12-31 23:59:40");
  ASSERT_TRUE(LogInAgain() && Then({"Activities", "Card Jigsaw"}));
  world.Run(40);
  EXPECT_FALSE(Tab(Type::ScrollJigsaw));
  EXPECT_EQ(Hub().nowType(), Type::SevenWelfare);
  EXPECT_TRUE(AllIsWell());
}

TEST_F(ActivityRewards, AWebAwardIsCredited) {
  ASSERT_TRUE(EnterLobby());
  // The give books the award on the server and the send tells the client of it. The amounts stand
  // in both and must agree, or the two sides would differ afterwards.
  Command(
      "local got = give{ diamond = 1, dust = 2, gold = 3, items = { [101] = 4 }, icons = { 9 } } "
      "send('GetWebAwardRes', { add_diamond = 1, add_dust = 2, add_gold = 3, add_items = got:item_op(), unlock_icon = "
      "9 })");
  EXPECT_TRUE(AllIsWell());
}

}  // namespace
