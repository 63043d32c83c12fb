/*
 * Reads CurrencyInfo into the table keyed by m_uiID, ties each currency to its item and logs the
 * id of each row as it comes in.
 */
#include "tables/currencies.h"

#include "foundation/debug_output.h"
#include "tables/columns.h"

ROW(CurrencyStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiItemID, "ItemID", To("ItemStaticData"));
  COLUMN(m_sNote, "Note", Strict);
  COLUMN(m_sResIcon, "ResIcon", Strict);
}
TABLE(CurrencyStaticDataSingleton)

void CurrencyStaticDataSingleton::Load() {
  ReadTable("CurrencyInfo", m_mapStaticData, [](const CurrencyStaticData& row, const Cells&) {
    DebugOutput::Log("Currency Info : " + std::to_string(row.m_uiID));
  });
}
