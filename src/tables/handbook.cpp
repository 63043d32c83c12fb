/*
 * Binds each handbook table's columns to a row type and reads its sheet in a Load, which must run
 * before the lookups have anything to find. Monster, battle and world entries are read into a
 * keyed table first, and a flat list of references to those rows is then built for callers that
 * walk them all. Stories are the exception: their ID is unique only within a type, so they are
 * checked and grouped by type while they are read.
 */
#include "tables/handbook.h"

#include "tables/columns.h"

// The table is keyed by m_heroId, not by the sheet's own ID, so a lookup needs the hero's id.
ROW(HandBookHeroInfoStaticData) {
  COLUMN(m_heroId, "HeroID", To("HeroStaticData"));
  COLUMN(m_uiID, "ID");
  COLUMN(m_cv, "CV");
  COLUMN(m_text, "Text", Lang);
  COLUMN(m_bShow, "IfShow");
  // Voice1 lands at index 0 and Voice8 at index 7. The lock list below has the same range, so one
  // index serves both.
  COLUMN(m_ListVoice, "Voice#", Numbered(1, 8));
  COLUMN(m_ListLockVoice, "Voice#Lock", Numbered(1, 8));
}
TABLE(HandBookHeroInfoStaticDataSingleton)

void HandBookHeroInfoStaticDataSingleton::Load() { ReadTable("HandbookHeroInfo", m_mapStaticData); }

ROW(HandBookMonsterInfoStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_NpcID, "NpcID", To("NpcStaticData"));
  COLUMN(m_FirstShow, "FirstShow", To("LevelStaticData"));
  COLUMN(m_ExtraShow, "ExtraShow", To("LevelStaticData"));
  COLUMN(m_Name, "Name");
  COLUMN(m_Picture, "Picture");
  COLUMN(m_Text, "Text", Lang);
}
TABLE(HandBookMonsterInfoStaticDataSingleton, GetStaticList)

void HandBookMonsterInfoStaticDataSingleton::Load() {
  ReadTable("HandbookMonsterInfo", m_mapStaticData);
  // The list refers to rows of m_mapStaticData, so it can only be built once the reading is over.
  listDatas = ListOf(m_mapStaticData);
}
const List<RowRef<HandBookMonsterInfoStaticData>>& HandBookMonsterInfoStaticDataSingleton::GetStaticList() const {
  return listDatas;
}

ROW(HandBookMusicInfoStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_Text, "Text");
  COLUMN(m_Music, "Music");
  COLUMN(m_Pic, "Pic");
}
TABLE(HandbookMusicInfoStaticDataSingleton)

void HandbookMusicInfoStaticDataSingleton::Load() { ReadTable("HandbookMusicInfo", m_mapStaticData); }

ROW(HandBookPictureInfoStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_Picture, "Picture");
  COLUMN(m_OpenLevel, "OpenLevel", To("LevelStaticData"));
}
TABLE(HandBookPictureInfoSingleton)

void HandBookPictureInfoSingleton::Load() { ReadTable("HandbookPictureInfo", m_mapStaticData); }

ROW(HandBookStoryInfoStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiIndex, "Index");
  COLUMN(m_Picture, "Picture");
  COLUMN(m_handBookStoryType, "Type");
  // Has no column of its own: Load fills it, because a LevelID cell counts as a list only in some
  // rows.
  MEMBER(m_ListLevelId);
}
TABLE(HandBookStoryInfoSingleton, GetStaticData, GetStoryTypeCount, stories)

void HandBookStoryInfoSingleton::Load() {
  ReadTable("HandbookStoryInfo", stories, [this](HandBookStoryInfoStaticData& row, const Cells& cells) {
    Cell levels = cells["LevelID"];
    // The comma decides: "101,102" gives two levels, each also passed to Refer, while a plain 5
    // leaves m_ListLevelId empty.
    if (levels.json().find(',') != std::string_view::npos)
      for (uint32_t level : levels.Integers()) {
        cells.Refer("LevelStaticData", level);
        row.m_ListLevelId.push_back(level);
      }
    // Must come before the row joins its group, or the row would find itself and each one would
    // fail. ID 1 may occur once in MainLine and again in BranchLine.
    if (GetStaticData(row.m_uiID, row.m_handBookStoryType))
      cells.Fail("an earlier row of its type has the key " + std::to_string(row.m_uiID));
    // The group keeps the row's address, so rows in stories must stay where they are.
    m_HandBookStoryInfoStaticData[row.m_handBookStoryType].push_back(&row);
  });
}

RowRef<HandBookStoryInfoStaticData> HandBookStoryInfoSingleton::GetStaticData(uint32_t uiId,
                                                                              HandBookStoryType type) const {
  // Load already calls this for the first row of a type, so GroupOf has to cope with a type that
  // has no group yet.
  for (RowRef<HandBookStoryInfoStaticData> row : GroupOf(m_HandBookStoryInfoStaticData, type))
    if (row->m_uiID == uiId) return row;
  return nullptr;
}
int32_t HandBookStoryInfoSingleton::GetStoryTypeCount(HandBookStoryType type) const {
  return int32_t(GroupOf(m_HandBookStoryInfoStaticData, type).size());
}

ROW(HandbookBattleInfoStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_Type, "Type");
  COLUMN(m_Title, "Title");
  COLUMN(m_Text, "Text");
  COLUMN(m_IconName, "IconName");
}
TABLE(HandbookBattleInfoStaticDataSingleton, GetStaticList)

void HandbookBattleInfoStaticDataSingleton::Load() {
  ReadTable("HandbookBattleInfo", m_mapStaticData);
  listDatas = ListOf(m_mapStaticData);
}
const List<RowRef<HandbookBattleInfoStaticData>>& HandbookBattleInfoStaticDataSingleton::GetStaticList() const {
  return listDatas;
}

ROW(HandbookWorldInfoStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_Type, "Type");
  COLUMN(m_Title, "Title");
  COLUMN(m_Text, "Text");
}
TABLE(HandbookWorldInfoStaticDataSingleton, GetStaticList)

void HandbookWorldInfoStaticDataSingleton::Load() {
  ReadTable("HandbookWorldInfo", m_mapStaticData);
  listDatas = ListOf(m_mapStaticData);
}
const List<RowRef<HandbookWorldInfoStaticData>>& HandbookWorldInfoStaticDataSingleton::GetStaticList() const {
  return listDatas;
}
