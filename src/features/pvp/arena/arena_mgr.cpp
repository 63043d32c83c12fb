/*
 * Leads an arena run between the requests and the canvas: Show opens the screen and asks to enter,
 * UpdateUI, the two offers and CancelRes bring news to the screen, and StartMatch goes on to the
 * fight. The run is read from the player's RoleInfo; mSelect lets one pick through at a time until
 * EndPick. News may come with the screen closed, so rootCanvas is checked before each use.
 */
#include "features/pvp/arena/arena_mgr.h"

#include "account/account_data.h"
#include "account/changes.h"
#include "dispatch/requests/arena_requests.h"
#include "features/pvp/arena/arena_canvas.h"
#include "features/pvp/hub/pvp_panel_mgr.h"
#include "features/shared/prepare_fight.h"
#include "features/team_select/team_select_mgr.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "net/protocol/deck.h"
#include "tables/arena_battles.h"
#include "tables/opening_hours.h"
#include "ui/hint_mgr.h"

void ArenaMgr::Awake() {
  SetInstance(this, false);
  // With the line an answer may have been lost, and what the screen offers has passed. It is told anew on each entry.
  AccountChanged().renewed.Add(this, [this] { DestroyCanvas(); });
}

void ArenaMgr::Show(uint32_t type) {
  if (!rootCanvas.Open(object())) return;
  UI_PVPPanelMgr::Instance()->SetCurState(ePvpPanelState::TimeLimit_Arena);
  ArenaRequests::EnterArenaReq(true, type);
  // The stored run is drawn at once, without waiting for the answer to the request.
  UpdateUI(Player().RoleInfo->arenaInfo);
}

void ArenaMgr::DestroyCanvas() {
  // Without this, a renewed connection would send the hub back even when the arena isn't open.
  if (!rootCanvas) return;
  rootCanvas.Close();
  UI_PVPPanelMgr::Instance()->OnBackClick();
}

void ArenaMgr::UpdateUI(const Run& run) {
  if (rootCanvas) rootCanvas->ShowRun(run ? *run : Protocol::ArenaInfo());
}

void ArenaMgr::CancelRes() {
  const Run& run = Player().RoleInfo->arenaInfo;
  if (rootCanvas) rootCanvas->ShowResult(run ? GetWinCount(run->results) : 0);
}

uint32_t ArenaMgr::GetWinCount(const List<Protocol::MatchResult>& results) {
  return uint32_t(std::ranges::count(results, Protocol::Match_Win));
}

void ArenaMgr::Pick(uint32_t index, uint32_t type) {
  // A second click before the answer finds mSelect true and sends nothing.
  if (std::exchange(mSelect, true)) return;
  if (rootCanvas) rootCanvas->AllowPicks(false);
  ArenaRequests::SelectArenaReq(index, type);
}

void ArenaMgr::UpdateHero(const List<Ref<Protocol::ArenaHeroSet>>& offer) {
  EndPick();
  if (rootCanvas) rootCanvas->ShowOffer(offer);
}

void ArenaMgr::UpdateScroll(const List<Ref<Protocol::ArenaScrollSet>>& offer) {
  EndPick();
  if (rootCanvas) rootCanvas->ShowOffer(offer);
}

void ArenaMgr::EndPick() {
  // Cleared even with the screen closed; otherwise picks would still be ignored after the next
  // opening.
  mSelect = false;
  if (rootCanvas) rootCanvas->AllowPicks(true);
}

void ArenaMgr::StartMatch() {
  // Without a row of hours the match may start at any time. The hint pads its times: hour 9 and
  // minute 5 give 09:05.
  if (const auto hours = ArenaOpenInfoStaticDataSingleton::Instance()->GetStaticData()) {
    if (!IsTimeIn(hours->m_uiOpenHour, hours->m_uiOpenMin, hours->m_uiCloseHour, hours->m_uiCloseMin,
                  TimeMgr::Instance()->GetCurDateTime()))
      return ShowHint("ArenaNotOpen", Format("{0:00}:{1:00}", hours->m_uiOpenHour, hours->m_uiOpenMin),
                      Format("{0:00}:{1:00}", hours->m_uiCloseHour, hours->m_uiCloseMin));
  }
  RecordFight({.match = Protocol::ArenaMatch});
  UI_TeamSelectMgr::Instance()->OnClick_EnterBattle();
}

MEMBERS(ArenaMgr, Component, rootCanvas, mSelect, Show, DestroyCanvas, UpdateUI, CancelRes, Pick, UpdateHero,
        UpdateScroll, EndPick, StartMatch, GetWinCount)
