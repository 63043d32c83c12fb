// What the stages that load over several frames share.
#pragma once

#include <cstddef>
#include <string_view>

// Spreads a number of loads over about 16 frames.
class PreloadPace {
 public:
  explicit PreloadPace(size_t total) : m_total(total) {}
  bool Step();  // counts one load; true when it is time to report progress and pause
  float Progress() const;

 private:
  size_t m_total, m_count = 0;
};

// True, with a line in the log, on a device that has too little memory to load ahead.
bool SkipsPreload(std::string_view operation);
