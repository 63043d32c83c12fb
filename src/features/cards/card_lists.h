// Lists of scroll cards. A deck is a list of entries, each a card with its copies; tables and some modes keep a flat
// list of ids, one for each copy.
#pragma once

#include <tuple>

#include "net/protocol/deck.h"
#include "tables/scrolls.h"

using CardEntries = List<Ref<Protocol::DBScrollInfo>>;

inline constexpr int32_t kDeckSize = 18;
inline constexpr uint32_t kMostCopies = 2;  // of one real id in a deck
inline constexpr size_t kMostDecks = 10;

bool IsCardUnlocked(const ScrollStaticData& card);  // by the player's level
Ref<Protocol::DBScrollInfo> CardEntry(uint32_t scrollId, uint32_t copies);
Ref<Protocol::DBScrollInfo> FindEntry(const CardEntries& entries, uint32_t scrollId);  // or null

CardEntries GroupCards(const List<uint32_t>& ids);  // in the order in which they first occur
List<uint32_t> FlattenCards(const CardEntries& entries);
RowRef<ScrollStaticData> RarestCard(const List<uint32_t>& ids);  // the first of equals; null for none

// The table's order decides between equals. Cards without a row come last.
enum class CardOrder { Cost, CostAndColor };
void SortCards(CardEntries& entries, CardOrder order);
// What they are sorted by, for lists of other records.
std::tuple<uint32_t, eColor, uint32_t> CardSortKey(uint32_t scrollId, CardOrder order);

const List<Ref<Protocol::DBScrollSetInfo>>& PlayerDecks();
