// Loads the level that a battle is fought in, and keeps it for the next battle on the same one.
#pragma once

#include "foundation/singleton_smart.h"
#include "tables/rows.h"

class BattleLevelInfo;
struct PvpBgStaticData;

class BattlePreloadLevel : public SingletonSmart<BattlePreloadLevel> {
 public:
  void LoadLevelPvE(uint32_t levelID);
  void LoadLevelPvP(int32_t iRandom);
  void LoadLevel(const std::string& strPath);  // below Levels/; a missing level is replaced by the stand-in
  void RecircleLevel();                        // parks it before the battle scene goes

  // Ignored on a level without a BattleLevelInfo.
  void SetShowCamera(Object* tf);
  void SetLeftScore(uint32_t uiScore);
  void SetRightScore(uint32_t uiScore);

  void Awake() override;

  std::string m_strLevelPrefabResPath;
  Live<Object> m_LevelObj;
  RowRef<PvpBgStaticData> m_pvpBgData;  // names the music of a PvP battle
  Live<BattleLevelInfo> m_BattleLevelInfo;
};
