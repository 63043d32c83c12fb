/*
 * Opens and closes the pet screen, sends the request to raise its pet and applies the answer. The
 * account's data holds the level; the screen is redrawn from it by Init.
 */
#include "features/growth/role/pet_mgr.h"

#include "account/account_data.h"
#include "dispatch/requests/pet_requests.h"
#include "features/growth/role/pet_canvas.h"
#include "features/growth/role/pet_rules.h"
#include "lobby/currency/game_common_unit.h"
#include "net/protocol/item.h"
#include "net/protocol/match.h"
#include "services/data_analysis_helper.h"
#include "tables/pets.h"

void PetMgr::Awake() { SetInstance(this, false); }
void PetMgr::DestroyPetCanvas() { rootCanvas.Close(); }
void PetMgr::ResetUpgradeFlag() { islevelUp = false; }

void PetMgr::LoadPetCanvas(uint32_t Id, bool show) {
  DestroyPetCanvas();
  if (!show || !rootCanvas.Open(object())) return;
  rootCanvas->gameCommonUnit->UpdateData();
  Init(Id);
}

void PetMgr::Init(uint32_t Id) {
  petId = Id;
  auto row = PetRow(Id);
  auto pet = Player().GetFairyInfo(Id);
  // A pet that the account has no entry for is drawn at level 0.
  if (rootCanvas && row) rootCanvas->Show(*row, pet ? uint32_t(pet->level) : 0);
}

void PetMgr::UpgradePetReq() {
  // Further clicks are ignored while the flag is set. It stays clear if the request reports false,
  // so the player can try again.
  if (!islevelUp) islevelUp = PetRequests::UpgradePetReq(petId);
}

void PetMgr::UpgradePetRes(const Protocol::UpgradePetRes& PetRes) {
  auto pet = Player().GetFairyInfo(PetRes.petId);
  if (!pet) return;
  // Kept before it is overwritten, because PetUpRes finds the raised skill by the old level.
  const uint32_t before = pet->level;
  pet->level = PetRes.newLevel;
  DataAnalysisHelper::FairyLevel(PetRes.petId, PetRes.newLevel);
  const auto& screen = Instance();
  // The account is updated even if the screen has been closed or has moved on to another pet.
  if (!screen || !screen->rootCanvas || PetRes.petId != screen->petId) return;
  screen->rootCanvas->PetUpRes(before);
  screen->Init(PetRes.petId);
}

MEMBERS(PetMgr, Component, LoadPetCanvas, DestroyPetCanvas, Init, UpgradePetReq, UpgradePetRes, ResetUpgradeFlag, Awake,
        rootCanvas, petId, islevelUp)
