// Requests about pets and their talents.
#pragma once

#include <cstdint>

struct PetRequests {
  static void OperateDefaultPetReq(uint32_t petId);
  static bool UpgradePetReq(uint32_t petId);  // whether it was sent
  static void UpgradeActorTalentReq(uint32_t actorId, uint32_t talentId);
};
