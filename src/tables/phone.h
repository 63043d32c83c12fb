// The phone in the game: the posts of its feed, what heroes say of themselves there, and the lines of their talks.
#pragma once

#include "tables/table.h"

struct PhoneMomentsStaticData {
  uint32_t m_uId = 0;
  std::string m_strTitle, m_strHeroName, m_strTextContent;  // language ids
  std::string m_strImageContent;
  uint32_t m_uOrder = 0;
  bool m_bIsMine = false;  // the player's, not a hero's
  bool m_bCanComment = false;
  uint32_t m_uNeedLevel = 0, m_uNeedLove = 0;
  uint32_t m_uChoiceId = 0;  // the replies that the player may choose from, or 0
  List<uint32_t> m_ListCommentSequence;
};

class PhoneMomentsStaticDataSingleton : public Table<PhoneMomentsStaticDataSingleton, &PhoneMomentsStaticData::m_uId> {
 public:
  void Load();

  List<RowRef<PhoneMomentsStaticData>> m_listSelfData, m_listHeroData;
};

struct PhoneProfileStaticData {
  uint32_t m_uId = 0;  // the hero
  std::string m_uNickName;
  List<std::string> m_ListSignLove;   // for friendship levels 1 to 4; the last one serves those above
  List<uint32_t> m_ListIntimacyItem;  // the gifts that the hero likes best; [0] for none
};

class PhoneProfileStaticDataSingleton : public Table<PhoneProfileStaticDataSingleton, &PhoneProfileStaticData::m_uId> {
 public:
  void Load();
};

struct PhoneSequenceStaticData {
  uint32_t m_uId = 0;
  List<uint32_t> m_ListDialogIdList;  // its lines in their order
};
