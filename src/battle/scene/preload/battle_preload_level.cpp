/*
 * Holds one level object and moves it between the battle scene and this component. The PvE and PvP
 * entries find a path in their tables, and LoadLevel reuses the held level or replaces it.
 * RecircleLevel must run before the battle scene is torn down, or the level goes with it and has
 * to be loaded again.
 */
#include "battle/scene/preload/battle_preload_level.h"

#include "battle/scene/models/battle_level_info.h"
#include "battle/scene/models/battle_logic_pos.h"
#include "battle/scene/models/stand_ins.h"
#include "engine/template.h"
#include "foundation/folders.h"
#include "tables/levels.h"
#include "tables/ranked_battles.h"

void BattlePreloadLevel::Awake() { SetInstance(this, false); }

void BattlePreloadLevel::LoadLevelPvE(uint32_t levelID) {
  // Without a row nothing happens, and the level held so far stays as it is.
  if (auto level = LevelRow(levelID)) LoadLevel(level->m_strPrefabResPath);
}

void BattlePreloadLevel::LoadLevelPvP(int32_t iRandom) {
  auto* backgrounds = PVPBgStaticDataSingleton::Instance();
  // The number comes from the server as an unsigned one.
  const size_t count = backgrounds->m_ListRandomData.size();
  // Taken as signed, -1 would give a negative index; as unsigned it is 4294967295, which for 10
  // backgrounds gives 5. An empty list is caught first, as it would mean a division by zero.
  m_pvpBgData = count == 0 ? nullptr : backgrounds->GetRandomData(int32_t(uint32_t(iRandom) % count));
  LoadLevel(m_pvpBgData ? m_pvpBgData->m_strPrefebResPath : "");
}

void BattlePreloadLevel::LoadLevel(const std::string& strPath) {
  // The path alone isn't enough, since the object may have been destroyed or never made.
  if (strPath != m_strLevelPrefabResPath || !m_LevelObj) {
    m_strLevelPrefabResPath = strPath;
    Destroy(m_LevelObj.get());
    if (Ref<Template> level = LoadTemplateOrStandIn(ProjectFolderDefine::m_LevelFolder + strPath))
      m_LevelObj = level->Make();
  }
  if (!m_LevelObj) return;
  // Needed for a reused level too, because RecircleLevel switched it off and moved it here.
  m_LevelObj->SetActive(true);
  m_LevelObj->SetParent(BattleLogicPos::Instance()->m_LevelRoot.get());
  BattleLevelInfo* info = m_LevelObj->Get<BattleLevelInfo>();
  m_BattleLevelInfo = info;
  // Runs for each battle, also on a level that was kept.
  if (info) info->Init();
}

void BattlePreloadLevel::RecircleLevel() {
  if (!m_LevelObj) return;
  m_LevelObj->SetActive(false);
  m_LevelObj->SetParent(object());
}

void BattlePreloadLevel::SetShowCamera(Object* tf) {
  if (m_BattleLevelInfo) m_BattleLevelInfo->SetShowCamera(tf);
}

void BattlePreloadLevel::SetLeftScore(uint32_t uiScore) {
  if (m_BattleLevelInfo) m_BattleLevelInfo->SetLeftScore(uiScore);
}

void BattlePreloadLevel::SetRightScore(uint32_t uiScore) {
  if (m_BattleLevelInfo) m_BattleLevelInfo->SetRightScore(uiScore);
}

MEMBERS(BattlePreloadLevel, Component, m_strLevelPrefabResPath, m_LevelObj, m_pvpBgData, m_BattleLevelInfo,
        LoadLevelPvE, LoadLevelPvP, LoadLevel, RecircleLevel, SetShowCamera, SetLeftScore, SetRightScore)
