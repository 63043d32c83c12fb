// Teams, decks, and the crafting of cards.
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"

namespace DeckAnswers {

const RouteTable<"DeckAnswers"> kRoutes = {
    ROUTE(PID_OPERATE_TEAMINFO_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_OPERATE_SCROLLSET_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_DISENCHANT_SCROLL_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_DISENCHANT_EXTRA_SCROLL_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_COMPOSE_SCROLL_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_TEAM_DETAILINFO_RES, Lobby, EndsWait, NotBuiltYet),
};

}  // namespace DeckAnswers
