#include "features/pvp/hub/pvp_panel_mgr.h"

#include "features/pve/adventuring.h"

namespace {

struct PvpHub : Adventuring {
  static UI_PVPPanelMgr& Hub() { return *UI_PVPPanelMgr::Instance(); }
};

TEST_F(PvpHub, AFastMatchIsCancelledAndThenPlayed) {
  ASSERT_TRUE(Go({"Arena"}));
  TakePictures("hub");
  ASSERT_TRUE(Then({"Fast match"}));
  TakePictures("fast");
  ASSERT_TRUE(Then({"Find an opponent", "m_BtnEnterBattle"}));
  ASSERT_TRUE(Push("cancelButton"));
  ASSERT_TRUE(Battle());
  EXPECT_EQ(Hub().curState, ePvpPanelState::Match) << "the page that was left";
  EXPECT_EQ(Command("stat('DailyPvpWinCount') + stat('WeekPvpCount')"), "2");
  EXPECT_TRUE(AllIsWell());
  ASSERT_TRUE(Then({"btnBack"}));
  EXPECT_TRUE(Pressable("Ranked"));
  ASSERT_TRUE(Then({"btnBack"}));
  EXPECT_FALSE(Hub().rootCanvas);
  EXPECT_TRUE(AllIsWell());
}

TEST_F(PvpHub, MatchesFillTheChestsAndAClaimPutsTheDotsOut) {
  ASSERT_TRUE(Go({"Arena"}));
  auto& hub = Hub().rootCanvas;
  EXPECT_FALSE(hub->dailyTipObj->IsActive() || Hub().CheckTipEvent());
  Command("set_stat('DailyPvpCount', 1) set_stat('WeekPvpCount', 9)");
  EXPECT_TRUE(hub->dailyTipObj->IsActive() && hub->weeklyTipObj->IsActive());

  ASSERT_TRUE(Push("Daily chests"));
  EXPECT_TRUE(Sees("1/3"));
  EXPECT_FALSE(Pressable("Claim", 1));
  TakePictures("chests");
  Command("refuse.PvpAwardRes = 3");
  ASSERT_TRUE(Push("Claim"));
  EXPECT_EQ(BoxText(), LanguageText("Protocol.PvpAwardError.PvpAward_Award_Have_Got"));
  ASSERT_TRUE(Confirm());
  Command("refuse = {}");
  const uint32_t gold = Role().gold;
  ASSERT_TRUE(Push("Claim"));
  EXPECT_EQ(Role().gold, gold + 500);
  EXPECT_FALSE(Pressable("Claim"));
  EXPECT_TRUE(Sees("Claimed"));
  EXPECT_FALSE(hub->dailyTipObj->IsActive());
  EXPECT_TRUE(Hub().CheckTipEvent()) << "the weekly one waits";

  ASSERT_TRUE(Then({"×", "Weekly chests"}));
  EXPECT_TRUE(Sees("5/5"));
  ASSERT_TRUE(Then({"Claim", "×"}));
  EXPECT_FALSE(Hub().CheckTipEvent());
  Complaints();  // the refusal
  EXPECT_TRUE(AllIsWell());
  Command("skip 1 week");
  EXPECT_FALSE(Hub().CheckTipEvent());
}

}  // namespace
