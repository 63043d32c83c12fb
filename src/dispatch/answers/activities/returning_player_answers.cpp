// Awards for returning players and newcomers.
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"

namespace ReturningPlayerAnswers {

const RouteTable<"ReturningPlayerAnswers"> kRoutes = {
    ROUTE(PID_REBACK_SIGN_AWARD_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_REBACK_QUESTIONNAIRE_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_REBACK_AWARD_RES, Lobby, KeepsWait, NotBuiltYet),
    ROUTE(PID_REBACK_COUNT_AWARD_RES, Lobby, KeepsWait, NotBuiltYet),
    ROUTE(PID_GET_NOVICE_REWARD_RES, Lobby, EndsWait, NotBuiltYet),
};

}  // namespace ReturningPlayerAnswers
