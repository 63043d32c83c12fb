/*
 * Loads the steps of the recharge event and offers them by id and by step number. Load checks each
 * row while reading it, then points the step index at the stored rows, so GetStaticDataByIndex
 * needs a finished Load.
 */
#include "tables/recharge_event.h"

#include "tables/columns.h"

ROW(Event01RMB_StaticData) {
  COLUMN(m_uiId, "ID");
  COLUMN(m_uiIndex, "Index");
  COLUMN(m_uiDiamond, "Diamond");
  COLUMN(m_uiGold, "Gold");
  COLUMN(m_uiDust, "Dust");
  COLUMN(m_uiRMB, "RMB");
  COLUMN(m_uiSkinItemID, "SkinItemID", To("ItemStaticData"));
  COLUMN(m_DicBonus, "Bonus#", Counts("Bonus#num") | Numbered(1, 4) | NoZeros | To("ItemStaticData"));
}
TABLE(Event01RMB_StaticDataSingleton, GetStaticDataByIndex, GetStaticDataCount)

void Event01RMB_StaticDataSingleton::Load() {
  ReadTable("Event01RMB", m_mapStaticData, [this](Event01RMB_StaticData& row, const Cells& cells) {
    // An entry counts itself once, so a count above 1 means that the item stands in two bonus
    // slots.
    for (const ItemData& bonus : row.m_DicBonus)
      if (std::ranges::count(row.m_DicBonus, bonus.item_id, &ItemData::item_id) > 1)
        cells.Fail("gives item " + std::to_string(bonus.item_id) + " twice");
    ClaimKey(m_mapIndexStaticData, row.m_uiIndex, cells);
  });
  // Done after reading, when the rows are in the table that the index refers to.
  for (const Event01RMB_StaticData& row : m_mapStaticData) m_mapIndexStaticData[row.m_uiIndex] = &row;
}

RowRef<Event01RMB_StaticData> Event01RMB_StaticDataSingleton::GetStaticDataByIndex(uint32_t uiIndex) const {
  return RowOf(m_mapIndexStaticData, uiIndex);
}
int32_t Event01RMB_StaticDataSingleton::GetStaticDataCount() const { return int32_t(m_mapStaticData.size()); }
