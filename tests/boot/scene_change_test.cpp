/*
 * Drives scene changes through UILoadingSceneSingleton in a World that is stepped by hand. The
 * fixture is its own BattleLoader: it installs itself, answers the loader's questions from fields
 * the tests set, and notes calls in trace. The tests ask for a scene, run for some seconds, then
 * compare the trace, the current scene and what Seen reads off the loading screen.
 */
#include <gtest/gtest.h>

#include "boot/loading/battle_loader.h"
#include "boot/loading/loading_mgr.h"
#include "boot/loading/loading_screens.h"
#include "boot/loading/ui_loading_scene_singleton.h"
#include "boot/resources/bundle_res_mgr.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/scene.h"
#include "foundation/fps_lock.h"
#include "foundation/time_mgr.h"
#include "log_catcher.h"
#include "net/protocol/battle.h"
#include "net/protocol/match.h"
#include "tables/names.h"

// Asks for another scene as soon as its own stands.
struct SceneImpatience : Component {
  void Start() override { UILoadingSceneSingleton::Instance()->GoToScene("02-CreatePlayer", false); }
};
MEMBERS(SceneImpatience, Component)

namespace {

struct SceneChangeTest : testing::Test, BattleLoader {
  // The managers sit on one object kept across scenes, since the changes under test replace the
  // scene around them. Members are built before this body runs, so world is there for
  // Object::Make.
  SceneChangeTest() {
    Object* managers = Object::Make("managers");
    managers->KeepAcrossScenes();
    managers->Add<BundleResMgr>();
    managers->Add<SpriteMgr>();
    managers->Add<TimeMgr>();
    managers->Add<FpsLock>();
    managers->Add<LoadingMgr>();
    change = managers->Add<UILoadingSceneSingleton>();
    Install();
  }
  Protocol::MatchType MatchType() override { return match; }
  Ref<Protocol::BattleInfoExNotify> BattleInfo() override { return battle; }
  bool IsReconnecting() override { return false; }
  void LeaveLevel() override { trace += "leave "; }
  void ClearPreloads() override {}
  void StartPreload() override { trace += "preload "; }
  bool IsPreloaded() override { return is_preloaded; }
  void Enter() override { trace += "enter "; }
  void Resume() override { trace += "resume "; }
  void TellLoaded() override { trace += "tell "; }

  // What the player sees: which screens, and the text of the bar.
  std::string Seen() const {
    const Live<CanvasLoading>& screen = LoadingMgr::Instance()->rootCanvas;
    if (!screen || !screen->m_PercentBg->IsActive()) return "the scene";
    std::string seen = screen->m_PvEBg->IsActive() ? "picture " : "";
    if (screen->pvpRootCanvas) seen += "versus ";
    if (screen->m_TextWaitOtherPlayer->object()->IsActive()) seen += "waits ";
    return seen + screen->m_TextPercent->text();
  }
  // Rounds up to whole steps of 0.02 s, and a float remainder can add one more, so the tests leave
  // slack around their times.
  void Run(float seconds) {
    for (; seconds > 0; seconds -= 0.02f) world.Step(0.02f);
  }

  World world;
  UILoadingSceneSingleton* change;
  Protocol::MatchType match = Protocol::LadderMatch;
  Ref<Protocol::BattleInfoExNotify> battle;
  bool is_preloaded = false;
  // The calls that are noted each add a word and a space, so both their order and repeats show.
  std::string trace;
  LogCatcher log;
};

// A scene takes a frame for each of its roots; this one has few.
TEST_F(SceneChangeTest, GoesBehindABarThatFillsEvenly) {
  change->GoToScene("02-CreatePlayer", false);
  EXPECT_TRUE(change->IsLoading());
  EXPECT_EQ(Seen(), "picture 0.00%");
  Run(0.28f);
  EXPECT_EQ(world.Get<Scenes>().current(), "02-CreatePlayer");
  // Skips the 8 characters of "picture "; stof stops at the percent sign, and would throw if the
  // screen were already gone.
  EXPECT_LT(std::stof(Seen().substr(8)), 60) << "though the scene stands";
  Run(0.4f);
  EXPECT_EQ(Seen(), "the scene");
  EXPECT_EQ(change->m_strCurScene, "02-CreatePlayer");

  change->GoToScene("02-CreatePlayer", false);
  EXPECT_FALSE(change->IsLoading()) << "it is there";
  EXPECT_THROW(change->GoToScene("none", false), Error);
  EXPECT_FALSE(change->IsLoading());
}

TEST_F(SceneChangeTest, TheLoginFollowsWhateverLoads) {
  change->GoToScene("03-Lobby", false);
  change->GoToScene("02-CreatePlayer", false);
  change->GotoLogin();
  change->GotoLogin();
  Run(2);
  EXPECT_EQ(change->m_strCurScene, "01-Login");
  EXPECT_FALSE(change->IsLoading());

  match = Protocol::PveMatch;
  // is_preloaded is still false, so this battle is waiting for its preload when the login is asked
  // for. The trace then has "leave" where "enter" would be.
  change->GoToScene("07-BattleMain", true);
  Run(0.5f);
  change->GotoLogin();
  Run(2);
  EXPECT_EQ(change->m_strCurScene, "01-Login");
  EXPECT_EQ(trace, "preload leave ") << "no battle is entered";
}

TEST_F(SceneChangeTest, WhatANewSceneAsksForAsItWakesIsDone) {
  auto scene = Template::Parse("<scene><node class='SceneImpatience'/></scene>", "03-Lobby.xml");
  change->GoToScene("03-Lobby", false);
  world.Get<Scenes>().LoadOverFrames(scene);
  while (world.Get<Scenes>().current() != "03-Lobby") Run(0.02f);
  // Added the moment the lobby stands, when the bar is still up as in the first test. The request
  // thus comes during a change and has to be kept until that one is done.
  Object::Make("hasty")->Add<SceneImpatience>();
  Run(2);
  EXPECT_EQ(change->m_strCurScene, "02-CreatePlayer");
}

TEST_F(SceneChangeTest, ABattleIsEnteredWhenAllIsLoaded) {
  ProfileIconStaticDataSingleton::CreateInstance()->Load();
  battle = New<Protocol::BattleInfoExNotify>();
  for (auto* team : {&battle->ownTeam, &battle->enemyTeam}) {
    *team = New<Protocol::GameTeamInfo>();
    (*team)->playerInfo = New<Protocol::GamePlayerInfo>();
  }
  battle->enemyTeam->playerInfo->name = "Bert";
  change->GoToScene("07-BattleMain", true);
  EXPECT_EQ(Seen(), "versus 0.00%");
  EXPECT_EQ(LoadingMgr::Instance()->rootCanvas->pvpRootCanvas->m_EnemyName->text(), "Bert");
  Run(1.9f);
  EXPECT_EQ(trace, "") << "both sides are shown for a while";
  Run(0.4f);
  EXPECT_EQ(Seen(), "versus 10.00%");
  EXPECT_EQ(world.clock.target_frame_rate, -1);
  LoadingMgr::Instance()->PreloadAnimatorSetProgress(0.5f);
  EXPECT_EQ(Seen(), "versus 37.50%");
  // The stages don't add up independently: animators at half moved the bar from 10 to 37.5, yet
  // effects at 1 bring it to 100 although the animators were never reported as finished.
  LoadingMgr::Instance()->PreloadVFXSetProgress(1);
  EXPECT_EQ(Seen(), "versus waits 100.00%");
  // A full bar isn't enough to enter; that waits until IsPreloaded says yes.
  is_preloaded = true;
  Run(0.1f);
  EXPECT_EQ(trace, "preload enter tell ");
  EXPECT_NE(world.clock.target_frame_rate, -1);
  EXPECT_EQ(Seen(), "versus waits 100.00%") << "until the battle begins";
  LoadingMgr::Instance()->Hide();
  world.Step(0.1f);
  EXPECT_EQ(Seen(), "the scene");
}

}  // namespace
