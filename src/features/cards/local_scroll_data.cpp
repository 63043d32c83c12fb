/*
 * Keeps one entry per card id with its copies, and judges the deck by real id, so that versions of
 * one card count together.
 */
#include "features/cards/local_scroll_data.h"

#include <algorithm>

#include "tables/scrolls.h"

namespace {

// An id without a card row stands for itself, so an unknown card still counts as one of its own.
uint32_t RealIdOf(uint32_t scrollId) {
  auto card = CardRow(scrollId);
  return card ? card->m_uiRealId : scrollId;
}

}  // namespace

void LocalScrollData::Clear() { *this = {}; }

void LocalScrollData::Add(uint32_t scrollId, uint32_t copies) {
  if (auto entry = FindEntry(curScrollList, scrollId))
    entry->scrollNum += copies;
  else if (copies > 0)
    curScrollList.push_back(CardEntry(scrollId, copies));
}

bool LocalScrollData::Remove(uint32_t scrollId) {
  auto entry = FindEntry(curScrollList, scrollId);
  // An entry leaves the list with its last copy, so no entry stays behind at zero.
  if (entry && --entry->scrollNum == 0) std::erase(curScrollList, entry);
  return bool(entry);
}

uint32_t LocalScrollData::GetScrollCount(uint32_t scrollId) const {
  auto entry = FindEntry(curScrollList, scrollId);
  return entry ? entry->scrollNum : 0;
}

uint32_t LocalScrollData::GetRealCount(uint32_t scrollId) const {
  const uint32_t real_id = RealIdOf(scrollId);
  uint32_t count = 0;
  for (const auto& entry : curScrollList)
    if (RealIdOf(entry->scrollId) == real_id) count += entry->scrollNum;
  return count;
}

int32_t LocalScrollData::GetTotalCount() const {
  int32_t count = 0;
  for (const auto& entry : curScrollList) count += int32_t(entry->scrollNum);
  return count;
}

// Two copies of one version and one of another with the same real id give 3, so even a full deck
// fails.
bool LocalScrollData::IsValid() const {
  return GetTotalCount() == kDeckSize && std::ranges::all_of(curScrollList, [this](auto& entry) {
           return GetRealCount(entry->scrollId) <= kMostCopies;
         });
}
