// The arena, the brawl and the awards of PvP.
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"

namespace ArenaAnswers {

const RouteTable<"ArenaAnswers"> kRoutes = {
    ROUTE(PID_ENTER_ARENA_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_SELECT_ARENA_HERO_NTF, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_SELECT_ARENA_SCROLL_NTF, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_SELECT_ARENA_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_CANCEL_ARENA_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_EDIT_TEAM_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_PVP_AWARD_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_FIRST_BRAWL_AWARD_RES, Lobby, EndsWait, NotBuiltYet),
};

}  // namespace ArenaAnswers
