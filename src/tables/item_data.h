// An item with its count, as rewards and prices list them.
#pragma once

#include <cstdint>

struct ItemData {
  uint32_t item_id = 0;
  uint32_t item_count = 0;
  bool operator==(const ItemData&) const = default;
};

struct BonusData {
  uint32_t m_uiBouns = 0;
  uint32_t m_uiBounsNum = 0;
  bool operator==(const BonusData&) const = default;
};
