// Packets that wait their turn in the lobby, where nothing takes them.
#include "dispatch/routes.h"
#include "foundation/debug_output.h"

namespace UnhandledAnswers {

// Takes the packet's id instead of its message, so one function serves every row and the log can
// still name the packet.
void Unhandled(Protocol::PacketId id) { DebugOutput::LogError("OnLobbyMessage Error " + std::string(NameOf(id))); }

// Without a route, Enqueue would drop these on arrival with a warning. KeepsWait leaves blocked
// input as it is.
const RouteTable<"UnhandledAnswers"> kRoutes = {
    ROUTE(PID_COMPOSE_ITEM_RES, Lobby, KeepsWait, Unhandled),
    ROUTE(PID_SPEEDUP_TIMER_RES, Lobby, KeepsWait, Unhandled),
    ROUTE(PID_OPEN_TREASURE_RES, Lobby, KeepsWait, Unhandled),
    ROUTE(PID_GET_TREASURE_RESULT_RES, Lobby, KeepsWait, Unhandled),
    ROUTE(PID_GET_PLACE_UPGRADE_RESULT_RES, Lobby, KeepsWait, Unhandled),
    ROUTE(PID_REPORT_PLAYER_RES, Lobby, KeepsWait, Unhandled),
    ROUTE(PID_NEW_MAIN_TASK_NTF, Lobby, KeepsWait, Unhandled),
};

}  // namespace UnhandledAnswers
