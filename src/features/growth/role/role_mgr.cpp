/*
 * Opens the summoner's screen, binds the pets to it and keeps the id of the pet shown.
 * SummonerPanel puts the three managers on its own object, and they reach each other through their
 * instances, so it has to wake before a screen is opened. Closing the role screen also closes the
 * pet and talent screens.
 */
#include "features/growth/role/role_mgr.h"

#include "boot/loading/loading_mgr.h"
#include "features/growth/role/pet_mgr.h"
#include "features/growth/role/pet_rules.h"
#include "features/growth/role/role_canvas.h"
#include "features/growth/role/select_role.h"
#include "features/growth/role/talent_mgr.h"
#include "lobby/currency/game_common_unit.h"
#include "tables/pets.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"

void RoleMgr::Awake() { SetInstance(this, false); }

void RoleMgr::LoadRoleCanvas(bool show) {
  // This also sets petId back to the default pet, which is why BindItem below opens on that one.
  DestroyRoleCanvas();
  if (!show || !rootCanvas.Open(object())) return;
  rootCanvas->gameCommonUnit->UpdateData();
  BindList();
  BindItem(petId);
  LoadingMgr::Instance()->Hide();
}

void RoleMgr::DestroyRoleCanvas() {
  PetMgr::Instance()->DestroyPetCanvas();
  TalentMgr::Instance()->LoadTalentCanvas(0, false);
  rootCanvas.Close();
  petId = DefaultPet();
}

void RoleMgr::BindList() {
  const auto& pets = PetInfoStaticDataSingleton::Instance()->m_lpetList;
  FillCells(rootCanvas->iconList, pets.size(), [&](RoleItem& item, size_t i) { item.Init(*pets[i]); });
}

void RoleMgr::BindItem(uint32_t Id) {
  // Set even when no screen is open or the id has no row; the screen is drawn only if both are
  // there.
  petId = Id;
  if (auto pet = PetRow(Id); pet && rootCanvas) rootCanvas->Show(*pet);
}

void RoleMgr::OperateDefaultPetRes() {
  if (!rootCanvas) return;
  // Draws the same pet again, so that the button gives way to the mark of the default pet.
  BindItem(petId);
  HintMgr::Instance()->ShowClientLangDebug(121);
}

void SummonerPanel::Awake() {
  SetInstance(this, false);
  object()->Add<RoleMgr>();
  object()->Add<PetMgr>();
  object()->Add<TalentMgr>();
}

void SummonerPanel::LoadSelectRoleCanvas(bool show) {
  show ? mSelectRoleCanvas.Open(object())->InitData() : DestroySelectRoleCanvas();
}

void SummonerPanel::Redraw() { mSelectRoleCanvas->InitData(); }
void SummonerPanel::DestroySelectRoleCanvas() { mSelectRoleCanvas.Close(); }

void SummonerPanel::LoadRoleCanvas1(bool show) {
  // Raising keeps the pet the player was looking at, whereas LoadRoleCanvas would rebuild the
  // screen on the default one. It runs if there is nothing to raise, or to close the screen.
  if (!show || !RoleMgr::Instance()->rootCanvas.Raise()) RoleMgr::Instance()->LoadRoleCanvas(show);
}

MEMBERS(RoleMgr, Component, LoadRoleCanvas, DestroyRoleCanvas, BindList, BindItem, OperateDefaultPetRes, Awake,
        rootCanvas, petId)
MEMBERS(SummonerPanel, Component, LoadSelectRoleCanvas, DestroySelectRoleCanvas, LoadRoleCanvas1, Awake,
        mSelectRoleCanvas)
