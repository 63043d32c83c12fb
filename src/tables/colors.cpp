/*
 * Loads the colours by name and looks them up for callers, who must be ready for null: an unknown
 * name is logged and returned as an empty reference.
 */
#include "tables/colors.h"

#include "foundation/debug_output.h"
#include "tables/columns.h"
#include "tables/text_source.h"

ROW(ColorStaticData) {
  COLUMN(m_ID, "ID", Strict);
  COLUMN(m_Color, "Color", Strict);
  COLUMN(m_OutlineDistance, "OutlineDistance", Strict);
  COLUMN(m_OutlineColor, "OutlineColor", Strict);
}
TABLE(ColorStaticDataSingleton, LoadColorInfo, GetColorData)

void ColorStaticDataSingleton::Load() {
  // Cleared first because LoadColorInfo may read nothing; without this, the colours of an earlier
  // load would outlive their file.
  m_mapStaticData.clear();
  LoadColorInfo();
}

void ColorStaticDataSingleton::LoadColorInfo() {
  if (ReadTableText("StaticData/ColorInfo.json")) ReadTable("ColorInfo", m_mapStaticData);
}

RowRef<ColorStaticData> ColorStaticDataSingleton::GetColorData(std::string_view strId) const {
  RowRef<ColorStaticData> row = m_mapStaticData.Find(strId);
  if (!row) DebugOutput::Log("This ID ( " + std::string(strId) + " ) is null in ColorInfo");
  return row;
}
