// The balance mode, in which all heroes are equally strong and each week has its rule.
#pragma once

#include "tables/table.h"

struct BalanceBattleInfoStaticData {
  uint32_t m_WinItemID = 0, m_WinItemNum = 0, m_ItemMax = 0;
  uint32_t m_WinPoint = 0, m_LosePoint = 0;
  uint32_t m_RuleID = 0;
  // Two windows a day as times of day; "0" when there is no second one.
  std::string m_StartTime1, m_EndTime1, m_StartTime2, m_EndTime2;
  std::string m_RuleStartTime;      // when the first week of the rules began
  List<uint32_t> listOpenDay;       // days of the week, 0 is Sunday
  List<uint32_t> listBattleRuleID;  // one a week, over and over
};

class BalanceBattleInfoStaticDataSingleton : public Singleton<BalanceBattleInfoStaticDataSingleton> {
 public:
  void Load();
  RowRef<BalanceBattleInfoStaticData> GetStaticData() const;  // a blank row before the load, never null
  bool CheckOpen() const;
  uint32_t GetRuleId() const;  // of this week; 0 when there are no rules

  BalanceBattleInfoStaticData m_HeroInfoStaticData;
};

struct BalanceBattleRuleStaticData {
  uint32_t m_ID = 0;
  List<uint32_t> listFreeHero, lisBanHero, listBanScroll;
};

class BalanceBattleRuleStaticDataSingleton : public Singleton<BalanceBattleRuleStaticDataSingleton> {
 public:
  void Load();
  RowRef<BalanceBattleRuleStaticData> GetStaticData(uint32_t uiId) const;

  Rows<&BalanceBattleRuleStaticData::m_ID> m_HeroInfoStaticData;
};

struct BalanceBattlePointAwardStaticData {
  uint32_t m_uiID = 0;  // its bit among the claimed awards
  uint32_t m_Point = 0;
  uint32_t m_ItemSetID = 0;
};

class BalanceBattlePointAwardStaticDataSingleton : public Singleton<BalanceBattlePointAwardStaticDataSingleton> {
 public:
  void Load();
  RowRef<BalanceBattlePointAwardStaticData> GetStaticData(uint32_t uiId) const;

  Rows<&BalanceBattlePointAwardStaticData::m_uiID> m_HeroInfoStaticData;
};

struct BalanceBattleRankAwardStaticData {
  uint32_t m_Rank = 0;
  uint32_t m_ProfileIconShow = 0;  // the item set of the reward
  uint32_t m_ProfileIconID = 0;
};

class BalanceBattleRankAwardStaticDataSingleton : public Singleton<BalanceBattleRankAwardStaticDataSingleton> {
 public:
  void Load();
  RowRef<BalanceBattleRankAwardStaticData> GetStaticData(uint32_t uiId) const;

  Rows<&BalanceBattleRankAwardStaticData::m_Rank> m_HeroInfoStaticData;
};
