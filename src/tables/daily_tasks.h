// The tasks of the day, and the small rewards that come again and again: for logging in, for levels, for time spent
// online, and the hours at which stamina is free.
#pragma once

#include "tables/item_data.h"
#include "tables/table.h"

struct TaskStaticData {
  uint32_t m_uiID = 0;
  uint32_t m_uiBonusType = 0;
  uint32_t m_uiBonusSession = 0;  // how much is asked for
  std::string m_sNote;
  uint32_t m_uiStatisId = 0;             // the statistic that counts it
  std::string m_sTaskName, m_sTaskNote;  // language ids
  uint32_t m_uiTaskSwitch = 0;           // 1: a normal task
  int32_t m_iAwardStatisId = 0;          // the statistic that keeps which rewards were taken
  uint32_t m_uiAwardIndex = 0;           // its flag there, from 1; 0: none
  uint32_t m_uiTaskPoint = 0, m_uiExpBonus = 0;
  uint32_t m_uiOrder = 0;
  bool m_bCanJump = false;
  uint32_t m_uJumpId = 0;
  uint32_t m_uDisplayLv = 0, m_uUnlockLv = 0;  // the player's level to see it, and to do it
  List<BonusData> bonusDataList;
};

// Tasks that are switched off aren't in it.
class TaskStaticDataSingleton : public Table<TaskStaticDataSingleton, &TaskStaticData::m_uiID> {
 public:
  void Load();

  List<RowRef<TaskStaticData>> m_ListNormalTaskData;
};

struct LoginBonusInfoStaticData {
  uint32_t m_uiID = 0;  // the weekday: 1 is Monday, 7 is Sunday
  uint32_t m_ItemSetID = 0;
};

class LoginBonusInfoDataSingleton : public Singleton<LoginBonusInfoDataSingleton> {
 public:
  void Load();
  RowRef<LoginBonusInfoStaticData> GetStaticData(uint32_t uiId) const;

  Rows<&LoginBonusInfoStaticData::m_uiID> m_LoginBonusInfoStaticData;
};

struct LevelUpBonusInfoStaticData {
  uint32_t m_uiID = 0;
  uint32_t level = 0;
  uint32_t index = 0;
  uint32_t gold = 0, dust = 0, diamonds = 0;
  List<uint32_t> bonus, bonusNum;  // four items with their counts; 0 for none
};

class LevelUpBonusInfoStaticDataSingleton : public Singleton<LevelUpBonusInfoStaticDataSingleton> {
 public:
  void Load();  // without its file the table stays empty
  RowRef<LevelUpBonusInfoStaticData> GetStaticData(uint32_t uiId) const;

  Rows<&LevelUpBonusInfoStaticData::m_uiID> staticData;
};

// Rewards for time online: numbered from 1 in the order of the time they take.
struct TimeBonusStaticData {
  uint32_t m_uId = 0;
  int32_t m_uTimeSession = 0;     // minutes
  int32_t m_uIndex = 0;           // its flag among the rewards taken, from 1
  List<ItemData> m_ListItemData;  // always three
};

class TimeBonusStaticDataSingleton : public Table<TimeBonusStaticDataSingleton, &TimeBonusStaticData::m_uId> {
 public:
  void Load();
  List<RowRef<TimeBonusStaticData>> GetTimeBonusList() const;
  int32_t GetMaxBonusCount() const;
};

// Hours of the day at which stamina can be taken for free; the last minute belongs to them.
struct FreeStaminaStaticData {
  uint32_t m_Index = 0;
  uint32_t m_StartHour = 0, m_StartMinute = 0, m_EndHour = 0, m_EndMinute = 0;
};

class FreeStaminaStaticDataSingleton : public Singleton<FreeStaminaStaticDataSingleton> {
 public:
  void Load();
  RowRef<FreeStaminaStaticData> GetStaticData(uint32_t index) const;
  List<RowRef<FreeStaminaStaticData>> GetStaticDataList() const;  // by their number

  Rows<&FreeStaminaStaticData::m_Index> m_MapStaticData;
};
