/*
 * Toggles layers of the battle's display, starts turns in BattleHistoryMgr, and leaves for the
 * lobby, each at a call from a test scene.
 */
#include "devtools/battle_test_hooks.h"

#include "battle/history/battle_history_mgr.h"
#include "battle/logic/battle_define.h"
#include "boot/loading/ui_loading_scene_singleton.h"
#include "engine/object.h"

namespace {

// Reads the layer's own flag, not whether it can be seen, so a layer under a hidden parent toggles
// too.
void Switch(Object& layer) { layer.SetActive(!layer.IsActiveSelf()); }

}  // namespace

void BattleRenderDebug::SwitchScene() { Switch(*sceneRoot); }
void BattleRenderDebug::SwitchUI() { Switch(*uiRoot); }
void BattleRenderDebug::SwitchHero() { Switch(*heroRoot); }
void BattleRenderDebug::SwitchCommonProp() { Switch(*commonPropRoot); }

void testBH::LoadTurnList() {
  for (uint32_t id = 0; id < 10; ++id) LoadTurn(id);
}

void testBH::LoadTurn(uint32_t id) {
  // The turn has to start first, so that what a script puts in LoadStep falls within it.
  BattleHistoryMgr::Instance()->TurnStart(id);
  LoadStep(1);
}

void testBH::LoadText() {}
void testBH::LoadStep(uint32_t) {}

void TestSceneExit::Leave() { UILoadingSceneSingleton::Instance()->GoToScene(BattleDefine::sLobbyScene, false); }

MEMBERS(BattleRenderDebug, Component, sceneRoot, uiRoot, heroRoot, commonPropRoot, SwitchScene, SwitchUI, SwitchHero,
        SwitchCommonProp)
MEMBERS(testBH, Component, LoadText, LoadTurnList, LoadTurn, LoadStep)
MEMBERS(TestSceneExit, Component, Leave)
