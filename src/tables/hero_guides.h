// For each hero: cards and teammates that suit it, and what counters it.
#pragma once

#include "tables/table.h"

struct GuideStaticData {
  uint32_t m_uiHeroID = 0;
  uint32_t m_uiShopID = 0;  // shop goods with the cards
  std::string m_sShopNote;
  uint32_t m_uiCardID1 = 0, m_uiCardID2 = 0, m_uiCardID3 = 0;
  std::string m_sCardNote1, m_sCardNote2, m_sCardNote3;
  uint32_t m_uiTeammateID1 = 0, m_uiTeammateID2 = 0, m_uiTeammateID3 = 0;
  std::string m_sTeammateNote1, m_sTeammateNote2, m_sTeammateNote3;
  uint32_t m_uiCounterID1 = 0, m_uiCounterID2 = 0, m_uiCounterID3 = 0;
  std::string m_sCounterNote1, m_sCounterNote2, m_sCounterNote3;
  uint32_t m_uiCounterShopID = 0;  // shop goods with the counters
  std::string m_sCounterShopNote;
};

class GuideStaticDataSingleton : public Table<GuideStaticDataSingleton, &GuideStaticData::m_uiHeroID> {
 public:
  void Load();
};
