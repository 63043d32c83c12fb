/*
 * Loads what the phone shows: posts with their possible comments, and the profiles of heroes.
 * Posts need work beyond their columns, since the Review cell mixes comment sequences with a
 * choice. Afterwards they are divided into the player's own and those of heroes.
 */
#include "tables/phone.h"

#include "engine/text.h"
#include "tables/columns.h"

ROW(PhoneMomentsStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_strTitle, "Title", Lang);
  COLUMN(m_strHeroName, "Name", Lang);
  COLUMN(m_strTextContent, "Content", Lang);
  COLUMN(m_strImageContent, "Image");
  COLUMN(m_uOrder, "Order");
  COLUMN(m_bIsMine, "IsMine");
  COLUMN(m_bCanComment, "CanReview");
  COLUMN(m_uNeedLevel, "NeedLevel");
  COLUMN(m_uNeedLove, "NeedLove");
  MEMBER(m_uChoiceId);
  MEMBER(m_ListCommentSequence);
}
TABLE(PhoneMomentsStaticDataSingleton, m_listSelfData, m_listHeroData)

void PhoneMomentsStaticDataSingleton::Load() {
  ReadTable("PhoneCircleInfo", m_mapStaticData, [](PhoneMomentsStaticData& row, const Cells& cells) {
    // For a post that can be commented on, a cell of "12,13,C5" gives the sequences 12 and 13 and
    // the choice 5. If several choices are given, the last one stays.
    for (const std::string& piece : Split(cells["Review"].Text(), ",")) {
      bool is_choice = row.m_bCanComment && piece.find('C') != std::string::npos;
      // Only the first character is cut off, so the C has to lead. Where comments aren't allowed,
      // "C5" is read whole and fails as a number.
      auto number = ReadNumber<uint32_t>(is_choice ? std::string_view(piece).substr(1) : piece);
      if (!number) cells["Review"].Fail("holds something that is neither a sequence nor a choice");
      if (is_choice)
        row.m_uChoiceId = *number;
      else
        row.m_ListCommentSequence.push_back(*number);
    }
    // Both fields are filled by hand and have no column with a To, so their references are
    // reported here.
    for (uint32_t sequence : row.m_ListCommentSequence) cells.Refer("PhoneSequenceStaticData", sequence);
    cells.Refer("PhoneChoiceStaticData", row.m_uChoiceId);
  });
  // The lists point into the table, so they wait until it is fully read.
  for (const PhoneMomentsStaticData& row : m_mapStaticData)
    (row.m_bIsMine ? m_listSelfData : m_listHeroData).push_back(&row);
}

ROW(PhoneProfileStaticData) {
  COLUMN(m_uId, "HeroID", To("HeroStaticData"));
  COLUMN(m_uNickName, "NickName", Lang);
  COLUMN(m_ListSignLove, "SignLove#", Numbered(1, 4) | Lang);
  COLUMN(m_ListIntimacyItem, "LoveItem", Elements | To("ItemStaticData"));
}
TABLE(PhoneProfileStaticDataSingleton)

void PhoneProfileStaticDataSingleton::Load() { ReadTable("PhoneProfileInfo", m_mapStaticData); }
