// The chests of chapters, side stories and towers. Each is an achievement, which the answer to a claim marks and
// credits.
#pragma once

#include <cstdint>

bool IsChestTaken(uint32_t achievement);
void ClaimChest(uint32_t achievement);
// After a claim: the open screens draw their chests from the player's state.
void RedrawChests();
