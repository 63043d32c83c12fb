/*
 * Loads the sheets, entries and tasks of the month's events into three tables and joins them when
 * asked. The joins go by id: an entry names its sheet in m_BelongSheet and its task in
 * m_BelongTaskID. The queries walk a whole table where they filter by something other than its
 * key. Only GetSheets depends on the player's progress, which it asks from GameFacts at each call.
 */
#include "tables/month_events.h"

#include "tables/columns.h"
#include "tables/game_facts.h"

ROW(MonthMultiSheetCfg) {
  COLUMN(m_Id, "ID");
  COLUMN(m_ActivityName, "Note");
  COLUMN(m_Event, "SortEventTypeID");
  COLUMN(m_LanTitle, "LanTitle", Lang);
  COLUMN(m_LanTime, "LanTime", Lang);
  COLUMN(m_LanTask, "LanTask", Lang);
  // Points back into the same table, so sheets can form a chain.
  COLUMN(m_SheetPreId, "NeedSheetID", To("MonthMultiSheetCfg"));
  COLUMN(m_Type, "Type");
  COLUMN(m_BeginTime, "StartTime");
  COLUMN(m_EndTime, "EndTime");
  COLUMN(m_StrBg, "Pic");
}
ROW(MonthMultiDetailCfg) {
  COLUMN(m_Id, "ID");
  COLUMN(m_StageName, "StageName", Lang);
  COLUMN(m_DetailName, "Note");
  COLUMN(m_Type, "Type");
  COLUMN(m_BelongSheet, "Sheet", To("MonthMultiSheetCfg"));
  COLUMN(m_Order, "Order");
  COLUMN(m_BelongTaskID, "Task", To("MonthMultiTask"));
  COLUMN(m_NeedItemSet, "NeedItemSet", To("ItemSetStaticData"));
  COLUMN(m_ExchargeNum, "ExchangeNum");
  COLUMN(m_GiftItemSet, "GiftItemSet", To("ItemSetStaticData"));
  COLUMN(m_BriefText, "Lan", Lang);
  COLUMN(m_IsShowDialogTip, "DiaID");
  COLUMN(m_HeroID, "HeroID", To("HeroStaticData"));
  COLUMN(m_PicNormal, "PicLevel");
  COLUMN(m_Pic, "Pic");
  COLUMN(m_PicEnter, "PicEnter");
  COLUMN(m_LevelId, "LevelID", To("LevelStaticData"));
  COLUMN(m_PlayDialogId, "StartDialog", To("DialogSequenceData"));
}
ROW(MonthMultiTask) {
  COLUMN(m_TaskID, "ID");
  COLUMN(m_TaskName, "Name");
  COLUMN(m_Type, "Type");
  COLUMN(m_StatistID, "StaID", Statistic);
  COLUMN(m_ReqNum, "ReqNum");
  COLUMN(m_XKey, "XKey1");
  COLUMN(m_YKey, "YKey2");
  COLUMN(m_ZKey, "ZKey3");
}
TABLE(MonthMultiStaticDataSingleton, LoadActivitySheet, LoadActivityList, LoadActivityTask, GetSheets, GetDetails,
      GetSheetById, GetTaskById, GetTaskInfoByTaskId, m_MonthSheetCfgs, m_MultiDetailCfgs, m_MultiTaskCfgs)

void MonthMultiStaticDataSingleton::Load() {
  LoadActivitySheet();
  LoadActivityList();
  LoadActivityTask();
}
void MonthMultiStaticDataSingleton::LoadActivitySheet() { ReadTable("ActivitySheet", m_MonthSheetCfgs); }
void MonthMultiStaticDataSingleton::LoadActivityList() { ReadTable("ActivityList", m_MultiDetailCfgs); }
void MonthMultiStaticDataSingleton::LoadActivityTask() { ReadTable("ActivityTask", m_MultiTaskCfgs); }

// Filters by event type and completion only. Neither the sheet's time nor the sheet required
// before it is checked here, so a caller that cares has to look at m_BeginTime, m_EndTime and
// m_SheetPreId.
List<RowRef<MonthMultiSheetCfg>> MonthMultiStaticDataSingleton::GetSheets(uint32_t eventType) const {
  List<RowRef<MonthMultiSheetCfg>> sheets;
  for (const MonthMultiSheetCfg& sheet : m_MonthSheetCfgs)
    if (sheet.m_Event == eventType && !GameFacts::Current().IsSheetComplete(sheet)) sheets.push_back(&sheet);
  return sheets;
}

List<RowRef<MonthMultiDetailCfg>> MonthMultiStaticDataSingleton::GetDetails(uint32_t id) const {
  // Sorts references to the entries of all sheets first and then removes those of other sheets.
  // The removal keeps the order of the rest, and the table itself isn't changed.
  List<RowRef<MonthMultiDetailCfg>> details = SortedBy(m_MultiDetailCfgs, &MonthMultiDetailCfg::m_Order);
  std::erase_if(details, [&](RowRef<MonthMultiDetailCfg> detail) { return detail->m_BelongSheet != id; });
  return details;
}

RowRef<MonthMultiSheetCfg> MonthMultiStaticDataSingleton::GetSheetById(uint32_t id) const {
  return m_MonthSheetCfgs.Find(id);
}
RowRef<MonthMultiTask> MonthMultiStaticDataSingleton::GetTaskById(uint32_t taskID) const {
  return m_MultiTaskCfgs.Find(taskID);
}

// Needs both ids, since entries on different sheets may name the same task. The first match wins.
// m_BelongTaskID is 0 by default, so a taskID of 0 can match an entry that has no task.
RowRef<MonthMultiDetailCfg> MonthMultiStaticDataSingleton::GetTaskInfoByTaskId(uint32_t taskID,
                                                                               uint32_t belongSheet) const {
  for (const MonthMultiDetailCfg& detail : m_MultiDetailCfgs)
    if (detail.m_BelongTaskID == taskID && detail.m_BelongSheet == belongSheet) return &detail;
  return nullptr;
}
