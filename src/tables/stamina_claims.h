// The free stamina of the day: when each share can be claimed.
#pragma once

#include "tables/table.h"

struct GetStaminaStaticData {
  uint32_t m_uId = 0;
  int32_t m_uIndex = 0;  // its flag among the player's claims, from 1
  uint32_t m_uStamina = 0;
  uint32_t m_uSinglePrice = 0;  // diamonds, once its time is over
  int32_t m_uStartHour = 0, m_uStartMin = 0;
  int32_t m_uEndHour = 0, m_uEndtMin = 0;  // hour 24 is midnight
};

class GetStaminaStaticDataSingleton : public Table<GetStaminaStaticDataSingleton, &GetStaminaStaticData::m_uId> {
 public:
  void Load();
  List<RowRef<GetStaminaStaticData>> GetDataList() const;
};
