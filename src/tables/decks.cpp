/*
 * Loads the recommended decks, collection books, courses, tag pictures and preset teams. Courses
 * and tag pictures need more than a keyed table: courses are also indexed by achievement and
 * grouped by course id, and tag pictures are grouped by the screen that shows them. These indexes
 * refer to the stored rows, so each is filled after its table has been read.
 */
#include "tables/decks.h"

#include "tables/columns.h"

ROW(SuggestScrollStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_uCategory, "Category");
  COLUMN(m_strName, "Name", Lang);
  COLUMN(m_strDesc, "Description", Lang);
  COLUMN(m_ListStrKeyWord, "KeyWord#", Numbered(1, 3) | UpToZero | Lang);
  COLUMN(m_ListHeroIcon, "Hero", Elements | To("HeroStaticData"));
  COLUMN(m_ListScroll, "Scroll", Elements | To("ScrollStaticData"));
}
TABLE(SuggestScrollStaticDataSingleton, m_ListStaticData)

ROW(DeckCourseSetStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiNote, "Note", Strict);
  COLUMN(m_DeckCourseSetType, "CourseType");
  COLUMN(m_uiListID, "ListID", NoZeros | NoEmpties | To("AchievementData"));
  COLUMN(m_uiPicture, "Picture", Strict);
  COLUMN(m_uiSmallPicture, "SmallPicture", Strict);
  COLUMN(m_uiTitle, "Title", Strict | Lang);
  COLUMN(m_uiDes, "Des", Strict | Lang);
  COLUMN(m_strTitlePicture, "Pic2", Strict);
  COLUMN(m_strTitleImage, "Pic1", Strict);
}
TABLE(DeckCourseSetStaticDataSingleton, GetDataCount)

ROW(DeckCourseStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiCourseID, "CourseID");
  COLUMN(m_uiAchievementID, "AchievementID", To("AchievementData"));
  COLUMN(m_strNote, "Note", Strict);
  COLUMN(m_uiBonusType, "BonusType");
  // Which table this id belongs to depends on BonusType, so it has no To here; Load states the
  // reference.
  COLUMN(m_uiBonusID, "BonusId");
  COLUMN(m_uiBonusNum, "BonusNum");
}
TABLE(DeckCourseStaticDataSingleton, GetStaticDataByAchievementID, GetDeckCourseCount, GetDeckCourseListByGroupID)

ROW(TagSetStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_eType, "System");
  COLUMN(m_strRes, "Pic");
  COLUMN(m_strStartDate, "StarTime");
  COLUMN(m_strEndDate, "EndTime");
  // Load appends the four hours from their own columns.
  MEMBER(m_listHourLimit);
  COLUMN(m_listLvLimit, "LV", Elements);
  MEMBER(m_fAnchorX);
  COLUMN(m_v2StartPos, "Location1");
  COLUMN(m_v2EndPos, "Location2");
  COLUMN(m_fScale, "Scale");
  COLUMN(m_fDuration, "Speed");
}
TABLE(TagSetStaticDataSingleton, GetDataList)

ROW(TeamSetStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_strName, "Name", Strict);
  // Empty places are left out, so a team can have fewer than four heroes and an index here needn't
  // match the column's number.
  COLUMN(m_ListHeroId, "Hero#", Numbered(1, 4) | NoZeros | To("HeroStaticData"));
}
TABLE(TeamSetStaticDataSingleton)

void SuggestScrollStaticDataSingleton::Load() {
  ReadTable("SuggestScrollInfo", m_mapStaticData);
  m_ListStaticData = ListOf(m_mapStaticData);
}

void DeckCourseSetStaticDataSingleton::Load() { ReadTable("DeckCourseSet", m_mapStaticData); }

int32_t DeckCourseSetStaticDataSingleton::GetDataCount() const { return int32_t(m_mapStaticData.size()); }

void DeckCourseStaticDataSingleton::Load() {
  ReadTable("DeckCourseInfo", m_mapStaticData, [this](const DeckCourseStaticData& row, const Cells& cells) {
    // The key is claimed while the cells of the row are at hand; the row's address follows in the
    // loop below.
    ClaimKey(m_mapStaticDataAchi, row.m_uiAchievementID, cells);
    // Indexed by BonusType, which starts at 1, so the first entry only fills place 0. Type 2 picks
    // ItemStaticData.
    constexpr const char* kinds[] = {"", "CurrencyStaticData", "ItemStaticData", "ScrollStaticData"};
    // The cast also turns a negative type into a huge number, so one check keeps both ends within
    // the array.
    if (size_t(row.m_uiBonusType) < std::size(kinds)) cells.Refer(kinds[size_t(row.m_uiBonusType)], row.m_uiBonusID);
  });
  for (const DeckCourseStaticData& row : m_mapStaticData) {
    m_mapStaticDataAchi[row.m_uiAchievementID] = &row;
    // Courses of one group stay in the order in which the table yields them.
    m_mapDeckCourseGroup[row.m_uiCourseID].push_back(&row);
  }
}

RowRef<DeckCourseStaticData> DeckCourseStaticDataSingleton::GetStaticDataByAchievementID(uint32_t achievementId) const {
  return RowOf(m_mapStaticDataAchi, achievementId);
}

int32_t DeckCourseStaticDataSingleton::GetDeckCourseCount() const { return int32_t(m_mapStaticData.size()); }

const List<RowRef<DeckCourseStaticData>>& DeckCourseStaticDataSingleton::GetDeckCourseListByGroupID(
    uint32_t courseId) const {
  return GroupOf(m_mapDeckCourseGroup, courseId);
}

void TagSetStaticDataSingleton::Load() {
  ReadTable("Sortpic", m_rows, [](TagSetStaticData& row, const Cells& cells) {
    // The order is fixed: places 0 and 1 hold the first span of hours, 2 and 3 the second. Columns
    // with 10, 12, 18 and 20 give the spans 10 to 12 and 18 to 20.
    for (const char* hour : {"StarHour1", "EndHour1", "StarHour2", "EndHour2"})
      row.m_listHourLimit.push_back(cells[hour].Signed());
  });
  // Done after reading, since a list that still grows may move its rows and leave the stored
  // addresses behind.
  for (const TagSetStaticData& row : m_rows) m_mapStaticDataList[row.m_eType].push_back(&row);
}

const List<RowRef<TagSetStaticData>>& TagSetStaticDataSingleton::GetDataList(eTagSetType type) const {
  return GroupOf(m_mapStaticDataList, type);
}

void TeamSetStaticDataSingleton::Load() { ReadTable("TeamSetInfo", m_mapStaticData); }
