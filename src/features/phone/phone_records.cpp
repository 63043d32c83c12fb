/*
 * Reads and changes the phone's part of the account: chapter records, which are spread over two
 * lists, and the names given to heroes. The lookups give null when the account has no phone data
 * or no match, and the readers turn that into an empty list or text. The writers change a record
 * in place if they find one; otherwise they make a new one and hand it to Player().
 */
#include "features/phone/phone_records.h"

#include "account/account_data.h"
#include "engine/rich_text.h"
#include "features/heroes/hero_lookups.h"
#include "features/phone/phone_script.h"
#include "tables/names.h"
#include "ui/icons/head_icon.h"
#include "ui/icons/icon_lookups.h"

namespace {

template <class Record, class Key>
Ref<Record> FindIn(const List<Ref<Record>>& records, Key key, uint32_t id) {
  const auto found = std::ranges::find_if(records, [&](const auto& record) { return record.get()->*key == id; });
  return found == records.end() ? nullptr : *found;
}

// Searches friendCircles only if chapters has no match, so callers needn't know which list holds a
// chapter.
Ref<Protocol::DialogChapterInfo> ChapterRecord(uint32_t chapter) {
  const auto& phone = Player().RoleInfo->dialogInfo;
  if (!phone) return nullptr;
  auto chat = FindIn(phone->chapters, &Protocol::DialogChapterInfo::id, chapter);
  return chat ? chat : FindIn(phone->friendCircles, &Protocol::DialogChapterInfo::id, chapter);
}

Ref<Protocol::HeroNickNameInfo> NickNameRecord(uint32_t heroId) {
  const auto& phone = Player().RoleInfo->dialogInfo;
  return phone ? FindIn(phone->heroNickNames, &Protocol::HeroNickNameInfo::heroId, heroId) : nullptr;
}

}  // namespace

bool IsPhoneChapterUnlocked(uint32_t chapter) { return bool(ChapterRecord(chapter)); }

List<uint32_t> GetSelectSequenceList(uint32_t chapter) {
  const auto record = ChapterRecord(chapter);
  return record ? record->selectSequenceIds : List<uint32_t>();
}

void UpdateAccountChapterData(uint32_t chapterId, uint32_t sequenceIndex) {
  auto record = ChapterRecord(chapterId);
  // Index 6 means an unlock, so it can't be recorded as a reply. A reply in a chapter without a
  // record is dropped, and unlocking a chapter that has one keeps its replies.
  if (sequenceIndex != kPhoneUnlocked) {
    if (record) record->selectSequenceIds.push_back(sequenceIndex);
  } else if (!record) {
    record = New<Protocol::DialogChapterInfo>();
    record->id = chapterId;
    const auto row = PhoneTables().GetChapterData(chapterId);
    Player().SetPhoneDialogInfo(row && row->m_bIsMoments, record);
  }
}

std::string GetHeroNickName(uint32_t heroId) {
  const auto record = NickNameRecord(heroId);
  return record ? std::string(record->nickName) : "";
}

void UpdateHeroNickName(uint32_t heroId, std::string name) {
  auto record = NickNameRecord(heroId);
  if (!record) {
    record = New<Protocol::HeroNickNameInfo>();
    record->heroId = heroId;
    Player().SetPhoneHeroNickName(record);
  }
  // Serves old and new records alike; a new one gets its name through the same reference after it
  // was handed over.
  record->nickName = std::move(name);
}

std::string PhoneName(uint32_t heroId) {
  if (heroId == 0) return Literal(Player().RoleInfo->name);
  const std::string nickname = GetHeroNickName(heroId);
  return nickname.empty() ? HeroName(heroId) : Literal(nickname);
}

Ref<Sprite> PhonePicture(uint32_t heroId) {
  if (heroId != 0) return HeroIconMgr::GetSprite_Small_Default(heroId);
  const auto icon = ProfileIconRow(Player().RoleInfo->iconId);
  return icon ? ProfilePicture(*icon) : nullptr;
}
