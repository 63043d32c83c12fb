// Answers about the player's heroes.
#pragma once

#include "net/protocol/forward.h"

struct HeroAnswers {
  static void ConfigHeroSkillRes(const Protocol::ConfigHeroSkillRes& answer);
};
