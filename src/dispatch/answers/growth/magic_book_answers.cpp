// Magic books and their pages.
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"

namespace MagicBookAnswers {

const RouteTable<"MagicBookAnswers"> kRoutes = {
    ROUTE(PID_LOCK_UNLOCK_MAGIC_BOOK_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_EQUIP_MAGIC_BOOK_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_INSERT_BOOKPAGE_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_MAGIC_BOOK_PAGE_UP_LV_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_DECOMPOSE_MAGIC_BOOK_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_DECOMPOSE_MAGIC_ITEM_RES, Lobby, EndsWait, NotBuiltYet),
};

}  // namespace MagicBookAnswers
