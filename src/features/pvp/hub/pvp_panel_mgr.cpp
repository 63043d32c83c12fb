/*
 * Runs the hub of player battles as a state machine over ePvpPanelState. Clicks and shortcuts lead
 * to SwitchState, which shows the right part, opens its page or hands over to another manager, and
 * then adjusts the currency bar. curState is the current page, while the copy in UILobbySingleton
 * outlives the hub and lets it reopen where the player left. Timed modes are recorded through
 * SetCurState on entry, not by SwitchState. OnBackClick goes back one level at a time, and from
 * the main page closes the hub.
 */
#include "features/pvp/hub/pvp_panel_mgr.h"

#include "dispatch/requests/challenge_requests.h"
#include "engine/canvas.h"
#include "features/gates/ui_btn_lock_set.h"
#include "features/gates/unlock_set_helper.h"
#include "features/pvp/brawl/brawl_mgr.h"
#include "features/pvp/challenge/challenge_battle_mgr.h"
#include "features/pvp/chests/pvp_bonus_mgr.h"
#include "features/pvp/practice/man_machine_mgr.h"
#include "features/pvp/ranked/pvp_rank_canvas.h"
#include "features/shared/prepare_fight.h"
#include "features/shop/shop_mgr.h"
#include "features/team_select/team_select_mgr.h"
#include "foundation/time_mgr.h"
#include "lobby/currency/game_common_unit.h"
#include "tables/challenges.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"

namespace {

using eState = ePvpPanelState;

bool IsGateOpen(BtnUnlockType gate) {
  return UnlockSetHelper::CheckIsOpen(UnlockSetStaticDataSingleton::Instance()->GetStaticData(int32_t(gate)));
}

bool IsTimedModeOpen(ePVPTimetLimitType type) {
  return PVPTimeLimitStaticDataSingleton::Instance()->CheckTypeIsOpen(type);
}

// None for a state that is no timed mode.
ePVPTimetLimitType TimedModeOf(eState state) {
  if (state == eState::TimeLimit_Arena) return ePVPTimetLimitType::Arena;
  if (state == eState::TimeLimit_Brawl) return ePVPTimetLimitType::Brawel;
  if (state == eState::TimeLimit_Balance) return ePVPTimetLimitType::Balance;
  return ePVPTimetLimitType::None;
}

UI_PVPPanelMgr& Hub() { return *UI_PVPPanelMgr::Instance(); }

}  // namespace

void PVPCanvas::ShowModleSelect() { Hub().SwitchState(eState::Main); }
void PVPCanvas::OnMatchModelClick() { Hub().SwitchState(eState::Match); }
void PVPCanvas::OnRankModelClick() { Hub().SwitchState(eState::Rank); }
void PVPCanvas::OnTimeLimitModelClick() { Hub().SwitchState(eState::TimeLimit_Model); }
void PVPCanvas::OnBackClick() { Hub().OnBackClick(); }
void PVPCanvas::OnDailyBonusClick() { UI_PVPBonusMgr::Instance()->Show(true); }
void PVPCanvas::OnWeeklyBonusClick() { UI_PVPBonusMgr::Instance()->Show(false); }
void PVPCanvas::OnFastMatchClick() { Hub().SendMatchMsg(Protocol::NormalMatch, 0); }
void PVPCanvas::HandleManMachineClick() { ManMachineMgr::Instance()->Show(); }
void PVPCanvas::OnMatchMachineClick() {}

void PVPCanvas::OnChallengeModelClick() {
  Hub().SwitchState(eState::Challenge);
  UILobbySingleton::Instance()->CurLevelID = 0;
}

void PVPCanvas::OnGoGloryStoryClick() { ShopMgr::Instance()->ShowExchangeShop(eShopType::Honour); }

void UI_PVPPanelMgr::Awake() { SetInstance(this, false); }

void UI_PVPPanelMgr::Show(eState state) {
  // Tested before the screen is opened, so a locked mode gives a hint and nothing else.
  if (!CheckStateOpen(state)) return ShowHint("StaticScriptText717");
  if (rootCanvas.Open(object())) Init(state);
}

// States without a gate, such as Main and None, pass. The three timed modes are tested by their
// type, not by the gate of the timed mode page.
bool UI_PVPPanelMgr::CheckStateOpen(eState state) {
  if (state == eState::Match) return IsGateOpen(BtnUnlockType::Pvp_Match);
  if (state == eState::Rank) return IsGateOpen(BtnUnlockType::Pvp_Rank);
  if (state == eState::Challenge) return IsGateOpen(BtnUnlockType::Pvp_Challenge);
  if (state == eState::TimeLimit_Model) return IsGateOpen(BtnUnlockType::Pvp_TimeLimit);
  const auto timed = TimedModeOf(state);
  return timed == ePVPTimetLimitType::None || IsTimedModeOpen(timed);
}

void UI_PVPPanelMgr::Init(eState state) {
  rootCanvas->buttomInfoCanvas->SetSortingOrder(LoadingCanvasMgr::Instance()->GetCanvasOrderInChild());
  rootCanvas->gameCommonUnit->UpdateData();
  UI_PVPBonusMgr::Instance()->UpdateBonusTips();
  curState = eState::None;  // the page that was shown may be a screen of its own, and lie beneath
  // None asks for the page kept in UILobbySingleton; any other state is a shortcut to its page.
  SwitchState(state == eState::None ? UILobbySingleton::Instance()->EPvpPanelState : state);
  SetCanvasShow(true);
}

void UI_PVPPanelMgr::SwitchState(eState state) {
  // Switching to the current state does nothing, so Init has to reset curState to None to get the
  // same page drawn again.
  if (state == curState || !rootCanvas) return;
  // The timed modes are remembered once they have really been entered.
  if (state <= eState::TimeLimit_Model) SetCurState(state);
  ShowPages(state);
  switch (state) {
    case eState::Main:
      AskForChallengePeriod();
      break;
    case eState::Match:
      matchCanvas.Open(rootCanvas->matchPart);
      break;
    case eState::Rank:
      eRank();
      break;
    case eState::Challenge:
      ChallengeBattleMgr::Instance()->Show();
      break;
    case eState::TimeLimit_Model:
      // None matches no mode, so the pager stays on the page it last showed.
      LoadTimeLimitCanvas(ePVPTimetLimitType::None);
      break;
    case eState::TimeLimit_Arena:
    case eState::TimeLimit_Brawl:
    case eState::TimeLimit_Balance:
      LoadTimeLimitCanvas(TimedModeOf(state));
      // Init has just turned the pager to this mode if it has a page; Enter compares the types and
      // refuses when it has none.
      timeLimitCanvas->Enter(TimedModeOf(state));
      break;
    case eState::None:
      break;
  }
  // Comes after the switch, since entering a timed mode, or being refused, may have changed
  // curState, on which the bar depends.
  FliterGCMCurrency();
}

// A page stays loaded until its back button is pressed, also when a shortcut leads past that to another one.
void UI_PVPPanelMgr::ShowPages(eState state) {
  SetShown(rootCanvas->modelPart, state == eState::Main);
  SetShown(rootCanvas->m_ManchineBtn, state == eState::Main);
  SetShown(rootCanvas->matchPart, state == eState::Match);
  SetShown(rootCanvas->rankPart, state == eState::Rank);
  // Relies on the order of the enum: the timed modes come after TimeLimit_Model, so they share its
  // part.
  SetShown(rootCanvas->timeLimitPart, state >= eState::TimeLimit_Model);
}

// The answer enables the button.
void UI_PVPPanelMgr::AskForChallengePeriod() {
  SetUsable(rootCanvas->btnChallenge, false);
  // With the lock closed no request goes out, and the button stays disabled.
  if (rootCanvas->btnChallengeLockSet->GetIsOpen()) ChallengeRequests::ChallengeBattleTimeReq();
}

void UI_PVPPanelMgr::SetCurState(eState state) { curState = UILobbySingleton::Instance()->EPvpPanelState = state; }

void UI_PVPPanelMgr::OnBackClick() {
  switch (curState) {
    case eState::None:
      return;
    case eState::Main:
      // Remembers the main page, so the next opening without a state starts there.
      UILobbySingleton::Instance()->EPvpPanelState = eState::Main;
      return DestroyCanvas();
    case eState::Match:
      matchCanvas.Close();
      return SwitchState(eState::Main);
    case eState::Rank:
      rankCanvas.Close();
      return SwitchState(eState::Main);
    case eState::Challenge:
      // Nothing is left to close: ChallengeBattleMgr::DestoryCanvas closes its screen before it
      // calls this.
      return SwitchState(eState::Main);
    case eState::TimeLimit_Model:
      timeLimitCanvas.Close();
      return SwitchState(eState::Main);
    case eState::TimeLimit_Brawl:
      // The brawl screen goes first. The switch then runs Init on the timed mode page, which
      // OnEnterClick had hidden, and shows it again.
      BrawlMgr::Instance()->DestoryCanvas();
      return SwitchState(eState::TimeLimit_Model);
    case eState::TimeLimit_Arena:
    case eState::TimeLimit_Balance:
      return SwitchState(eState::TimeLimit_Model);
  }
}

void UI_PVPPanelMgr::DestroyCanvas() {
  // Each is counted among the open screens.
  matchCanvas.Close();
  rankCanvas.Close();
  timeLimitCanvas.Close();
  rootCanvas.Close();
  // Makes a later back press do nothing. The remembered state is left alone, which lets the hub
  // reopen on the same page.
  curState = eState::None;
}

void UI_PVPPanelMgr::SetCanvasShow(bool show) {
  if (rootCanvas) rootCanvas->object()->SetActive(show);
}

void UI_PVPPanelMgr::LoadTimeLimitCanvas(ePVPTimetLimitType type) {
  // Init runs on each visit, also when the page is loaded already, so that it can turn to the
  // wanted mode.
  timeLimitCanvas.Open(rootCanvas->timeLimitPart)->Init(type);
}

void UI_PVPPanelMgr::eRank() {
  rankCanvas.Open(rootCanvas->rankPart)->Init();
  // The popups belong to the rank page, so their order can be set only after it is open.
  const int in_front = LoadingCanvasMgr::Instance()->GetCanvasOrderInChild();
  for (auto& popup : {rankCanvas->m_BanPanel, rankCanvas->m_SpecialShop}) popup->SetSortingOrder(in_front);
}

void UI_PVPPanelMgr::Redraw() { UI_PVPBonusMgr::Instance()->UpdateBonusTips(); }

void UI_PVPPanelMgr::RedrawRank() {
  rankCanvas->Init();
  rankCanvas->RankShopInit();
}

void UI_PVPPanelMgr::RedrawTimeLimit() { timeLimitCanvas->arenaConfirmPopup->ShowPrices(); }

void UI_PVPPanelMgr::FliterGCMCurrency() {
  using enum CommmonCurrencyState;
  if (!rootCanvas || !rootCanvas->object()->IsActive()) return;
  GameCommonUnit& bar = *rootCanvas->gameCommonUnit;
  SetShown(&bar, curState != eState::Rank);
  if (curState == eState::Rank) return;
  // The third currency is arena tickets on the timed mode page and in the arena, and stamina
  // elsewhere: the balance mode shows diamonds, gold and stamina. The rank page hides the whole
  // bar.
  const bool shows_tickets = curState == eState::TimeLimit_Model || curState == eState::TimeLimit_Arena;
  bar.FliterCurrencyDisplay({Diamond, Gold, shows_tickets ? ArenaTicket : Stamina});
}

void UI_PVPPanelMgr::SendMatchMsg(Protocol::MatchType type, uint32_t levelId, List<uint32_t> freeScrollList,
                                  List<uint32_t> banHeroList, List<uint32_t> listBanScroll) {
  // Records the level and the match type, then opens the team selection. The three lists were
  // taken by value and are moved on, as they are not used again here.
  RecordFight({.level = levelId, .match = type});
  UI_TeamSelectMgr::Instance()->Show(false, true, true, false, UI_TeamSelectMgr::eEditorType::Normal,
                                     std::move(freeScrollList), std::move(banHeroList), std::move(listBanScroll));
}

void UI_PVPPanelMgr::UpdateChallengeBtnState(uint64_t sTime, uint64_t eTime, uint32_t bId) {
  const TimeMgr& clock = *TimeMgr::Instance();
  // A reference into the shared season data, so the server's period also reaches the challenge
  // screen. It is replaced even while the hub is closed, but only for an id that is new and not 0.
  ChallengeTimeStaticData& period = ChallengeBattleStaticDataSingleton::Instance()->GetTimeData();
  if (bId != 0 && bId != period.m_uInfoID)
    period = {bId, clock.ConvertToDateTime(sTime), clock.ConvertToDateTime(eTime)};
  if (!rootCanvas) return;
  const DateTime now = clock.GetCurDateTime();
  // The start counts as open, the end as closed.
  const bool is_open = period.m_dtStartTime <= now && now < period.m_dtEndTime;
  SetShown(rootCanvas->objChallengeLock, !is_open);
  SetShown(rootCanvas->objChallengeFx, is_open);
  SetUsable(rootCanvas->btnChallenge, is_open);
}

// Asks the chests directly, so the answer does not depend on an open hub.
bool UI_PVPPanelMgr::CheckTipEvent() {
  return UI_PVPBonusMgr::CheckHaveBonus(ePVPBonusType::Daily) || UI_PVPBonusMgr::CheckHaveBonus(ePVPBonusType::Weekly);
}

MEMBERS(PVPCanvas, Component, rootContent, modelPart, matchPart, rankPart, timeLimitPart, gameCommonUnit, btnBack,
        btnChallenge, m_ManchineBtn, buttomInfoCanvas, textChallengeOpenTime, objChallengeLock, objChallengeFx,
        btnChallengeLockSet, dailyTipObj, weeklyTipObj, dailyLightObj, weeklyLightObj, ShowModleSelect,
        OnMatchModelClick, OnRankModelClick, OnChallengeModelClick, OnTimeLimitModelClick, OnBackClick,
        OnDailyBonusClick, OnWeeklyBonusClick, OnFastMatchClick, OnGoGloryStoryClick, HandleManMachineClick,
        OnMatchMachineClick)
MEMBERS(UI_PVPPanelMgr, Component, rootCanvas, matchCanvas, rankCanvas, timeLimitCanvas, curState, Show, CheckStateOpen,
        Init, SwitchState, SetCurState, OnBackClick, DestroyCanvas, SetCanvasShow, LoadTimeLimitCanvas, eRank,
        FliterGCMCurrency, SendMatchMsg, UpdateChallengeBtnState, CheckTipEvent, Awake)
