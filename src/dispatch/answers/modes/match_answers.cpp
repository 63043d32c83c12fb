// Joining a match, and matches between friends.
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"

namespace MatchAnswers {

const RouteTable<"MatchAnswers"> kRoutes = {
    ROUTE(PID_JOIN_MATCH_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_CANCEL_MATCH_RES, Lobby, KeepsWait, NotBuiltYet),
    ROUTE(PID_ROBOT_EVENT_RES, Lobby, KeepsWait, NotBuiltYet),
    ROUTE(PID_INVITE_MATCH_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_MATCH_INVITATION_NTF, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_FRIENDMATCH_FEEDBACK_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_FRIENDMATCH_START_NTF, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_FRIENDMATCH_CANCEL_NTF, Social, EndsWait, NotBuiltYet),
};

}  // namespace MatchAnswers
