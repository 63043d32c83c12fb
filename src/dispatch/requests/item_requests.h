// The use of an item of the bag.
#pragma once

#include <cstdint>

struct ItemRequests {
  static void UseItemReq(uint32_t itemId, uint32_t itemNum, int32_t GiftIndex);  // the reward chosen, from 0
};
