// A hero's life and speed at a rank level: the sum of the level's, the job's, and the class's at the hero's rarity.
#pragma once

#include <cstdint>

struct HeroFigures {
  uint32_t life = 0, speed = 0;
};

// What has no row counts as 0; a rank level beyond the table counts as the nearest one in it.
HeroFigures FiguresOf(uint32_t heroId, uint32_t rankLevel);
HeroFigures HighestFiguresOf(uint32_t heroId);  // at the highest rank level
