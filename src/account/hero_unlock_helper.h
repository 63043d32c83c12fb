// Reads and sets single flags of the player's progress: levels with their challenges, books, icons, skins, goods. Flags
// are set here right after a battle, so that screens needn't wait for the server's next full state.
#pragma once

#include "foundation/flag_set.h"

class HeroUnlockHelper {
 public:
  // Converts a flag's number to its bit in an array that numbers bits from the lowest. A FlagSet needs no conversion.
  static int32_t EndianConvert(int32_t flag);

  // Levels of the story. A level without a table row counts as complete, so that it never blocks the level
  // behind it; one whose flags lie beyond the end of the set counts as incomplete.
  static bool IsLevelComplete(const Ref<FlagSet>& set, uint32_t level_id);
  static bool IsLevelLocked(const Ref<FlagSet>& set, uint32_t level_id);  // while the level before it isn't complete
  static void UnlockLevel(const Ref<FlagSet>& set, int32_t level_id);
  static void CompleteLevel(const Ref<FlagSet>& set, int32_t level_id);

  // The same for levels of activities, whose flags are in a separate set.
  static bool IsActivityLevelComplete(const Ref<FlagSet>& set, uint32_t level_id);
  static bool IsActivityLevelLocked(const Ref<FlagSet>& set, int32_t level_id);
  static void UnlockActivityLevel(const Ref<FlagSet>& set, int32_t level_id);
  static void CompleteActivityLevel(const Ref<FlagSet>& set, int32_t level_id);

  static bool IsLevelCompleteChallenge1(const Ref<FlagSet>& set, int32_t level_id);
  static bool IsLevelCompleteChallenge2(const Ref<FlagSet>& set, int32_t level_id);
  static bool IsLevelCompleteChallenge3(const Ref<FlagSet>& set, int32_t level_id);
  // These read and write the signed-in player's set. `challenge` counts from 0.
  static bool IsLevelCompleteChallenge(int32_t level_id, int32_t challenge);
  static void CompleteLevelChallenge1(int32_t level_id);
  static void CompleteLevelChallenge2(int32_t level_id);
  static void CompleteLevelChallenge3(int32_t level_id);

  static bool IsBookLocked(uint32_t book_id);
  static bool IsProfileIconLock(const Ref<FlagSet>& set, int32_t icon_id);
  static bool IsSkinLocked(uint32_t skins, int32_t index);
  // Whether a limited good can still be bought.
  static bool IsGoodsUnLock(const Ref<FlagSet>& set, uint32_t index);
};
