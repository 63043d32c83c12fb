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
