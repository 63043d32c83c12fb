// The events of a month: sheets with their time, the tasks, exchanges and levels on each, and what the tasks count.
#pragma once

#include "engine/date_time.h"
#include "tables/table.h"

enum class MonthSheetType { CanEnter, NotCanEnter };
enum class MonthMultDetailTypeEnum { Achieve = 1, Charge, Level };

struct MonthMultiSheetCfg {
  uint32_t m_Id = 0;
  std::string m_ActivityName;
  uint32_t m_Event = 0;  // the type of event to which it belongs
  std::string m_LanTitle, m_LanTime, m_LanTask;
  uint32_t m_SheetPreId = 0;  // the sheet to be completed first, or 0
  MonthSheetType m_Type{};
  DateTime m_BeginTime, m_EndTime;
  std::string m_StrBg;
};

struct MonthMultiDetailCfg {
  std::string m_StageName;
  uint32_t m_Id = 0;
  std::string m_DetailName;
  MonthMultDetailTypeEnum m_Type{};
  uint32_t m_BelongSheet = 0;
  int32_t m_Order = 0;
  uint32_t m_BelongTaskID = 0;
  uint32_t m_NeedItemSet = 0, m_ExchargeNum = 0, m_GiftItemSet = 0;  // an exchange: its price, how often, what for
  std::string m_BriefText;
  bool m_IsShowDialogTip = false;
  uint32_t m_HeroID = 0;
  std::string m_PicNormal, m_Pic, m_PicEnter;
  uint32_t m_LevelId = 0;
  uint32_t m_PlayDialogId = 0;
};

struct MonthMultiTask {
  uint32_t m_TaskID = 0;
  std::string m_TaskName;
  uint32_t m_Type = 0;
  uint32_t m_StatistID = 0;  // the statistic that counts, and the three keys that narrow it
  uint32_t m_ReqNum = 0;
  uint32_t m_XKey = 0, m_YKey = 0, m_ZKey = 0;
};

class MonthMultiStaticDataSingleton : public Singleton<MonthMultiStaticDataSingleton> {
 public:
  void Load();
  void LoadActivitySheet();
  void LoadActivityList();
  void LoadActivityTask();

  List<RowRef<MonthMultiSheetCfg>> GetSheets(uint32_t eventType) const;  // those not completed yet
  List<RowRef<MonthMultiDetailCfg>> GetDetails(uint32_t id) const;       // of a sheet, in their order
  RowRef<MonthMultiSheetCfg> GetSheetById(uint32_t id) const;
  RowRef<MonthMultiTask> GetTaskById(uint32_t taskID) const;
  // The entry of the sheet that follows the task.
  RowRef<MonthMultiDetailCfg> GetTaskInfoByTaskId(uint32_t taskID, uint32_t belongSheet) const;

  Rows<&MonthMultiSheetCfg::m_Id> m_MonthSheetCfgs;
  Rows<&MonthMultiDetailCfg::m_Id> m_MultiDetailCfgs;
  Rows<&MonthMultiTask::m_TaskID> m_MultiTaskCfgs;
};
