// What a new player sees from the first sign-in on, also when the line is cut on the way.
#include "account/account_data.h"
#include "account/hero_unlock_helper.h"
#include "battle/tutorial/battle_tutorial.h"
#include "beginner.h"
#include "features/shop/draws/hero_show_panel.h"
#include "features/tutorial/steps/start.h"
#include "lobby/ui_lobby_event.h"
#include "login/create_player.h"
#include "ui/dialogue/dialog_mgr.h"

namespace {

// Plays a new account from sign-in to its first battle and on to the lobby, and disturbs that way
// with refusals, long waits and cut lines. The table of stages says how each one is recognised and
// what the player does to leave it. PlayTo walks the table in order and stops inside a chosen
// stage, where a test makes its trouble. PlayOn then takes over from whatever is on the screen and
// hands the rest, from the lobby or battle on, to PlayUntil.
struct Opening : Beginner {
  struct Stage {
    const char* name;
    std::function<bool()> has_come;
    std::function<bool()> pass;  // what the player does in it
  };

  // Counts the stages of TutorialStart itself, not the rows of the table below: its stage 2 is
  // SecondFilm, which is row 5 there.
  bool HasStage(int stage) {
    const auto* opening = Visible<TutorialStart>();
    return opening && opening->objIndex == stage && opening->tipObjList[size_t(stage)]->IsActive();
  }
  static bool HasDialogue() { return bool(DialogMgr::Instance()->rootCanvas); }
  static bool SkipDialogue() {
    DialogMgr::Instance()->DestroyCanvas();
    return true;
  }

  // The order matters twice. PlayTo takes the rows by index, and the tests name Hero as row 6, so
  // a row put in before it shifts their numbers. PlayOn takes the first row that has come;
  // Prologue and Welcome look alike to it, which does no harm as both are left in the same way.
  const std::vector<Stage> stages{
      {"Film", [this] { return HasStage(0); }, [this] { return Push("Skip") && Push("skipNow"); }},
      {"Music", [this] { return HasStage(1); }, [this] { return bool(Push("Follow the music")); }},
      {"Prologue", HasDialogue, SkipDialogue},
      {"Name", [this] { return Visible<UILogic_CreatePlayer>() != nullptr; },
       [this] { return TypeInto("m_PlayerName", "Robin") && Push("Begin"); }},
      {"Welcome", HasDialogue, SkipDialogue},
      {"SecondFilm", [this] { return HasStage(2); }, [] { return true; }},  // it ends by itself
      {"Hero", [this] { return Pressable("Click to continue") != nullptr; },
       [this] { return bool(Push("Click to continue")); }},
      {"Battle", [] { return !BattleTutorial::IsNull(); }, [] { return true; }},
  };

  // Leaves the last stage on the screen without passing it: PlayTo(6) passes rows 0 to 5 and
  // returns while Hero still waits for its press.
  testing::AssertionResult PlayTo(size_t last) {
    if (!SignIn("practice", "new") || !EnterServer()) return testing::AssertionFailure() << log.Take();
    for (size_t stage = 0; stage <= last; ++stage) {
      if (!Reach(stages[stage].has_come)) return testing::AssertionFailure() << stages[stage].name << " doesn't come";
      world.Run(1);
      TakePictures(std::string("Opening") + stages[stage].name);
      if (stage < last && !stages[stage].pass()) return testing::AssertionFailure() << stages[stage].name << " stays";
    }
    return testing::AssertionSuccess();
  }
  // From whatever stage shows, to the lobby after the first battle.
  testing::AssertionResult PlayOn() {
    // A stage may be missing for a while, between two of them or after a new connection, so
    // finding none only lets the world run on. The limit of 60 turns keeps a stuck opening from
    // looping for ever.
    for (int actions = 0; UI_LobbyEvent::IsNull() && BattleTutorial::IsNull() && actions < 60; ++actions) {
      const auto stage = std::ranges::find_if(stages, [](const Stage& row) { return row.has_come(); });
      if (stage != stages.end() && !stage->pass()) return testing::AssertionFailure() << stage->name << " stays";
      world.Run(1);
    }
    return PlayUntil(
        [] { return !UI_LobbyEvent::IsNull() && HeroUnlockHelper::IsLevelComplete(Player().LevelUnlockInfo, 505); });
  }
};

TEST_F(Opening, LeadsFromTheFirstSignInThroughAllSteps) {
  ASSERT_TRUE(PlayTo(stages.size() - 1));
  EXPECT_TRUE(HeroShowPanel::IsNull());
  EXPECT_EQ(TakeReports(), "1:1 4:2001 4:2002 4:2001 ");
  EXPECT_EQ(Complaints(), "");
  EXPECT_TRUE(PlayUntil([] { return !TutorialMgr::Instance()->isInitialTutorial; }));
  GiveSecondPet();
  ASSERT_TRUE(LogInAgain("new"));
  EXPECT_TRUE(PlayUntil([] { return !TutorialMgr::Instance()->CheckInTutorial(); }));
  EXPECT_EQ(Command("stat('TutorialStage')"), "10000");
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Opening, ARefusedFirstBattleLeadsToTheLobby) {
  constexpr size_t hero = 6;
  ASSERT_TRUE(PlayTo(hero));
  // Has to be set before the press that leaves Hero, since that press leads to the request for the
  // battle. It is lifted again in the lobby, or PlayOn could never get its battle.
  servers.Do("refuse.JoinMatchRes = 1");
  ASSERT_TRUE(stages[hero].pass());
  ASSERT_TRUE(Reach([] { return !UI_LobbyEvent::IsNull(); }));
  servers.Do("refuse = {}");
  EXPECT_TRUE(PlayOn());
}

// How the server lets the player wait for his first battle.
struct LateBattle : Opening, testing::WithParamInterface<const char*> {};

TEST_P(LateBattle, IsWaitedFor) {
  constexpr size_t hero = 6;
  ASSERT_TRUE(PlayTo(hero));
  servers.Do(GetParam());
  ASSERT_TRUE(stages[hero].pass());
  EXPECT_TRUE(Reach([] { return !BattleTutorial::IsNull(); }));
  EXPECT_TRUE(UI_LobbyEvent::IsNull());
  EXPECT_TRUE(PlayOn());
}

INSTANTIATE_TEST_SUITE_P(, LateBattle,
                         testing::Values("late.JoinMatchReq = 7",
                                         "require('battle.modes').search_seconds = function() return 7 end"));

TEST_F(Opening, ABattleThatNobodyExpectsAnyMoreInterruptsTheLobbysLesson) {
  constexpr size_t hero = 6;
  ASSERT_TRUE(PlayTo(hero));
  // Only the first search takes 75; later ones are as long as usual. The lobby must come within
  // 70, so it is there before that late battle starts, and a tip must show before the battle
  // breaks in.
  servers.Do(R"(
    local modes, calls = require('battle.modes'), 0
    local usual = modes.search_seconds
    modes.search_seconds = function(request) calls = calls + 1 return calls == 1 and 75 or usual(request) end)");
  ASSERT_TRUE(stages[hero].pass());
  ASSERT_TRUE(Reach([] { return !UI_LobbyEvent::IsNull(); }, 70));
  ASSERT_TRUE(Reach([this] { return Spot() != nullptr; }));
  ASSERT_TRUE(Reach([] { return !BattleTutorial::IsNull(); }));
  EXPECT_TRUE(PlayOn());
}

// The stage in which the line is cut, and whether the player connects again at once or goes back to the login.
struct CutOpening : Opening, testing::WithParamInterface<std::tuple<size_t, bool>> {};

TEST_P(CutOpening, GoesOn) {
  const auto [stage, connects_again] = GetParam();
  ASSERT_TRUE(PlayTo(stage));
  servers.Do("cut()");
  ASSERT_TRUE(Reach([this] { return !BoxText().empty(); }));
  // Confirming the box connects again, and the opening goes on from there. Cancelling leads back
  // to the login, so the player has to sign in and enter the server by hand first.
  ASSERT_TRUE(Push(connects_again ? "m_GoConfirm" : "m_GoCancel"));
  if (!connects_again) {
    ASSERT_TRUE(SignIn("practice", "new") && EnterServer());
  }
  EXPECT_TRUE(PlayOn());
}

// Range leaves out its end, so the stages are 0 to 7, the whole table; with both answers to the
// box that makes 16 cases.
INSTANTIATE_TEST_SUITE_P(, CutOpening, testing::Combine(testing::Range(size_t(0), size_t(8)), testing::Bool()));

}  // namespace
