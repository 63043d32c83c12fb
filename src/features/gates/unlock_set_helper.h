// Tells whether a feature is open to the player yet, by its row in the table of gates, and why not.
#pragma once

#include "tables/feature_gates.h"

class UnlockSetHelper {
 public:
  static bool CheckIsOpen(RowRef<UnlockSetStaicData> row);  // true for a null row
  static bool CheckIsOpenWithTip(RowRef<UnlockSetStaicData> row);
  static bool CheckToOpenLv(uint32_t level);
  static bool CheckCompleteLevel(int32_t level_id);
  static bool CheckToSpecialLimit(int32_t id);
};

// For what needs a role level without a row in that table. The hint names the level.
bool HasLevelWithTip(uint32_t level);
