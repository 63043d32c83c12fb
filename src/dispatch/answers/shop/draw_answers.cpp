// Draws of heroes, skins and eggs.
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"

namespace DrawAnswers {

const RouteTable<"DrawAnswers"> kRoutes = {
    ROUTE(PID_GET_LOTTERY_SPECIAL_AWARD_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_HERO_GACHA_RARITY_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_LOTTERYEX_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_LOTTERY_SP_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_LOTTERY_SKIN_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_GASHAPONEX_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_GET_SPECIAL_GACHA_AWARD_RES, Lobby, EndsWait, NotBuiltYet),
};

}  // namespace DrawAnswers
