/*
 * Loads the three tables behind the capsule machine: prizes, events and pools. An event row leads
 * through its GachaID to the pool, which holds the coin, the price list, the shop and the rules.
 * Only the prizes have a query of their own, GetBySpecial.
 */
#include "tables/egg_draw.h"

#include "tables/columns.h"

ROW(EggGachaData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiSpecial, "Spec");
  COLUMN(m_uiType, "Type");
  COLUMN(m_uiResultID, "Result", To("ItemStaticData"));
  COLUMN(m_uiResultNum, "Num");
}
TABLE(EggGachaStaticDataSingleton, GetBySpecial)

void EggGachaStaticDataSingleton::Load() { ReadTable("NewGachaGroupInfo", m_mapStaticData); }

// Sorts first and filters afterwards, which is fine because erase_if keeps the order. Ids 5, 2 and
// 1 with marks 3, 1 and 3 give 1, 5. Prizes of every m_uiType are included.
List<RowRef<EggGachaData>> EggGachaStaticDataSingleton::GetBySpecial() const {
  constexpr uint32_t special = 3;
  List<RowRef<EggGachaData>> prizes = SortedBy(m_mapStaticData, &EggGachaData::m_uiID);
  std::erase_if(prizes, [](RowRef<EggGachaData> prize) { return prize->m_uiSpecial != special; });
  return prizes;
}

ROW(EggInfoData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiGachaID, "GachaID", To("EggRotatoData"));
}
TABLE(EggInfoStaticDataSingleton)

void EggInfoStaticDataSingleton::Load() { ReadTable("Event01Level", m_mapStaticData); }

ROW(EggRotatoData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiNote, "Note", Strict);
  COLUMN(m_uiCostID, "CoinID", To("ItemStaticData"));
  COLUMN(m_uiShopID, "ShopID", To("ShopStaticData"));
  COLUMN(m_ListCoinNum, "CoinNum", Decimals);
  COLUMN(m_uiTotalItem, "TotalItem", To("ItemStaticData"));
  COLUMN(m_uiTotalCount, "TotalCount");
  COLUMN(m_uiMaxNum, "MaxNum");
  COLUMN(m_uiRuleID, "RuleID", To("RuleNoteStaticData"));
  COLUMN(m_bCanSkip, "IfCanSkip");
  // Names a whole dialogue sequence, not a single line.
  COLUMN(m_uiDialogID, "DialogID", To("DialogSequenceData"));
}
TABLE(EggRotatoStaticDataSingleton)

void EggRotatoStaticDataSingleton::Load() { ReadTable("NewGachaInfo", m_mapStaticData); }
