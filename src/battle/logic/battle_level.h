// What the opening, the end and a reconnect all need to know of the level that is being fought.
#pragma once

#include "tables/levels.h"

RowRef<LevelStaticData> CurrentLevel();  // null in a battle between players
// False where the player has seen the level's story: it is cleared and doesn't repeat its dialogues.
bool LevelPlaysDialogs();
void PlayBattleMusic();
