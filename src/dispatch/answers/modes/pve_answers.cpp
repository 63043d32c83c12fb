// Sweeps, the claw machine and the multiple-team event.
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"
#include "features/feature.h"
#include "features/team_select/team_select_mgr.h"
#include "net/protocol/deck.h"

namespace PveAnswers {

void EditMultipleTeamTeam(const Protocol::EditMultipleTeamTeamRes& answer) {
  if (Refusal refusal{answer}) {
    refusal.Hint("edit_multiple_team_team_res.error_no.{0}");
  } else {
    Feature model("MultipleTeamModel");
    Feature("MultipleTeamCtrl")
        .Call("TeamToggleItemonValueChanged", model.Get("m_CurrentChater"), model.Get("m_CurrentTeamIndex"));
  }
  UI_TeamSelectMgr::Instance()->ShowTeam();
}

const RouteTable<"PveAnswers"> kRoutes = {
    ROUTE(PID_SWEEP_LEVEL_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_RESET_LEVEL_DAILY_COUNT_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_GRAB_PIECE_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_UP_MULTIPLE_STAMINA_NTF, Lobby, KeepsWait, NotBuiltYet),
    ROUTE(PID_BUY_MULTIPLE_STAMINA_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_UP_MULTIPLE_TEAM_INFO_NTF, Lobby, KeepsWait, NotBuiltYet),
    ROUTE(PID_RESET_MULTIPLE_TEAM_LEVEL_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_EDIT_MULTIPLE_TEAM_TEAM_RES, Lobby, EndsWait, EditMultipleTeamTeam),
};

}  // namespace PveAnswers
