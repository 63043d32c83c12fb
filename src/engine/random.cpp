/*
 * One generator, seeded from the system at first use, serves every call.
 */
#include "engine/random.h"

#include <random>

namespace {

std::mt19937& Source() {
  static std::mt19937 source{std::random_device()()};
  return source;
}

}  // namespace

void SeedRandom(uint32_t seed) { Source().seed(seed); }

uint32_t RandomBelow(uint32_t count) {
  // For 0, count - 1 would wrap to the largest uint32_t.
  return count ? std::uniform_int_distribution<uint32_t>(0, count - 1)(Source()) : 0;
}
