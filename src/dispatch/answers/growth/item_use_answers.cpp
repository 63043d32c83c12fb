// Using an item of the bag.
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"

namespace ItemUseAnswers {

const RouteTable<"ItemUseAnswers"> kRoutes = {
    ROUTE(PID_USE_ITEM_RES, Lobby, EndsWait, NotBuiltYet),
};

}  // namespace ItemUseAnswers
