// The lines that NPCs say by chance in the battles of some levels.
#pragma once

#include "tables/npcs.h"

class Hero;

RowRef<NpcStaticData> TalkingNpc(const Hero& hero);  // null for a hero, and in a battle where nobody talks
// `line` is a language id, "0" for none; a `limit` of -1 is none. Counts in `said`, and tells whether he spoke.
bool TalkByChance(Hero& hero, const std::string& line, int32_t limit, float chance, int32_t& said);
