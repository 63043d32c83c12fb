// The ranked battles between players, and the scenes in which players fight each other.
#pragma once

#include "tables/item_data.h"
#include "tables/table.h"

struct RankStaticData {
  uint32_t m_uiID = 0;
  uint32_t m_uiRank = 0;                                // from 1
  uint32_t m_uiRankScoreMin = 0, m_uiRankScoreMax = 0;  // both belong to it
  uint32_t m_uiGrade = 0;
  std::string m_strName;
  uint32_t m_uiStar = 0;
  uint32_t m_uiStreak = 0;
  uint32_t m_uiLose = 0;  // 0: a defeat takes no star away
  std::string m_strResourceId;
  uint32_t m_uiNumberId = 0;
  uint32_t m_uiCasualBot = 0, m_uiLadderBot = 0, m_uiBotBonus = 0, m_uiSpecialBot = 0;
  std::string m_strRankLang;  // its special rule
  // What the rule of the week brings to this rank.
  bool m_bFreeScroll = false, m_bBanHero = false, m_bBanScroll = false;
  bool m_bChampionPoint = false;  // whether champion points are counted; filled by no column
};

// Found by grade.
class RankStaticDataSingleton : public Table<RankStaticDataSingleton, &RankStaticData::m_uiGrade> {
 public:
  void Load();
  RowRef<RankStaticData> GetStaticDataByRank(uint32_t uiRank) const;
  int32_t GetRankCount() const;
  // The last row when none holds the score.
  RowRef<RankStaticData> GetStaticDataByScore(uint32_t uiScore) const;

  RowIndex<RankStaticData, uint32_t> m_mapRankStaticData;
};

// A week's rule.
struct RankRuleStaticData {
  uint32_t m_uiID = 0;
  DateTime m_dtStartTime, m_dtEndTime;  // neither moment belongs to it
  List<uint32_t> m_uiListBanHero, m_uiListBanScroll, m_uiListFreeScroll;
};

class RankRuleStaticDataSingleton : public Singleton<RankRuleStaticDataSingleton> {
 public:
  void Load();
  RowRef<RankRuleStaticData> GetRankRuleStaticData(uint32_t ID) const;
  RowRef<RankRuleStaticData> GetRankRuleStaticDataByTime(DateTime Time) const;

  Rows<&RankRuleStaticData::m_uiID> m_mapRankRuleStaticData;
};

// The hours of the day: from the first up to the second.
struct RankMatchTimeStaticData {
  List<uint32_t> m_OpenHour1, m_OpenHour2;
};

class RankMatchTimeStaticDataSingleton : public Singleton<RankMatchTimeStaticDataSingleton> {
 public:
  void Load();
  RowRef<RankMatchTimeStaticData> GetRankMatchTime() const;
  bool IsOpen() const;

  RowList<RankMatchTimeStaticData> m_mapStaticData;
};

struct RankAwardStaticData {
  uint32_t m_uiGrade = 0;  // a rank
  uint32_t m_uiDiamondNum = 0;
  List<ItemData> m_ListItemData;
};

class RankAwardDataSingleton : public Table<RankAwardDataSingleton, &RankAwardStaticData::m_uiGrade> {
 public:
  void Load();
};

struct RankGiftInfoStaticData {
  uint32_t m_uiID = 0;
  uint32_t m_uiScore = 0;
  uint32_t m_uiItem = 0, m_uiItemNum = 0;
  uint32_t m_uiDailyItemMax = 0, m_uiWeeklyItemMax = 0;
};

class RankGiftInfoStaticDataSingleton : public Table<RankGiftInfoStaticDataSingleton, &RankGiftInfoStaticData::m_uiID> {
 public:
  void Load();
};

struct RankThemeInfoStaticData {
  uint32_t m_uiID = 0;
  std::string m_uiBackground, m_uiLock, m_uiUnlock;  // pictures
};

class RankThemeInfoStaticDataSingleton
    : public Table<RankThemeInfoStaticDataSingleton, &RankThemeInfoStaticData::m_uiID> {
 public:
  void Load();
};

enum class ePVPBonusType { Daily = 1, Weekly };

// A task of the day or of the week.
struct PVPBonusStaticData {
  uint32_t m_uId = 0;
  ePVPBonusType m_eBonusType{};
  int32_t m_uNeedSession = 0;  // how much of the statistic is asked for
  int32_t m_uBonusIndex = 0;   // its bit among the claimed tasks, counted from 1
  std::string m_strNote;
  int32_t m_iStatisId = 0;
  List<ItemData> m_ListBonusItem;
};

class PVPBonusStaticDataSingleton : public Singleton<PVPBonusStaticDataSingleton> {
 public:
  void Load();
  const List<RowRef<PVPBonusStaticData>>& GetStaticDataList(ePVPBonusType type) const;

  RowList<PVPBonusStaticData> m_rows;
  RowGroups<PVPBonusStaticData, ePVPBonusType> m_mapStaticDataList;
};

struct PvpBgStaticData {
  uint32_t m_uiID = 0;
  std::string m_strPrefebResPath;
  int32_t m_iPriority = 0;  // its weight
  std::string m_strBGM;
};

class PVPBgStaticDataSingleton : public Table<PVPBgStaticDataSingleton, &PvpBgStaticData::m_uiID> {
 public:
  void Load();
  // Both players get the same scene for the same number.
  RowRef<PvpBgStaticData> GetRandomData(int32_t iRandom) const;

  List<RowRef<PvpBgStaticData>> m_ListRandomData;  // each scene as often as its weight
};
