// The capsule machine of an event: so many draws, each for some coins, and a grand award after the last.
#pragma once

#include "tables/table.h"

struct EggGachaData {
  uint32_t m_uiID = 0;
  uint32_t m_uiSpecial = 0;  // 3 marks a special prize
  uint32_t m_uiType = 0;
  uint32_t m_uiResultID = 0, m_uiResultNum = 0;
};

class EggGachaStaticDataSingleton : public Table<EggGachaStaticDataSingleton, &EggGachaData::m_uiID> {
 public:
  void Load();
  List<RowRef<EggGachaData>> GetBySpecial() const;  // the special prizes by id
};

// Which pool an event draws from.
struct EggInfoData {
  uint32_t m_uiID = 0;
  uint32_t m_uiGachaID = 0;
};

class EggInfoStaticDataSingleton : public Table<EggInfoStaticDataSingleton, &EggInfoData::m_uiID> {
 public:
  void Load();
};

struct EggRotatoData {
  uint32_t m_uiID = 0;
  std::string m_uiNote;
  uint32_t m_uiCostID = 0;       // the coin
  uint32_t m_uiShopID = 0;       // goods to offer when coins are short
  List<uint32_t> m_ListCoinNum;  // the price of each draw
  uint32_t m_uiTotalItem = 0, m_uiTotalCount = 0;
  uint32_t m_uiMaxNum = 0;
  uint32_t m_uiRuleID = 0;
  bool m_bCanSkip = false;
  uint32_t m_uiDialogID = 0;
};

class EggRotatoStaticDataSingleton : public Table<EggRotatoStaticDataSingleton, &EggRotatoData::m_uiID> {
 public:
  void Load();
};
