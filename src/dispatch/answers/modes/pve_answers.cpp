// Sweeps, the claw machine and the multiple-team event.
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"

namespace PveAnswers {

const RouteTable<"PveAnswers"> kRoutes = {
    ROUTE(PID_SWEEP_LEVEL_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_RESET_LEVEL_DAILY_COUNT_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_GRAB_PIECE_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_UP_MULTIPLE_STAMINA_NTF, Lobby, KeepsWait, NotBuiltYet),
    ROUTE(PID_BUY_MULTIPLE_STAMINA_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_UP_MULTIPLE_TEAM_INFO_NTF, Lobby, KeepsWait, NotBuiltYet),
    ROUTE(PID_RESET_MULTIPLE_TEAM_LEVEL_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_EDIT_MULTIPLE_TEAM_TEAM_RES, Lobby, EndsWait, NotBuiltYet),
};

}  // namespace PveAnswers
