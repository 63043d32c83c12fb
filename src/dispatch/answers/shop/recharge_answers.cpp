// Bills and receipts for tickets, and what tickets buy.
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"

namespace RechargeAnswers {

const RouteTable<"RechargeAnswers"> kRoutes = {
    ROUTE(PID_RECHARGE_BILL_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_APPLE_RECEIPT_VERIFY_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_BUY_RECHARGE_GOODS_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_RECHARGE_NTF, Lobby, EndsWait, NotBuiltYet),
};

}  // namespace RechargeAnswers
