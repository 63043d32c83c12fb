// When features open, which one opens next, and the entrances of activities.
#pragma once

#include "tables/table.h"

// The gates that buttons and screens ask for by name. Rows of other tables name gates by number as well.
enum class BtnUnlockType {
  Strengthen = 1,
  Shop,
  Sign,
  Weal,
  Team,
  Scroll,
  Summor,
  Pokedex,
  Guild,
  LeadBoard,
  Task,
  Daily,
  Adventure,
  Garden,
  Pvp,
  Friend,
  Daily_Gold,
  Daily_Fragment,
  Daily_Devil,
  Adv_Main,
  Adv_College,
  Adv_Tower,
  Pvp_Match,
  Pvp_Rank,
  Pvp_TimeLimit,
  Phone,
  Event,
  SevenDayTask,
  FirstRecharge,
  DailyLogin,
  Banner,
  Pvp_Challenge,
  Title = 37,
};

struct UnlockSetStaicData {
  int32_t m_uId = 0;
  std::string m_strName;
  uint32_t m_uOpenLv = 0;    // the player's level at which the feature opens
  int32_t m_iNeedLevel = 0;  // a battle level to clear first, or 0
};

class UnlockSetStaticDataSingleton : public Singleton<UnlockSetStaticDataSingleton> {
 public:
  void Load();
  RowRef<UnlockSetStaicData> GetStaticData(int32_t id) const;
  // Whether the player's level is high enough; false for an unknown gate.
  bool CheckOpenLv(BtnUnlockType type) const;

  Rows<&UnlockSetStaicData::m_uId> m_mapStaticDataList;
};

struct NextSystemStaticData {
  uint32_t m_uId = 0;       // in the order in which the features open
  uint32_t m_uLvLimit = 0;  // the player's level at which it opens
  uint32_t m_uLevel = 0;    // a battle level that opens it as well, or 0
  std::string m_strName;    // a language id
  std::string m_strIcon;
};

class NextSystemStaticDataSingleton : public Singleton<NextSystemStaticDataSingleton> {
 public:
  void Load();
  // The next feature to open; null when all are open.
  RowRef<NextSystemStaticData> GetStaticData() const;
  List<RowRef<NextSystemStaticData>> LockedOnes() const;
  uint32_t MaxLv() const;  // at which the last feature opens

  Rows<&NextSystemStaticData::m_uId> m_mapStaticData;
  List<RowRef<NextSystemStaticData>> m_listById;
  uint32_t maxLv = 0;
};

struct ConditionInfoStaticData {
  uint32_t m_uiID = 0;
  uint32_t m_uiCondition = 0;
  uint32_t m_uiConditionNum1 = 0;
  uint32_t m_uiConditionNum2 = 0;
};

class ConditionInfoStaticDataSingleton
    : public Table<ConditionInfoStaticDataSingleton, &ConditionInfoStaticData::m_uiID> {
 public:
  void Load();
};

struct ActivityEnterData {
  uint32_t m_uiID = 0;
  uint32_t m_uiType = 0;       // 2: the window is told by dates, else by days since the player was created
  std::string m_strStartTime;  // shown strictly between the two
  std::string m_strEndTime;
  int32_t m_Pic = 0;
  int32_t m_Jump = 0;
  uint32_t m_uiLevelID = 0;
  int32_t m_Order = 0;
  int32_t m_Count = 0;
};

class ActivityEnterStaticDataSingleton : public Table<ActivityEnterStaticDataSingleton, &ActivityEnterData::m_uiID> {
 public:
  void Load();
  const List<RowRef<ActivityEnterData>>& GetActivityEnterDataList() const;

  List<RowRef<ActivityEnterData>> m_listStaticData;  // in file order
};
