// Awards for returning players and newcomers.
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/refusal.h"
#include "dispatch/routes.h"
#include "features/events/newcomer_activity_mgr.h"
#include "features/feature.h"
#include "net/protocol/activity.h"
#include "ui/items/item_receive_mgr.h"

namespace ReturningPlayerAnswers {

// A refusal shows no message.
void HandleNoviceRewardRes(const Protocol::GetNoviceRewardRes& answer) {
  if (Refusal{answer}) return;
  ShowReceived(Gains().Add(answer.add_items).Apply());
  if (auto goals = NewcomerActivityMgr::Instance()) goals->RefreshCanvas();
  Feature("NewPlayerCostHintMgr").Call("SetHitVisible");
}

const RouteTable<"ReturningPlayerAnswers"> kRoutes = {
    ROUTE(PID_REBACK_SIGN_AWARD_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_REBACK_QUESTIONNAIRE_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_REBACK_AWARD_RES, Lobby, KeepsWait, NotBuiltYet),
    ROUTE(PID_REBACK_COUNT_AWARD_RES, Lobby, KeepsWait, NotBuiltYet),
    ROUTE(PID_GET_NOVICE_REWARD_RES, Lobby, EndsWait, HandleNoviceRewardRes),
};

}  // namespace ReturningPlayerAnswers
