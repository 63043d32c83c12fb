// Tasks and achievements.
#include "account/account_data.h"
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/refusal.h"
#include "dispatch/routes.h"
#include "features/pve/chests.h"
#include "features/tasks/achievement_helper.h"
#include "net/protocol/task.h"
#include "ui/items/item_receive_mgr.h"

namespace TaskAnswers {

// One answer serves every screen that offers an achievement's reward.
void AchiRes(const Protocol::AchievementAwardRes& answer) {
  if (Refusal refusal{answer}) return refusal.Box<Protocol::AchievementAwardError>();
  if (answer.is_activity)
    AchievementHelper::SetActivityComplete(Player().ActivityInfo, answer.achievementId);
  else
    AchievementHelper::SetComplete(Player().AchiInfo, answer.achievementId);
  Gains().Add(answer.addScrolls).Apply();
  ShowReceived(
      Gains().Gold(answer.addGold).Diamond(answer.addDiamond).Dust(answer.addDust).Add(answer.opItems).Apply());
  RedrawChests();
}

const RouteTable<"TaskAnswers"> kRoutes = {
    ROUTE(PID_DAILY_TASK_INFO_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_COMPLETE_TASK_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_ACTIVE_AWARD_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_ACHIEVEMENT_AWARD_RES, Lobby, EndsWait, AchiRes),
    ROUTE(PID_SEVEN_DAY_TASK_AWARD_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_SEVEN_DAY_TASK_OVER_AWARD_RES, Lobby, EndsWait, NotBuiltYet),
};

}  // namespace TaskAnswers
