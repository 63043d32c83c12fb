// The garden, its identify room and the smithy.
#include "account/account_data.h"
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"
#include "features/feature.h"
#include "net/protocol/garden.h"

namespace GardenAnswers {

void OnGardenInfoRes(const Protocol::MillInfoRes& answer) {
  if (Refusal{answer}) return;
  Player().gardenInfo = answer.info;
  Feature("GardenMgr").Call("OnGardenInfoRes");
}

void OnSmithInfoRes(const Protocol::EquipComposeInfoRes& answer) { Player().equipItem = answer.item; }

const RouteTable<"GardenAnswers"> kRoutes = {
    ROUTE(PID_MILL_INFO_RES, Lobby, EndsWait, OnGardenInfoRes),
    ROUTE(PID_EQUIP_COMPOSE_INFO_RES, Lobby, EndsWait, OnSmithInfoRes),
    ROUTE(PID_MILL_OPEN_SLOT_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_MILL_UPGRADE_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_MILL_REFRESH_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_MILL_START_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_MILL_CANCEL_RES, Lobby, KeepsWait, NotBuiltYet),
    ROUTE(PID_MILL_AWARD_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_EQUIP_COMPOSE_START_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_EQUIP_COMPOSE_COMPLETE_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_SPEED_UP_MILL_HOLE_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_SPEED_UP_EQUIP_COMPOSE_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_IDENTIFY_ITEM_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_IDENTIFY_AWARD_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_SPEEDUP_IDENTIFY_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_BUY_IDENTIFY_SLOT_RES, Lobby, EndsWait, NotBuiltYet),
};

}  // namespace GardenAnswers
