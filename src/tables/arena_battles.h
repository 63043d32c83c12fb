// The arena, and the practice battles against the computer that stand beside it.
#pragma once

#include "tables/item_data.h"
#include "tables/table.h"

struct ArenaAwardInfo {
  uint32_t m_uiWin = 0;  // the number of wins
  uint32_t m_uiGold = 0, m_uiDiamond = 0, m_uiDust = 0;
  List<ItemData> m_AwardList;  // all of the reward, money first
};

class ArenaAwardInfoStaticDataSingleton : public Table<ArenaAwardInfoStaticDataSingleton, &ArenaAwardInfo::m_uiWin> {
 public:
  void Load();
};

struct ArenaOpenInfoStaticData {
  uint32_t m_uiID = 1;  // the same for all, so that a second row is a mistake
  uint32_t m_uiOpenHour = 0, m_uiOpenMin = 0, m_uiCloseHour = 0, m_uiCloseMin = 0;
  uint32_t m_uiNeedItemId = 0, m_uiNeedItemNum = 0;  // tickets, or
  uint32_t m_uiNeedDiamond = 0;                      // diamonds
};

class ArenaOpenInfoStaticDataSingleton
    : public Table<ArenaOpenInfoStaticDataSingleton, &ArenaOpenInfoStaticData::m_uiID> {
 public:
  using Table::GetStaticData;
  void Load();
  RowRef<ArenaOpenInfoStaticData> GetStaticData() const;
};

struct ManMachineStageCfg {
  uint32_t id = 0;
  uint32_t m_OpenLevel = 0;  // the player's level needed
  uint32_t m_LevelID = 0;
  uint32_t m_HeroIcon = 0, m_FrameIcon = 0;  // the head of the opponent
  std::string m_StageName, m_BriefName;      // language ids
};

// A page of practice battles.
struct ManMachineLevel {
  // What the player's level opens.
  List<RowRef<ManMachineStageCfg>> manManMachineStages() const;
  bool IsUnLock() const;

  uint32_t id = 0;
  std::string m_ManMachineIcon;
  uint32_t m_BattleType = 0;  // of its levels
  List<RowRef<ManMachineStageCfg>> m_ManMachineStages;
};

class ManMachineStaticDataSingleton : public Singleton<ManMachineStaticDataSingleton> {
 public:
  void Load();
  RowRef<ManMachineLevel> GetLevelByID(uint32_t id) const;
  List<RowRef<ManMachineLevel>> m_UnLockMachineLevel() const;
  RowRef<ManMachineLevel> GetMachineLevel(int32_t index) const;  // among those that are unlocked; null beyond them
  bool IsManMachineStage(uint32_t battleType) const;

  RowList<ManMachineStageCfg> m_stages;
  Rows<&ManMachineLevel::id> m_ManMachineLevels;
};
