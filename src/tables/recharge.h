// What money buys, and what buying it earns.
#pragma once

#include "engine/date_time.h"
#include "tables/item_data.h"
#include "tables/rule_notes.h"
#include "tables/table.h"

struct RechargeStaticData {
  uint32_t GetPrice() const;

  uint32_t m_uiID = 0;
  uint32_t m_uiType = 0;  // 1: a diamond pack
  std::string m_strNote;  // the language id of its name
  uint32_t m_uiPrice = 0, m_uiAppstorePrice = 0;
  uint32_t m_uiGetDiamond = 0;
  uint32_t m_uiGetDiamond2 = 0;  // with what comes on top
  uint32_t m_uiLabel = 0;
  uint32_t m_uiDoubleBonus = 0;   // not 0: the first purchase gives m_uiGetDiamond twice
  uint32_t m_uiIndex = 0;         // its flag among the player's first purchases, from 1
  int32_t m_iTimeLimitIndex = 0;  // its flag among the time-limited gifts, from 0; -1 for none
  std::string m_sResourceID;
  std::string m_sAppleID, m_sApplePrice, m_sGoogleID;
};

class RechargeStaticDataSingleton : public Table<RechargeStaticDataSingleton, &RechargeStaticData::m_uiID> {
 public:
  void Load();
  const List<RowRef<RechargeStaticData>>& GetRechargeList() const;  // the diamond packs
  std::string GetRechargeName(uint32_t uiId) const;

  List<RowRef<RechargeStaticData>> m_lRechargeStaticList;
};

// The offers of the recharge screen's coin page.
class CreditStaticDataSingleton : public Table<CreditStaticDataSingleton, &RechargeStaticData::m_uiID> {
 public:
  void Load();
  const List<RowRef<RechargeStaticData>>& GetRechargeList() const;

  List<RowRef<RechargeStaticData>> m_lRechargeStaticList;
};

struct RechargeRewardItemInfo {
  uint32_t m_uId = 0, m_uNum = 0;
  bool operator==(const RechargeRewardItemInfo&) const = default;
};

// Steps to reach by recharging during one period of an event.
struct RechargeRewardInfoStaticData {
  uint32_t m_uiID = 0;
  uint32_t m_uiGroup = 0;  // the period
  uint32_t m_uiAwardIndex = 0;
  uint32_t m_uiNeedDiamond = 0;
  uint32_t m_uiDiamond = 0, m_uiGold = 0, m_uiDust = 0;
  List<RechargeRewardItemInfo> m_ListItemInfo;  // one for each item
};

class RechargeRewardInfoStaticDataSingleton
    : public Table<RechargeRewardInfoStaticDataSingleton, &RechargeRewardInfoStaticData::m_uiID> {
 public:
  void Load();
  const List<RowRef<RechargeRewardInfoStaticData>>& GetDataList(uint32_t group) const;
  int32_t GetRechargeRewardCount() const;

  RowGroups<RechargeRewardInfoStaticData, uint32_t> m_mapStaticDataList;
};

struct RechargeRewardTimeInfoStaticData {
  uint32_t m_uiID = 0;
  uint32_t m_uiGroup = 0;
  DateTime m_dtStartTime, m_dtEndTime;  // exclusive
};

class RechargeRewardTimeInfoStaticDataSingleton : public Singleton<RechargeRewardTimeInfoStaticDataSingleton> {
 public:
  void Load();
  uint32_t GetCurGroup() const;  // the period of now; 0 for none
  RowRef<RechargeRewardTimeInfoStaticData> GetCurData() const;

  RowList<RechargeRewardTimeInfoStaticData> m_ListStaticData;
};

// Levels to reach by all that the player ever recharged.
struct WelfareStaticDate {
  uint32_t ReWardLevel = 0;
  uint32_t NeedDiamond = 0;
  uint32_t Item1Id = 0, Item1Num = 0, Item2Id = 0, Item2Num = 0, Item3Id = 0, Item3Num = 0;
  List<ItemData> items;  // the whole award, money included
  uint32_t Diamond = 0, Gold = 0, Dust = 0;
};

class RechargeWelfareDataSingleton : public Table<RechargeWelfareDataSingleton, &WelfareStaticDate::ReWardLevel> {
 public:
  void Load();
};

struct MonthCardData {
  uint32_t m_uiID = 0;
  std::string m_strName;
  uint32_t m_uiDay = 0;
  uint32_t m_uiDiamonds = 0;
  List<uint32_t> m_listItems, m_listItemNumbers;
  uint32_t m_uiType = 0;
  eRuleNoteModule m_eRuleNoteModule{};
};

class MonthCardStaticDataSingleton : public Singleton<MonthCardStaticDataSingleton> {
 public:
  void Load();
  RowRef<MonthCardData> GetMonthCardDataByID(uint32_t pMonthCardID) const;  // a blank card for an unknown id

  Rows<&MonthCardData::m_uiID> m_dicMonthCard;
};

// The cards on the shop's tab for them.
struct SortShopCardStaticData {
  uint32_t m_uiID = 0;
  std::string m_uiName;  // the text itself
  uint32_t m_uiOrder = 0;
  uint32_t m_uiItem = 0;  // the recharge row that prices it
  uint32_t m_uiType = 0;  // a MonthCardType
};

class SortShopCardStaticDataSingleton : public Table<SortShopCardStaticDataSingleton, &SortShopCardStaticData::m_uiID> {
 public:
  void Load();
  List<RowRef<SortShopCardStaticData>> GetSortData() const;
  RowRef<SortShopCardStaticData> GetSpeData(uint32_t type) const;  // the one with the lowest id
};
