// Bags of goods: those sold for tickets, and those from which the player takes one thing by choice.
#pragma once

#include "engine/date_time.h"
#include "tables/table.h"

struct RechargeGiftbagGoodsStaticData {
  uint32_t m_uiGoodsType = 0;  // 1: the id is a currency's, else an item's
  uint32_t m_uiGoodsID = 0;
  uint32_t m_uiGoodsNum = 0;
  bool operator==(const RechargeGiftbagGoodsStaticData&) const = default;
};

struct RechargeGiftbagInfoStaticData {
  DateTime DtStartTime() const;  // the bag is on sale from here
  DateTime DtEndTime() const;    // to before here

  uint32_t m_uiID = 0;
  uint32_t m_uiRechargeID = 0;    // the recharge row that prices it
  std::string m_strRechargeName;  // a language id
  bool m_bShowLimit = false;
  std::string m_strStartTime, m_strEndTime;
  uint32_t m_uiLevelLimit = 0;                                               // the lowest level that sees it
  uint32_t m_uiRechargeLimit = 0, m_uiDailyLimit = 0, m_uiWeeklyLimit = 0;   // purchases; 0: no limit
  uint32_t m_uiLabel = 0;                                                    // from 1; 0 for none
  uint32_t m_uiStatisID = 0, m_uiDailyStaticID = 0, m_uiWeeklyStaticID = 0;  // the statistics that count them
  std::string m_uiResourceID;
  std::string m_uiNote;
  uint32_t m_uiPriceShow = 0;
  float m_fDiscount = 0;
  List<RechargeGiftbagGoodsStaticData> goodsDataList;  // at most five
  bool m_bIsShow = false;                              // on the shop's gift tab
  // What kind of offer it is.
  bool m_bIsTimeLimit = false, m_bIsPush = false, m_bIsFree = false;
  // For pushed and time-limited offers: their order, and the range in which each of the player's figures must lie. A
  // list of one switches its condition off.
  uint32_t m_uShowOrdr = 0;
  List<uint32_t> m_ListRequestTicket, m_ListRequestDiamond, m_ListRequestRecharge;
  List<uint32_t> m_ListRequestLv;
  List<uint32_t> m_ListRequestLogOn;  // days signed in this month
};

class RechargeGiftbagInfoStaticDataSingleton
    : public Table<RechargeGiftbagInfoStaticDataSingleton, &RechargeGiftbagInfoStaticData::m_uiID> {
 public:
  void Load();
  // The free bag of now; outside every window the last one.
  RowRef<RechargeGiftbagInfoStaticData> GetDailyGiftData() const;

  // A bag stands in one of these at most.
  List<RowRef<RechargeGiftbagInfoStaticData>> m_ListDailyGift, m_ListPushGift, m_ListTimeGift;
};

struct GiftBagInfoStaticData {
  enum class GiftBagType { Hero = 1, HeroFragment, Item, Gold, Dust, Stamina = 7, Scroll = 9 };

  uint32_t m_uiID = 0;
  GiftBagType m_eType{};
  uint32_t m_uiGroup = 0;  // the bag to which it belongs
  uint32_t m_uiResultID = 0, m_uiNum = 0;
  uint32_t m_uiRate = 0;
};

class GiftBagInfoStaticDataSingleton : public Singleton<GiftBagInfoStaticDataSingleton> {
 public:
  void Load();
  RowRef<GiftBagInfoStaticData> GetStaticData(uint32_t ID) const;
  const List<uint32_t>& GetGiftBagIDListByGroupID(uint32_t GroupID) const;

  Rows<&GiftBagInfoStaticData::m_uiID> m_mapIDStaticData;
  std::unordered_map<uint32_t, List<uint32_t>> m_mapGroupList;
};
