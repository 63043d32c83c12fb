/*
 * Fills one cell with the first two rewards of an award row, and hides the cell if there is no
 * such row.
 */
#include "features/pvp/brawl/brawl_season_award_item.h"

#include "foundation/language_text.h"
#include "tables/items.h"
#include "tables/timed_battles.h"
#include "ui/fill.h"
#include "ui/items/reward_row.h"
#include "ui/items/simple_item_cells.h"

void BrawlSeasonAwardItem::Init(uint32_t id) {
  const auto award = BrawlAwardStaticDataSingleton::Instance()->GetStaticData(id);
  SetShown(this, bool(award));
  if (!award) return;
  const RewardList items = RewardsOf(*award);
  // A reward that is absent, or whose item has no row, hides both its picture and its name.
  // Otherwise an item named Gem with a count of 50 reads "Gemx50".
  auto show = [&](size_t i, Live<UI_ItemLobbyShow>& cell, Live<Text>& name) {
    const auto row = i < items.size() ? ItemRow(items[i].m_uId) : nullptr;
    SetShown(cell, bool(row));
    SetShown(name, bool(row));
    if (!row) return;
    cell->Init(row->m_uiID, items[i].m_uCount, false);
    SetText(name, Format("{0}x{1}", row->m_strName, items[i].m_uCount));
  };
  show(0, itemNormal, textNormalName);
  show(1, itemExtra, textExtraName);
}

MEMBERS(BrawlSeasonAwardItem, Component, itemNormal, itemExtra, textNormalName, textExtraName, Init)
