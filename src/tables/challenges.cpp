/*
 * Fills two holders from their tables and answers lookups by key or by rank. The ROW lists bind
 * columns to fields, and the Load methods hand each table to ReadTable together with the container
 * it fills. In the battle holder, Load runs three steps that don't depend on each other, one for
 * each container. Lookups by id go through the keyed containers, while a rank has to be searched
 * for, since a row covers a span of ranks.
 */
#include "tables/challenges.h"

#include "tables/columns.h"

ROW(ChallengeStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_strName, "Name", Strict);
  COLUMN(m_uiDropSet, "DropItem");
}
TABLE(ChallengeStaticDataSingleton)

ROW(ChallengeInfoStaticData) {
  COLUMN(m_uID, "ID");
  COLUMN(m_uChallengeItemId, "ItemID", To("ItemStaticData"));
  COLUMN(m_uMaxChallengeItemNum, "MaxNum");
  COLUMN(m_uMaxChallengeItemBuyNum, "MaxBuy");
  COLUMN(m_uRuleNoteId, "RuleID", To("RuleNoteStaticData"));
  COLUMN(m_uSpecialRuleSkillId, "SpecialRule", To("SkillStaticData"));
  COLUMN(m_uDefenseWinPoint, "DefendBonus");
  COLUMN(m_uWinItemId, "WinDropItemID", To("ItemStaticData"));
  // Zeros are kept in these three families, so index 0 is column 1 in each list and the lists stay
  // in step.
  COLUMN(m_ListChallengeWinItemNum, "WinDropNum#", Numbered(1, 3));
  COLUMN(m_ListChallengeWinPoint, "WinPoint#", Numbered(1, 3));
  COLUMN(m_ListChallengeLosePoint, "LosePoint#", Numbered(1, 3));
}
ROW(ChallengeItemStaticData) {
  COLUMN(m_uID, "ID");
  COLUMN(m_uCostDiamond, "Diamond");
  COLUMN(m_uBuyNum, "BuyNum");
}
ROW(ChallengeRankStaticData) {
  COLUMN(m_uID, "ID");
  COLUMN(m_uMaxRank, "MaxRank");
  COLUMN(m_uMinRank, "MinRank");
  MEMBER(m_bIsRange);
  COLUMN(m_uAwardItemSetId, "ProfileIconShow", To("ItemSetStaticData"));
}
// This holder has neither GetStaticData nor m_mapStaticData, which TABLE finds by itself, so its
// getters and containers are named here.
TABLE(ChallengeBattleStaticDataSingleton, LoadInfo, LoadItem, LoadRank, GetInfoData, GetItemData, GetRankData,
      m_mapChallengeInfoStaticData, m_mapChallengeItemStaticData, m_ListChallengeRankStaticData)

void ChallengeStaticDataSingleton::Load() { ReadTable("ChallengeInfo", m_mapStaticData); }

void ChallengeBattleStaticDataSingleton::Load() {
  LoadInfo();
  LoadItem();
  LoadRank();
}

void ChallengeBattleStaticDataSingleton::LoadInfo() { ReadTable("ChallengeBattleInfo", m_mapChallengeInfoStaticData); }

void ChallengeBattleStaticDataSingleton::LoadItem() {
  ReadTable("ChallengeBattleStamina", m_mapChallengeItemStaticData);
}

void ChallengeBattleStaticDataSingleton::LoadRank() {
  // No column holds m_bIsRange. It is derived from the bounds: 4 and 10 give true, 1 and 1 give
  // false.
  ReadTable("ChallengeBattleRanking", m_ListChallengeRankStaticData,
            [](ChallengeRankStaticData& row, const Cells&) { row.m_bIsRange = row.m_uMinRank != row.m_uMaxRank; });
}

ChallengeTimeStaticData& ChallengeBattleStaticDataSingleton::GetTimeData() { return challengeTimeData; }

RowRef<ChallengeInfoStaticData> ChallengeBattleStaticDataSingleton::GetInfoData(uint32_t id) const {
  return m_mapChallengeInfoStaticData.Find(id);
}

RowRef<ChallengeItemStaticData> ChallengeBattleStaticDataSingleton::GetItemData(uint32_t id) const {
  return m_mapChallengeItemStaticData.Find(id);
}

RowRef<ChallengeRankStaticData> ChallengeBattleStaticDataSingleton::GetRankData(uint32_t uRank) const {
  RowRef<ChallengeRankStaticData> last;
  for (const ChallengeRankStaticData& row : m_ListChallengeRankStaticData) {
    // Set before the test, so a rank outside all brackets ends with the last row, and an empty
    // list gives null. With brackets 1 to 1 and 2 to 10, rank 5 stops at the second, and rank 50
    // gets the second as well.
    last = &row;
    if (row.m_uMinRank <= uRank && uRank <= row.m_uMaxRank) break;
  }
  return last;
}
