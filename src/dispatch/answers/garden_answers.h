// The state of the garden and the smithy, which every login asks for.
#pragma once

#include "net/protocol/forward.h"

struct GardenAnswers {
  static void OnGardenInfoRes(const Protocol::MillInfoRes& answer);
  static void OnSmithInfoRes(const Protocol::EquipComposeInfoRes& answer);
};
