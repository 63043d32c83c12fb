// The modes with teams of their own, each from its screen through a battle and back to it.
#include "features/pve/adventuring.h"
#include "features/pvp/balance/balance_game_mgr.h"
#include "features/pvp/brawl/brawl_mgr.h"
#include "features/pvp/challenge/challenge_battle_mgr.h"
#include "features/pvp/hub/pvp_panel_mgr.h"

namespace {

using PvpJourneys = Adventuring;

TEST_F(PvpJourneys, AMatchLeadsBackToItsMode) {
  // Four results of 1 are stored before the arena battle, so that one more win makes five and
  // brings up "Five wins!" without playing the first four. Both modes get the same cards, taken
  // from the first deck.
  servers.Do(R"(
    require('world.commands').type_line('brawl 5')
    local deck = require('battle.sides').cards_of(first_deck())
    account.role.arenaInfo = { step = 4, selectedHeros = { 1001 }, selectedScrolls = deck, results = { 1, 1, 1, 1 } }
    account.role.balance_match_info = { nextCycleTime = 0, selectHeros = { 1001, 0, 0, 0 }, selectScrolls = deck,
                                        isValid = true })");
  ASSERT_TRUE(Go({"Arena", "Timed modes", "Enter", "Find an opponent"}));
  ASSERT_TRUE(Battle());
  // Leaving a battle must open the mode's own canvas again, since the steps that follow start from
  // its back button.
  EXPECT_TRUE(BalanceGameMgr::Instance()->rootCanvas);
  ASSERT_TRUE(Then({"←", "rightBtnObj", "Enter", "Find an opponent"}));
  ASSERT_TRUE(Battle());
  EXPECT_TRUE(Sees("Five wins!"));
  ASSERT_TRUE(Then({"OK", "rightBtnObj", "Enter", "Enter battle"}));
  ASSERT_TRUE(Battle());
  EXPECT_TRUE(BrawlMgr::Instance()->rootCanvas);
  ASSERT_TRUE(Then({"First win", "Claim", "←", "btnBack", "Challenge", "Attack"}));
  ASSERT_TRUE(Battle());
  EXPECT_TRUE(ChallengeBattleMgr::Instance()->rootCanvas);
  ASSERT_TRUE(Then({"←", "btnBack"}));
  // The last two steps back must close the hub's canvas as well, not just the mode's.
  EXPECT_FALSE(UI_PVPPanelMgr::Instance()->rootCanvas);
  EXPECT_TRUE(AllIsWell());
}

}  // namespace
