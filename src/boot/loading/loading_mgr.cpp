/*
 * Loads one scene after another behind a loading screen. EndShowAsync starts Load, which waits,
 * drops the preloads and then takes the scene's name and kind from UILoadingSceneSingleton.
 * LoadNormal and LoadBattle both pass through the scene "Empty" and close the old scene's screens
 * before the wanted scene loads. Both report back with CompleteLoadScene, which may start the next
 * change at once, so what follows that call must allow for it.
 */
#include "boot/loading/loading_mgr.h"

#include "boot/launcher_host.h"
#include "boot/loading/battle_loader.h"
#include "boot/loading/loading_screens.h"
#include "boot/loading/ui_loading_scene_singleton.h"
#include "boot/resources/bundle_res_mgr.h"
#include "engine/scene.h"
#include "foundation/device_info.h"
#include "foundation/fps_lock.h"

void LoadingMgr::Awake() { SetInstance(this, false); }

CanvasLoading& LoadingMgr::Screen() {
  if (!rootCanvas) rootCanvas = MakeScreen("Loading", object())->Get<CanvasLoading>();
  return *rootCanvas;
}

void LoadingMgr::ShowPvE() {
  Screen().SetProgress(0);
  Screen().ShowBackground();
  Screen().ShowBar(true);
}

void LoadingMgr::ShowPvP(bool showRank) {
  Screen().SetProgress(0);
  if (!Screen().pvpRootCanvas) {
    Object* versus = MakeScreen("PVPLoading", object());
    versus->SetSiblingIndex(0);
    Screen().pvpRootCanvas = versus->Get<PVPLoadingCanvas>();
  }
  Screen().pvpRootCanvas->Show(showRank);
  Screen().ShowBar(true);
}

void LoadingMgr::Hide() {
  // Asks rootCanvas and not Screen(), which would make the whole screen only to hide it.
  if (!rootCanvas) return;
  rootCanvas->m_PvEBg->SetActive(false);
  if (rootCanvas->pvpRootCanvas) Destroy(rootCanvas->pvpRootCanvas->object());
  rootCanvas->ShowBar(false);
  rootCanvas->m_TextWaitOtherPlayer->object()->SetActive(false);
}

void LoadingMgr::SetProgress(float progress) {
  if (rootCanvas) rootCanvas->SetProgress(progress);
}
void LoadingMgr::PreloadModelSetProgress(float progress) { SetProgress(0.1f + 0.15f * progress); }
void LoadingMgr::PreloadAnimatorSetProgress(float progress) { SetProgress(0.25f + 0.25f * progress); }
void LoadingMgr::PreloadVFXSetProgress(float progress) { SetProgress(0.5f + 0.5f * progress); }

void LoadingMgr::EndShowAsync(float delay) { StartRoutine(Load(delay)); }

Routine LoadingMgr::Load(float delay) {
  co_await RealSeconds{delay};
  BattleLoader::Current().ClearPreloads();
  // Comes after ClearPreloads, so that assets which only the preloads held count as unused too.
  if (!DeviceInfoGetter::IsNull() && DeviceInfoGetter::Instance()->isLessThan1024MB) Content().UnloadUnused();
  const UILoadingSceneSingleton& change = *UILoadingSceneSingleton::Instance();
  // Created before the co_await: g++ 12 may destroy temporaries of a co_await expression twice.
  Routine load = change.m_bBattleScene ? LoadBattle(change.m_strNextScene) : LoadNormal(change.m_strNextScene);
  co_await std::move(load);
}

Routine LoadingMgr::LoadNormal(std::string scene) {
  Scenes& scenes = World::Current().Get<Scenes>();
  scenes.Load("Empty");
  co_await EndOfFrame();
  SetProgress(0);
  LauncherHost::Current().CloseSceneScreens();
  Ref<SceneLoad> load = scenes.LoadOverFrames(scene);
  for (float shown = 0; shown < 1;) {
    co_await NextFrame();
    // The bar never runs ahead of the load, nor faster than m_fLoadingSpeed. At a speed of 2, a
    // frame of 0.02 seconds adds at most 0.04, so even an instant load takes half a second to fill
    // it. Unscaled time keeps it moving when the game's time is slowed or stopped.
    shown = std::min(shown + m_fLoadingSpeed * World::Current().clock.unscaled_delta, load->progress());
    SetProgress(shown);
  }
  // Must come before CompleteLoadScene: that may show the loading screen of a following scene,
  // which Hide would then take away.
  Hide();
  co_await EndOfFrame();
  UILoadingSceneSingleton::Instance()->CompleteLoadScene();
}

Routine LoadingMgr::LoadBattle(std::string scene) {
  UILoadingSceneSingleton& change = *UILoadingSceneSingleton::Instance();
  Scenes& scenes = World::Current().Get<Scenes>();
  FpsLock::Instance()->SetNoLimit();
  Ref<SceneLoad> empty = scenes.LoadOverFrames("Empty");
  co_await Until{[&empty] { return empty->IsDone(); }};

  LauncherHost::Current().CloseSceneScreens();
  Ref<SceneLoad> load = scenes.LoadOverFrames(scene);
  // The load's length isn't known, so the bar moves slowly, and slower with time.
  for (int step = 0, slow = 90; !load->IsDone(); co_await NextFrame()) {
    if (step < 90)
      SetProgress(float(step += 3) * 0.001f);
    else if (slow < 100)
      SetProgress(float(++slow) * 0.001f);
  }
  SetProgress(0.1f);

  BattleLoader& battle = BattleLoader::Current();
  if (!battle.IsReconnecting() && !change.IsAnotherWanted()) {
    battle.StartPreload();
    // Another wanted scene ends the wait early, since this battle won't be entered.
    co_await Until{[&] { return battle.IsPreloaded() || change.IsAnotherWanted(); }};
  }
  FpsLock::Instance()->SetDefault();
  change.CompleteLoadScene();
  // CompleteLoadScene has cleared the loading flag, so it can only be set again here if that call
  // went on to a waiting scene.
  if (change.IsLoading()) co_return;  // another scene has been requested instead of the battle
  battle.Enter();
  battle.IsReconnecting() ? battle.Resume() : battle.TellLoaded();
}

MEMBERS(LoadingMgr, Component, rootCanvas, m_fLoadingSpeed, ShowPvE, ShowPvP, Hide, SetProgress,
        PreloadModelSetProgress, PreloadAnimatorSetProgress, PreloadVFXSetProgress, EndShowAsync, Awake)
