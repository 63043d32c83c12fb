// Events bound to single levels, and the jigsaw that ends in a scroll card.
#pragma once

#include "tables/table.h"

struct SpecialStaticData {
  uint32_t m_uiID = 0;
  uint32_t m_uiLevelID = 0;
  uint32_t m_uiIsOpen = 0;
  uint32_t m_uiTime = 0;
  std::string m_sEventImage;
};

class SpecialStaticDataSingleton : public Table<SpecialStaticDataSingleton, &SpecialStaticData::m_uiID> {
 public:
  void Load();
  const List<uint32_t>& GetLevelList() const;

  List<uint32_t> m_SpecialLevelList;  // of those that are open
};

struct PuzzleEventInfoStaticData {
  uint32_t m_uiID = 0;
  std::string m_StartTime, m_EndTime;
  uint32_t m_CardID = 0;  // the scroll that the whole picture earns
  uint32_t m_CardNum = 0;
  std::string m_Res, m_Picture;
  List<uint32_t> ListBonusId, ListBonusNum;  // always three
};

class PuzzleEventInfoStaticDataSingleton : public Singleton<PuzzleEventInfoStaticDataSingleton> {
 public:
  void Load();
  RowRef<PuzzleEventInfoStaticData> GetStaticData(uint32_t uiId) const;
  List<RowRef<PuzzleEventInfoStaticData>> GetDataList() const;

  Rows<&PuzzleEventInfoStaticData::m_uiID> m_PuzzleEventInfoStaticData;
};
