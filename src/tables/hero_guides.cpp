/*
 * Reads one row of advice per hero, keyed by the hero's id, in which each recommended or
 * countering item has a note beside it.
 */
#include "tables/hero_guides.h"

#include "tables/columns.h"

ROW(GuideStaticData) {
  COLUMN(m_uiHeroID, "HeroID", To("HeroStaticData"));
  COLUMN(m_uiShopID, "ShopID", To("ShopStaticData"));
  COLUMN(m_sShopNote, "ShopNote", Strict | Lang);
  // The number ties an id to its note: m_uiCardID2 goes with m_sCardNote2. The slots are separate
  // fields, not a list, so a fourth would need its own pair in the struct and here.
  COLUMN(m_uiCardID1, "CardID1", To("ScrollStaticData"));
  COLUMN(m_uiCardID2, "CardID2", To("ScrollStaticData"));
  COLUMN(m_uiCardID3, "CardID3", To("ScrollStaticData"));
  COLUMN(m_sCardNote1, "CardNote1", Strict | Lang);
  COLUMN(m_sCardNote2, "CardNote2", Strict | Lang);
  COLUMN(m_sCardNote3, "CardNote3", Strict | Lang);
  COLUMN(m_uiTeammateID1, "TeammateID1", To("HeroStaticData"));
  COLUMN(m_uiTeammateID2, "TeammateID2", To("HeroStaticData"));
  COLUMN(m_uiTeammateID3, "TeammateID3", To("HeroStaticData"));
  COLUMN(m_sTeammateNote1, "TeammateNote1", Strict | Lang);
  COLUMN(m_sTeammateNote2, "TeammateNote2", Strict | Lang);
  COLUMN(m_sTeammateNote3, "TeammateNote3", Strict | Lang);
  // Counters refer to scrolls, as the cards do, and not to heroes like the teammates above.
  COLUMN(m_uiCounterID1, "CounterID1", To("ScrollStaticData"));
  COLUMN(m_uiCounterID2, "CounterID2", To("ScrollStaticData"));
  COLUMN(m_uiCounterID3, "CounterID3", To("ScrollStaticData"));
  COLUMN(m_sCounterNote1, "CounterNote1", Strict | Lang);
  COLUMN(m_sCounterNote2, "CounterNote2", Strict | Lang);
  COLUMN(m_sCounterNote3, "CounterNote3", Strict | Lang);
  COLUMN(m_uiCounterShopID, "CounterShopID", To("ShopStaticData"));
  COLUMN(m_sCounterShopNote, "CounterShopNote", Strict | Lang);
}
TABLE(GuideStaticDataSingleton)

void GuideStaticDataSingleton::Load() { ReadTable("GuideInfo", m_mapStaticData); }
