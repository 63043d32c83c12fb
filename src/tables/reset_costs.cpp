/*
 * Loads two tables with matching columns but different meanings: ResetCostInfo has the cost of the
 * n-th time in a day, ResetCostSet the number of times a VIP level allows, along with its gift
 * pack. GetMaxResetCount picks a field of the second by CostType.
 */
#include "tables/reset_costs.h"

#include "tables/columns.h"

ROW(ResetCostStaicData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_uMaterialShop, "Shop1");
  COLUMN(m_uHonourShop, "Shop2");
  COLUMN(m_uGuildShop, "Shop3");
  COLUMN(m_uGold, "Gold");
  COLUMN(m_uStamina, "Stamina");
  COLUMN(m_uTalentP, "TalentP");
  COLUMN(m_uiDailyCount, "DailyCount");
}
TABLE(ResetCostStaticDataSingleton)

void ResetCostStaticDataSingleton::Load() { ReadTable("ResetCostInfo", m_mapStaticData); }

ROW(ResetCostSetStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_uMaterialShop, "Shop1");
  COLUMN(m_uHonourShop, "Shop2");
  COLUMN(m_uGuildShop, "Shop3");
  COLUMN(m_uGold, "Gold");
  COLUMN(m_uStamina, "Stamina");
  COLUMN(m_uTalentP, "TalentP");
  COLUMN(m_uGetSta, "GetSta");
  COLUMN(m_uSendSta, "SendSta");
  COLUMN(m_uLevelExp, "LevelExp");
  COLUMN(m_uPrice, "Price");
  COLUMN(m_uDisplayPrice, "DisplayPrice");
  COLUMN(m_strHeroRes, "HeroRes");
  COLUMN(m_ListTextKey, "Text#", Numbered(1, 7) | Lang);
  // Both lists come from the same run of Item# columns: slots 1 and 2 are currencies, 3 to 6
  // items. The split decides which table an id is checked against.
  COLUMN(m_ListCurrencyData, "Item#", Counts("Item#Num") | Numbered(1, 2) | NoZeros | To("CurrencyStaticData"));
  COLUMN(m_ListItemData, "Item#", Counts("Item#Num") | Numbered(3, 6) | NoZeros | To("ItemStaticData"));
}
TABLE(ResetCostSetStaticDataSingleton, GetMaxResetCount)

void ResetCostSetStaticDataSingleton::Load() { ReadTable("ResetCostSet", m_mapStaticData); }

uint32_t ResetCostSetStaticDataSingleton::GetMaxResetCount(CostType costType, uint32_t vipLevel) const {
  RowRef<ResetCostSetStaticData> row = m_mapStaticData.Find(vipLevel);
  // An unknown level gives 0, the same answer as a level that allows none.
  if (!row) return 0;
  // Without a default label, compilers can warn when a new CostType isn't handled; the return
  // below catches values outside the enumeration.
  switch (costType) {
    case CostType::MaterialShop:
      return row->m_uMaterialShop;
    case CostType::HonourShop:
      return row->m_uHonourShop;
    case CostType::GuildShop:
      return row->m_uGuildShop;
    case CostType::Gold:
      return row->m_uGold;
    case CostType::Stamina:
      return row->m_uStamina;
    case CostType::TalentP:
      return row->m_uTalentP;
  }
  return 0;
}
