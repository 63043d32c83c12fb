// Challenge battles against other players' stored teams.
#include "account/account_data.h"
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"
#include "features/feature.h"
#include "net/protocol/challenge.h"

namespace ChallengeAnswers {

void ChallengeBattleEditTeamRes(const Protocol::ChallengeBattleEditTeamRes& answer) {
  if (Refusal refusal{answer}) return refusal.HintWithCode("challenge_battle_edit_team_res");
  Player().SetChallengeBattleTeam(answer.selectedHeros);
  Feature("ChallengeBattleMgr").Call("UpdateHeroShow");
}

void ChallengeBattleEditScrollRes(const Protocol::ChallengeBattleEditScrollRes& answer) {
  if (Refusal refusal{answer}) return refusal.HintWithCode("challenge_battle_edit_scroll_res");
  Player().SetChallengeBattleScroll(answer.selectedScrolls);
  Feature("ChallengeBattleMgr").Call("UpdateScrollShow");
}

const RouteTable<"ChallengeAnswers"> kRoutes = {
    ROUTE(PID_CHALLENGE_BATTLE_OPEN_TIME_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_CHALLENGE_BATTLE_ENTER_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_CHALLENGE_BATTLE_RECORD_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_CHALLENGE_BATTLE_RANK_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_CHALLENGE_BATTLE_EDIT_TEAM_RES, Lobby, EndsWait, ChallengeBattleEditTeamRes),
    ROUTE(PID_CHALLENGE_BATTLE_EDIT_SCROLL_RES, Lobby, EndsWait, ChallengeBattleEditScrollRes),
    ROUTE(PID_CHALLENGE_BATTLE_REFRESH_LIST_RES, Lobby, EndsWait, NotBuiltYet),
};

}  // namespace ChallengeAnswers
