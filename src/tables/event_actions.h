// The cards of the lobby's event screen, from left to right. The first one never comes to the front, and there is one
// row for each type; type None is a placeholder.
#pragma once

#include "tables/table.h"

enum class eEventActionType {
  None,
  Question,
  Phone,
  Score,
  Egg,
  MidAutumn,
  AccumulateRecharge,
  MultipleTeam,
};

struct EventActionStaticData {
  uint32_t m_uId = 0;
  eEventActionType m_eType{};
  bool m_bIsOverDisplay = false;
  std::string m_strStartTime, m_strEndTime;
  std::string m_strImageRes;
  bool m_bShowEventTime = false;
};

class EventActionStaticDataSingleton : public Singleton<EventActionStaticDataSingleton> {
 public:
  void Load();
  List<RowRef<EventActionStaticData>> GetDataList() const;
  RowRef<EventActionStaticData> GetStaticData(eEventActionType type) const;

  Rows<&EventActionStaticData::m_uId> m_mapStaticData;
};
