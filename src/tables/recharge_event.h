// The event that rewards recharging over its whole length, step by step.
#pragma once

#include "tables/item_data.h"
#include "tables/table.h"

struct Event01RMB_StaticData {
  uint32_t m_uiId = 0;
  uint32_t m_uiIndex = 0;  // the step, from 1
  uint32_t m_uiDiamond = 0, m_uiGold = 0, m_uiDust = 0;
  uint32_t m_uiRMB = 0;  // the recharge that reaches it
  uint32_t m_uiSkinItemID = 0;
  List<ItemData> m_DicBonus;  // one for each item
};

class Event01RMB_StaticDataSingleton : public Table<Event01RMB_StaticDataSingleton, &Event01RMB_StaticData::m_uiId> {
 public:
  void Load();
  RowRef<Event01RMB_StaticData> GetStaticDataByIndex(uint32_t uiIndex) const;
  int32_t GetStaticDataCount() const;

  RowIndex<Event01RMB_StaticData, uint32_t> m_mapIndexStaticData;
};
