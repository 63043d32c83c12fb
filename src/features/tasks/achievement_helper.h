// How far the player has come with an achievement, and whether its reward was claimed.
#pragma once

#include "foundation/flag_set.h"
#include "tables/achievements.h"

struct Claim;

// What an achievement counts. Kinds without a name, and side stories, are judged by their own screens and read 0 here.
enum class AchievementType : uint32_t { Counter, LevelComplete, LevelAchi, HeroLevel, Rank, Devil = 6, branchLine = 8 };

// An achievement as it stood when it was asked for.
struct AchievementProgress {
  RowRef<AchievementData> row;
  uint32_t currentRequest = 0;  // never above the target
  uint32_t maxRequest = 0;
  AchievementState achiState{};
};

// Flags are read and set by their plain number: a FlagSet already counts from the highest bit of each byte.
class AchievementHelper {
 public:
  static constexpr int32_t achiBytes = 10;

  // False for an achievement without a row, and for a flag beyond the set.
  static bool GetComplete(const Ref<FlagSet>& bitArr, uint32_t Id);
  static bool GetActivityComplete(const Ref<FlagSet>& bitArr, uint32_t Id);  // of the seasonal event
  // Both always write the player's own set.
  static void SetComplete(const Ref<FlagSet>& bitArr, uint32_t Id);
  static void SetActivityComplete(const Ref<FlagSet>& bitArr, uint32_t Id);

  static AchievementProgress CheckState(RowRef<AchievementData> dataRow);
  // Ascending weights put what can be claimed first, then what is open, then what was claimed.
  static int32_t GetSort(RowRef<AchievementData> x);
  // The order of task lists: claimable, open, claimed; unlocked before locked; then by group.
  static void SortByState(List<RowRef<AchievementData>>& rows);

  // The stars won in a book's levels; `extra` is not read.
  static int32_t GetLevelChallengeCount(uint32_t bookId, uint32_t extra);
  static std::string GetIconName(uint32_t Id);  // of an item; empty if there is none
};

// What a ClaimRow shows of it.
Claim ClaimOf(const AchievementProgress& progress);
// A flag that a set may be too short for, or that belongs to a set which hasn't arrived, is off.
bool IsFlagOn(const Ref<FlagSet>& set, size_t flag);
// The value of one of the player's statistics; 0 when it is absent or negative.
uint32_t StatisticCount(uint32_t type);
