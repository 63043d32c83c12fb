// Requests of the arena.
#pragma once

#include <cstdint>

struct ArenaRequests {
  static void SelectArenaReq(uint32_t index, uint32_t type);  // picks one of the offer; type 1 is a hero set
};
