// Sweeps, the claw machine and the multiple-team event.
#include "account/account_data.h"
#include "account/changes.h"
#include "dispatch/routes.h"
#include "features/events/score_mgr.h"
#include "features/pve/claw/doll_mgr.h"
#include "features/pve/multiple_team/multiple_team_ctrl.h"
#include "features/pve/multiple_team/multiple_team_model.h"
#include "features/pve/sweep/sweep_new_mgr.h"
#include "features/pve/sweep/sweep_result_panel.h"
#include "features/pve/towers/tower_mgrs.h"
#include "features/team_select/team_select_mgr.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "lobby/currency/power_panel.h"
#include "net/protocol/activity.h"
#include "net/protocol/deck.h"
#include "net/protocol/mode.h"
#include "services/data_analysis_helper.h"
#include "tables/levels.h"
#include "ui/items/item_receive_mgr.h"

namespace PveAnswers {

// Each is null unless its screen is open.
SweepNewMgr* OpenSweepScreen() {
  // The manager can exist without a loaded canvas, so both are tested. The returned pointer owns
  // nothing; callers use it at once and don't keep it.
  auto manager = SweepNewMgr::Instance();
  return manager && manager->rootCanvas ? manager.get() : nullptr;
}

SweepResultPanel* OpenBatchPanel() {
  auto manager = SweepResultPanel::Instance();
  return manager && manager->rootCanvas ? manager.get() : nullptr;
}

void SweepLevelRes(const Protocol::SweepLevelRes& answer) {
  if (Refusal refusal{answer}) {
    // Both kinds of sweep screen may be open, so each open one is allowed to sweep again without
    // working out which of them asked.
    if (SweepNewMgr* screen = OpenSweepScreen()) screen->isCanSweep = true;
    if (SweepResultPanel* batch = OpenBatchPanel()) batch->AllowSweep();
    return refusal.HintWithCode(LanguageText("ScriptText020"));
  }
  // Levels without a table row are left out of the stamina statistics, but their rewards are still
  // credited.
  if (LevelRow(answer.levelId)) DataAnalysisHelper::StaminaUseEvent(answer.levelId, true);
  if (answer.levelBattleInfo) Player().UpdateLevelBattleInfo(answer.levelBattleInfo);
  Gains gains;
  // All rounds go into one Gains: for three sweeps, three awards are added and applied once
  // together with the item spent. The sweep screens get the separate awards instead, so they can
  // show them round by round.
  for (const auto& award : answer.awards) gains.Add(award);
  gains.Add(answer.costItem).Apply();

  // The screen that asked; the other one may lie beneath it.
  if (SweepResultPanel* batch = OpenBatchPanel(); batch && batch->m_uiCurSweepLvId == answer.levelId)
    batch->ShowSweepRewardPanel(answer.levelId, answer.sweepCount, answer.awards);
  else if (SweepNewMgr* screen = OpenSweepScreen(); screen && screen->m_uiLevelID == answer.levelId)
    screen->ShowSweepRewardPanel(answer.levelId, answer.sweepCount, answer.awards);
  else
    ShowReceived(gains);
  // Reached whichever way the rewards were shown, since the tower and the ranking depend on the
  // sweep and not on the screen.
  if (TowerMgr* tower = OpenTower()) tower->GoOn();
  ScoreMgr::RefreshScreen();  // the ranking has to be asked for
}

void ResetLevelDailyCountRes(const Protocol::ResetLevelDailyCountRes& answer) {
  if (Refusal refusal{answer}) return refusal.HintWithCode(LanguageText("ScriptText021"));
  // The level's record and the diamonds are updated before the sweep screen is set up again, as
  // that call is handed neither.
  if (answer.levelBattleInfo) Player().UpdateLevelBattleInfo(answer.levelBattleInfo);
  Gains().PayDiamond(answer.diamond).Apply();

  if (SweepNewMgr* screen = OpenSweepScreen()) screen->InitSweepExpectPanel();
}

void OnClipDollRes(const Protocol::GrabPieceRes& answer) {
  // Looked up once for both outcomes. The machine may be gone by now, and then the pieces are
  // still credited and the result still reported.
  const Live<DollMgr> machine = DollMgr::Instance();
  if (Refusal refusal{answer}) {
    DataAnalysisHelper::FailFragment();
    if (machine) machine->OnRefused();
    return refusal.HintWithCode(LanguageText("ClawMachineError"));
  }
  Gains().Add(answer.addItem).Add(answer.subCoin).Apply();
  if (machine) machine->OnClipDollRes(answer.addItem);
  DataAnalysisHelper::FinishFragment();
  DataAnalysisHelper::FragmentTypeEvent(answer.itemId);
}

// The one path for a new event stamina total, used by the notification and by the purchase. It
// writes the account's copy and the event model first and announces the amount last, so a listener
// that reads either of them finds the new total.
void SetEventStamina(int32_t stamina, int64_t time) {
  Player().curMultipleTeamStamina = stamina;
  TeamEvent().UpdateMultipleTeamPVEInfoStamina(stamina, time);
  AccountChanged().amount(CommonCurrencyType::Item, 0, stamina);
}

void MultipleStaminaNtf(const Protocol::MultipleStaminaNtf& notice) {
  SetEventStamina(notice.cur_stamina, notice.stamina_time);
}

void BuyMultipleTeamStamina(const Protocol::BuyMultipleTeamStaminaRes& answer) {
  if (Refusal refusal{answer}) return refusal.Hint("buy_multiple_team_stamina_res.error_no.{0}");
  const auto record = TeamEvent().GetMultipleTeamPVEInfo();
  const auto event = TeamEvent().GetCurrentTeamInfo();
  // The price depends on how many purchases came before this one, so it is looked up before the
  // stored count is overwritten. With a stored count of 2 and an answer of 3, GetLimit(2) gives
  // the row and 3 is stored afterwards. Without a record the count is taken as 0.
  const auto price = Event02Level_StaticDataSingleton::Instance()->GetLimit(record ? record->buy_stamina_count : 0);
  if (record) record->buy_stamina_count = answer.buy_count;
  Gains().PayDiamond(answer.cost_diamond).Apply();
  // No new time is taken from the answer, so the stored one is passed along unchanged, or 0 when
  // there is no record.
  SetEventStamina(answer.cur_stamina, record ? record->stamina_time : 0);
  if (answer.cur_stamina > 0) {
    // The answer tells the new total and not the amount bought, so the list takes the amount from
    // the price row. It is a preview that isn't applied, because the total has already been set
    // above.
    if (event && price) ShowReceived(Gains().Preview(event->StaminaID, price->num));
    PowerPanel::Instance()->UpdateCurrentPanel();
  }
  DebugOutput::Log(Format("buyCount :{0} curStamina :{1} costdiamond :{2}", answer.buy_count, answer.cur_stamina,
                          answer.cost_diamond));
}

void UpdateMultipleTeamInfoNtf(const Protocol::UpdateMultipleTeamInfoNtf& notice) {
  TeamEvent().UpdateMultipleTeamPVEInfo(notice.info);
}

void ResetMultipleTeamLevel(const Protocol::ResetMultipleTeamLevelRes& answer) {
  if (Refusal refusal{answer}) return refusal.Hint("reset_multiple_team_level_res.error_no.{0}");
  MultipleTeamCtrl::Instance()->ResetSuccess();
}

void EditMultipleTeamTeam(const Protocol::EditMultipleTeamTeamRes& answer) {
  // The search runs down from the chosen index to a slot that holds a team. With index 4 and teams
  // in slots 0 to 2 it passes 4 and 3 and stops at 2. Slot 0 is accepted without a test, so the
  // loop ends even when there are no teams.
  const MultipleTeamModel& event = TeamEvent();
  // A new team takes the first free slot, whichever was chosen.
  int32_t slot = event.m_CurrentTeamIndex;
  while (slot > 0 && !event.GetCurrentDBTeamInfo(slot)) --slot;
  if (Refusal refusal{answer})
    refusal.Hint("edit_multiple_team_team_res.error_no.{0}");
  else
    MultipleTeamCtrl::Instance()->TeamToggleItemonValueChanged(event.m_CurrentChater, slot);
  // Runs after a refusal too, so that the screen shows the stored team again and not the rejected
  // edit.
  UI_TeamSelectMgr::Instance()->ShowTeam();
}

// The two notifications keep the wait: they aren't answers to a request, and the player may still
// be waiting for one.
const RouteTable<"PveAnswers"> kRoutes = {
    ROUTE(PID_SWEEP_LEVEL_RES, Lobby, EndsWait, SweepLevelRes),
    ROUTE(PID_RESET_LEVEL_DAILY_COUNT_RES, Lobby, EndsWait, ResetLevelDailyCountRes),
    ROUTE(PID_GRAB_PIECE_RES, Lobby, EndsWait, OnClipDollRes),
    ROUTE(PID_UP_MULTIPLE_STAMINA_NTF, Lobby, KeepsWait, MultipleStaminaNtf),
    ROUTE(PID_BUY_MULTIPLE_STAMINA_RES, Lobby, EndsWait, BuyMultipleTeamStamina),
    ROUTE(PID_UP_MULTIPLE_TEAM_INFO_NTF, Lobby, KeepsWait, UpdateMultipleTeamInfoNtf),
    ROUTE(PID_RESET_MULTIPLE_TEAM_LEVEL_RES, Lobby, EndsWait, ResetMultipleTeamLevel),
    ROUTE(PID_EDIT_MULTIPLE_TEAM_TEAM_RES, Lobby, EndsWait, EditMultipleTeamTeam),
};

}  // namespace PveAnswers
