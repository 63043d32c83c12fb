// The challenge battles, from the hub.
#include "features/pvp/challenge/challenge_battle_mgr.h"

#include "account/account_data.h"
#include "features/pvp/challenge/challenge_battle_canvas.h"
#include "features/pvp/hub/pvp_panel_mgr.h"
#include "features/teams/hero_dragging.h"
#include "features/teams/package_canvas.h"
#include "net/protocol/challenge.h"
#include "playing.h"

namespace {

// The login is part of SetUp, so the tests here can change the account only while the player is
// online. What has to be there earlier needs another fixture, as OldPlayer below.
struct ChallengeTest : Playing {
  void SetUp() override {
    ASSERT_TRUE(EnterLobby());
    SkipLessons();
    ASSERT_TRUE(Push("Arena"));
    ASSERT_TRUE(Push("Challenge"));
    ASSERT_TRUE(ChallengeBattleMgr::Instance()->rootCanvas);
  }
  static ChallengeBattleCanvas& Screen() { return *ChallengeBattleMgr::Instance()->rootCanvas.get(); }
};

TEST_F(ChallengeTest, OpponentsAreRefreshedAfterAPauseAndAttacked) {
  TakePictures("Challenge");
  ASSERT_TRUE(Push("Others"));
  EXPECT_FALSE(Pressable("Others"));
  EXPECT_TRUE(Sees("New opponents in 00:0"));
  EXPECT_TRUE(MatchesFreshLogin());
  // Ends the pause of 300 seconds. The button notices it only when the world has run on.
  Command("clock.advance(300)");
  world.Run(0.1f);
  EXPECT_TRUE(Pressable("Others"));

  Command("clock.set('2027-04-01 10:00')");  // a new season, in which those who are shown can still be attacked
  // The buttons are counted from 0 and the positions in the request from 1, so the second button
  // has to ask for position 2.
  ASSERT_TRUE(Push("Attack", 1));
  Command("require('battle.modes').register('ChallengeMatch', { check = function(r) books('test').join = r end })");
  ASSERT_TRUE(Push("Enter battle"));
  EXPECT_EQ(Command("books('test').join.challengepos"), "2");
  ASSERT_TRUE(Reach([] { return ChallengeBattleMgr::IsNull(); }));
  EXPECT_EQ(Complaints(), "");
}

TEST_F(ChallengeTest, WithoutATicketOneIsOffered) {
  // Pays with however many tickets there are, so none is left whatever the account began with, and
  // then tells the client.
  Command("pay({ items = { [529] = item_count(529) } }):notify()");
  ASSERT_TRUE(Push("Attack"));
  TakePictures("ChallengeTicket");
  EXPECT_TRUE(Sees("Challenge ticket"));
  Command("skip 1 day");
  EXPECT_EQ(Player().GetItemCount(529), 5u);
  EXPECT_EQ(Complaints(), "");
}

TEST_F(ChallengeTest, RecordsAreNewOnceAndTheRankingHasThePlayersPlace) {
  EXPECT_TRUE(Screen().recordRedTip->IsActive());
  ASSERT_TRUE(Push("Attacks"));
  TakePictures("ChallengeRecords");
  EXPECT_TRUE(Sees("New"));
  ASSERT_TRUE(Push("×"));
  EXPECT_FALSE(Screen().recordRedTip->IsActive());
  // The dot went out when the records were read; only another attack may light it again.
  Command("challenge_attack Pike held");
  EXPECT_TRUE(Screen().recordRedTip->IsActive());

  ASSERT_TRUE(Push("Ranking"));
  TakePictures("ChallengeRanking");
  EXPECT_TRUE(Sees("Aldous"));
  EXPECT_TRUE(Sees("11~100"));
  // The first Escape closes the ranking and the second the challenge page, which leads to the
  // hub's main page because it was opened from there.
  Press(Key::Escape);
  Press(Key::Escape);
  EXPECT_FALSE(ChallengeBattleMgr::Instance()->rootCanvas);
  EXPECT_EQ(UI_PVPPanelMgr::Instance()->curState, ePvpPanelState::Main);
  EXPECT_EQ(Complaints(), "");
}

TEST_F(ChallengeTest, TheDefenceIsChosenInTheEditors) {
  // Remembered before the drag, which moves this hero from the first place to the second.
  const uint32_t first = Player().RoleInfo->challenge_info->baseinfo->selectedHeros[0];
  ASSERT_TRUE(Push("Choose heroes"));
  const auto& slots = Visible<PackageCanvas>()->heroIconSlotList;
  Drag(MiddleOf(*slots[0]->object()) - Vector2{40, 0}, MiddleOf(*slots[1]->object()));
  ASSERT_TRUE(Push("exitButton"));
  EXPECT_EQ(Player().RoleInfo->challenge_info->baseinfo->selectedHeros[1], first);
  ASSERT_TRUE(Push("Challenge deck"));
  ASSERT_TRUE(Push("objBackBtn"));
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

// Has no SetUp of its own, because the long list of records has to be in the account before the
// login.
struct OldPlayer : Playing {};

TEST_F(OldPlayer, YearsOfAttacksKeepNobodyOut) {
  // The copies bring the list to 2000 records. The client may get only 50 of them, so that the
  // login doesn't grow with the years.
  servers.Do(R"(local records = account.role.challenge_info.challengeRecords
                for i = 3, 2000 do records[i] = copy(records[1]) end)");
  ASSERT_TRUE(EnterLobby());
  EXPECT_EQ(Player().RoleInfo->challenge_info->challengeRecords.size(), 50u);
}

}  // namespace
