/*
 * Loads the seven-day tasks and their settings, groups the tasks by day and answers look-ups by
 * day or by setting name. Load can run more than once, so it empties everything before it reads
 * and then derives the groups and the count from the new rows.
 */
#include "tables/seven_day_tasks.h"

#include "tables/columns.h"

ROW(SevenDayTaskStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_uDay, "Day");
  COLUMN(m_uOrder, "Order");
  COLUMN(m_uOpenDay, "OpenDay");
  COLUMN(m_uTaskSession, "BonusSession");
  COLUMN(m_strNote, "Note");
  COLUMN(m_uType, "Type");
  COLUMN(m_uStatisId, "StatisId", Statistic);
  COLUMN(m_uAwardStatisId, "AwardStatisId", Statistic);
  COLUMN(m_uAwardIndex, "AwardIndex");
  COLUMN(m_strTaskName, "TaskName", Lang);
  COLUMN(m_strTaskNote, "TaskNote", Lang);
  COLUMN(m_uJumpId, "Jump");
  COLUMN(m_uJumpExtra, "KeyNum");
  COLUMN(m_iJumpUnlockId, "UnlockID", To("UnlockSetStaicData"));
  COLUMN(m_uBonusType, "BonusType");
  COLUMN(m_uBonusId, "Bonus");
  COLUMN(m_uBonusNum, "Bonusnum");
}
ROW(SevenDayTaskConfigData) {
  COLUMN(m_strConfigName, "SevenDayConfig");
  COLUMN(m_uiValue, "Value");
}
TABLE(SevenDayTaskStaticDataSingleton, GetDataList, getConfigData, m_mapConfigData, maxCount)

void SevenDayTaskStaticDataSingleton::Load() {
  m_mapStaticData.clear();
  // Without this a second load would append to the old groups: a day with 3 tasks would list 6,
  // half of them from the earlier load.
  m_mapStaticDataList.clear();
  // Also empties the key index, so the same names can be added again. A RowRef taken before stays
  // readable but shows the old values.
  m_mapConfigData.clear();
  maxCount = 0;
  ReadTable("SevenDayTaskInfo", m_mapStaticData);
  for (const SevenDayTaskStaticData& row : m_mapStaticData) m_mapStaticDataList[row.m_uDay].push_back(&row);
  // Counts the tasks of all days together.
  maxCount = int32_t(m_mapStaticData.size());
  ReadTable("SevenDaySetInfo", m_mapConfigData);
}

const List<RowRef<SevenDayTaskStaticData>>& SevenDayTaskStaticDataSingleton::GetDataList(int32_t iDay) const {
  return GroupOf(m_mapStaticDataList, iDay);
}
RowRef<SevenDayTaskConfigData> SevenDayTaskStaticDataSingleton::getConfigData(std::string_view strName) const {
  return m_mapConfigData.Find(strName);
}
