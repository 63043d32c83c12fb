// Requests about the player's own profile and progress.
#pragma once

#include "net/protocol/profile.h"

struct ProfileRequests {
  static void SendProfileChangeIconReq(uint32_t uiIconId);  // an icon or a frame
  static void SendCDKeyReq(std::string code);
  static void ChangeTutorialStageReq(Protocol::TutoralStageType type, uint32_t index);  // has no answer
};
