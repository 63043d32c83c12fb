/*
 * Loads the pages of recorded battles and the videos on them. The sheets come first: their sorted
 * list is what the video load uses to set up one group for each page. Each video is then checked
 * against these groups while it is read, and put into its group once the whole file is in.
 */
#include "tables/battle_videos.h"

#include "engine/text.h"
#include "tables/columns.h"

ROW(VideoSheetData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiOrder, "Order");
  COLUMN(m_strSheetName, "SheetName");
  COLUMN(m_uiSystem, "System");
  MEMBER(m_eRuleNoteModule);
}
TABLE(VideoSheetStaticSingleton, VideoSheetDatas)

ROW(VideoInfoData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_strVideoPath, "Video");
  COLUMN(m_uiVideoSheetID, "Sheet", To("VideoSheetData"));
  COLUMN(m_Type, "Type");
  COLUMN(m_strPlayerName1, "PlayerName1");
  COLUMN(m_HeadIcon1, "HeadID1", To("ProfileIconStaticData"));
  COLUMN(m_HeadFrame1, "HeadframeID1", To("ProfileIconStaticData"));
  COLUMN(m_uiRankID1, "Rank1", To("RankStaticData"));
  COLUMN(m_strRankPoint1, "RankPoint1");
  COLUMN(m_listHeroIDs1, "Hero1", Elements | To("HeroStaticData"));
  COLUMN(m_listHeroIDStars1, "Star1", Elements);
  COLUMN(m_listHeroLevels1, "Level1", Elements);
  COLUMN(m_strPlayerName2, "PlayerName2");
  COLUMN(m_HeadIcon2, "HeadID2", To("ProfileIconStaticData"));
  COLUMN(m_HeadFrame2, "HeadframeID2", To("ProfileIconStaticData"));
  COLUMN(m_uiRankID2, "Rank2", To("RankStaticData"));
  COLUMN(m_strRankPoint2, "RankPoint2");
  COLUMN(m_listHeroIDs2, "Hero2", Elements | To("HeroStaticData"));
  COLUMN(m_listHeroIDStars2, "Star2", Elements);
  COLUMN(m_listHeroLevels2, "Level2", Elements);
}
TABLE(VideoInfoStaticDataSingleton, GetVideoInfoDatasByGameType)

void VideoSheetStaticSingleton::Load() {
  ReadTable("VideoSheet", m_rows, [](VideoSheetData& row, const Cells& cells) {
    std::string rule = cells["Rule"].Text();
    // An empty or null cell means module 0. Other text must be a number, or the load fails at this
    // column.
    std::optional<int> module = rule.empty() ? 0 : ReadNumber<int>(rule);
    if (!module) cells["Rule"].Fail("is no whole number");
    row.m_eRuleNoteModule = eRuleNoteModule(*module);
  });
  // File order doesn't matter for the pages, only the Order column does.
  m_listVideoSheetDatas = SortedBy(m_rows, &VideoSheetData::m_uiOrder);
}

const List<RowRef<VideoSheetData>>& VideoSheetStaticSingleton::VideoSheetDatas() const { return m_listVideoSheetDatas; }

void VideoInfoStaticDataSingleton::Load() {
  // Naming the key is enough to create an empty group. So a page without videos still has one, and
  // the check below can tell a known sheet from an unknown one.
  for (RowRef<VideoSheetData> sheet : VideoSheetStaticSingleton::Instance()->VideoSheetDatas())
    m_dicVideoInfo[sheet->m_uiID];
  ReadTable("VideoInfo", m_rows, [this](VideoInfoData& row, const Cells& cells) {
    if (!m_dicVideoInfo.contains(row.m_uiVideoSheetID)) cells["Sheet"].Fail("is no sheet");
  });
  // Within a page the videos keep the order in which m_rows holds them.
  for (const VideoInfoData& row : m_rows) m_dicVideoInfo[row.m_uiVideoSheetID].push_back(&row);
}

const List<RowRef<VideoInfoData>>& VideoInfoStaticDataSingleton::GetVideoInfoDatasByGameType(int32_t sheet) const {
  // Groups are keyed by the unsigned sheet id, hence the cast.
  return GroupOf(m_dicVideoInfo, uint32_t(sheet));
}
