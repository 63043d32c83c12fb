/*
 * Opens and closes the team editor for one mode at a time and paints its slots. Open has the team
 * list send what the earlier mode left unsent, then stores the new mode, and the later steps read
 * it from editType and editModel. ModeHero, LendsHero and IsBanned answer by that mode, so one
 * screen serves the player's own teams and the team of a mode. The heroes in the slots come from
 * the working copy in PackageTeamList, so an edit has to reach that copy first and the slots are
 * repainted from it.
 */
#include "features/teams/package_mgr.h"

#include "account/account_data.h"
#include "engine/routine_value.h"
#include "features/cards/suggested_group_panels.h"
#include "features/heroes/hero_filter.h"
#include "features/pvp/balance/balance_game_mgr.h"
#include "features/shared/tutorial_video.h"
#include "features/team_select/team_select_canvas.h"
#include "features/team_select/team_select_mgr.h"
#include "features/teams/hero_dragging.h"
#include "features/teams/mode_rules.h"
#include "features/teams/package_canvas.h"
#include "features/teams/package_team_list.h"
#include "foundation/debug_output.h"
#include "tables/heroes.h"
#include "ui/fill.h"
#include "ui/ui_lobby_singleton.h"

void PackageMgr::Awake() { SetInstance(this, false); }

void PackageMgr::Show() { Open(eEditType::None); }
void PackageMgr::ShowEditModel(eEditType type) { Open(type); }

void PackageMgr::Open(eEditType type) {
  if (packageCanvas) {
    PackageTeamList& teams = *packageCanvas->teamList;
    // The player's own editor is open already, so its working copies must survive: it is only
    // raised and moved to the lobby's team. Rebuilding it would drop the unsent edits.
    if (type == eEditType::None && !editModel) {
      packageCanvas.Raise();
      const auto chosen = int32_t(UILobbySingleton::Instance()->CurTeamIndex);
      if (chosen != teams.curTeamIndex && Player().GetTeamInfo(chosen)) teams.SetItemSelected(chosen);
      return;
    }
    // Must run before editType and editModel change, since UploadOnLeave chooses its request by
    // them.
    teams.UploadOnLeave();
  }
  editType = type;
  editModel = type != eEditType::None;
  if (!packageCanvas.Open(object())) return;
  curPage = 0;
  SetShown(packageCanvas->objRecommend, !editModel);
  SetShown(packageCanvas->objRename, !editModel);
  SetShown(packageCanvas->slotPanel, true);
  packageCanvas->heroFilter->Show(false);
  // Needs the new mode to be set. It ends in SetIndex, which already paints the slots.
  packageCanvas->teamList->SyncFromServerInfo();
  RefreshAll(true);
  packageCanvas->tutorialVideo->OfferOnce();
}

void PackageMgr::DestroyCanvas() {
  if (!packageCanvas) return;
  initAsyncCoroutine.Stop();
  // Copied out while the canvas still exists, as it is needed again after Close.
  const int32_t team = packageCanvas->teamList->curTeamIndex;
  // The single tab of an edit mode has index 0, which would overwrite the lobby's choice with the
  // first team.
  if (!editModel) UILobbySingleton::Instance()->CurTeamIndex = uint32_t(team);
  packageCanvas->packageEvent->scrollGroupPanel.Close();
  packageCanvas.Close();
  const UI_TeamSelectMgr& selection = *UI_TeamSelectMgr::Instance();
  if (!editModel && selection.rootCanvas && selection.m_eEditorType == UI_TeamSelectMgr::eEditorType::Normal)
    selection.rootCanvas->OnToggleClickClone(team);
}

Ref<Protocol::DBHeroInfo> PackageMgr::ModeHero(uint32_t heroId) const {
  if (editType == eEditType::Balance) return BalanceGameMgr::GetBalanceDbh(heroId);
  return editType == eEditType::MultipleTeam ? EventTeams::Hero(heroId) : Player().GetHeroInfoByUID(heroId);
}

bool PackageMgr::LendsHero(uint32_t heroId) const {
  if (editType == eEditType::Balance) return BalanceGameMgr::Instance()->ChcekFreeHero(heroId);
  return editType == eEditType::MultipleTeam && EventTeams::LendsHero(heroId);
}

// Own teams, Challenge and MultipleTeam reach the last line and ban nobody.
bool PackageMgr::IsBanned(uint32_t heroId) const {
  if (editType == eEditType::Balance) return BalanceGameMgr::Instance()->CheckBanHero(heroId);
  if (editType == eEditType::GuildBattle) return HasFoughtGuildBoss(heroId);
  return editType == eEditType::Rank && UI_TeamSelectMgr::Instance()->CheckBanHero(heroId);
}

bool PackageMgr::ShowsModeHeroes() const {
  return editType == eEditType::Balance || editType == eEditType::MultipleTeam;
}

void PackageMgr::UpdateCurrentSlots() {
  if (!packageCanvas) return;
  const auto& slots = packageCanvas->heroIconSlotList;
  if (slots.size() != kTeamSize)
    return DebugOutput::LogError("UpdateTeamInfoSlot Count Error " + std::to_string(slots.size()));
  // Shares the team object with the working copy, so the loop below changes the working copy too.
  auto team = packageCanvas->teamList->CurrentLocalTeamData().teamInfo;
  SetText(packageCanvas->teamName, team ? team->name : "");
  for (size_t i = 0; i < kTeamSize; ++i) {
    // A banned hero is struck from the team itself, not just hidden: with 9 banned, {5, 9, 0, 0}
    // becomes {5, 0, 0, 0}.
    if (team && editType == eEditType::Balance && BalanceGameMgr::Instance()->CheckBanHero(team->heros[i]))
      team->heros[i] = 0;
    slots[i]->UpdateHero(team ? ModeHero(team->heros[i]) : nullptr);
  }
}

void PackageMgr::InitDragIcon(Ref<Protocol::DBHeroInfo> hero, bool isSwitch, int32_t slotIndex) {
  // A hero whose id has no row in the hero table can't be dragged.
  if (packageCanvas && hero && HeroRow(hero->heroId))
    packageCanvas->heroDragIcon->Setup(std::move(hero), isSwitch, slotIndex);
}

void PackageMgr::OnDropPanel() {
  if (!packageCanvas) return;
  UI_HeroDragIcon& drag = *packageCanvas->heroDragIcon;
  // slotIndex counts only for a drag that began in a slot, and it is read before Clear.
  if (drag.isAction && drag.isSwitch) packageCanvas->heroIconSlotList[size_t(drag.slotIndex)]->UpdateHero(nullptr);
  drag.Clear();
  UpdateTeamUsedInfo();
}

MEMBERS(PackageMgr, Component, packageCanvas, ownedHerosList, canSummonHersList, disabledHeroList, curPage, maxPage,
        pageHeroIconCount, editModel, editType, Show, ShowEditModel, DestroyCanvas, RefreshAll, RefreshHeroPanel,
        FillHeroPanel, SetCurPage, PrevPage, NextPage, OnHeroIconClick, UpdateTeamUsedInfo, UpdateCurrentSlots,
        InitDragIcon, OnDropPanel, FliterHeros, SortHeros, FillHeroPanelAsync)
