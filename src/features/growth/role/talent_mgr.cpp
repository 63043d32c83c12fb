/*
 * Holds which pet and talent the talent page shows, and carries upgrades to the server and back.
 * Each change of choice goes through UpdateInfo and Redraw, which works out the state before the
 * page draws itself from it. An upgrade's answer is written to the account's pet first and shown
 * afterwards if the page is open.
 */
#include "features/growth/role/talent_mgr.h"

#include "account/account_data.h"
#include "dispatch/requests/pet_requests.h"
#include "features/growth/role/pet_rules.h"
#include "features/growth/role/talent_canvas.h"
#include "net/protocol/item.h"
#include "net/protocol/match.h"
#include "tables/pets.h"

namespace {

TalentUIState StateOfTalent(uint32_t pet, uint32_t talent) {
  auto row = TalentRow(pet, talent);
  if (!row || !Player().GetFairyInfo(pet)) return TalentUIState::Lock;
  const uint32_t level = TalentLevel(pet, talent);
  // Tested before level 0, so a talent with an empty limitList counts as AlreadyMax and not as
  // CanUnlock.
  if (level >= row->limitList.size()) return TalentUIState::AlreadyMax;
  return level == 0 ? TalentUIState::CanUnlock : TalentUIState::Canlvup;
}

}  // namespace

void TalentMgr::Awake() { SetInstance(this, false); }

void TalentMgr::LoadTalentCanvas(uint32_t Id, bool show) {
  if (!show) return DestroyTalentCanvas();
  // The page must be open before UpdateInfo, because Redraw does nothing without it. Each opening
  // starts at talent 1.
  isCurPage = bool(rootCanvas.Open(object()));
  UpdateInfo(Id, 1);
}

void TalentMgr::DestroyTalentCanvas() {
  isCurPage = false;
  rootCanvas.Close();
}

void TalentMgr::UpdateInfo(uint32_t pet, uint32_t index) {
  petId = pet;
  talentId = index;
  Redraw();
}

void TalentMgr::Redraw() {
  if (!rootCanvas) return;
  // Comes before the drawing calls, since UpdateTalentInfoUI reads the state.
  talentState = StateOfTalent(petId, talentId);
  rootCanvas->UpdateTalentPoint();
  rootCanvas->InitTalentToggles();
  rootCanvas->UpdateTalentInfoUI();
}

void TalentMgr::UpgradeTalentReq() { PetRequests::UpgradeActorTalentReq(petId, talentId); }

void TalentMgr::UpgradeTalentRes(const Protocol::UpgradeActorTalentRes& talentRes) {
  auto pet = Player().GetFairyInfo(talentRes.actorId);
  if (!pet) return;
  auto& talents = pet->talentInfos;
  auto talent = std::ranges::find_if(talents, [&](const auto& known) { return known->talentId == talentRes.talentId; });
  // A talent learned for the first time has no entry yet. insert returns an iterator to the new
  // one, so the two writes below serve both cases.
  if (talent == talents.end()) talent = talents.insert(talent, New<Protocol::ActorTalentInfo>());
  (*talent)->talentId = talentRes.talentId;
  (*talent)->level = talentRes.newTalentLevel;

  // The level is already stored at this point, so a closed page loses nothing but the display.
  const auto& page = Instance();
  if (!page || !page->rootCanvas) return;
  page->Redraw();
  auto row = TalentRow(talentRes.actorId, talentRes.talentId);
  // Only the pet is compared: the result shows the answer's talent even if another one has been
  // chosen meanwhile.
  if (row && talentRes.actorId == page->petId) page->rootCanvas->ShowResult(*row, talentRes.newTalentLevel);
}

MEMBERS(TalentMgr, Component, LoadTalentCanvas, DestroyTalentCanvas, UpdateInfo, Redraw, UpgradeTalentReq,
        UpgradeTalentRes, Awake, rootCanvas, petId, talentId, talentState, isCurPage)
