// Awards of the activities: stamina gifts, online time, jigsaw.
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"

namespace ActivityRewardAnswers {

const RouteTable<"ActivityRewardAnswers"> kRoutes = {
    ROUTE(PID_STAMINA_AWARD_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_ONLINE_AWARD_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_JIGSAW_INFO_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_JIGSAW_TASK_AWARD_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_JIGSAW_AWARD_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_GET_WEB_AWARD_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_COMMISSION_AWARD_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_COMMISSION_CANCEL_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_COMMISSION_GET_INFO_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_COMMISSION_START_RES, Lobby, EndsWait, NotBuiltYet),
};

}  // namespace ActivityRewardAnswers
