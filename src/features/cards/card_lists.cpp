/*
 * Converts between the two forms of a card list, finds and sorts cards, and reads the player's
 * decks. SortCards takes its order from CardSortKey, so both follow one rule.
 */
#include "features/cards/card_lists.h"

#include <algorithm>
#include <tuple>

#include "account/account_data.h"
#include "tables/scrolls.h"

bool IsCardUnlocked(const ScrollStaticData& card) { return Player().RoleInfo->level >= card.m_uiNeedLv; }

Ref<Protocol::DBScrollInfo> CardEntry(uint32_t scrollId, uint32_t copies) {
  auto entry = New<Protocol::DBScrollInfo>();
  entry->scrollId = scrollId;
  entry->scrollNum = copies;
  return entry;
}

Ref<Protocol::DBScrollInfo> FindEntry(const CardEntries& entries, uint32_t scrollId) {
  auto found = std::ranges::find(entries, scrollId, &Protocol::DBScrollInfo::scrollId);
  return found == entries.end() ? nullptr : *found;
}

// Ids 7, 3, 7 give 7 with two copies and then 3 with one; FlattenCards makes 7, 7, 3 of that, so
// the original order isn't kept.
CardEntries GroupCards(const List<uint32_t>& ids) {
  CardEntries entries;
  for (uint32_t id : ids) {
    if (auto entry = FindEntry(entries, id))
      ++entry->scrollNum;
    else
      entries.push_back(CardEntry(id, 1));
  }
  return entries;
}

List<uint32_t> FlattenCards(const CardEntries& entries) {
  List<uint32_t> ids;
  for (const auto& entry : entries) ids.insert(ids.end(), entry->scrollNum, entry->scrollId);
  return ids;
}

RowRef<ScrollStaticData> RarestCard(const List<uint32_t>& ids) {
  RowRef<ScrollStaticData> rarest;
  for (uint32_t id : ids)
    if (auto card = CardRow(id); card && (!rarest || card->m_uiRarity > rarest->m_uiRarity)) rarest = card;
  return rarest;
}

void SortCards(CardEntries& entries, CardOrder order) {
  std::ranges::stable_sort(entries, {}, [order](const auto& entry) { return CardSortKey(entry->scrollId, order); });
}

std::tuple<uint32_t, eColor, uint32_t> CardSortKey(uint32_t scrollId, CardOrder order) {
  auto card = CardRow(scrollId);
  if (!card) return {UINT32_MAX, eColor::None, 0};
  // Tuples compare from the left: cost, colour, table order. With CardOrder::Cost the colour is
  // the same for every card with a row and decides nothing.
  return {card->m_uiMPCost, order == CardOrder::Cost ? eColor::None : card->m_eColor, card->m_uiOrder};
}

const List<Ref<Protocol::DBScrollSetInfo>>& PlayerDecks() {
  // The function returns a reference, so the empty list has to outlive the call.
  static const List<Ref<Protocol::DBScrollSetInfo>> none;
  return Player().scrollset ? Player().scrollset->scrollsets : none;
}
