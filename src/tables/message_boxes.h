// What the common message boxes say and which buttons they offer.
#pragma once

#include "tables/table.h"

struct MessageBoxStaticData {
  enum class eOptionType { OK = 1, Cancel = 2, OKOrCancel = 3 };

  uint32_t m_uiID = 0;
  std::string m_strTitle;  // language ids; the content's text may have the places {0} to {3}
  std::string m_strContent;
  eOptionType m_eOptionType{};
  uint32_t m_uiCloseIcon = 0;
};

class MessageBoxStaticDataSingleton : public Table<MessageBoxStaticDataSingleton, &MessageBoxStaticData::m_uiID> {
 public:
  void Load();
};
