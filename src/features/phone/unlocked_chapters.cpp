/*
 * Tells whether a chapter is unlocked by looking for its id in both of the account's lists, and
 * unlocks one by adding a record that holds just the id.
 */
#include "features/phone/unlocked_chapters.h"

#include "account/account_data.h"
#include "tables/phone_dialogues.h"

bool IsPhoneChapterUnlocked(uint32_t chapter) {
  const auto& phone = Player().RoleInfo->dialogInfo;
  auto is_it = [chapter](const auto& record) { return record->id == chapter; };
  return phone && (std::ranges::any_of(phone->chapters, is_it) || std::ranges::any_of(phone->friendCircles, is_it));
}

void RecordPhoneChapterUnlock(uint32_t chapter) {
  // Keeps a second record from being made for the same id.
  if (IsPhoneChapterUnlocked(chapter)) return;
  auto row = PhoneDialogStaticDataSingleton::Instance()->GetChapterData(chapter);
  auto record = New<Protocol::DialogChapterInfo>();
  record->id = chapter;
  Player().SetPhoneDialogInfo(row && row->m_bIsMoments, record);
}
