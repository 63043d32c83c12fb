// The official teams of the brawl mode: heroes with their levels, a deck, and what the screens tell about them.
#pragma once

#include "tables/brawl_records.h"
#include "tables/table.h"

struct TeamHeroStaticData {
  uint32_t m_uId = 0;
  std::string m_strName;
  std::string m_strGroupDes;  // language ids; "0" stands for none, and the first that isn't is shown
  std::string m_strTeamDes;
  std::string m_strScrollDes;
  List<float> m_ListAttributeValue;
  List<uint32_t> m_ListHeroId;
  List<BrawlHeroInfo> m_ListHero;
  List<BrawlScrollInfo> m_ListScroll;               // each card once, in the order in which the deck names them first
  RowIndex<BrawlScrollInfo, uint32_t> m_DicScroll;  // the same by card
};

class TeamHeroStaticDataSingleton : public Table<TeamHeroStaticDataSingleton, &TeamHeroStaticData::m_uId> {
 public:
  void Load();
};
