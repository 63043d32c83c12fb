#include "tables/item_data.h"

#include "net/protocol/common.h"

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
