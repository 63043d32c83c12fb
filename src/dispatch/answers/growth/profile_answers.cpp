// Pets, talents, titles and the player's icon.
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"

namespace ProfileAnswers {

const RouteTable<"ProfileAnswers"> kRoutes = {
    ROUTE(PID_CHANGE_ICON_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_OPERATE_DEFAULT_PET_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_UPGRADE_PET_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_UPGRADE_ACTOR_TALENT_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_UPDATE_TITLE_NTF, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_WEAR_TITLE_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_PURITF_TITLE_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_SAVE_PURITF_RES, Lobby, EndsWait, NotBuiltYet),
};

}  // namespace ProfileAnswers
