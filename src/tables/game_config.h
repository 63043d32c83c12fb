// The named tuning values of the whole game. Each caller reads the form that its name means.
#pragma once

#include "tables/table.h"

struct GameConfigStaticData {
  std::string m_sKey;
  uint32_t m_uiId = 0;
  float m_fValue = 0;  // also whole numbers, cut by the caller, and switches, on at 1
  std::string m_strValue;
  List<std::string> m_ValueList;
};

class GameConfigStaticDataSingleton : public Table<GameConfigStaticDataSingleton, &GameConfigStaticData::m_sKey> {
 public:
  void Load();
};

// The number of that name; 0 where the table has none.
float ConfigValue(std::string_view key);
