// How far the player has come with an achievement, and whether its reward was claimed.
#pragma once

#include "foundation/flag_set.h"

class AchievementHelper {
 public:
  static bool GetComplete(const Ref<FlagSet>& bitArr, uint32_t Id);  // false for an achievement without a row
  // The stars won in a book's levels; `extra` is not read.
  static int32_t GetLevelChallengeCount(uint32_t bookId, uint32_t extra);
};
