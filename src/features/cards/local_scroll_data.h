// The working copy of the deck that is being edited. The account's decks change only through answers.
#pragma once

#include "features/cards/card_lists.h"

struct LocalScrollData {
  void Clear();
  void Add(uint32_t scrollId, uint32_t copies = 1);  // whatever the rule says
  bool Remove(uint32_t scrollId);                    // one copy; false when the deck has none
  uint32_t GetScrollCount(uint32_t scrollId) const;
  uint32_t GetRealCount(uint32_t scrollId) const;  // of all versions of that card
  int32_t GetTotalCount() const;
  bool IsValid() const;  // 18 cards, at most two of a real id

  bool isNew = false;  // saving creates it
  bool isChanged = false;
  CardEntries curScrollList;
  uint32_t currentScrollSetIndex = 0;  // the deck's id
  std::string scrollName;
};
