/*
 * Loads the tuning values and offers a short way to read one as a number.
 */
#include "tables/game_config.h"

#include "tables/columns.h"

ROW(GameConfigStaticData) {
  COLUMN(m_sKey, "Function", Strict);
  COLUMN(m_uiId, "ID");
  COLUMN(m_fValue, "Value");
  COLUMN(m_strValue, "SValue");
  COLUMN(m_ValueList, "ArrayValue", Optional);
}
TABLE(GameConfigStaticDataSingleton)

void GameConfigStaticDataSingleton::Load() { ReadTable("GameConfigInfo", m_mapStaticData); }

// A missing name and a stored 0 look the same; use GetStaticData where that matters.
float ConfigValue(std::string_view key) {
  const auto row = GameConfigStaticDataSingleton::Instance()->GetStaticData(key);
  return row ? row->m_fValue : 0;
}
