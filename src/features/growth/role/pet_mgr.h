// Raises a pet's level. Each level raises or unlocks one of its four skills.
#pragma once

#include "ui/owned_screen.h"

namespace Protocol {
struct UpgradePetRes;
}

class CanvasPet;

class PetMgr : public SingletonSmart<PetMgr> {
 public:
  void LoadPetCanvas(uint32_t Id, bool show);
  void DestroyPetCanvas();
  void Init(uint32_t Id);
  void UpgradePetReq();
  // Writes the new level to the answer's pet, and celebrates it if the screen shows that pet.
  static void UpgradePetRes(const Protocol::UpgradePetRes& PetRes);
  void ResetUpgradeFlag();
  void Awake() override;

  OwnedScreen<CanvasPet> rootCanvas{"Pet", [this] { Init(petId); }};
  uint32_t petId = 0;
  bool islevelUp = false;  // a request is under way
};
