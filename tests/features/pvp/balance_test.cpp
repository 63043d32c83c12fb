// The balance mode, from the hub's carousel to its rewards.
#include "features/pvp/balance/balance_game_mgr.h"

#include "account/account_data.h"
#include "features/pvp/balance/balance_game_canvas.h"
#include "features/pvp/balance/balance_score_canvas.h"
#include "features/pvp/hub/pvp_panel_mgr.h"
#include "features/teams/hero_dragging.h"
#include "features/teams/package_canvas.h"
#include "features/teams/package_mgr.h"
#include "net/protocol/mode.h"
#include "playing.h"

namespace {

struct BalanceTest : Playing {
  // The clock has to be set before the login, since the week decides which heroes are lent and
  // which cards are banned.
  void Open(const char* before = "") {
    servers.Do(before);
    ASSERT_TRUE(EnterLobby());
    SkipLessons();
    UI_PVPPanelMgr::Instance()->Show(ePvpPanelState::TimeLimit_Balance);
    ASSERT_TRUE(Settle());
    ASSERT_TRUE(Screen());
  }
  static CanvasBalanceGame* Screen() { return BalanceGameMgr::Instance()->rootCanvas.get(); }
};

TEST_F(BalanceTest, ATeamWithALentHeroAndADeckFindAnOpponent) {
  Open("clock.set('2026-01-06 10:00')");  // the first week lends 1001 and 1004 and bans the card 3040
  ASSERT_TRUE(Push("Find an opponent"));
  EXPECT_EQ(HintText(), "Choose your team and your deck first.");

  ASSERT_TRUE(Push("Choose heroes"));
  ASSERT_TRUE(Push("exitButton"));
  // Heroes and cards are saved by separate requests, told apart by their type. A team has four
  // places, with 0 for an empty one, and a single hero is enough to find an opponent.
  Command("EditBalanceMatchReq({ type = 1, heros = { 1004, 0, 0, 0 } })");
  Command("EditBalanceMatchReq({ type = 2, scrolls = require('battle.sides').cards_of(first_deck()) })");
  TakePictures("Balance");
  EXPECT_EQ(Player().RoleInfo->balance_match_info->selectScrolls.size(), 18u);
  ASSERT_TRUE(Push("Find an opponent"));
  // The waiting time is matched without its last digit, so it doesn't matter how many of the first
  // ten seconds have passed.
  EXPECT_TRUE(Sees("00:0"));
  ASSERT_TRUE(Reach([] { return !BalanceGameMgr::Instance(); }, 30)) << "the lobby is left for the battle";
  EXPECT_EQ(Complaints(), "");
}

TEST_F(BalanceTest, TheEditorsShowWhatTheWeekLendsAndBans) {
  Open("clock.set('2026-01-06 10:00')");
  ASSERT_TRUE(Push("Choose heroes"));
  TakePictures("BalanceHeroes");
  const PackageCanvas& heroes = *PackageMgr::Instance()->packageCanvas.get();
  EXPECT_TRUE(heroes.heroIconList[0]->objFree->IsActive());
  // Taken from the icon instead of being written here, so the test holds for whichever lent hero
  // the list puts first.
  const uint32_t lent = heroes.heroIconList[0]->heroInfo->heroId;
  Drag(*heroes.heroIconList[0]->object(), *heroes.heroIconSlotList[0]->object());
  ASSERT_TRUE(Push("exitButton"));
  EXPECT_EQ(Player().RoleInfo->balance_match_info->selectHeros, (List<uint32_t>{lent, 0, 0, 0}));

  ASSERT_TRUE(Push("scrollSet"));
  // The deck is saved and confirmed here, but the choice is read from the account only after the
  // editor has been left.
  for (const char* control : {"Balance deck", "Save", "m_GoConfirm"}) ASSERT_TRUE(Push(control));
  TakePictures("BalanceDeck");
  ASSERT_TRUE(Push("objBackBtn"));
  EXPECT_EQ(Player().RoleInfo->balance_match_info->selectScrolls.size(), 18u);
  TakePictures("BalanceChosen");
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(BalanceTest, WhoIsNoLongerLentLeavesTheTeam) {
  // With 1004 taken from the player's own heroes, only the week's loan lets him into the team.
  // 1003 isn't lent and has to stay.
  Open("clock.set('2026-01-06 10:00') remove(account.heros, 'heroId', 1004)");
  Command("EditBalanceMatchReq({ type = 1, heros = { 1004, 1003, 0, 0 } })");
  Command("skip 1 week");
  // The place of the one who left becomes 0 and the others don't move up, so 1003 is still second.
  EXPECT_EQ(Player().RoleInfo->balance_match_info->selectHeros, (List<uint32_t>{0, 1003, 0, 0}));
  EXPECT_EQ(Complaints(), "");
}

TEST_F(BalanceTest, PointsBringEachRewardOnce) {
  Open();
  EXPECT_TRUE(Screen()->objAwardsPoint->IsActive());
  ASSERT_TRUE(Push("Rewards"));
  TakePictures("BalanceRewards");
  ASSERT_TRUE(Push("Claim"));
  EXPECT_TRUE(Sees("Claimed"));
  EXPECT_FALSE(Pressable("Claim")) << "60 points are too many";
  // The dot goes out although rewards are left, because none of them can be claimed with the
  // present points.
  EXPECT_FALSE(Screen()->objAwardsPoint->IsActive());
  EXPECT_TRUE(MatchesFreshLogin());
  ASSERT_TRUE(Push("For the leaderboard"));
  TakePictures("BalanceRanks");
  EXPECT_FALSE(BalanceGameMgr::IsAwardLocked(2, 1));
  EXPECT_TRUE(BalanceGameMgr::IsAwardLocked(2, 33));
}

TEST_F(BalanceTest, ALeadersTeamIsShown) {
  Open();
  ASSERT_TRUE(Push("Aldous"));
  ASSERT_TRUE(Sees("1st"));
  TakePictures("BalanceTeamInfo");
  ASSERT_TRUE(Push("×"));
  ASSERT_TRUE(Push("Elowen"));
  // A leader without a known team brings a hint and no empty panel.
  EXPECT_EQ(HintText(), "This player's team isn't known.");

  Press(Key::Escape);
  EXPECT_FALSE(Screen());
  // The way back leads to the carousel of timed modes, not to the hub's main page.
  EXPECT_EQ(UI_PVPPanelMgr::Instance()->curState, ePvpPanelState::TimeLimit_Model);
  EXPECT_EQ(Complaints(), "");
}

}  // namespace
