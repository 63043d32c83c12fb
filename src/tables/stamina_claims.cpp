/*
 * Loads the daily shares of free stamina, each with its opening and closing time split into hours
 * and minutes, and returns them as a list made anew on each call.
 */
#include "tables/stamina_claims.h"

#include "tables/columns.h"

ROW(GetStaminaStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_uIndex, "AwardIndex");
  COLUMN(m_uStamina, "Stamina");
  COLUMN(m_uSinglePrice, "SignPrice");
  COLUMN(m_uStartHour, "OpenHour");
  COLUMN(m_uStartMin, "OpenMin");
  COLUMN(m_uEndHour, "CloseHour");
  COLUMN(m_uEndtMin, "CloseMin");
}
TABLE(GetStaminaStaticDataSingleton, GetDataList)

void GetStaminaStaticDataSingleton::Load() { ReadTable("GetStaminaInfo", m_mapStaticData); }

List<RowRef<GetStaminaStaticData>> GetStaminaStaticDataSingleton::GetDataList() const {
  return ListOf(m_mapStaticData);
}
