// The entries of the activity hub.
#pragma once

#include "engine/date_time.h"
#include "tables/table.h"

enum class OperationActivityType {
  None,
  GetStamina,
  StartServerWelfare,
  ScrollJigsaw,
  DailySign,
  SevenWelfare,
  LimitActivity,
  LoginReward,
  LevelReward,
  WebFAQ,
  NewcomerWelfare,
  FamilyActivity,
  LimitedNotice,
  FifteenSign,
  MonthMultiActivity = 21,
};

struct OperationActivityCfg {
  DateTime beginTime() const;
  DateTime endTime() const;
  bool isRunning() const;  // from its begin to before its end
  bool meetLevel() const;
  int64_t remainTimeSpan() const;  // seconds

  int32_t id = 0;
  int32_t m_OpenLv = 0;
  OperationActivityType m_Type{};
  // Dates, or days after the player was created. Empty without a time limit.
  std::string m_BeginTime, m_EndTime;
  std::string m_Name;  // the text itself
  bool m_IsLimitTime = false, m_IsLimitByCreatTime = false;
  int32_t m_Order = 0;
  int32_t m_EventType = 0;  // a further kind within m_Type
  std::string m_Pic;
  int32_t m_Tag = 0;  // 1: marked as new
  int32_t m_Jump1 = 0, m_Jump2 = 0;
  std::string m_BPic1, m_BPic2;  // "none": the plain button
  int32_t m_FirstType = 0;       // the hub's tab
  int32_t m_OpenTotalRecharge = 0;
  std::string langShow;
  std::string m_LangTitle;
  List<int32_t> itemList;  // item ids; 0 leaves a gap
};

class OperationActivityStaticDataSingleton : public Singleton<OperationActivityStaticDataSingleton> {
 public:
  using Activities = List<RowRef<OperationActivityCfg>>;

  void Load();

  // The entries that run now and are open at the player's level, sorted: all, or those of one tab.
  Activities GetMeetActivity() const;
  Activities GetMeetActivity(int32_t type) const;
  Activities GetMapMeetActivity(int32_t type) const;
  Activities GetMeetSortByFirstTypeActivity() const;
  Activities GetOperationCfgs(OperationActivityType type) const;  // in file order

  // With `isLimitTime` only one that runs now; the player's level doesn't count.
  RowRef<OperationActivityCfg> GetOperationCfg(OperationActivityType type, int32_t eventType, bool isLimitTime) const;
  RowRef<OperationActivityCfg> GetOperationCfg(int32_t id) const;
  const RowGroups<OperationActivityCfg, int32_t>& GetActivityCfgsDataList() const;

  RowList<OperationActivityCfg> m_ActivityCfgs;
  RowGroups<OperationActivityCfg, int32_t> m_mapActivityCfgsDataList;  // by tab
};
