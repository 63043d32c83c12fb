// The hub's list, its red dots, and the tabs that only lead elsewhere.
#include "features/activities/activity_rules.h"
#include "features/activities/claiming.h"
#include "features/activities/hub/activity_mgr.h"
#include "features/activities/hub/notice_panels.h"
#include "features/item_sources/get_item_panel.h"
#include "features/pve/multiple_team/multiple_team_ctrl.h"
#include "ui/dialogue/dialog_canvas.h"
#include "ui/loading_canvas_mgr.h"

namespace {

using ActivityHub = Claiming;

TEST_F(ActivityHub, OneGroupIsUnfoldedAndEveryTabShowsItsPanel) {
  ASSERT_TRUE(Go({"Activities"}));
  EXPECT_EQ(Hub().nowType(), Type::SevenWelfare);
  // Its group is still folded, and the tabs of a folded group can't be pressed.
  EXPECT_FALSE(Pressable("Level Rewards"));
  for (int32_t group = 1; group <= 4; ++group) {
    ASSERT_TRUE(Push(*Hub().ActivityDataListParent[group]->object()));
    const auto tabs = Hub().ActivityDataList[group];
    // Just the tabs of this group are active, so unfolding it has folded the group before.
    EXPECT_EQ(Hub().getDataActiveCount(), std::ssize(tabs));
    EXPECT_EQ(Hub().nowType(), tabs[0]->cfg->m_Type);
    for (const auto& tab : tabs) {
      ASSERT_TRUE(Push(*tab->object())) << tab->cfg->m_Name;
      EXPECT_EQ(Hub().nowEvent(), tab->cfg->m_EventType);
      // One child means that the panel of the tab before was taken away when this one came.
      EXPECT_EQ(Hub().sonRoot()->ChildCount(), 1u) << tab->cfg->m_Name;
      TakePictures("hub_" + std::to_string(tab->cfg->id));
    }
  }
  EXPECT_TRUE(Reach([this] { return bool(Sees("When does a new day begin?")); }));
  Press(Key::Escape);
  EXPECT_TRUE(UI_LobbyEvent::Instance()->IsRootShow());
  EXPECT_TRUE(LoadingCanvasMgr::Instance()->canvasParticleList.empty()) << "every panel left the stack";
  EXPECT_TRUE(AllIsWell());
}

TEST_F(ActivityHub, OpensOnTheTabThatIsAskedForOrNotAtAll) {
  ASSERT_TRUE(EnterLobby());
  // A tab that isn't listed and an unknown id must both leave the hub closed, rather than open it
  // on something else.
  Hub().Show(Type::FifteenSign, false);
  EXPECT_FALSE(Hub().m_RootCanvas);
  Hub().OpenByID(9999);
  EXPECT_FALSE(Hub().m_RootCanvas);
  EXPECT_FALSE(Hub().IsRunningActivity(9999));
  Hub().OpenByID(37);
  // Opening a panel can clear its tab's dot, so the dot that is still lit shows that the hub went
  // straight to the tab asked for.
  EXPECT_TRUE(Dot(Type::FamilyActivity)) << "no other panel was opened on the way";
  ASSERT_TRUE(Push("Go there"));
  EXPECT_TRUE(MultipleTeamCtrl::Instance()->rootCanvas);

  // The team screen now lies over the hub, and showing the hub again has to bring it above that.
  Hub().Show(Type::GetStamina, false);
  EXPECT_TRUE(Push("Claim")) << "it comes to the front";
  // The same rewards open a second time, in the centre. Going back there closes that panel, and
  // the hub's must still be in place beneath it.
  GetItemPanel::Instance()->Handle(ComeOrigin::TimeRewards, 0);
  ASSERT_TRUE(Then({"Tea Time", "btnBack"}));
  EXPECT_TRUE(Sees("Claimed")) << "the centre's panel has left the hub's alone";
  EXPECT_TRUE(AllIsWell());
}

TEST_F(ActivityHub, AClosedTabStaysAway) {
  ASSERT_TRUE(Go({"Activities", "Growing up"}));
  // Closes the tab that is being shown, so the hub has to choose another and falls back to the one
  // it opens on.
  Hub().ForceClose(Type::LevelReward, 0);
  EXPECT_EQ(Hub().nowType(), Type::SevenWelfare);
  ASSERT_TRUE(Push("Growing up"));
  // With its former first tab gone, the group begins with the next one.
  EXPECT_EQ(Hub().nowType(), Type::StartServerWelfare);
  EXPECT_FALSE(Pressable("Level Rewards"));
  while (Hub().m_RootCanvas) Hub().ForceClose(Hub().nowType(), Hub().nowEvent());
  // Closing the last tab closes the hub too, which ends the loop above and brings back the lobby.
  EXPECT_TRUE(UI_LobbyEvent::Instance()->IsRootShow());
  EXPECT_TRUE(AllIsWell());
}

TEST_F(ActivityHub, ARechargeThresholdReplacesTheOtherRule) {
  // The recharge total is 99, right at the edge for the thresholds of 99 and 100 below.
  servers.Do("set_stat('TotalRecharge', 99) set_stat('QuestionAwardStep', 999) set_stat('ActivitySignCount', 7)");
  ASSERT_TRUE(EnterLobby());
  // The last argument is the threshold. At 0 the other rule decides and closes the tab; at 100 the
  // total falls short; at 99 it is just enough to keep the tab.
  EXPECT_TRUE(Hub().NeedClose(Type::LimitActivity, 1, 0));
  EXPECT_TRUE(Hub().NeedClose(Type::LimitActivity, 1, 100));
  EXPECT_FALSE(Hub().NeedClose(Type::LimitActivity, 1, 99));
  // The same threshold doesn't hold this type open, though the total reaches it.
  EXPECT_TRUE(Hub().NeedClose(Type::SevenWelfare, 0, 99));
  EXPECT_FALSE(ActivityRow(Type::SevenWelfare)->isRunning()) << "a row without a time limit follows the rule";
}

TEST_F(ActivityHub, EachLimitedTimeTabLeadsToItsEvent) {
  ASSERT_TRUE(EnterLobby());
  // The words are looked for after leaving the hub, so they show that the right event was reached
  // and not merely that a screen opened.
  for (auto [activity, words] : {std::pair{31, "Answer five questions"},
                                 {32, "A call costs"},
                                 {33, "Leaderboard"},
                                 {34, "For emptying it"},
                                 {35, "Paper Lanterns"},
                                 {36, "Every ticket that you buy"}}) {
    Hub().OpenByID(activity);
    ASSERT_TRUE(Push("Go there")) << activity;
    // Some events may begin with a dialogue, which is skipped if it is there.
    if (auto talk = Visible<DialogCanvas>()) talk->Skip();
    EXPECT_TRUE(Sees(words));
  }
  EXPECT_EQ(Complaints(), "");
}

TEST_F(ActivityHub, TheFamilyTabLosesItsDotAndKeepsItsGates) {
  // One level below the gate that the hint names.
  servers.Do("account.role.level = 9");
  ASSERT_TRUE(Go({"Activities"}));
  EXPECT_TRUE(HeaderDot(4));
  ASSERT_TRUE(Then({"Together", "To the guild"}));
  // Going there clears the dot even though the gate turned the player away.
  EXPECT_FALSE(HeaderDot(4));
  EXPECT_EQ(HintText(), "From level 10");

  LimitedNoticeMgr::Instance()->Show();
  LimitedNoticeMgr::Instance()->LoadPanel(0);
  EXPECT_TRUE(Sees("1/1 to 12/31"));
  // Raised on the client's own role, which is enough for the gate to let the player through.
  Role().level = 10;
  ASSERT_TRUE(Then({"Close", "Ranked battles"}));
  // Leaving for the battles closes the hub, unlike the refused visit to the guild.
  EXPECT_FALSE(Hub().m_RootCanvas);
  EXPECT_EQ(Complaints(), "");
}

}  // namespace
