// Tasks and achievements.
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"

namespace TaskAnswers {

const RouteTable<"TaskAnswers"> kRoutes = {
    ROUTE(PID_DAILY_TASK_INFO_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_COMPLETE_TASK_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_ACTIVE_AWARD_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_ACHIEVEMENT_AWARD_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_SEVEN_DAY_TASK_AWARD_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_SEVEN_DAY_TASK_OVER_AWARD_RES, Lobby, EndsWait, NotBuiltYet),
};

}  // namespace TaskAnswers
