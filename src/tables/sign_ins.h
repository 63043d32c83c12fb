// The rewards for signing in: of each sign-in, of a group for a time, of a month's days, and of an account's first
// fifteen days.
#pragma once

#include "tables/item_data.h"
#include "tables/table.h"

enum class eSignBonusType { None, Currency, Item };

// The rewards of one sign-in. Their kinds are 1 gold, 2 diamonds, 3 dust and 4 an item: not the numbers of currencies.
struct SignStaticData {
  uint32_t m_uiDay = 0;  // which sign-in, from 1
  uint32_t m_uiBestType = 0;
  uint32_t m_uiBestGold = 0, m_uiBestDiamond = 0, m_uiBestDust = 0;
  uint32_t m_uiBestLootItemID = 0, m_uiBestLootItemNum = 0;
  uint32_t m_uiExtraType = 0;
  uint32_t m_uiExtraGold = 0, m_uiExtraDiamond = 0, m_uiExtraDust = 0;
  uint32_t m_uiExtraItem = 0, m_uiExtraItemNum = 0;
  uint32_t m_uiExtraChest = 0;
};

class SignStaticDataSingleton : public Table<SignStaticDataSingleton, &SignStaticData::m_uiDay> {
 public:
  void Load();
  // The reward as an item; item 0 for an unknown kind.
  ItemData ConvertSignData(RowRef<SignStaticData> ssd) const;
  ItemData ConvertExtraSignData(RowRef<SignStaticData> ssd) const;
  ItemData ConvertResData(uint32_t count, int32_t type) const;  // of a Protocol::CurrencyType
};

struct SignBonusStaticData {
  uint32_t m_uId = 0;
  uint32_t m_uGroup = 0, m_uGroupIndex = 0;
  eSignBonusType m_eBonusType{};
  uint32_t m_uBonusId = 0;  // a currency or an item
  uint32_t m_uBonusNum = 0;
};

class SignBonusStaticDataSingleton : public Table<SignBonusStaticDataSingleton, &SignBonusStaticData::m_uId> {
 public:
  void Load();
  const List<RowRef<SignBonusStaticData>>& GetDataList(uint32_t groupId) const;  // in the order of their places

  RowGroups<SignBonusStaticData, uint32_t> m_mapDataList;
};

// When a group of rewards is in force.
struct SignGroupStaticData {
  uint32_t m_uId = 0;
  uint32_t m_uGroup = 0;
  std::string m_strStartTime;
  uint32_t m_uLastTime = 0;  // hours
};

class SignGroupStaticDataSingleton : public Table<SignGroupStaticDataSingleton, &SignGroupStaticData::m_uId> {
 public:
  void Load();
  List<RowRef<SignGroupStaticData>> GetDataList() const;
};

// What three and seven sign-ins earn together.
struct SignTotalBonusStaticData {
  uint32_t m_uId = 0;
  eSignBonusType m_eBonus3Type{};
  uint32_t m_uBonus3Id = 0, m_uBonus3Num = 0;
  eSignBonusType m_eBonus7Type{};
  uint32_t m_uBonus7Id = 0, m_uBonus7Num = 0;
};

class SignTotalBonusStaticDataSingleton
    : public Table<SignTotalBonusStaticDataSingleton, &SignTotalBonusStaticData::m_uId> {
 public:
  void Load();
};

struct SignMonthSaticData {
  int32_t m_iId = 0;     // the month, from 1
  int32_t m_iGroup = 0;  // which of the four rewards of each day it gives, from 1
};

class SignMonthStaticDataSingleton : public Table<SignMonthStaticDataSingleton, &SignMonthSaticData::m_iId> {
 public:
  void Load();
};

struct SignGroupData {
  eSignBonusType m_eBonusType{};
  uint32_t m_uBonusId = 0, m_uBonusNum = 0;
};

// A day of the month.
struct SignRegularStaticData {
  int32_t m_iId = 0;
  List<SignGroupData> m_ListSignGroup;  // always four
};

class SignRegularStaticDataSingleton : public Table<SignRegularStaticDataSingleton, &SignRegularStaticData::m_iId> {
 public:
  void Load();
};

// A day of the first fifteen, with four rewards.
struct SignHalfMonthInfoStaticData {
  uint32_t m_uiID = 0;
  List<eSignBonusType> bonsType;
  List<uint32_t> bonsItem, bonsNum;
};

class SignHalfMonthInfoStaticDataSingleton : public Singleton<SignHalfMonthInfoStaticDataSingleton> {
 public:
  void Load();
  RowRef<SignHalfMonthInfoStaticData> GetStaticData(uint32_t uiId) const;

  Rows<&SignHalfMonthInfoStaticData::m_uiID> staticData;
};

// Settings of the first fifteen days: "LastDays" after the account's creation they end, "SkinID" is their great prize.
struct SignHalfMonthSetInfoStaticData {
  uint32_t m_uiID = 0;
  std::string SignConfig;
  uint32_t m_value = 0;
};

class SignHalfMonthSetInfoStaticDataSingleton : public Singleton<SignHalfMonthSetInfoStaticDataSingleton> {
 public:
  void Load();
  RowRef<SignHalfMonthSetInfoStaticData> GetStaticData(uint32_t uiId) const;
  RowRef<SignHalfMonthSetInfoStaticData> GetStaticData(const std::string& name) const;

  Rows<&SignHalfMonthSetInfoStaticData::m_uiID> staticData;
  RowIndex<SignHalfMonthSetInfoStaticData, std::string> staticDataStr;
};
