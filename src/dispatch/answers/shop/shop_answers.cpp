// Purchases of goods, and the lists of the exchange shops.
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"

namespace ShopAnswers {

const RouteTable<"ShopAnswers"> kRoutes = {
    ROUTE(PID_BUG_GOODS_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_ENTER_SHOP_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_REFRESH_GOODS_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_BUY_RANK_GOODS_RES, Lobby, EndsWait, NotBuiltYet),
};

}  // namespace ShopAnswers
