// Countdowns, the price of speeding up, server dates, and two orders of heroes.
#pragma once

#include "engine/date_time.h"
#include "engine/ref.h"

namespace Protocol {
struct DBHeroInfo;
}

class MathHelper {
 public:
  static std::string GetFormatTime(int32_t seconds);  // "HH:MM:SS"; the hours may exceed 24
  static int64_t SpeedNeedDimond(int32_t seconds);    // diamonds, for each minute begun
  static uint32_t GetNowTime();                       // server time
  static DateTime GetDateTime(uint64_t server_time);
  static bool JudgeSameDay(uint32_t server_time);  // whether the time is today, by the server's clock

  // Negative when the first hero comes first. Order: rarity descending, colour ascending, id descending.
  static int32_t Sorts(const Ref<Protocol::DBHeroInfo>& a, const Ref<Protocol::DBHeroInfo>& b);
  // By table id. Here colours descend, and heroes of the same rarity and colour count as equal.
  static int32_t Sorts(uint32_t a, uint32_t b);
};
