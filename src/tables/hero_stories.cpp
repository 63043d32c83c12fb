/*
 * Reads each StoryInfo row into two maps, so a hero's chapters and a hero's facts come from the
 * same row and share the hero's id as key.
 */
#include "tables/hero_stories.h"

#include "tables/columns.h"

ROW(StoryStaticData) {
  COLUMN(m_uiID, "ID", To("HeroStaticData"));
  COLUMN(m_sDesnote, "Desnote", Strict | Lang);
  COLUMN(contentList, "Story#", Numbered(2, 4) | Strict | Lang);
}
ROW(HeroRecordStaticData) {
  COLUMN(m_uiID, "ID", To("HeroStaticData"));
  COLUMN(m_uiHeight, "Height", Strict | Lang);
  COLUMN(m_uiWeight, "Weight", Strict | Lang);
  COLUMN(m_uiAge, "Age", Strict | Lang);
  COLUMN(m_uiSex, "Sex", Strict | Lang);
  COLUMN(m_uiLike, "Like", Strict | Lang);
  COLUMN(m_uiHate, "Hate", Strict | Lang);
}
TABLE(StoryStaticDataSingleton, GetRecordStaticData, m_mapRecordStaticData)

void StoryStaticDataSingleton::Load() {
  auto add_story = AddTo(m_mapStaticData, [](StoryStaticData& row, const Cells& cells) {
    // The columns 2 to 4 already stand in the list, so Story0 goes in front of them and the order
    // becomes 0, 2, 3, 4.
    row.contentList.insert(row.contentList.begin(), cells["Story0"].StrictText());
    cells.Refer("LangStaticData", row.contentList[0]);
  });
  auto add_record = AddTo(m_mapRecordStaticData);
  // A false from add_story stops the && there, and the record map never gets that row.
  ReadCells("StoryInfo", [&](const Cells& cells) { return add_story(cells) && add_record(cells); });
}

RowRef<HeroRecordStaticData> StoryStaticDataSingleton::GetRecordStaticData(uint32_t uiId) const {
  return m_mapRecordStaticData.Find(uiId);
}
