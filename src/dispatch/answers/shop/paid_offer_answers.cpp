// Awards that recharging unlocks: first recharge, VIP gifts, month cards and funds.
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"

namespace PaidOfferAnswers {

const RouteTable<"PaidOfferAnswers"> kRoutes = {
    ROUTE(PID_FIRST_CHARGE_AWARD_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_BUY_VIP_BOX_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_MONTH_CARD_AWARD_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_TOTAL_RECHARGE_AWARD_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_TIME_RECHARGE_AWARD_RES, Lobby, EndsWait, NotBuiltYet),
};

}  // namespace PaidOfferAnswers
