// Skins, drawings and equipment of heroes.
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"

namespace HeroAppearanceAnswers {

const RouteTable<"HeroAppearanceAnswers"> kRoutes = {
    ROUTE(PID_CHANGE_HERO_SKIN_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_HERO_SKIN_UNLOCK_NTF, Lobby, KeepsWait, NotBuiltYet),
    ROUTE(PID_CHANGE_DRAWING_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_EQUIP_EQUIPMENT_RES, Lobby, EndsWait, NotBuiltYet),
};

}  // namespace HeroAppearanceAnswers
