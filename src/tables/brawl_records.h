// A hero and a stack of scroll cards as the brawl mode and its ready-made teams hold them.
#pragma once

#include <cstdint>

struct BrawlHeroInfo {
  uint32_t m_uId = 0;
  uint32_t m_uAttLv = 0;   // rank level
  uint32_t m_uStarLv = 0;  // star level
  bool operator==(const BrawlHeroInfo&) const = default;
};

struct BrawlScrollInfo {
  uint32_t m_uId = 0;
  uint32_t m_uNum = 0;
  bool operator==(const BrawlScrollInfo&) const = default;
};
