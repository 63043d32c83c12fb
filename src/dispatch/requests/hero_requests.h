// Requests about the player's heroes.
#pragma once

#include <cstdint>

#include "net/protocol/forward.h"

struct HeroRequests {
  static void ConfigHeroSkillReq(uint32_t heroId, const Protocol::SkillData& skillData);  // which skill in which slot
};
