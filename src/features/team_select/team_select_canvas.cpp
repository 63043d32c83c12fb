/*
 * Passes the clicks of the team selection screen to the managers that handle them, and sets the
 * parts of the screen that UI_TeamSelectMgr asks for. A tab click goes to the manager, which
 * changes the team and calls back into ShowTabs. The editor type held by the manager decides which
 * package view opens. Prescribed teams and event teams use the same tabs, but locked.
 */
#include "features/team_select/team_select_canvas.h"

#include "account/account_data.h"
#include "dispatch/requests/match_requests.h"
#include "features/cards/deck_rows.h"
#include "features/cards/scroll_mgr.h"
#include "features/growth/role/role_mgr.h"
#include "features/team_select/team_select_mgr.h"
#include "features/team_select/team_slots.h"
#include "features/teams/mode_rules.h"
#include "features/teams/package_mgr.h"
#include "tables/feature_gates.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"
#include "ui/ui_lobby_singleton.h"

// Tabs show a fixed team while an event team is being entered or the prescribed team is on
// display, so clicks are dropped then.
void TeamSelectCanvas::OnToggleClickClone(int32_t index) {
  if (!EventTeams::IsBeingEntered() && !staticTeamObject->IsActiveSelf())
    UI_TeamSelectMgr::Instance()->OnToggleClick(index);
}

void TeamSelectCanvas::EnterBattleClone() { UI_TeamSelectMgr::Instance()->OnClick_EnterBattle(); }

void TeamSelectCanvas::GotoPackageScene() {
  switch (UI_TeamSelectMgr::Instance()->m_eEditorType) {
    case UI_TeamSelectMgr::eEditorType::Normal:
      return PackageMgr::Instance()->Show();
    case UI_TeamSelectMgr::eEditorType::GuildBattle:
      return PackageMgr::Instance()->ShowEditModel(PackageMgr::eEditType::GuildBattle);
    case UI_TeamSelectMgr::eEditorType::MultipleTeam:
      return PackageMgr::Instance()->ShowEditModel(PackageMgr::eEditType::MultipleTeam);
  }
}

void TeamSelectCanvas::GotoScrollMgr() {
  auto gate = UnlockSetStaticDataSingleton::Instance()->GetStaticData(int32_t(BtnUnlockType::Scroll));
  // Without a gate row the way is open; with one, a level equal to m_uOpenLv is enough.
  if (gate && Player().RoleInfo->level < gate->m_uOpenLv) return ShowHint("WarningOpenLevel", gate->m_uOpenLv);
  UI_ScrollMgr::Instance()->ShowRankTimeLimitModel(false);
}

void TeamSelectCanvas::OnSelectRole() {
  SummonerPanel::Instance()->LoadSelectRoleCanvas(true);
  SetShown(m_TeamInfo, false);
  ShowDefaultPet();
}

void TeamSelectCanvas::OnCloseSelectRole() {
  SetShown(m_TeamInfo, true);
  SummonerPanel::Instance()->LoadSelectRoleCanvas(false);
  ShowDefaultPet();
}

void TeamSelectCanvas::LeaveTeamSelect() {
  // The cancel request depends on the lobby's match type alone, so it is sent whether or not a
  // wait is running.
  if (UILobbySingleton::Instance()->CurMatchType == Protocol::FriendMatch) MatchRequests::SendCancelFriendMatchReq();
  UI_TeamSelectMgr::Instance()->DestoryCanvas();
}

void TeamSelectCanvas::ShowEditorButtons(bool team, bool deck) {
  SetShown(m_BtnEnterPackage, team);
  SetShown(m_BtnEnterScroll, deck);
  SetShown(m_BtnEnterScroll1, deck);
}

// Without pet data the picture and names stay as they were.
void TeamSelectCanvas::ShowDefaultPet() {
  if (const auto& pets = Player().RoleInfo->fairyInfo)
    UI_TeamSelectMgr::Instance()->UpdateFairyInfo(pets->defaultFairyId);
}

void TeamSelectCanvas::NameTab(size_t index, std::string_view name) {
  SetText(m_ListSelectedText[index], name);
  SetText(m_ListUnSelectedText[index], name);
}

void TeamSelectCanvas::ShowTabs(std::optional<int32_t> chosen) {
  for (size_t i = 0; i < m_ListToggle.size(); ++i) {
    auto team = Player().GetTeamInfo(int32_t(i));
    SetShown(m_ListToggle[i], bool(team));
    SetUsable(m_ListToggle[i], chosen.has_value());
    // An empty optional equals no index, so without a chosen team no tab is on; with 2 chosen,
    // only the third is.
    m_ListToggle[i]->SetOn(int32_t(i) == chosen);
    if (team) NameTab(i, team->name);
  }
}

void TeamSelectCanvas::SetStaticTeam() {
  SetShown(staticTeamObject, true);
  ShowTabs(std::nullopt);
  ShowEditorButtons(false, false);
}

void TeamSelectCanvas::SetMultipleTeamStatic() {
  // ShowTabs comes first because it names tab 0 after the player's own team 0, which the event
  // team's name then replaces.
  ShowTabs(std::nullopt);
  ShowFirst(m_ListToggle, 1);
  NameTab(0, EventTeams::CurrentName());
}

MEMBERS(TeamSelectCanvas, Component, m_TeamInfo, m_objTeamTogGroup, m_ListToggle, m_ListSelectedText,
        m_ListUnSelectedText, TeamSelectPanel, m_BtnEnterBattle, scrollPop, m_BtnEnterPackage, m_BtnEnterScroll,
        m_BtnEnterScroll1, summonerImage, petImage, disabledPetImage, summonerName, petName, petLevel,
        changeSummonerBtn, staticTeamObject, staticScrollCardsPanel, OnToggleClickClone, EnterBattleClone,
        GotoPackageScene, GotoScrollMgr, OnSelectRole, OnCloseSelectRole, LeaveTeamSelect, SetStaticTeam,
        SetMultipleTeamStatic)
