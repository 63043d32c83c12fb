/*
 * Lists the owned pets and lets the player make one the default. CanvasSelectRole filters the pet
 * table down to owned pets and passes each row to a SelectRole cell. The cell remembers the pet's
 * id while drawing, and OnOk later sends that id in the request. Closing goes to the team
 * selection's canvas when one is open, otherwise to SummonerPanel.
 */
#include "features/growth/role/select_role.h"

#include "dispatch/requests/pet_requests.h"
#include "engine/sprite.h"
#include "features/growth/role/pet_rules.h"
#include "features/growth/role/role_mgr.h"
#include "features/team_select/team_select_canvas.h"
#include "features/team_select/team_select_mgr.h"
#include "foundation/folders.h"
#include "net/protocol/match.h"
#include "tables/pets.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/icons/icon_lookups.h"

void SelectRole::Init(const PetInfo& p) {
  petid = p.m_uiID;
  // The result is used unchecked, so the pet must be owned; InitData drops the others before it
  // calls this.
  const uint32_t level = OwnedPet(petid)->level;
  SetText(sumName, p.m_HostName);
  SetText(petName, p.m_PetName);
  SetText(petLV, std::to_string(level));
  SetPicture(sumIcon, HostPicture(ProjectFolderDefine::m_strSummonerHeadBigIcon, p));
  SetPicture(petIcon, PetPicture(p));
  for (uint32_t slot = 0; slot < p.m_ListSkill.size(); ++slot) {
    SetPicture(skillList[slot], SkillIcon(p.m_ListSkill[slot]));
    // The table counts skills from 1, so slot 0 asks for skill 1. A skill level of 0 at this pet
    // level means still locked.
    SetShown(skillLockList[slot], PetRankUpStaticDataSingleton::Instance()->GetSkillLevel(petid, level, slot + 1) == 0);
  }
  SetShown(okBtn, petid != DefaultPet());
  SetShown(battleBtn, petid == DefaultPet());
}

void SelectRole::OnOk() { PetRequests::OperateDefaultPetReq(petid); }

void CanvasSelectRole::InitData() {
  auto unlockPetList = PetInfoStaticDataSingleton::Instance()->m_lpetList;
  // Erases from a copy, so the table's own list keeps its unowned pets.
  std::erase_if(unlockPetList, [](const auto& pet) { return !OwnedPet(pet->m_uiID); });
  FillCells(roleList, unlockPetList.size(), [&](SelectRole& entry, size_t i) { entry.Init(*unlockPetList[i]); });
}

void CanvasSelectRole::OnCloseSelectRole() {
  if (const auto& selection = UI_TeamSelectMgr::Instance()->rootCanvas) return selection->OnCloseSelectRole();
  SummonerPanel::Instance()->DestroySelectRoleCanvas();
}

MEMBERS(SelectRole, Component, OnOk, petid, sumName, petName, petLV, sumIcon, petIcon, skillList, skillLockList, okBtn,
        battleBtn, Init)
MEMBERS(CanvasSelectRole, Component, InitData, OnCloseSelectRole, roleList)
