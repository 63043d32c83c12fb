// Times of the day at which something opens and closes, as tables give them.
#pragma once

#include "engine/date_time.h"
#include "engine/list.h"

// A list holds twice the hour in which something opens and the one in which it closes.
template <class Number>
bool IsHourIn(const List<Number>& hours, int64_t hour) {
  for (size_t i = 0; i + 1 < hours.size(); i += 2)
    if (hours[i] <= hour && hour < hours[i + 1]) return true;
  return false;
}

// Minutes since midnight.
inline int64_t MinuteOfDay(DateTime time) { return time.hour() * 60 + time.minute(); }

// Whether the time of day lies from the first of two times to before the second.
inline bool IsTimeIn(int64_t from_hour, int64_t from_minute, int64_t to_hour, int64_t to_minute, DateTime now) {
  return from_hour * 60 + from_minute <= MinuteOfDay(now) && MinuteOfDay(now) < to_hour * 60 + to_minute;
}
