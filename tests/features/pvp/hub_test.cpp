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

}  // namespace
