/*
 * Converts an item and its count to the protocol's DBItemInfo and back; ToDBItem makes a new
 * object, CloneFromDBItem overwrites both fields.
 */
#include "tables/item_data.h"

#include "engine/members.h"
#include "net/protocol/common.h"

MEMBERS(ItemData, void, item_id, item_count, ToDBItem, CloneFromDBItem)
MEMBERS(BonusData, void, m_uiBouns, m_uiBounsNum)

Ref<Protocol::DBItemInfo> ItemData::ToDBItem() const {
  auto item = New<Protocol::DBItemInfo>();
  item->itemId = item_id;
  item->itemNum = item_count;
  return item;
}

void ItemData::CloneFromDBItem(const Ref<Protocol::DBItemInfo>& item) {
  item_id = item->itemId;
  item_count = item->itemNum;
}
