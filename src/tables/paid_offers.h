// Offers around the first purchase, bags for reaching a level, the growth fund and the shop of the ranked battles.
#pragma once

#include "engine/date_time.h"
#include "tables/table.h"

struct FirstBuyHeroInfoStaticData {
  uint32_t m_uiID = 0;
  List<uint32_t> m_List;  // the items of the heroes to choose from
  uint32_t HeroID = 0;
  uint32_t ItemSetID = 0;
  std::string Picture;
};

class FirstBuyHeroInfoStaticDataSingleton : public Singleton<FirstBuyHeroInfoStaticDataSingleton> {
 public:
  void Load();
  RowRef<FirstBuyHeroInfoStaticData> GetStaticData() const;

  FirstBuyHeroInfoStaticData m_StaticData;  // the last row of the file
};

// A group of goods, by the recharge rows that sell them.
struct FirstBuyInfoStaticData {
  uint32_t m_uiID = 0;
  List<uint32_t> m_List;  // always three, zeros included
};

class FirstBuyInfoStaticDataSingleton : public Table<FirstBuyInfoStaticDataSingleton, &FirstBuyInfoStaticData::m_uiID> {
 public:
  void Load();
};

struct FirstBuyListInfoStaticData {
  uint32_t m_uiID = 0;
  uint32_t m_uiRechargeId = 0;
  std::string m_strNote, m_strResourceID;
  uint32_t m_uiGoodsType = 0, m_uiGoodsID = 0, m_uiGoodsNum = 0;
};

class FirstBuyListInfoStaticDataSingleton
    : public Table<FirstBuyListInfoStaticDataSingleton, &FirstBuyListInfoStaticData::m_uiRechargeId> {
 public:
  void Load();
};

struct FundItem {
  uint32_t m_level = 0;
  uint32_t m_uiValue = 0;  // diamonds
};

class FundStaticDataSingleton : public Singleton<FundStaticDataSingleton> {
 public:
  void Load();

  RowList<FundItem> m_mapStaticData;  // the steps in their order
};

struct LevelRechargeBagStaticData {
  uint32_t m_uId = 0;
  std::string m_strNote;
  uint32_t m_uActiveLevelId = 0;
  uint32_t m_uLastTime = 0;
  std::string m_strIconResourceId;
  uint32_t m_uGiftBagType = 0;                    // 1 stamina, 2 gold
  List<uint32_t> m_ListRachargeId, m_ListBagNum;  // its offers and the amount that each gives
};

class LevelRechargeBagStaticDataSingleton
    : public Table<LevelRechargeBagStaticDataSingleton, &LevelRechargeBagStaticData::m_uId> {
 public:
  void Load();
};

struct RankShopStaticData {
  enum class ItemType { Normal = 1, Gold = 30, Diamond, Dust };

  uint32_t m_uiID = 0;
  // The statistics that count purchases, with how many are allowed: each day, and in all.
  uint32_t m_uiDayilyStaID = 0, m_uiDayilyNum = 0, m_uiStaID = 0, m_uiNum = 0;
  uint32_t m_uiRankID = 0;  // the lowest rank that may buy
  uint32_t m_uiItem = 0, m_uiItemNum = 0;
  ItemType m_uiNeedItemType{};
  uint32_t m_uiNeedItem = 0, m_uiNeedItemNum = 0;
  DateTime m_dtStartTime, m_dtEndTime;  // exclusive
};

class RankShopStaticDataSingleton : public Table<RankShopStaticDataSingleton, &RankShopStaticData::m_uiID> {
 public:
  void Load();
  List<RowRef<RankShopStaticData>> GetOpenTimeRankShopStaticData(DateTime curTime) const;
};
