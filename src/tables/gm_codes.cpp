/*
 * Reads the console's commands up to the first closed one and splits them by whether they take
 * input, so that each kind can be fetched as a list.
 */
#include "tables/gm_codes.h"

#include "tables/columns.h"

ROW(GMCodeStaticData) {
  COLUMN(m_sNote, "Note", Strict);
  COLUMN(m_sContent, "Content", Strict);
  COLUMN(m_uInputCount, "InputCount");
  COLUMN(m_sParameterList, "ParameterNote#", Numbered(1, 3) | Strict | NoEmpties);
}
TABLE(GMCodeStaticDataSingleton, GetHasParaGMDataList, GetNotParaGMDataList)

void GMCodeStaticDataSingleton::Load() {
  ReadCells("GMCodeInfo", [&](const Cells& cells) {
    // Reading stops at the first command that isn't open.
    if (cells["IsOpen"].Integer() == 0) return false;
    // The row is created in m_rows first and filled in place.
    cells.Fill(m_rows.Add());
    return true;
  });
  // Both lists refer into m_rows, which must therefore stay unchanged afterwards. An InputCount of
  // 0 means no parameters, whatever labels the row has.
  for (const GMCodeStaticData& row : m_rows)
    (row.m_uInputCount ? m_listHasParaStaticData : m_listNotParaStaticData).push_back(&row);
}

const List<RowRef<GMCodeStaticData>>& GMCodeStaticDataSingleton::GetHasParaGMDataList() const {
  return m_listHasParaStaticData;
}
const List<RowRef<GMCodeStaticData>>& GMCodeStaticDataSingleton::GetNotParaGMDataList() const {
  return m_listNotParaStaticData;
}
