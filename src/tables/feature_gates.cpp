/*
 * Loads the tables that decide when features and activities open, and compares two of them with
 * the running game. The player's level and cleared battles are asked from GameFacts at each call,
 * so answers change as the player advances without loading again. Conditions and activity
 * entrances are only stored here; judging them is left to the callers.
 */
#include "tables/feature_gates.h"

#include "tables/columns.h"
#include "tables/game_facts.h"

ROW(UnlockSetStaicData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_strName, "Name");
  COLUMN(m_uOpenLv, "OpenLv");
  COLUMN(m_iNeedLevel, "LevelID", To("LevelStaticData"));
}
TABLE(UnlockSetStaticDataSingleton, CheckOpenLv, m_mapStaticDataList)

void UnlockSetStaticDataSingleton::Load() { ReadTable("UnlockSetInfo", m_mapStaticDataList); }

RowRef<UnlockSetStaicData> UnlockSetStaticDataSingleton::GetStaticData(int32_t id) const {
  return m_mapStaticDataList.Find(id);
}

// Compares the level only; a gate's m_iNeedLevel is not looked at, so callers that care must test
// it themselves.
bool UnlockSetStaticDataSingleton::CheckOpenLv(BtnUnlockType type) const {
  RowRef<UnlockSetStaicData> gate = GetStaticData(int32_t(type));
  return gate && GameFacts::Current().Level() >= gate->m_uOpenLv;
}

ROW(NextSystemStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_uLvLimit, "LvLimit");
  COLUMN(m_uLevel, "Level", To("LevelStaticData"));
  COLUMN(m_strName, "Name", Lang);
  COLUMN(m_strIcon, "ResID");
}
TABLE(NextSystemStaticDataSingleton, MaxLv)

void NextSystemStaticDataSingleton::Load() {
  ReadTable("NextSystemInfo", m_mapStaticData);
  // Both the list and maxLv derive from the rows just read, so they must follow ReadTable.
  m_listById = SortedBy(m_mapStaticData, &NextSystemStaticData::m_uId);
  // Takes the limit of the highest id, not the highest limit, and so relies on ids following the
  // opening order.
  if (!m_listById.empty()) maxLv = m_listById.back()->m_uLvLimit;
}

List<RowRef<NextSystemStaticData>> NextSystemStaticDataSingleton::LockedOnes() const {
  auto rows = m_listById;
  // Either way of opening is enough. With limit 10 and battle level 0, a player at level 9 still
  // has the feature locked and one at 10 doesn't. The test for 0 keeps "no battle" from being
  // asked as a level.
  std::erase_if(rows, [&facts = GameFacts::Current()](const auto& row) {
    return facts.Level() >= row->m_uLvLimit || (row->m_uLevel != 0 && facts.HasCleared(row->m_uLevel));
  });
  return rows;
}

RowRef<NextSystemStaticData> NextSystemStaticDataSingleton::GetStaticData() const {
  // The filter keeps the id order, so the front is the locked feature with the lowest id.
  const auto rows = LockedOnes();
  return rows.empty() ? nullptr : rows.front();
}

uint32_t NextSystemStaticDataSingleton::MaxLv() const { return maxLv; }

ROW(ConditionInfoStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiCondition, "Condition");
  COLUMN(m_uiConditionNum1, "ConditionNum1");
  COLUMN(m_uiConditionNum2, "ConditionNum2");
}
TABLE(ConditionInfoStaticDataSingleton)

void ConditionInfoStaticDataSingleton::Load() { ReadTable("ConditionInfo", m_mapStaticData); }

ROW(ActivityEnterData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiType, "Type");
  COLUMN(m_strStartTime, "StarTime");
  COLUMN(m_strEndTime, "EndTime");
  COLUMN(m_Pic, "Pic");
  COLUMN(m_Jump, "Jump");
  COLUMN(m_uiLevelID, "LevelID");
  COLUMN(m_Order, "Order");
  COLUMN(m_Count, "Count");
}
TABLE(ActivityEnterStaticDataSingleton, GetActivityEnterDataList)

void ActivityEnterStaticDataSingleton::Load() {
  ReadTable("ActivityEnter", m_mapStaticData);
  m_listStaticData = ListOf(m_mapStaticData);
}

const List<RowRef<ActivityEnterData>>& ActivityEnterStaticDataSingleton::GetActivityEnterDataList() const {
  return m_listStaticData;
}
