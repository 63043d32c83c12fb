/*
 * Requests the score event's data and passes the answers to its screen. Show raises the screen if
 * it can and asks for the leaderboard; OnGetRankInfo opens the screen if needed and fills it.
 * Later answers and refreshes work on the same screen.
 */
#include "features/events/score_mgr.h"

#include "account/account_data.h"
#include "dispatch/requests/event_requests.h"
#include "features/events/score_canvas.h"
#include "net/protocol/mode.h"
#include "ui/hint_mgr.h"

void ScoreMgr::Awake() { SetInstance(this, false); }

void ScoreMgr::Show() {
  _canvas.Raise();
  SendGetRankInfo(Player().RoleInfo->roleId);
}

void ScoreMgr::SendGetRankInfo(uint64_t roleid) { EventRequests::SendGetBoardReq(roleid); }
void ScoreMgr::SendGetAwardReq(uint32_t awardid) { EventRequests::SendGetAwardReq(awardid); }
void ScoreMgr::Destroy() { _canvas.Close(); }

void ScoreMgr::OnGetRankInfo(const List<Ref<Protocol::RankPlayerInfo>>& players) {
  // Only a closed screen needs the event to be running: an open one still takes an answer that
  // arrives late.
  if (!_canvas && !PointEventInfoStaticDataSingleton::Instance()->GetEffectActivityData())
    return ShowHint("PointEventOverTime");
  if (!_canvas && !_canvas.Open(object())) return;
  _canvas->SetRankInfo(players);
  if (!_canvas->InitFinish) _canvas->Init();
}

void ScoreMgr::OnGetAwardRes() {
  if (!_canvas) return;
  _canvas->award_panel->SetScoreAward();
  _canvas->SetRedPoint();
}

void ScoreMgr::Redraw() { _canvas->Init(); }

void ScoreMgr::RefreshScreen() {
  // Static, so it can be called with no manager or no open screen; either case does nothing.
  if (IsNull() || !Instance()->_canvas) return;
  Instance()->_canvas->Init();
  Instance()->SendGetRankInfo(Player().RoleInfo->roleId);
}

MEMBERS(ScoreMgr, Component, _canvas, Show, SendGetRankInfo, OnGetRankInfo, SendGetAwardReq, OnGetAwardRes, Destroy)
