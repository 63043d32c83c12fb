// Recorded battles to watch, one page for each kind of battle.
#pragma once

#include "tables/rule_notes.h"
#include "tables/table.h"

struct VideoSheetData {
  uint32_t m_uiID = 0;
  std::string m_strSheetName;
  uint32_t m_uiOrder = 0;
  uint32_t m_uiSystem = 0;
  eRuleNoteModule m_eRuleNoteModule{};  // what its rule button explains
};

class VideoSheetStaticSingleton : public Singleton<VideoSheetStaticSingleton> {
 public:
  void Load();
  const List<RowRef<VideoSheetData>>& VideoSheetDatas() const;  // in the order of the pages

  Rows<&VideoSheetData::m_uiID> m_rows;
  List<RowRef<VideoSheetData>> m_listVideoSheetDatas;
};

struct VideoInfoData {
  uint32_t m_uiID = 0;
  std::string m_strVideoPath;  // its file in the remote storage
  uint32_t m_uiVideoSheetID = 0;
  int32_t m_Type = 0;
  // The two players, with their heroes, the heroes' stars and levels.
  std::string m_strPlayerName1, m_strPlayerName2;
  uint32_t m_HeadIcon1 = 0, m_HeadIcon2 = 0;
  uint32_t m_HeadFrame1 = 0, m_HeadFrame2 = 0;
  uint32_t m_uiRankID1 = 0, m_uiRankID2 = 0;
  std::string m_strRankPoint1, m_strRankPoint2;
  List<uint32_t> m_listHeroIDs1, m_listHeroIDs2;
  List<uint32_t> m_listHeroIDStars1, m_listHeroIDStars2;
  List<uint32_t> m_listHeroLevels1, m_listHeroLevels2;
};

// To be loaded after the sheets.
class VideoInfoStaticDataSingleton : public Singleton<VideoInfoStaticDataSingleton> {
 public:
  void Load();
  const List<RowRef<VideoInfoData>>& GetVideoInfoDatasByGameType(int32_t sheet) const;

  RowList<VideoInfoData> m_rows;
  RowGroups<VideoInfoData, uint32_t> m_dicVideoInfo;
};
