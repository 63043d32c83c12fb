// Hours of the day as tables list them: twice the hour in which something opens and the one in which it closes.
#pragma once

#include "engine/list.h"

template <class Number>
bool IsHourIn(const List<Number>& hours, int64_t hour) {
  for (size_t i = 0; i + 1 < hours.size(); i += 2)
    if (hours[i] <= hour && hour < hours[i + 1]) return true;
  return false;
}
