// The in-game phone.
#pragma once

#include <cstdint>
#include <string>

#include "engine/ref.h"

namespace Protocol {
// A forward declaration is enough, since DonatePhoneGiftReq names the type only inside a Ref. Code
// that creates or reads an item needs the full definition.
struct OperateItem;
}

struct PhoneRequests {
  static void UnlockPhoneChapterReq(uint32_t chapterId);
  static void SelectPhoneChoiceReq(uint32_t chapterId, uint32_t choiceId, uint32_t sequenceIndex);
  static void ChangePhoneHeroNickNameReq(uint32_t heroId, std::string nickName);
  static void DonatePhoneGiftReq(uint32_t heroId, Ref<Protocol::OperateItem> oItem);
  static void PhoneFetterAwardReq(uint32_t heroId, uint32_t aIndex);  // a level of intimacy
  static void EventPhoneCallReq();
};
