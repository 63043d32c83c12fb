// Battles against the referee, through the real scene and screen.
#include "battle/fighting.h"
#include "battle/history/battle_history_canvas.h"
#include "battle/history/battle_history_mgr.h"
#include "battle/logic/presenters/battle_end.h"
#include "battle/logic/reconnect_mgr.h"
#include "battle/scene/models/stand_ins.h"
#include "battle/screen/hand/operation_static.h"
#include "battle/screen/menus/battle_controls.h"
#include "battle/screen/menus/level_panels.h"
#include "boot/loading/ui_loading_scene_singleton.h"
#include "dispatch/message_handler.h"
#include "engine/animator.h"
#include "engine/patch.h"
#include "engine/text.h"
#include "foundation/debug_output.h"
#include "net/client_socket_mgr.h"
#include "net/protocol/battle.h"
#include "net/protocol/match.h"
#include "tables/visual_effects.h"
#include "ui/waiting_res_mgr.h"

namespace {

// Adds to Fighting the questions about how a battle ended and a way to cut the line and come back.
// The tests below play against the scripted server, mostly through `player`, and reach into the
// server with Lua where they need a special situation.
struct WholeBattle : Fighting {
  static bool IsWon() { return MsgProcess_BattleEndNtf::Instance()->IsWin(); }
  static bool IsLobbyState() { return MessageHandler::Instance()->IsInState(MessageHandler::eState::Lobby); }

  // Cuts the line and presses on until the battle stands again.
  testing::AssertionResult Reconnect(const std::string& meanwhile = "") {
    // Watches the battle logic that runs at the moment of the cut. The wait below asks for this
    // one to be gone and for another to exist, so the old battle can't pass for the restored one.
    const Live<BattleLogicStatic> cut = BattleLogicStatic::Instance();
    // `meanwhile` runs in the same Lua chunk directly after the cut, so it changes the server's
    // battle before the client can be back.
    servers.Do("cut() " + meanwhile);
    const bool is_back = Reach([&cut] {
      ScriptedPlayer::ConfirmBox();
      return !cut && !BattleLogicStatic::IsNull();
    });
    if (!is_back) return testing::AssertionFailure() << "no way back\n" << Complaints();
    log.Take();
    return Rest();
  }
};

TEST_F(WholeBattle, ALevelIsPickedInTheLobbyPlayedByHandAndWon) {
  ASSERT_TRUE(EnterLobby());
  for (const char* label : {"Adventure", "Story", "LastBookBtn", "511", "Fight", "Enter battle"})
    ASSERT_TRUE(Push(label));
  ASSERT_TRUE(Reach([] { return !BattleLogicStatic::IsNull(); }));
  ASSERT_TRUE(Rest());
  TakePictures("battle");
  EXPECT_TRUE(OperationStatic::MayAct());
  ASSERT_TRUE(Play());
  EXPECT_TRUE(IsWon());
  EXPECT_TRUE(IsLobbyState());
  EXPECT_TRUE(player.shown.contains(eMsgProcessState::UseSkillNtf));

  // The story is skipped on every check until the click area can be pressed. The result is not
  // looked at here, as the Push below fails if that moment did not come.
  Reach([this] { return SkipBattleStory(), Pressable("mScreenClick"); });
  ASSERT_TRUE(Push("mScreenClick"));
  ASSERT_TRUE(Reach([] { return UILoadingSceneSingleton::Instance()->m_strCurScene == "03-Lobby"; }));
  EXPECT_TRUE(MatchesFreshLogin());
}

TEST_F(WholeBattle, AMatchIsPlayedToItsEndOnAutoBattle) {
  ASSERT_TRUE(Fight("battle 0 3"));
  AutoBattleStatic::Instance()->StartAutoBattle();
  // No decision is made by hand in this test, so the whole match has to fit into this longer
  // limit.
  ASSERT_TRUE(Reach([this] { return HasEnded(); }, 1200));
  EXPECT_EQ(Logic().m_uiForcedShowCount, 0u);
  EXPECT_EQ(Complaints(), "");
}

struct BattleByChance : WholeBattle, testing::WithParamInterface<int> {};

TEST_P(BattleByChance, KeepsTheRefereesFiguresThroughCutLines) {
  ASSERT_TRUE(Fight("battle_by_chance " + std::to_string(GetParam())));
  // The line is cut after 0, then 5, then 9 more decisions, so the last cut comes 14 decisions
  // into the battle. A battle that ends earlier leaves nothing to reconnect to, and the test stops
  // there.
  for (int decisions : {0, 5, 9}) {
    ASSERT_TRUE(Play(decisions));
    if (HasEnded()) return;
    ASSERT_TRUE(Reconnect());
    // After the return the controls must be open exactly when the referee is waiting for a move;
    // any other question keeps them closed.
    EXPECT_EQ(OperationStatic::MayAct(), player.Question() == "move");
  }
  ASSERT_TRUE(Play());
}
INSTANTIATE_TEST_SUITE_P(Seed, BattleByChance, testing::Values(1, 2, 3, 4));

TEST_F(WholeBattle, TheEndlessModeGoesFromFloorToFloorAlsoAfterAReconnect) {
  ASSERT_TRUE(Fight("battle 9141 1"));
  while (!HasEnded() && player.Question() != "gift") ASSERT_TRUE(Play(1));
  // The loop above plays one decision at a time so that it stops at the gift question instead of
  // answering it. This cut therefore falls between a won floor and the choice of the gift.
  ASSERT_TRUE(Reconnect());
  EXPECT_FALSE(OperationStatic::MayAct()) << "the phase that won the floor is over";
  // Answers the gift question, which starts the next floor. The second cut then falls into the
  // loading of that floor.
  player.Act();
  ASSERT_TRUE(Reach([] { return WaitingInfiniteMgr::Instance()->IsShow(); })) << "the next floor loads";
  ASSERT_TRUE(Reconnect());
  EXPECT_TRUE(Play(10));
}

// Takes the place of LoadController, so that each controller asked for comes back as null.
Ref<AnimatorController> NoController(const std::string&) { return nullptr; }

TEST_F(WholeBattle, EndsWithTheRightFiguresWithoutAnyControllerOrEffect) {
  ASSERT_TRUE(EnterLobby());
  // The function is swapped by address, and the casts hide the types from the compiler, so
  // NoController must keep the signature of LoadController.
  ReplaceFunction(reinterpret_cast<void*>(&LoadController), reinterpret_cast<void*>(&NoController));
  VFXStaticDataSingleton::CreateInstance();
  shows_may_hang = true;             // a missing effect never reports its hit
  DebugOutput::m_isShowLog = false;  // silences the missing effects; exceptions are still logged
  ASSERT_TRUE(Fight("battle_by_chance 5"));
  EXPECT_TRUE(Play());
  EXPECT_TRUE(HasEnded());
}

TEST_F(WholeBattle, ASurrenderSkipsWhatWaitsAndTheNextBattleIsNotBlockedByLeftovers) {
  ASSERT_TRUE(Fight());
  // Fills the queue with shows so that something is still waiting when the player surrenders. The
  // end then has to come within 3, which it could not do if all twenty were played out first.
  for (int i = 0; i < 20; ++i) Send("FatigueNotify", "team = 0");
  world.Run(1);
  Logic().Surrender(false);
  ASSERT_TRUE(Reach([this] { return HasEnded(); }, 3));
  EXPECT_FALSE(IsWon());
  // A message that arrives after the end is a leftover of the old battle. The next Fight and its
  // first decision must work in spite of it.
  Send("TurnStartNotify", "roundCount = 9");
  world.Run(5);
  ASSERT_TRUE(Fight());
  EXPECT_TRUE(Play(1));
}

TEST_F(WholeBattle, AnEndBeforeTheOpeningIsPlayedAfterIt) {
  ASSERT_TRUE(EnterLobby());
  servers.Type("battle 512 7");
  // Typed before any battle logic exists on the client, so the end is already there when the
  // opening starts. Rest must still succeed, and the victory must not get lost.
  servers.Type("end_battle win");
  ASSERT_TRUE(Reach([] { return !BattleLogicStatic::IsNull(); }));
  ASSERT_TRUE(Rest());
  EXPECT_TRUE(IsWon());
}

TEST_F(WholeBattle, AnEndWithoutABattleLeavesThePlayerInTheLobby) {
  ASSERT_TRUE(EnterLobby());
  // Sets up by hand what a client looks like while it waits for a battle: the flag and the waiting
  // panel. The start is then followed directly by the end, with no information about a battle
  // between them, and the flag must be cleared again.
  MessageHandler::Instance()->m_bWaitingBattleStart = true;
  WaitingResMgr::Instance()->Show(2);
  Send("BattleStartNotify");
  Send("BattleEndNotify", "result = 'Match_Lose'");
  ASSERT_TRUE(Settle());
  EXPECT_TRUE(IsLobbyState());
  EXPECT_FALSE(MessageHandler::Instance()->m_bWaitingBattleStart);
  EXPECT_EQ(UILoadingSceneSingleton::Instance()->m_strCurScene, "03-Lobby");
}

TEST_F(WholeBattle, AReconnectMayBringTheInformationFirstAndEndTheBattle) {
  ASSERT_TRUE(Fight("battle 513 7"));
  ASSERT_TRUE(Play(2));
  // The server's own account of the battle, taken before the reconnect so that it can be compared
  // with the screen after the battle has ended.
  const std::string truth = servers.Type("truth");
  // Replaces the server's answer to a rejoin. The opening information goes out first, and 1 later
  // come the reconnect message, the replay of the whole log and a victory, all in one go, so the
  // end arrives while the client is still catching up.
  servers.Do(R"(
    local running = account.battle
    require('battle.session').rejoin = function()
      send('BattleInfoExNotify', running.battle.opening)
      after(1, function()
        send('BattleReconnectNotify', {bStart = true})
        for _, message in ipairs(running.battle.log) do send(message.name, message.fields) end
        send('BattleEndNotify', {result = 'Match_Win'})
      end)
    end)");
  ASSERT_TRUE(Reconnect());
  ASSERT_TRUE(HasEnded());
  EXPECT_TRUE(IsWon());
  EXPECT_FALSE(ReconnectMgr::IsRunning());
  // Both texts are compared up to their first " barrier". Where that word is missing, find gives
  // npos and substr keeps the whole text.
  EXPECT_EQ(BattleAsShown().substr(0, truth.find(" barrier")), truth.substr(0, truth.find(" barrier")));
}

TEST_F(WholeBattle, AfterAReconnectTheGoalsCountIsKeptAndTheLogNamesWhoeverActs) {
  ASSERT_TRUE(Fight("battle 305 7"));
  // Lays a trap and springs it on the server's side, without a move by the player. The client must
  // then arrive at exactly 1 after the reconnect: the count is neither lost nor doubled by the
  // replay.
  servers.Do(R"(
    local battle = account.battle.battle
    require('battle.hands').lay_trap(battle.own, row_of('ScrollInfo', 3011))
    require('battle.groups').spring_traps(battle.enemy.fighters[1], 'skill'))");
  ASSERT_TRUE(Reconnect());
  EXPECT_EQ(WinRequestStatic::Instance()->m_uiEnemyTrapTriggerCount, 1u);
  ASSERT_TRUE(Play(2));
  const auto& blocks = BattleHistoryMgr::Instance()->historyItemList;
  EXPECT_FALSE(blocks.empty());
  // The block's text is added to the failure, so that a block without a visible name can be found.
  for (const auto& block : blocks) EXPECT_TRUE(block->mHeroName->object()->IsActiveSelf()) << block->mContent->text();
}

struct CutLine : WholeBattle, testing::WithParamInterface<int> {};

// While the scene loads, while the heroes enter, and in the middle of shows.
TEST_P(CutLine, AtAnyMomentLeadsBackIntoTheBattle) {
  ASSERT_TRUE(EnterLobby());
  servers.Type("battle_by_chance 7");
  // Steps single frames instead of waiting for rest, so the cut can hit a half-loaded scene or a
  // running show. With 0 frames there may be no battle logic yet, and `cut` is then empty from the
  // start.
  for (int frame = 0; frame < GetParam(); ++frame) player.Step();
  const Live<BattleLogicStatic> cut = BattleLogicStatic::Instance();
  servers.Do("cut()");
  // Waits for the reconnect to begin before waiting for its end. Without this step the next
  // condition could hold at once when `cut` is empty, before anything had happened.
  ASSERT_TRUE(Reach([this] {
    ScriptedPlayer::ConfirmBox();
    return ReconnectMgr::IsRunning();
  }));
  ASSERT_TRUE(Reach([&cut] { return !cut && !ReconnectMgr::IsRunning(); }));
  log.Take();
  EXPECT_TRUE(Play(2));
  EXPECT_FALSE(HasEnded());
}
INSTANTIATE_TEST_SUITE_P(AfterFrames, CutLine, testing::Values(0, 4, 50, 90, 200, 420));

TEST_F(WholeBattle, OneThatEndedWhileTheLineWasCutLeadsToTheLobbyAtNormalSpeed) {
  ASSERT_TRUE(Fight());
  // Speeds the battle up first, so that the time scale of 1 at the end shows that leaving resets
  // it.
  BattleSpeedStatic::Instance()->SpeedUp();
  // The battle is detached and decided in the same chunk as the cut, so no reconnect can slip in
  // before the result.
  servers.Do("cut() account.battle.is_attached = false require('battle.session').decide('lose')");
  ASSERT_TRUE(Reach([] {
    ScriptedPlayer::ConfirmBox();
    return UILoadingSceneSingleton::Instance()->m_strCurScene == "03-Lobby";
  }));
  world.Run(1);
  EXPECT_TRUE(IsLobbyState());
  EXPECT_EQ(world.clock.time_scale, 1);
}

TEST_F(WholeBattle, OnTheWayBackWhatIsLeftOfTheOldSceneTakesNoMoves) {
  ASSERT_TRUE(Fight("battle 0 3"));
  // Wraps the server's handler in a delay of 8, which leaves a long stretch in which the client is
  // on its way back while the old scene may still be there.
  servers.Do(R"(
    local real = ReconnectBattleReq
    function ReconnectBattleReq(request) delay(8) real(request) end)");
  AutoBattleStatic::Instance()->StartAutoBattle();
  world.Run(0.2f);
  // Messages must be waiting at the cut, otherwise the old scene would have nothing left to work
  // on and the test would show nothing.
  ASSERT_FALSE(Logic().IsMsgEmpty());
  servers.Do("cut()");
  ASSERT_TRUE(Reach([] { return ScriptedPlayer::ConfirmBox(), !MessageHandler::Instance()->IsInBattleState(); }));
  // Takes away the complaints up to this point, so that the check at the end covers just the way
  // back.
  Complaints();
  while (!MessageHandler::Instance()->IsInBattleState()) {
    EXPECT_FALSE(OperationStatic::MayAct());
    world.Run(0.1f);
  }
  EXPECT_EQ(Complaints(), "");
}

TEST_F(WholeBattle, ANewLoginLeadsBackIntoTheBattle) {
  ASSERT_TRUE(Fight("battle 513 7"));
  ASSERT_TRUE(Play(3));
  // As in Reconnect, the old logic must be gone before a battle counts as the restored one.
  const Live<BattleLogicStatic> left = BattleLogicStatic::Instance();
  ClientSocketMgr::Instance()->BackInit();
  ASSERT_TRUE(SignIn() && EnterServer());
  ASSERT_TRUE(Reach([&left] { return !left && !BattleLogicStatic::IsNull(); }));
  log.Take();
  EXPECT_TRUE(Play());
}

}  // namespace
