// The arena: the payment, the draft, and a run to its end.
#include "features/pvp/arena/arena_mgr.h"

#include "account/account_data.h"
#include "features/pvp/arena/arena_canvas.h"
#include "features/pvp/hub/pvp_panel_mgr.h"
#include "features/team_select/wait_panels.h"
#include "playing.h"

namespace {

constexpr uint32_t kArenaTicket = 77;

struct ArenaTest : Playing {
  // The script runs before the login, so the client loads the changed account from the start. A
  // failed ASSERT in here ends only Open, not the test that called it.
  void Open(const char* before = "") {
    servers.Do(before);
    ASSERT_TRUE(EnterLobby());
    ShowArena();
  }
  void ShowArena() {
    UI_PVPPanelMgr::Instance()->Show(ePvpPanelState::TimeLimit_Arena);
    ASSERT_TRUE(Settle());
  }
  // Null when the arena is closed while its manager lives on. Once the lobby is left for a battle
  // the manager itself is gone, so ask ArenaMgr::IsNull() then.
  static CanvasArena* Screen() { return ArenaMgr::Instance()->rootCanvas.get(); }
  static const Protocol::ArenaInfo& Run() { return *Player().RoleInfo->arenaInfo; }
};

TEST_F(ArenaTest, ADraftIsPaidOnceAndGoesOnAfterABreak) {
  Open();
  TakePictures("ArenaPayment");
  const uint32_t tickets = Player().GetItemCount(kArenaTicket);
  ASSERT_TRUE(Push("Use a ticket"));
  EXPECT_EQ(Player().GetItemCount(kArenaTicket), tickets - 1);
  ASSERT_TRUE(Push("Pick this hero", 1));
  TakePictures("ArenaDraft");
  Command("refuse.SelectArenaRes = 3");
  ASSERT_TRUE(Push("Pick this hero"));
  EXPECT_EQ(HintText(), "That choice didn't work. Code: 3");
  Command("refuse = {}");
  ASSERT_TRUE(Push("Skills and cards"));
  ASSERT_TRUE(Push("Pick this set"));
  // The first pick and the one made from the page of skills and cards; the refused pick between
  // them must not count.
  EXPECT_EQ(Run().selectedHeros.size(), 2u);

  Press(Key::Escape);
  EXPECT_FALSE(Screen());
  EXPECT_EQ(UI_PVPPanelMgr::Instance()->curState, ePvpPanelState::TimeLimit_Model);
  ShowArena();
  EXPECT_EQ(Player().GetItemCount(kArenaTicket), tickets - 1);
  // Two more heroes make four, and three picks of cards then fill the deck of 18.
  for (const char* pick : {"Pick this hero", "Pick this hero", "Pick these cards", "Pick these cards"})
    ASSERT_TRUE(Push(pick));
  TakePictures("ArenaCards");
  ASSERT_TRUE(Push("Pick these cards", 2));
  EXPECT_TRUE(Sees("18/18"));
  EXPECT_TRUE(MatchesFreshLogin());
  TakePictures("ArenaBattles");

  ASSERT_TRUE(Push("Find an opponent"));
  EXPECT_TRUE(Visible<UI_PvPWaitingCanvas>());
  ASSERT_TRUE(Reach([] { return ArenaMgr::IsNull(); }));
  EXPECT_EQ(Complaints(), "");
}

TEST_F(ArenaTest, ARunEndsWithThreeDefeatsAndPaysByItsWins) {
  // Two defeats and a draw end the run, so a draw counts as a defeat: 2 + 1 = 3.
  Open(R"(account.role.arenaInfo = { step = 4, selectedHeros = { 1001 }, selectedScrolls = {}, results = {
         'Match_Win', 'Match_Win', 'Match_Lose', 'Match_Draw', 'Match_Lose' } })");
  EXPECT_TRUE(Sees("Two wins"));
  TakePictures("ArenaResult");
  // The run is already reset while its result is still on the screen, which is why the arena asks
  // for a payment when it is shown again.
  EXPECT_EQ(Run().step, uint32_t(Protocol::ArenaNotStart));
  EXPECT_TRUE(MatchesFreshLogin());
  ASSERT_TRUE(Push("OK"));
  ShowArena();
  EXPECT_TRUE(Sees("Use a ticket"));
  EXPECT_EQ(Complaints(), "");
}

TEST_F(ArenaTest, ARunIsGivenUpAndARefusedEndPaysNothing) {
  Open(
      "account.role.diamond = 60  account.role.arenaInfo = { step = 2, selectedHeros = {}, selectedScrolls = {}, "
      "results = {} }  refuse.CancelArenaRes = 1");
  const int64_t gold = Player().RoleInfo->gold;
  ASSERT_TRUE(Push("Give up"));
  ASSERT_TRUE(Push("Confirm"));
  EXPECT_FALSE(Screen()->resultPanel->IsActive());
  EXPECT_EQ(Player().RoleInfo->gold, gold);
  Command("refuse = {}");
  ASSERT_TRUE(Push("Give up"));
  ASSERT_TRUE(Push("Confirm"));
  EXPECT_TRUE(Sees("No win"));
  // Even a run without a win pays 100, so the unchanged gold above shows that the refusal was
  // heeded.
  EXPECT_EQ(Player().RoleInfo->gold, gold + 100);
  ASSERT_TRUE(Push("OK"));
  ShowArena();
  ASSERT_TRUE(Push("Pay diamonds"));
  // The new run costs 50 of the 60 diamonds.
  EXPECT_EQ(Player().RoleInfo->diamond, 10);
  EXPECT_EQ(Complaints(), "");
}

TEST_F(ArenaTest, ALostLineBlocksNeitherTheDraftNorTheWait) {
  Open();
  ASSERT_TRUE(Push("Use a ticket"));
  servers.Do("delay(2)");
  Click(*Pressable("Pick this hero"));
  // Just long enough for the pick to be sent, while the delayed answer is still on its way when
  // the line is cut.
  world.Run(0.2f);
  servers.Do("cut()");
  ASSERT_TRUE(Push("Confirm")) << "to connect again";
  ASSERT_TRUE(Push("Enter"));
  EXPECT_EQ(Run().selectedHeros.size(), 1u) << "the server had taken the pick";
  ASSERT_TRUE(Push("Pick this hero"));

  Command("account.role.arenaInfo.step = 4");
  ASSERT_TRUE(Push("←"));
  // The command above moves the step in the server's account; this does the same in the client's
  // copy, before the arena is entered again.
  Player().RoleInfo->arenaInfo->step = Protocol::ArenaBattle;
  ASSERT_TRUE(Push("Enter"));
  ASSERT_TRUE(Push("Find an opponent"));
  servers.Do("cut()");
  ASSERT_TRUE(Push("Confirm"));
  // A wait that outlived the line would never be answered, and it would stand in the way of the
  // next search.
  EXPECT_FALSE(Visible<UI_PvPWaitingCanvas>());
  ASSERT_TRUE(Push("Enter"));
  ASSERT_TRUE(Push("Find an opponent"));
  EXPECT_TRUE(Visible<UI_PvPWaitingCanvas>());
}

}  // namespace
