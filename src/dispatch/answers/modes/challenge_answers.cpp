// Challenge battles against other players' stored teams.
#include "account/account_data.h"
#include "dispatch/routes.h"
#include "features/cards/scroll_mgr.h"
#include "features/feature.h"
#include "features/pvp/hub/pvp_panel_mgr.h"
#include "net/protocol/challenge.h"

namespace ChallengeAnswers {

namespace {

Protocol::ChallengeInfo& Stored() {
  auto& info = Player().RoleInfo->challenge_info;
  if (!info) info = New<Protocol::ChallengeInfo>();
  return *info;
}

}  // namespace

void ChallengeBattleTimeRes(const Protocol::ChallengeBattleOpenTimeRes& answer) {
  if (Refusal refusal{answer}) return refusal.HintWithCode("challenge_battle_open_time_res");
  UI_PVPPanelMgr::Instance()->UpdateChallengeBtnState(answer.starttime, answer.endtime, answer.battleId);
}

void ChallengeBattleEnterRes(const Protocol::ChallengeBattleEnterRes& answer) {
  if (Refusal refusal{answer}) return refusal.HintWithCode("challenge_battle_enter_res");
  Stored().baseinfo = answer.baseinfo;
  if (Feature screen("ChallengeBattleMgr"); screen.Part("rootCanvas")) screen.Call("Init", answer);
}

void ChallengeBattleRecordRes(const Protocol::ChallengeBattleRecordRes& answer) {
  if (Refusal refusal{answer}) return refusal.HintWithCode("challenge_battle_record_res");
  Player().SetChallengeBattleRecord(answer.challengeRecords);
  Feature("ChallengeBattleMgr").Call("UpdateRecordTip");
}

void ChallengeBattleRankRes(const Protocol::ChallengeBattleRankRes& answer) {
  if (Refusal refusal{answer}) return refusal.HintWithCode("challenge_battle_rank_res");
  Feature("ChallengeBattleMgr").Part("rankPanel").Call("Init", answer.challengeRanks);
}

void ChallengeBattleRefreshRes(const Protocol::ChallengeBattleRefreshListRes& answer) {
  if (Refusal refusal{answer}) return refusal.HintWithCode("challenge_battle_refresh_list_res");
  if (auto& base = Stored().baseinfo) base->nextRefreshListTime = answer.nextRefreshListTime;
  if (Feature screen("ChallengeBattleMgr"); screen.Part("rootCanvas")) {
    screen.Call("UpdateRefreshShow");
    screen.Call("UpdatePlayerShow", answer.challengelist);
  }
}

void ChallengeBattleEditTeamRes(const Protocol::ChallengeBattleEditTeamRes& answer) {
  if (Refusal refusal{answer}) return refusal.HintWithCode("challenge_battle_edit_team_res");
  Player().SetChallengeBattleTeam(answer.selectedHeros);
  Feature("ChallengeBattleMgr").Call("UpdateHeroShow");
}

void ChallengeBattleEditScrollRes(const Protocol::ChallengeBattleEditScrollRes& answer) {
  if (Refusal refusal{answer}) return refusal.HintWithCode("challenge_battle_edit_scroll_res");
  Player().SetChallengeBattleScroll(answer.selectedScrolls);
  if (auto editor = UI_ScrollMgr::Instance()) editor->UpdateScrollSetButtons(false);
  Feature("ChallengeBattleMgr").Call("UpdateScrollShow");
}

const RouteTable<"ChallengeAnswers"> kRoutes = {
    ROUTE(PID_CHALLENGE_BATTLE_OPEN_TIME_RES, Lobby, EndsWait, ChallengeBattleTimeRes),
    ROUTE(PID_CHALLENGE_BATTLE_ENTER_RES, Lobby, EndsWait, ChallengeBattleEnterRes),
    ROUTE(PID_CHALLENGE_BATTLE_RECORD_RES, Lobby, EndsWait, ChallengeBattleRecordRes),
    ROUTE(PID_CHALLENGE_BATTLE_RANK_RES, Lobby, EndsWait, ChallengeBattleRankRes),
    ROUTE(PID_CHALLENGE_BATTLE_EDIT_TEAM_RES, Lobby, EndsWait, ChallengeBattleEditTeamRes),
    ROUTE(PID_CHALLENGE_BATTLE_EDIT_SCROLL_RES, Lobby, EndsWait, ChallengeBattleEditScrollRes),
    ROUTE(PID_CHALLENGE_BATTLE_REFRESH_LIST_RES, Lobby, EndsWait, ChallengeBattleRefreshRes),
};

}  // namespace ChallengeAnswers
