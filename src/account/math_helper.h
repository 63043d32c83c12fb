// Countdowns, the price of speeding up, server dates, and two orders of heroes.
#pragma once

#include "engine/date_time.h"
#include "engine/ref.h"
#include "net/protocol/forward.h"

class MathHelper {
 public:
  static std::string GetFormatTime(int32_t seconds);  // "HH:MM:SS", hours without end
  static int64_t SpeedNeedDimond(int32_t seconds);    // diamonds, for each minute begun
  static uint32_t GetNowTime();                       // server time
  static DateTime GetDateTime(uint64_t server_time);
  static bool JudgeSameDay(uint32_t server_time);  // today on the server's clock

  // Below 0 when the first one comes first: by rarity from the top, then by colour, then by id from the top.
  static int32_t Sorts(const Ref<Protocol::DBHeroInfo>& a, const Ref<Protocol::DBHeroInfo>& b);
  // By table ids: by rarity, then by colour from the last.
  static int32_t Sorts(uint32_t a, uint32_t b);
};
