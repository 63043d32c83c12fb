// Two things called challenge: the star conditions of levels, and the seasons of the challenge battles against the
// teams of other players.
#pragma once

#include "engine/date_time.h"
#include "tables/table.h"

struct ChallengeStaticData {
  uint32_t m_uiID = 0;
  std::string m_strName;
  uint32_t m_uiDropSet = 0;
};

class ChallengeStaticDataSingleton : public Table<ChallengeStaticDataSingleton, &ChallengeStaticData::m_uiID> {
 public:
  void Load();
};

// A season.
struct ChallengeInfoStaticData {
  uint32_t m_uID = 0;
  uint32_t m_uChallengeItemId = 0;  // the ticket, how many fit and how many a day can be bought
  uint32_t m_uMaxChallengeItemNum = 0, m_uMaxChallengeItemBuyNum = 0;
  uint32_t m_uRuleNoteId = 0;
  uint32_t m_uSpecialRuleSkillId = 0;
  uint32_t m_uDefenseWinPoint = 0;
  uint32_t m_uWinItemId = 0;
  // By the place of the opponent in the offered list.
  List<uint32_t> m_ListChallengeWinItemNum, m_ListChallengeWinPoint, m_ListChallengeLosePoint;
};

// What the tickets cost that are bought together.
struct ChallengeItemStaticData {
  uint32_t m_uID = 0;  // the number of the purchase within the day, from 1
  uint32_t m_uCostDiamond = 0;
  uint32_t m_uBuyNum = 0;
};

// The reward of a rank or of several.
struct ChallengeRankStaticData {
  uint32_t m_uID = 0;
  uint32_t m_uMaxRank = 0, m_uMinRank = 0;  // the last and the first of them
  bool m_bIsRange = false;
  uint32_t m_uAwardItemSetId = 0;
};

// The current season, as the server tells it.
struct ChallengeTimeStaticData {
  uint32_t m_uInfoID = 0;
  DateTime m_dtStartTime, m_dtEndTime;  // the end itself is outside
};

class ChallengeBattleStaticDataSingleton : public Singleton<ChallengeBattleStaticDataSingleton> {
 public:
  void Load();
  void LoadInfo();
  void LoadItem();
  void LoadRank();
  ChallengeTimeStaticData& GetTimeData();
  RowRef<ChallengeInfoStaticData> GetInfoData(uint32_t id) const;
  RowRef<ChallengeItemStaticData> GetItemData(uint32_t id) const;
  // The last bracket when none holds the rank.
  RowRef<ChallengeRankStaticData> GetRankData(uint32_t uRank) const;

  Rows<&ChallengeInfoStaticData::m_uID> m_mapChallengeInfoStaticData;
  Rows<&ChallengeItemStaticData::m_uID> m_mapChallengeItemStaticData;
  RowList<ChallengeRankStaticData> m_ListChallengeRankStaticData;
  ChallengeTimeStaticData challengeTimeData;
};
