// The seasonal event, the quiz and the score event.
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"

namespace SeasonalEventAnswers {

const RouteTable<"SeasonalEventAnswers"> kRoutes = {
    ROUTE(PID_ACTIVITY_INFO_NTF, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_ACTIVITY_RANK_INFO_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_QUESTION_AWARD_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_SCORE_ACT_AWARD_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_SCORE_ACT_LEADERBOARD_RES, Lobby, EndsWait, NotBuiltYet),
};

}  // namespace SeasonalEventAnswers
