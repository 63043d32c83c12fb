#include "tables/event_actions.h"

#include "tables/columns.h"

ROW(EventActionStaticData) {
  MEMBER(m_uId);
  MEMBER(m_eType);
  MEMBER(m_bIsOverDisplay);
  MEMBER(m_strStartTime);
  MEMBER(m_strEndTime);
  MEMBER(m_strImageRes);
  MEMBER(m_bShowEventTime);
}
TABLE(EventActionStaticDataSingleton, GetDataList)

void EventActionStaticDataSingleton::Load() {}
List<RowRef<EventActionStaticData>> EventActionStaticDataSingleton::GetDataList() const { return {}; }
RowRef<EventActionStaticData> EventActionStaticDataSingleton::GetStaticData(eEventActionType) const { return nullptr; }
