// The currencies and the items that stand for them wherever rewards and prices are shown.
#pragma once

#include "tables/table.h"

struct CurrencyStaticData {
  uint32_t m_uiID = 0;  // 1 diamonds, 2 gold, 3 dust
  uint32_t m_uiItemID = 0;
  std::string m_sNote;
  std::string m_sResIcon;
};

class CurrencyStaticDataSingleton : public Table<CurrencyStaticDataSingleton, &CurrencyStaticData::m_uiID> {
 public:
  void Load();
};
