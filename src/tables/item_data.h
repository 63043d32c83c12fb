// An item with its count, as rewards and prices list them.
#pragma once

#include <cstdint>

template <class T>
class Ref;
namespace Protocol {
struct DBItemInfo;
}

struct ItemData {
  Ref<Protocol::DBItemInfo> ToDBItem() const;
  void CloneFromDBItem(const Ref<Protocol::DBItemInfo>& item);

  uint32_t item_id = 0;
  uint32_t item_count = 0;
  bool operator==(const ItemData&) const = default;
};

struct BonusData {
  uint32_t m_uiBouns = 0;
  uint32_t m_uiBounsNum = 0;
  bool operator==(const BonusData&) const = default;
};
