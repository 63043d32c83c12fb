/*
 * Decides whether a change of scene may start, must wait or is refused, and keeps the state that
 * LoadingMgr reads while it loads. GoToScene sets that state, shows the screen and starts the
 * load; LoadingMgr calls CompleteLoadScene at the end. At most one further scene waits meanwhile,
 * and CompleteLoadScene starts it.
 */
#include "boot/loading/ui_loading_scene_singleton.h"

#include "boot/launcher_host.h"
#include "boot/loading/battle_loader.h"
#include "boot/loading/loading_mgr.h"
#include "boot/resources/bundle_res_mgr.h"
#include "engine/scene.h"
#include "foundation/folders.h"
#include "foundation/time_mgr.h"
#include "net/protocol/match.h"

namespace {

constexpr char kLogin[] = "01-Login";

}  // namespace

void UILoadingSceneSingleton::Awake() { SetInstance(this, false); }

void UILoadingSceneSingleton::GoToScene(const std::string& sceneName, bool battle) {
  if (m_bNowLoading) {
    if (!MayFollow(sceneName)) return;
    m_wantedScene = sceneName;
    m_wantedBattle = battle;
    return;
  }
  // Asking for the scene that already stands does nothing, except for a battle or the login, which
  // are loaded afresh.
  if (!battle && sceneName == m_strCurScene && sceneName != kLogin) return;
  Scenes::Find(sceneName);  // an unknown one is an error while the old one still stands
  // m_bBattleScene still tells of the scene being left here, so this must come before it is
  // overwritten below.
  if (m_bBattleScene) BattleLoader::Current().LeaveLevel();
  m_strNextScene = sceneName;
  m_bLevelLoaded = false;
  loadedScene = nullptr;
  m_bNowLoading = true;
  m_bBattleScene = battle;
  // Reads m_bBattleScene, so it has to follow the assignment above.
  m_fWaitTime = ShowLoadingScreen();
  LoadingMgr::Instance()->EndShowAsync(m_fWaitTime);
}

bool UILoadingSceneSingleton::MayFollow(const std::string& sceneName) const {
  // Once the login waits, nothing can replace it. Any other waiting scene gives way to a later one
  // that is allowed.
  if (sceneName == m_strNextScene || m_wantedScene == kLogin) return false;
  return sceneName == kLogin || World::Current().Get<Scenes>().current() == m_strNextScene;
}

float UILoadingSceneSingleton::ShowLoadingScreen() const {
  LoadingMgr& screens = *LoadingMgr::Instance();
  // A change that isn't into a battle counts as PveMatch and so gets the plain screen with the
  // picture.
  Protocol::MatchType match = m_bBattleScene ? BattleLoader::Current().MatchType() : Protocol::PveMatch;
  // Types outside this range get no screen, and the load starts without a delay.
  if (match < Protocol::NormalMatch || match > Protocol::BalanceMatch) return 0;
  if (match == Protocol::PveMatch) {
    screens.ShowPvE();
    return 0.01f;
  }
  screens.ShowPvP(match == Protocol::LadderMatch);
  return 2;
}

bool UILoadingSceneSingleton::IsLoading() const { return m_bNowLoading; }
bool UILoadingSceneSingleton::IsAnotherWanted() const { return !m_wantedScene.empty(); }

void UILoadingSceneSingleton::CompleteLoadScene() {
  m_strCurScene = std::exchange(m_strNextScene, {});
  m_bNowLoading = false;
  // The flag above must be cleared first, or GoToScene would only put the scene back in the queue.
  // Emptying m_wantedScene keeps the new load from seeing itself as another wanted scene.
  if (IsAnotherWanted()) GoToScene(std::exchange(m_wantedScene, {}), m_wantedBattle);
}

Object* UILoadingSceneSingleton::LoadLevel(const std::string& path) {
  Ref<Template> level = LoadTemplate(ProjectFolderDefine::m_LevelFolder + path + kTemplateExtension);
  loadedScene = level->Make();
  m_bLevelLoaded = true;
  return loadedScene;
}

void UILoadingSceneSingleton::GotoLogin() {
  LauncherHost::Current().BeforeReturnToLogin();
  TimeMgr::Instance()->StopHeartBeat();
  GoToScene(kLogin, false);
}

void UILoadingSceneSingleton::GotoEmpty() { GotoLogin(); }

MEMBERS(UILoadingSceneSingleton, Component, m_strCurScene, m_strNextScene, m_fWaitTime, m_bNowLoading, m_bBattleScene,
        m_bLevelLoaded, loadedScene, GoToScene, IsLoading, IsAnotherWanted, CompleteLoadScene, LoadLevel, GotoLogin,
        GotoEmpty, Awake)
