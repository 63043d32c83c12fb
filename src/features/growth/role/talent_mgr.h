// Learns and raises the nine talents of a pet, for talent points.
#pragma once

#include "ui/owned_screen.h"

namespace Protocol {
struct UpgradeActorTalentRes;
}

class CanvasTalent;

// What the page's button leads to. Lock: the pet isn't owned.
enum class TalentUIState { Canlvup, CanUnlock, Lock, AlreadyMax };

class TalentMgr : public SingletonSmart<TalentMgr> {
 public:
  void LoadTalentCanvas(uint32_t Id, bool show);
  void DestroyTalentCanvas();
  void UpdateInfo(uint32_t petId, uint32_t index);  // shows the pet's talent with that number, from 1
  void Redraw();                                    // nothing while the page is closed
  void UpgradeTalentReq();
  // Writes the new level to the answer's pet, and celebrates it if the page shows that pet.
  static void UpgradeTalentRes(const Protocol::UpgradeActorTalentRes& talentRes);
  void Awake() override;

  OwnedScreen<CanvasTalent> rootCanvas{"Talent", [this] { Redraw(); }};
  uint32_t petId = 0, talentId = 0;
  TalentUIState talentState = TalentUIState::Lock;
  bool isCurPage = false;  // the page is open
};
