// The lines that NPCs say by chance in the battles of some levels.
#pragma once

#include "tables/npcs.h"

class Hero;

RowRef<NpcStaticData> TalkingNpc(const Hero& hero);  // null for a hero, and in a battle without NPC talk
// `line` is a language id or "0"; a `limit` of -1 is none. Counts the lines in `said` and returns whether he spoke.
bool TalkByChance(Hero& hero, const std::string& line, int32_t limit, float chance, int32_t& said);
