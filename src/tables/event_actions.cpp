/*
 * Loads the event cards and hands them out as a list or one by type.
 */
#include "tables/event_actions.h"

#include "tables/columns.h"

ROW(EventActionStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_eType, "Type");
  COLUMN(m_bIsOverDisplay, "OverDisplay");
  COLUMN(m_strStartTime, "StartTime");
  COLUMN(m_strEndTime, "EndTime");
  COLUMN(m_strImageRes, "Image");
  COLUMN(m_bShowEventTime, "ShowTime");
}
TABLE(EventActionStaticDataSingleton, GetDataList, GetStaticData)

void EventActionStaticDataSingleton::Load() { ReadTable("EventActionInfo", m_mapStaticData); }

List<RowRef<EventActionStaticData>> EventActionStaticDataSingleton::GetDataList() const {
  return ListOf(m_mapStaticData);
}

// The table is keyed by id, so a type needs a scan; the first match wins, and null means none.
// Keep row a reference, because its address is returned.
RowRef<EventActionStaticData> EventActionStaticDataSingleton::GetStaticData(eEventActionType type) const {
  for (const EventActionStaticData& row : m_mapStaticData)
    if (row.m_eType == type) return &row;
  return nullptr;
}
