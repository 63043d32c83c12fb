// The game's one random number generator, which a test can seed.
#pragma once

#include <cstdint>

void SeedRandom(uint32_t seed);
// A uniformly distributed integer from 0 to count - 1; 0 when the range is empty.
uint32_t RandomBelow(uint32_t count);
