/*
 * Loads the side story books and the points of their levels, and finds them by story. Both tables
 * keep a list of their rows sorted by id, and the look-ups scan that list, so the id decides
 * between rows that otherwise tie. The look-ups for points build on each other: the one by story
 * filters and sorts, and those by type and by point work on its result.
 */
#include "tables/side_stories.h"

#include "tables/columns.h"

ROW(SideStoryBookData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_strName, "Name", Strict | Lang);
  COLUMN(m_strOutLine, "OutLine", Strict | Lang);
  COLUMN(m_strBgPic, "BgPic", Strict);
  COLUMN(m_uiOpenLevel, "OpenLevel");
  COLUMN(m_uiIsOpen, "IsOpen");
  COLUMN(m_uiStoryID, "StoryID");
  COLUMN(m_listHeroID, "HeroID", Decimals | To("HeroStaticData"));
  COLUMN(m_listItemID, "ItemID", Decimals | To("ItemStaticData"));
  COLUMN(m_listLevelNum, "LevelNum", Decimals);
}
TABLE(SideStoryBookStaticDataSingleton, GetStaticDataByStoryID, GetStaticDataForOpen)

ROW(SideStoryLevelData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_strDes, "Des", Strict);
  COLUMN(m_uiPointID, "PointID");
  COLUMN(m_strPointName, "PointName", Strict | Lang);
  COLUMN(m_uiPointType, "PointType");
  COLUMN(m_uiUnlockLevel, "UnLockLevel");
  COLUMN(m_uiStarCount, "StarCount");
  COLUMN(m_uiIsOpen, "IsOpen");
  COLUMN(m_strBgPic, "BgPic", Strict);
  COLUMN(m_uiStoryID, "StoryID");
  COLUMN(m_uiLineType, "LineType");
  COLUMN(m_listLevelIDSet, "LevelIDSet", Decimals | To("LevelStaticData"));
  COLUMN(m_listCoordinate, "Coordinate", Elements);
  COLUMN(m_listLevelType, "LevelType", Decimals);
  COLUMN(m_listStarBonus, "StarBonus", Decimals | To("AchievementData"));
}
TABLE(SideStoryLevelStaticDataSingleton, GetStaticDataByStoryID, SortByPointID, GetStaticDataByStoryID_PointType,
      GetStaticDataByStoryID_PointID)

void SideStoryBookStaticDataSingleton::Load() {
  ReadTable("SideStoryBookInfo", m_mapStaticData);
  // Makes the results below independent of the order of rows in the file.
  m_rowsById = SortedBy(m_mapStaticData, &SideStoryBookData::m_uiID);
}

RowRef<SideStoryBookData> SideStoryBookStaticDataSingleton::GetStaticDataByStoryID(uint32_t storyID) const {
  // The table's key is m_uiID, not the story id, hence the scan. If several books share a story,
  // the one with the lowest id is returned.
  for (RowRef<SideStoryBookData> row : m_rowsById)
    if (row->m_uiStoryID == storyID) return row;
  return nullptr;
}

List<RowRef<SideStoryBookData>> SideStoryBookStaticDataSingleton::GetStaticDataForOpen() const {
  List<RowRef<SideStoryBookData>> open;
  // Any value but 0 counts as open; the result is in the order of ids.
  for (RowRef<SideStoryBookData> row : m_rowsById)
    if (row->m_uiIsOpen) open.push_back(row);
  return open;
}

void SideStoryLevelStaticDataSingleton::Load() {
  ReadTable("SideStoryLevelInfo", m_mapStaticData);
  m_rowsById = SortedBy(m_mapStaticData, &SideStoryLevelData::m_uiID);
}

SideStoryLevelStaticDataSingleton::Points SideStoryLevelStaticDataSingleton::GetStaticDataByStoryID(
    uint32_t StoryID) const {
  Points points;
  for (RowRef<SideStoryLevelData> row : m_rowsById)
    if (row->m_uiStoryID == StoryID) points.push_back(row);
  // Points come out by point id, and those with the same one by row id. Rows 1, 2 and 3 with the
  // points 3, 1 and 1 are returned as 2, 3, 1.
  return SortByPointID(std::move(points));
}

SideStoryLevelStaticDataSingleton::Points SideStoryLevelStaticDataSingleton::SortByPointID(Points data) const {
  // Has to be a stable sort, or points with the same id would lose the order they came in. The
  // list is taken by value, so the caller's own stays as it is unless moved in. A null entry would
  // throw when its point id is read.
  std::ranges::stable_sort(data, {}, [](RowRef<SideStoryLevelData> point) { return point->m_uiPointID; });
  return data;
}

SideStoryLevelStaticDataSingleton::Points SideStoryLevelStaticDataSingleton::GetStaticDataByStoryID_PointType(
    uint32_t StoryID, PointType pointType) const {
  Points points = GetStaticDataByStoryID(StoryID);
  // Removing entries keeps the order of the rest, so the result needs no second sort.
  std::erase_if(points, [&](RowRef<SideStoryLevelData> point) { return point->m_uiPointType != pointType; });
  return points;
}

RowRef<SideStoryLevelData> SideStoryLevelStaticDataSingleton::GetStaticDataByStoryID_PointID(uint32_t StoryID,
                                                                                             uint32_t pointID) const {
  RowRef<SideStoryLevelData> found;
  // Runs to the end without stopping, so of several rows with this point id the last one counts,
  // which is the one with the highest row id. That is the reverse of the look-up for books, where
  // the lowest wins. Without a match the result stays null.
  for (RowRef<SideStoryLevelData> point : GetStaticDataByStoryID(StoryID))
    if (point->m_uiPointID == pointID) found = point;
  return found;
}
