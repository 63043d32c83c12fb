// What the shop sells, and the sheets and tabs on which it does.
#pragma once

#include "foundation/lobby_types.h"
#include "tables/table.h"

namespace Protocol {
enum ShopType : int32_t;
}

enum class eShopType {
  None,
  Summon,
  Gift,
  Material,
  Honour,
  ScrollPack,
  Guild,
  Scroll,
  Skin,
  Spark,
  Fetter,
  Event1,
  MidAutumn,
  Event2,
  Awaken,
  Market,
  Balance,
  Event3,
  Event4,
  Event5,
  Event6,
};
enum class eShopToggleType { None, Scroll, MonthCard, Gift, Exchange, Skin, Recharge };

struct ShopStaticData {
  uint32_t m_uiID = 0;
  std::string m_strNote;
  std::string m_strProductName, m_strProductNote;  // language ids
  std::string m_strResourceID;
  eShopType m_eShopType{};
  uint32_t m_uiPositionID = 0;
  uint32_t m_uiOpenLimit = 0;       // 0: its sheet doesn't list it
  uint32_t m_uiCurrencyCommon = 0;  // a currency with its price, and an item with its own
  uint32_t m_uiPrice1 = 0;
  uint32_t m_uiCurrencyItem = 0;
  uint32_t m_uiPrice2 = 0;
  uint32_t m_uiPurchaseType = 0;  // 13: a profile icon, else an item
  uint32_t m_uiChestRank = 0, m_uiGetChest = 0;
  uint32_t m_uiGetDiamond = 0, m_uiGetGold = 0, m_uiGetScroll = 0;
  uint32_t m_uiOnSale = 0;  // the same as m_uiOpenLimit
  // Their flags among the player's unlocked goods, for what is sold once.
  List<uint32_t> m_ListUniqueIndex;
  List<uint32_t> m_ListScrollCount;
  uint32_t m_uiDailyLimit = 0, m_uiWeeklyLimit = 0;
  uint32_t m_uiDailyStaticID = 0, m_uiWeeklyStaticID = 0;  // the statistics that count what was bought
  Protocol::ShopType m_ePropShopType{};
  uint32_t m_uiItemSetId = 0;
  std::string m_strStartTime, m_strEndTime;
  uint32_t m_uResultId = 0, m_uResultNum = 0;
  uint32_t m_Pack = 0;
};

struct ShopToggleStaticData {
  uint32_t m_uId = 0;
  uint32_t m_uOrder = 0;
  std::string m_strName;
  bool m_bShowTag = false;
  eShopToggleType m_eToggleType{};
};

class ShopStaticDataSingleton : public Table<ShopStaticDataSingleton, &ShopStaticData::m_uiID> {
 public:
  void Load();
  void LoadToggleData();
  const List<RowRef<ShopStaticData>>& GetDataListByType(eShopType type) const;

  RowGroups<ShopStaticData, eShopType> m_sheetDict;  // what each sheet lists, in file order
  RowList<ShopToggleStaticData> m_toggles;
  List<RowRef<ShopToggleStaticData>> m_toggleList;  // the shop's tabs in their order
};

struct ShopExchangeStaticData {
  uint32_t m_uId = 0;
  std::string m_strName;
  uint32_t m_uOrder = 0;
  int32_t m_iSheetId = 0;  // an eShopType
  bool m_bIsLimitTime = false;
  std::string m_strStartTime, m_strEndTime, m_strTimeTip;  // empty without a time limit
  uint32_t m_uTagIndex = 0;
  uint32_t m_uOpenLv = 0;
  List<CommmonCurrencyState> m_ListCommonCurrency;
  List<uint32_t> m_ListCostItemId;
  List<std::string> m_ListCostItemTip;
};

class ShopExchangeStaticDataSingleton
    : public Table<ShopExchangeStaticDataSingleton, &ShopExchangeStaticData::m_iSheetId> {
 public:
  void Load();
  List<RowRef<ShopExchangeStaticData>> GetStaticDataList() const;  // in their order
  RowRef<ShopExchangeStaticData> GetStaticDataBySheetId(int32_t sheetId) const;
};
