/*
 * Reads the player's level table into two separate holders and turns an amount of experience into
 * a level, for which Load must have set maxLevel.
 */
#include "tables/player_levels.h"

#include "tables/columns.h"

ROW(PlayerExpStaticData) {
  COLUMN(m_uiLevel, "Lv");
  COLUMN(m_uiExp, "Exp");
  COLUMN(m_uiStamina, "Stamina");
  COLUMN(m_uiPetPoint, "PetPoint");
}
TABLE(PlayerExpStaticDataSingleton, CalcLevel, maxLevel)

void PlayerExpStaticDataSingleton::Load() {
  ReadTable("PlayerExpInfo", m_mapStaticData);
  for (const PlayerExpStaticData& row : m_mapStaticData) maxLevel = std::max(maxLevel, row.m_uiLevel);
}

uint32_t PlayerExpStaticDataSingleton::CalcLevel(uint32_t exp) const {
  uint32_t level = maxLevel;
  // Taking the minimum makes the order of rows irrelevant. If levels 1 to 3 need 100, 200 and 300,
  // then 100 gives level 2 and 300 gives level 3.
  for (const PlayerExpStaticData& row : m_mapStaticData)
    if (row.m_uiExp > exp) level = std::min(level, row.m_uiLevel);
  return level;
}

ROW(PlayerExpInfo) {
  COLUMN(m_uiLv, "Lv");
  COLUMN(m_uiExp, "Exp");
  COLUMN(m_uiStamina, "Stamina");
  COLUMN(m_uiPetPoint, "PetPoint");
}
TABLE(PlayerExpInfoStaticDataSingleton)

void PlayerExpInfoStaticDataSingleton::Load() { ReadTable("PlayerExpInfo", m_mapStaticData); }
