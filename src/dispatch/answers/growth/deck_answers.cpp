// Teams, decks, and the crafting of cards.
#include "account/account_data.h"
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"
#include "features/team_select/team_select_mgr.h"
#include "net/protocol/deck.h"

namespace DeckAnswers {

void OperatorTeam(Ref<Protocol::OperateTeamInfoRes> answer) {
  if (Refusal refusal{*answer})
    refusal.Box<Protocol::OperateTeamError>();
  else
    Player().TeamOperate(answer);
  UI_TeamSelectMgr::Instance()->ShowTeam();
}

const RouteTable<"DeckAnswers"> kRoutes = {
    ROUTE(PID_OPERATE_TEAMINFO_RES, Lobby, EndsWait, OperatorTeam),
    ROUTE(PID_OPERATE_SCROLLSET_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_DISENCHANT_SCROLL_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_DISENCHANT_EXTRA_SCROLL_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_COMPOSE_SCROLL_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_TEAM_DETAILINFO_RES, Lobby, EndsWait, NotBuiltYet),
};

}  // namespace DeckAnswers
