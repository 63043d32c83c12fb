// What the editors and team selection ask of the modes that lend and ban heroes and cards.
#pragma once

#include <string>

#include "engine/ref.h"

namespace Protocol {
struct DBHeroInfo;
struct DBTeamInfo;
}  // namespace Protocol

// The multiple-team event, in its present chapter.
struct EventTeams {
  static bool IsBeingEntered();  // the lobby prepares one of its battles
  static int32_t Chapter();      // as the server counts
  static int32_t CurrentIndex();
  static std::string CurrentName();
  static Ref<Protocol::DBTeamInfo> CurrentTeam();          // null while none is saved there
  static Ref<Protocol::DBHeroInfo> Hero(uint32_t heroId);  // the player's own, else the lent one, else null
  static bool LendsHero(uint32_t heroId);
  static bool IsInAnotherTeam(uint32_t heroId);
};

bool HasFoughtGuildBoss(uint32_t heroId);  // today

// Opens the read-only view of a hero as a mode fields it. Nothing happens for null.
void LookAtHero(const Ref<Protocol::DBHeroInfo>& hero);
