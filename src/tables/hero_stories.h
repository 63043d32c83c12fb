// What the hero detail tells of each hero: the chapters of the story, and a few facts.
#pragma once

#include "tables/table.h"

struct StoryStaticData {
  uint32_t m_uiID = 0;  // the hero
  std::string m_sDesnote;
  List<std::string> contentList;  // language ids for the tabs 0, 2, 3 and 4; tab 1 plays the hero's voice
};

struct HeroRecordStaticData {
  uint32_t m_uiID = 0;                                                       // the hero
  std::string m_uiHeight, m_uiWeight, m_uiAge, m_uiSex, m_uiLike, m_uiHate;  // language ids
};

class StoryStaticDataSingleton : public Table<StoryStaticDataSingleton, &StoryStaticData::m_uiID> {
 public:
  void Load();
  RowRef<HeroRecordStaticData> GetRecordStaticData(uint32_t uiId) const;

  Rows<&HeroRecordStaticData::m_uiID> m_mapRecordStaticData;
};
