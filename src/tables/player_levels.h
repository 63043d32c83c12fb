// What each level of the player needs and gives. Two holders read the one file.
#pragma once

#include "tables/table.h"

struct PlayerExpStaticData {
  uint32_t m_uiLevel = 0;
  uint32_t m_uiExp = 0;       // from this level to the next
  uint32_t m_uiStamina = 0;   // the most that fills up by itself
  uint32_t m_uiPetPoint = 0;  // given on reaching the level
};

class PlayerExpStaticDataSingleton : public Table<PlayerExpStaticDataSingleton, &PlayerExpStaticData::m_uiLevel> {
 public:
  void Load();
  // The first level that needs more than that; the highest one when none does.
  uint32_t CalcLevel(uint32_t exp) const;

  uint32_t maxLevel = 0;
};

struct PlayerExpInfo {
  uint32_t m_uiLv = 0;
  uint32_t m_uiExp = 0;
  uint32_t m_uiStamina = 0;
  uint32_t m_uiPetPoint = 0;
};

class PlayerExpInfoStaticDataSingleton : public Table<PlayerExpInfoStaticDataSingleton, &PlayerExpInfo::m_uiLv> {
 public:
  void Load();
};
