/*
 * Loads two unrelated event tables. From the special events it keeps a ready list of the open
 * levels, made once in Load, while the puzzle events are served row by row or all together.
 */
#include "tables/special_events.h"

#include "tables/columns.h"

ROW(SpecialStaticData) {
  COLUMN(m_uiID, "Id");
  COLUMN(m_uiLevelID, "LevelId", To("LevelStaticData"));
  COLUMN(m_uiIsOpen, "IsOpen");
  COLUMN(m_uiTime, "Time");
  COLUMN(m_sEventImage, "EventImage", Strict);
}
TABLE(SpecialStaticDataSingleton, GetLevelList)

ROW(PuzzleEventInfoStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_StartTime, "StartTime");
  COLUMN(m_EndTime, "EndTime");
  COLUMN(m_CardID, "CardID", To("ScrollStaticData"));
  COLUMN(m_CardNum, "CardNum");
  COLUMN(m_Res, "Res", Optional);
  COLUMN(m_Picture, "Picture", Optional);
  // The number stands where the # is, in the second name in the middle, and the item and the
  // amount of one bonus share a place in the two lists.
  COLUMN(ListBonusId, "Bonus#", Numbered(1, 3) | To("ItemStaticData"));
  COLUMN(ListBonusNum, "Bonus#num", Numbered(1, 3));
}
TABLE(PuzzleEventInfoStaticDataSingleton, GetStaticData, GetDataList)

void SpecialStaticDataSingleton::Load() {
  ReadTable("SpecialEventInfo", m_mapStaticData);
  // Any value but 0 counts as open. A level that two open events share is listed twice.
  for (const SpecialStaticData& row : m_mapStaticData)
    if (row.m_uiIsOpen) m_SpecialLevelList.push_back(row.m_uiLevelID);
}

const List<uint32_t>& SpecialStaticDataSingleton::GetLevelList() const { return m_SpecialLevelList; }

void PuzzleEventInfoStaticDataSingleton::Load() { ReadTable("PuzzleEventInfo", m_PuzzleEventInfoStaticData); }

RowRef<PuzzleEventInfoStaticData> PuzzleEventInfoStaticDataSingleton::GetStaticData(uint32_t uiId) const {
  return m_PuzzleEventInfoStaticData.Find(uiId);
}

List<RowRef<PuzzleEventInfoStaticData>> PuzzleEventInfoStaticDataSingleton::GetDataList() const {
  return ListOf(m_PuzzleEventInfoStaticData);
}
