// The in-game phone.
#pragma once

#include <cstdint>

struct PhoneRequests {
  static void UnlockPhoneChapterReq(uint32_t chapterId);
  static void EventPhoneCallReq();
};
