// Writes a duration with its units: hours and minutes, or minutes and seconds.
#pragma once

#include <cstdint>
#include <string>

class TimeConverter {
 public:
  static std::string SecondToTimeString(uint64_t seconds);
};
