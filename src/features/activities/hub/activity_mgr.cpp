/*
 * Runs a tabbed screen and the clock behind it. The manager's Start counts the time online and
 * sets a repeating pass that looks for new awards and for a new day, whether or not the screen is
 * open. Show opens the screen and passes the first tab to OnToggleClick, which closes all panels
 * before it shows the chosen one. The canvas sends its clicks to the manager and takes from the
 * manager's flags which tabs to show.
 */
#include "features/activities/hub/activity_mgr.h"

#include "account/account_data.h"
#include "engine/toggle.h"
#include "features/activities/rewards/get_stamina_panel.h"
#include "features/activities/rewards/lvl_awards_panel.h"
#include "features/activities/rewards/start_server_welfare_panel.h"
#include "features/activities/rewards/time_bonus_panel.h"
#include "features/activities/sign_ins/fifteen_days_sign_panel.h"
#include "foundation/time_mgr.h"
#include "lobby/currency/game_common_unit.h"
#include "lobby/ui_lobby_event.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"

namespace {

constexpr float kCentreClockSeconds = 5;
constexpr uint32_t kJigsawTabLevel = 9;

}  // namespace

void ActivityCanvas::Start() {
  const ActivityMgr& centre = *ActivityMgr::Instance();
  gameCommonUnit->UpdateData();
  // The tabs follow the manager's flags as they are now; UpdateHints later refreshes dots only.
  SetShown(timeBonusToggleObj, centre.haveGcs);
  SetShown(objPuzzle, false);
  SetShown(objFifteenSign, centre.fifteenSignsHave);
  UpdateHints();
}

void ActivityCanvas::UpdateHints() {
  SetShown(fifteenSignHint, HasFifteenSignReward());
  SetShown(objLvlAwardsHint, HasLevelAward());
}

void ActivityCanvas::OnToggleClick(int32_t index) {
  if (index != curToggleIndex) ActivityMgr::Instance()->OnToggleClick(ActivityMgr::eState(index));
}

void ActivityCanvas::OnCloseClick() { ActivityMgr::Instance()->DestroyCanvas(); }

void ActivityMgr::Awake() { SetInstance(this, false); }

void ActivityMgr::Start() {
  // Done before the recount below, so that time from an earlier day isn't counted as today's.
  ForgetYesterdaysOnlineTime();
  haveGcs = OnlineAwards::IsSwitchedOn();
  CheckHasOnlineAward();
  CheckHaveFifteenSign();
  // Serves as the mark of the current day. UpdateTimeAsyc compares it with a fresh value to notice
  // midnight, so it must be set before the first pass, five seconds from now.
  todayZeroTimeSec = LastSecondOfToday();
  Invoke(&ActivityMgr::UpdateTimeAsyc, kCentreClockSeconds, kCentreClockSeconds);
}

void ActivityMgr::Show(eState state) {
  // A screen that is already open is only raised and keeps its tab, whatever state was asked for.
  // A failed opening ends here too.
  if (rootCanvas.Raise() || !rootCanvas.Open(object())) return;
  CheckHaveFifteenSign();
  CheckHasOnlineAward();
  OnToggleClick(state);
}

void ActivityMgr::OnToggleClick(eState state) {
  if (!rootCanvas) return;
  // Refused before anything changes, so the current tab and its panel stay. Level 8 gets the hint,
  // level 9 goes on.
  if (state == eState::ScrollJigsaw && Player().RoleInfo->level < kJigsawTabLevel)
    return ShowHint("WarningOpenLevel", kJigsawTabLevel);
  curToggleState = state;
  // Stored before the toggle is switched on: if that reports a click, the canvas finds the same
  // index and doesn't start over.
  rootCanvas->curToggleIndex = int32_t(state);
  // eState counts from 1 and the list from 0, so TimeBonus, which is 2, takes toggle 1. None gives
  // 0 - 1, which wraps to the largest size_t and fails the test, so no toggle is touched.
  if (const size_t tab = size_t(state) - 1; tab < rootCanvas->toggleList.size())
    rootCanvas->toggleList[tab]->SetOn(true);

  // Closes all panels without asking which one was open. A state with no panel below, such as None
  // or ScrollJigsaw, leaves the area empty.
  ClosePanels();
  const Object& area = *rootCanvas->panelArea;
  if (state == eState::GetStamina) area.Get<GetStaminaPanel>()->Show();
  if (state == eState::TimeBonus) area.Get<TimeBonusPanel>()->Show();
  if (state == eState::StartServerWelfare) area.Get<StartServerWelfarePanel>()->Show();
  if (state == eState::FifteenSign && fifteenSignsHave) area.Get<FifteenDaysSignPanel>()->Show();
  if (state == eState::LvlUpAwards) area.Get<LvlAwardsPanel>()->Show();
}

void ActivityMgr::ClosePanels() {
  const Object& area = *rootCanvas->panelArea;
  area.Get<GetStaminaPanel>()->DestroyCanvas();
  area.Get<TimeBonusPanel>()->DestroyCanvas();
  area.Get<StartServerWelfarePanel>()->DestroyCanvas();
  area.Get<FifteenDaysSignPanel>()->DestroyCanvas();
  area.Get<LvlAwardsPanel>()->DestroyCanvas();
}

void ActivityMgr::DestroyCanvas() {
  if (!rootCanvas) return;
  // Must come before the canvas is closed, because the panels are reached through its panelArea.
  ClosePanels();
  curToggleState = eState::None;
  rootCanvas.Close();
}

void ActivityMgr::CheckHasOnlineAward() {
  online.Recount();
  SetTimeBonusHint();
}

void ActivityMgr::CheckHaveFifteenSign() { fifteenSignsHave = IsFifteenSignRunning(); }
bool ActivityMgr::CheckHaveLvlAwards() { return HasLevelAward(); }
int32_t ActivityMgr::MaxOnlineTime() const { return online.maxOnlineTime; }
int32_t ActivityMgr::CurOnlineTime() const { return online.curOnlineTime; }
void ActivityMgr::ResetTimeAwardHint() { CheckHasOnlineAward(); }

bool ActivityMgr::CheckHasAnyAward() {
  // Awards for time online count only while haveGcs is on, and as of the last recount; the other
  // two are checked afresh.
  return (online.onlineAwardCount > 0 && haveGcs) || StartServerWelfarePanel::CheckIfHaveAward() ||
         CheckHaveLvlAwards();
}

void ActivityMgr::UpdateTimeAsyc() {
  // Kept from before the recount so that only a rise lights the lobby's dot: from 1 to 2 does,
  // from 2 to 2 or down to 1 doesn't.
  const int32_t waiting = online.onlineAwardCount;
  if (todayZeroTimeSec != LastSecondOfToday())
    RefreshZero();
  else
    CheckHasOnlineAward();
  if (haveGcs && online.onlineAwardCount > waiting) SetLobbyActivityHint();
  if (auto panel = TimeBonusPanel::Instance()) panel->UpdateOnlineShow();
}

void ActivityMgr::RefreshZero() {
  RestartOnlineTime();
  CheckHasOnlineAward();
  // Without the new mark, each later pass would take this for another midnight and restart the
  // time online again.
  todayZeroTimeSec = LastSecondOfToday();
}

void ActivityMgr::SetTimeBonusHint() {
  if (rootCanvas) SetShown(rootCanvas->timeAwardHint, online.onlineAwardCount > 0);
}

void ActivityMgr::SetLobbyActivityHint() {
  // Only switches the dot on, never off, and not while the centre's own screen is open.
  if (auto lobby = UI_LobbyEvent::Instance(); lobby && !rootCanvas) SetShown(lobby->activityHint, true);
}

MEMBERS(ActivityCanvas, Component, toggleList, curToggleIndex, gameCommonUnit, panelArea, timeAwardHint,
        fifteenSignHint, objLvlAwardsHint, timeBonusToggleObj, objPuzzle, objFifteenSign, OnToggleClick, OnCloseClick)
MEMBERS(ActivityMgr, Component, rootCanvas, curToggleState, haveGcs, todayZeroTimeSec, fifteenSignsHave, Show,
        OnToggleClick, DestroyCanvas, CheckHasOnlineAward, CheckHaveFifteenSign, CheckHaveLvlAwards, CheckHasAnyAward,
        MaxOnlineTime, CurOnlineTime, UpdateTimeAsyc, RefreshZero, SetTimeBonusHint, ResetTimeAwardHint,
        SetLobbyActivityHint)
