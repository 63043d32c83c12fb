// The signed-in player's progress in a level, and the checks that several modes make before a fight.
#pragma once

#include "tables/levels.h"

inline constexpr int32_t kStarsOfALevel = 3;

bool IsLevelWon(uint32_t level);
bool IsLevelReached(uint32_t level);               // the level before it is won
bool HasLevelStar(uint32_t level, int32_t index);  // from 0
int32_t LevelStars(uint32_t level);
bool IsDailyDungeon(const LevelStaticData& level);  // of the gold or the fragment challenge
// The drop of the first win until the level is won, then that of later wins.
uint32_t NextDropOf(const LevelStaticData& level);

// Each tells the player what is missing when it returns false.
bool CheckRoleLevel(uint32_t needed);  // with the hint "WarningOpenLevel"
bool CheckStamina(uint32_t needed);    // by opening the stamina purchase
bool CheckAllStars(uint32_t level);

void ShowLevelLockedHint();
