// Challenge battles against other players' stored teams.
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"

namespace ChallengeAnswers {

const RouteTable<"ChallengeAnswers"> kRoutes = {
    ROUTE(PID_CHALLENGE_BATTLE_OPEN_TIME_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_CHALLENGE_BATTLE_ENTER_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_CHALLENGE_BATTLE_RECORD_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_CHALLENGE_BATTLE_RANK_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_CHALLENGE_BATTLE_EDIT_TEAM_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_CHALLENGE_BATTLE_EDIT_SCROLL_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_CHALLENGE_BATTLE_REFRESH_LIST_RES, Lobby, EndsWait, NotBuiltYet),
};

}  // namespace ChallengeAnswers
