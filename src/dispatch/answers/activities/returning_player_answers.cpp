// Awards for returning players and newcomers.
#include "dispatch/refusal.h"
#include "dispatch/routes.h"
#include "engine/format.h"
#include "features/activities/hints/event_hints.h"
#include "features/activities/returning/reback_activity_mgr.h"
#include "features/activities/returning/reback_mgr.h"
#include "foundation/debug_output.h"
#include "net/protocol/activity.h"
#include "ui/items/item_receive_mgr.h"

namespace ReturningPlayerAnswers {

// These two show no message for a refusal.
void RebackLoginAwardHandle(const Protocol::RebackSignAwardRes& answer) {
  // Leaves before anything is booked, so a refused sign-in award changes neither account nor hint.
  if (Refusal{answer}) return;
  ShowReceived(
      Gains().Add(answer.add_items).Diamond(answer.add_diamond).Gold(answer.add_gold).Dust(answer.add_dust).Apply());
  // Follows Apply, so the hint is checked against an account that already has the award.
  if (auto programme = RebackMgr::Instance()) programme->CheckHint();
}

void RebackQuestionnaireAwardHandle(const Protocol::RebackQuestionnaireRes& answer) {
  if (Refusal{answer}) return;
  // Items are the only award here, and no screen or hint is touched afterwards.
  ShowReceived(Gains().Add(answer.add_items).Apply());
}

void RebackAwardRes(const Protocol::RebackAwardRes& answer) {
  if (Refusal refusal{answer}) return refusal.Log("RebackAwardRes error:");
  ShowReceived(Gains().Add(answer.awardItems).Add(answer.currencyItem).Apply());
  // Static, so the award is marked as completed even when the recall screen is closed. It comes
  // before the panel is shown, which then finds the mark already set.
  RebackActivityMgr::SetInactivityPlayerAwardCompleted(answer.regressCode);
  if (auto recall = RebackActivityMgr::Instance()) recall->ShowInActivityPlayerPanel();
}

void RebackCountAwardRes(const Protocol::RebackCountAwardRes& answer) {
  // Logged ahead of the refusal test, so the index appears for refused requests as well.
  DebugOutput::Log(Format("RebackCountAwardRes index:{0}", uint32_t(answer.index)));
  if (Refusal refusal{answer}) return refusal.Log("RebackCountAwardRes error:");
  ShowReceived(Gains().Add(answer.awardItems).Add(answer.currencyItem).Apply());
  // The open panel is only updated, after the gains are in the account.
  if (auto recall = RebackActivityMgr::Instance()) recall->UpdateActivityPlayerPanel();
}

// A refusal shows no message.
void HandleNoviceRewardRes(const Protocol::GetNoviceRewardRes& answer) {
  if (Refusal{answer}) return;
  ShowReceived(Gains().Add(answer.add_items).Apply());
  // Set again once the award is booked, whether or not a window of the event is open.
  NewPlayerCostHintMgr::Instance()->SetHitVisible();
}

// The two recall awards keep the wait, while the sign-in, questionnaire and novice answers end it.
const RouteTable<"ReturningPlayerAnswers"> kRoutes = {
    ROUTE(PID_REBACK_SIGN_AWARD_RES, Lobby, EndsWait, RebackLoginAwardHandle),
    ROUTE(PID_REBACK_QUESTIONNAIRE_RES, Lobby, EndsWait, RebackQuestionnaireAwardHandle),
    ROUTE(PID_REBACK_AWARD_RES, Lobby, KeepsWait, RebackAwardRes),
    ROUTE(PID_REBACK_COUNT_AWARD_RES, Lobby, KeepsWait, RebackCountAwardRes),
    ROUTE(PID_GET_NOVICE_REWARD_RES, Lobby, EndsWait, HandleNoviceRewardRes),
};

}  // namespace ReturningPlayerAnswers
