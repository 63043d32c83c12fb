// The start of a battle.
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"

namespace BattleAnswers {

const RouteTable<"BattleAnswers"> kRoutes = {
    ROUTE(PID_BATTLESTART_NTF, Lobby, KeepsWait, NotBuiltYet),
};

}  // namespace BattleAnswers
