// Chance: one source for the whole game, which a test seeds.
#pragma once

#include <cstdint>

void SeedRandom(uint32_t seed);
// A whole number from 0 to count - 1, each as likely as the others; 0 when there is nothing to choose from.
uint32_t RandomBelow(uint32_t count);
