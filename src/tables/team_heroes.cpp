/*
 * Reads the official brawl teams from TeamHeroInfo. The columns under ROW have to be filled first,
 * for ReadHeroes goes through m_ListHeroId; then ReadHeroes and ReadDeck build the lists that have
 * no column of their own.
 */
#include "tables/team_heroes.h"

#include "tables/columns.h"

ROW(TeamHeroStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_strName, "Name");
  COLUMN(m_strGroupDes, "TeamDes", Lang);
  COLUMN(m_strTeamDes, "HeroDes", Lang);
  COLUMN(m_strScrollDes, "ScrollDes", Lang);
  COLUMN(m_ListAttributeValue, "ShowBar", Elements | UpToZero);
  COLUMN(m_ListHeroId, "Hero#", Numbered(1, 4) | NoZeros | To("HeroStaticData"));
  MEMBER(m_ListHero);
  MEMBER(m_ListScroll);
}
MEMBERS(BrawlHeroInfo, void, m_uId, m_uAttLv, m_uStarLv)
MEMBERS(BrawlScrollInfo, void, m_uId, m_uNum)
TABLE(TeamHeroStaticDataSingleton)

namespace {

// The levels go with the heroes that are there, not with the places: where Hero2 is 0, Level2 belongs to Hero3.
void ReadHeroes(TeamHeroStaticData& row, const Cells& cells) {
  for (uint32_t id : row.m_ListHeroId) {
    int number = int(row.m_ListHero.size()) + 1;
    row.m_ListHero.push_back({.m_uId = id,
                              .m_uAttLv = cells[NumberedName("Rank#", number)].Unsigned(),
                              .m_uStarLv = cells[NumberedName("Level#", number)].Unsigned()});
  }
}

// Turns the card ids of ScrollA into counts: 7, 9, 7 gives card 7 twice, then card 9 once.
void ReadDeck(TeamHeroStaticData& row, const Cells& cells) {
  for (uint32_t id : cells["ScrollA"].Integers(Keep::Elements)) {
    cells.Refer("ScrollStaticData", id);
    auto card = std::ranges::find(row.m_ListScroll, id, &BrawlScrollInfo::m_uId);
    if (card == row.m_ListScroll.end())
      row.m_ListScroll.push_back({id, 1});
    else
      ++card->m_uNum;
  }
  // Done only when the list is complete: the index is given the addresses of its elements, and a
  // later push_back could move them.
  for (const BrawlScrollInfo& card : row.m_ListScroll) row.m_DicScroll[card.m_uId] = &card;
}

}  // namespace

void TeamHeroStaticDataSingleton::Load() {
  ReadTable("TeamHeroInfo", m_mapStaticData, [](TeamHeroStaticData& row, const Cells& cells) {
    ReadHeroes(row, cells);
    ReadDeck(row, cells);
  });
}
