/*
 * Fills the summoner's screen and passes its clicks on to the managers. RoleMgr holds the pet
 * shown, and Show draws everything that depends on it, including the red dots. While the talent
 * page is the current one, the pet icons and the back button act on that page instead. A change of
 * the default pet is only requested here; the screen follows when RoleMgr redraws it.
 */
#include "features/growth/role/role_canvas.h"

#include "dispatch/requests/pet_requests.h"
#include "engine/button.h"
#include "engine/sprite.h"
#include "engine/toggle.h"
#include "features/growth/role/pet_mgr.h"
#include "features/growth/role/pet_rules.h"
#include "features/growth/role/role_mgr.h"
#include "features/growth/role/talent_mgr.h"
#include "foundation/debug_output.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "lobby/currency/game_common_unit.h"
#include "net/protocol/match.h"
#include "tables/pets.h"
#include "ui/fill.h"

namespace {

// The pet, talent and default pet buttons all act on the pet that RoleMgr bound last.
uint32_t ShownPet() { return RoleMgr::Instance()->petId; }

}  // namespace

void ShowPetGrade(const List<Live<Text>>& petClass, uint32_t level) {
  const PetGrade grade(level);
  // petClass needs a text for each of the four grades, as the index runs from 0 to 3.
  ShowOne(petClass, grade.index);
  SetText(petClass[grade.index], grade.Text());
}

void RoleItem::Init(const PetInfo& p) {
  Id = p.m_uiID;
  SetPicture(petIcon, HostPicture(ProjectFolderDefine::m_strSummonerHeadIcon, p));
  SetText(title, p.m_PetName);
  SetShown(lockIcon, !OwnedPet(Id));
  toggle->SetOn(Id == DefaultPet());
}

void RoleItem::OnClick() {
  // Only switching an icon on chooses its pet; the one being switched off must not bind its own.
  if (!toggle->IsOn()) return;
  if (TalentMgr::Instance()->isCurPage)
    TalentMgr::Instance()->UpdateInfo(Id, 1);
  else
    RoleMgr::Instance()->BindItem(Id);
}

void CanvasRole::Awake() { SetInstance(this, true); }

void CanvasRole::Show(const PetInfo& pet) {
  const auto owned = OwnedPet(pet.m_uiID);
  const bool is_owned = bool(owned);
  SetText(txtTalentNum, std::to_string(owned ? owned->talentInfos.size() : 0));
  // For a locked pet the grade texts keep what they showed before, and objPetLvl below is hidden.
  if (owned) ShowPetGrade(petClass, owned->level);
  SetText(Name, pet.m_HostName);
  SetText(nickName, pet.m_NickName);
  SetText(petName, pet.m_PetName);
  SetText(peculiarity, LanguageText(pet.m_HostDes));
  SetText(txtFrom, LanguageText(pet.m_NoteDes));
  SetText(petDes, LanguageText(pet.m_PetDes));
  SetText(unlocDes, LanguageText(pet.m_UnlockDes));
  SetPicture(petIcon, PetPicture(pet));
  SetPicture(roleImage, HostPicture(ProjectFolderDefine::m_strSummonerIcon, pet));

  SetShown(objPetLvl, is_owned);
  SetShown(unlockPanel, is_owned);
  SetShown(lockPanel, !is_owned);
  SetUsable(petBtn, is_owned);
  // Entry 1 is the mark for the present default pet, entry 0 the button for any other.
  ShowOne(listTxtToWar, pet.m_uiID == DefaultPet() ? 1 : 0);
  SetShown(redPoint, CheckPetUp(pet.m_uiID));
  SetShown(talentRedPoint, CheckTalentUp(pet.m_uiID));
}

void CanvasRole::OnPet() {
  DebugOutput::Log("Pet*********************************");
  OnPetClick();
}

void CanvasRole::OnPetClick() { PetMgr::Instance()->LoadPetCanvas(ShownPet(), true); }

void CanvasRole::OnTalentClick() {
  // OnBackClick hides this background again when it leaves the talent page.
  SetShown(objTalentBg, true);
  TalentMgr::Instance()->LoadTalentCanvas(ShownPet(), true);
}

void CanvasRole::OperateDefaultPetReq() {
  DebugOutput::Log("pet id " + std::to_string(ShownPet()));
  PetRequests::OperateDefaultPetReq(ShownPet());
}

void CanvasRole::OnBackClick() {
  TalentMgr& talents = *TalentMgr::Instance();
  // Without the talent page, back closes the whole screen. With it, back only returns to the
  // summoner.
  if (!talents.isCurPage) return RoleMgr::Instance()->LoadRoleCanvas(false);
  SetShown(objTalentBg, false);
  // Icons clicked on the talent page changed only that page's pet. Binding it here lets the
  // summoner's screen go on with the pet last looked at, not with the one it showed before.
  RoleMgr::Instance()->BindItem(talents.petId);
  talents.LoadTalentCanvas(0, false);
}

void TabSelect::OnClick(int index) {
  DebugOutput::Log("OnClick------------:" + std::to_string(index));
  ShowOne(panelList, size_t(index));
}

MEMBERS(RoleItem, Component, OnClick, Id, petIcon, title, lockIcon, toggle, Init)
MEMBERS(CanvasRole, Component, gameCommonUnit, OnPet, OnPetClick, OnTalentClick, OperateDefaultPetReq, OnBackClick,
        Awake, iconList, Name, nickName, peculiarity, txtFrom, petName, petDes, unlocDes, txtTalentNum, petIcon,
        roleImage, petClass, listTxtToWar, lockPanel, unlockPanel, objPetLvl, objTalentBg, redPoint, talentRedPoint,
        petBtn)
MEMBERS(TabSelect, Component, OnClick, tabList, panelList)
