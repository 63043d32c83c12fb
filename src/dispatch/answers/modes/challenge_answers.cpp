// Challenge battles against other players' stored teams.
#include "account/account_data.h"
#include "dispatch/routes.h"
#include "features/cards/scroll_mgr.h"
#include "features/pvp/challenge/challenge_battle_mgr.h"
#include "features/pvp/hub/pvp_panel_mgr.h"
#include "net/protocol/challenge.h"

namespace ChallengeAnswers {

namespace {

// Stores what the server says about challenge battles and refreshes the challenge screen from it.
// The handlers share one order: a refusal ends with a hint, then data worth keeping goes into the
// account, then a screen that exists is updated. Stored() gives access to the challenge record
// inside RoleInfo and creates an empty one on first use, so its callers needn't test the record
// itself, though its baseinfo may still be null. The enter answer fills that baseinfo, and the
// refresh answer later changes its time in place.
Protocol::ChallengeInfo& Stored() {
  auto& info = Player().RoleInfo->challenge_info;
  if (!info) info = New<Protocol::ChallengeInfo>();
  return *info;
}

}  // namespace

void ChallengeBattleTimeRes(const Protocol::ChallengeBattleOpenTimeRes& answer) {
  if (Refusal refusal{answer}) return refusal.HintWithCode("challenge_battle_open_time_res");
  // The opening times aren't stored here, so without the hub screen this answer has no effect.
  if (auto hub = UI_PVPPanelMgr::Instance())
    hub->UpdateChallengeBtnState(answer.starttime, answer.endtime, answer.battleId);
}

void ChallengeBattleEnterRes(const Protocol::ChallengeBattleEnterRes& answer) {
  if (Refusal refusal{answer}) return refusal.HintWithCode("challenge_battle_enter_res");
  Stored().baseinfo = answer.baseinfo;
  if (auto screen = ChallengeBattleMgr::Instance()) screen->Init(answer);
}

void ChallengeBattleRecordRes(const Protocol::ChallengeBattleRecordRes& answer) {
  if (Refusal refusal{answer}) return refusal.HintWithCode("challenge_battle_record_res");
  // UpdateRecordTip is handed no records, so they must be in the account before it is called.
  Player().SetChallengeBattleRecord(answer.challengeRecords);
  if (auto screen = ChallengeBattleMgr::Instance()) screen->UpdateRecordTip();
}

void ChallengeBattleRankRes(const Protocol::ChallengeBattleRankRes& answer) {
  if (Refusal refusal{answer}) return refusal.HintWithCode("challenge_battle_rank_res");
  // Rankings go straight to the screen and aren't kept; without a screen they are dropped.
  if (auto screen = ChallengeBattleMgr::Instance()) screen->ShowRanking(answer.challengeRanks);
}

void ChallengeBattleRefreshRes(const Protocol::ChallengeBattleRefreshListRes& answer) {
  if (Refusal refusal{answer}) return refusal.HintWithCode("challenge_battle_refresh_list_res");
  // In a record that Stored() has just created, baseinfo is null. The new time is then skipped
  // instead of being written through a null pointer.
  if (auto& base = Stored().baseinfo) base->nextRefreshListTime = answer.nextRefreshListTime;
  if (auto screen = ChallengeBattleMgr::Instance()) {
    // The refresh display gets no argument, so the time is stored before it; the list of opponents
    // is passed directly and not kept.
    screen->UpdateRefreshShow();
    screen->UpdatePlayerShow(answer.challengelist);
  }
}

void ChallengeBattleEditTeamRes(const Protocol::ChallengeBattleEditTeamRes& answer) {
  if (Refusal refusal{answer}) return refusal.HintWithCode("challenge_battle_edit_team_res");
  Player().SetChallengeBattleTeam(answer.selectedHeros);
  if (auto screen = ChallengeBattleMgr::Instance()) screen->UpdateHeroShow();
}

void ChallengeBattleEditScrollRes(const Protocol::ChallengeBattleEditScrollRes& answer) {
  if (Refusal refusal{answer}) return refusal.HintWithCode("challenge_battle_edit_scroll_res");
  Player().SetChallengeBattleScroll(answer.selectedScrolls);
  // The scroll editor and the challenge screen are separate managers, and either may be missing,
  // so they are tested one by one after the new set is stored.
  if (auto editor = UI_ScrollMgr::Instance()) editor->UpdateScrollSetButtons(false);
  if (auto screen = ChallengeBattleMgr::Instance()) screen->UpdateScrollShow();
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
