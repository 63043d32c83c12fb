// Mails that the game sends by itself, with what is attached to them.
#pragma once

#include "tables/table.h"

struct MailAwardInfoStaticData {
  enum class ItemType { Currency = 1, Item, Mail, Box, Stamina, HeadFragment, Scroll };
  struct MailItem {
    ItemType m_eItemType{};
    uint32_t m_uiItemID = 0, m_uiItemCount = 0;
    bool operator==(const MailItem&) const = default;
  };

  uint32_t m_uiID = 0;
  std::string m_strMailTitle, m_strMailCountent;
  List<MailItem> m_uiMailItemList;
};

class MailAwardInfoStaticDataSingleton
    : public Table<MailAwardInfoStaticDataSingleton, &MailAwardInfoStaticData::m_uiID> {
 public:
  void Load();
};
