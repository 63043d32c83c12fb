// What the n-th refresh or purchase of a day costs, how many a VIP level allows, and what else it gives.
#pragma once

#include "tables/item_data.h"
#include "tables/table.h"

struct ResetCostStaicData {
  uint32_t m_uId = 0;  // the first of the day is 1
  uint32_t m_uMaterialShop = 0, m_uHonourShop = 0, m_uGuildShop = 0;
  uint32_t m_uGold = 0, m_uStamina = 0, m_uTalentP = 0;
  uint32_t m_uiDailyCount = 0;  // for the daily attempts at a level
};

class ResetCostStaticDataSingleton : public Table<ResetCostStaticDataSingleton, &ResetCostStaicData::m_uId> {
 public:
  void Load();
};

enum class CostType { MaterialShop, HonourShop, GuildShop, Gold, Stamina, TalentP };

struct ResetCostSetStaticData {
  uint32_t m_uId = 0;  // the VIP level, from 0
  uint32_t m_uMaterialShop = 0, m_uHonourShop = 0, m_uGuildShop = 0;
  uint32_t m_uGold = 0, m_uStamina = 0, m_uTalentP = 0;
  uint32_t m_uGetSta = 0, m_uSendSta = 0;  // stamina gifts a day
  uint32_t m_uLevelExp = 0;                // what leads to the next level
  uint32_t m_uPrice = 0, m_uDisplayPrice = 0;
  std::string m_strHeroRes;
  List<std::string> m_ListTextKey;
  List<ItemData> m_ListCurrencyData, m_ListItemData;  // the level's gift pack; currencies stand by their own id
};

class ResetCostSetStaticDataSingleton : public Table<ResetCostSetStaticDataSingleton, &ResetCostSetStaticData::m_uId> {
 public:
  void Load();
  uint32_t GetMaxResetCount(CostType costType, uint32_t vipLevel) const;
};
