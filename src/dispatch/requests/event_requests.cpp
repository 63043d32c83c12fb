/*
 * Sends the requests of the events and their rewards. Those that start from a row of the month
 * event table meet in OperateEventTask, where one message serves claiming, exchanging and
 * reminding, and the operation tells them apart. The others fill a message of their own from an
 * id. All but the rank request wait for their answer.
 */
#include "dispatch/requests/event_requests.h"

#include "account/account_data.h"
#include "dispatch/message_send.h"
#include "foundation/debug_output.h"
#include "net/protocol/activity.h"
#include "net/protocol/task.h"
#include "tables/month_events.h"

namespace {

// The server finds the task by two values together, the row's sheet and its task id. `reminds`
// matters to Remind; the reward operations pass false.
void OperateEventTask(const MonthMultiDetailCfg& entry, EventTaskOperation operation, bool reminds) {
  auto request = New<Protocol::OperateEventTaskReq>();
  request->eventId = entry.m_BelongSheet;
  request->taskId = entry.m_BelongTaskID;
  request->type = uint32_t(operation);
  request->isNotify = reminds;
  MessageSend::SendAndWait(Protocol::PID_OPERATE_EVENT_TASK_REQ, request);
}

}  // namespace

// An Achieve row is claimed (type 1) and a row of any other type is exchanged (type 2), so a new
// row type goes out as an exchange unless it gets a case here. The row must exist, since it's read
// without a check.
void EventRequests::ReqGetReward(RowRef<MonthMultiDetailCfg> cfg) {
  DebugOutput::Log("发送领取消息");
  const bool is_goal = cfg->m_Type == MonthMultDetailTypeEnum::Achieve;
  OperateEventTask(*cfg, is_goal ? EventTaskOperation::Claim : EventTaskOperation::Exchange, false);
}

void EventRequests::ReqRemindMsg(RowRef<MonthMultiDetailCfg> cfg, bool isNotify) {
  DebugOutput::Log("发送红点消息");
  OperateEventTask(*cfg, EventTaskOperation::Remind, isNotify);
}

void EventRequests::SendGetAward(int32_t id) {
  auto request = New<Protocol::GetNoviceRewardReq>();
  request->index = id;
  MessageSend::SendAndWait(Protocol::PID_GET_NOVICE_REWARD_REQ, request);
}

// Asks on behalf of the logged-in player, so RoleInfo must be filled before this is called.
void EventRequests::ReqActivityRank() {
  auto request = New<Protocol::ActivityRankInfoReq>();
  request->roleId = Player().RoleInfo->roleId;
  MessageSend::Send(Protocol::PID_ACTIVITY_RANK_INFO_REQ, request);
}

void EventRequests::QuestionAwardReq(uint32_t setId) {
  auto request = New<Protocol::QuestionAwardReq>();
  request->questionSetId = setId;
  MessageSend::SendAndWait(Protocol::PID_QUESTION_AWARD_REQ, request);
}

void EventRequests::SendGetAwardReq(uint32_t awardid) {
  auto request = New<Protocol::ScoreActAwardReq>();
  request->scoreAwardId = awardid;
  MessageSend::SendAndWait(Protocol::PID_SCORE_ACT_AWARD_REQ, request);
}

void EventRequests::SendGetBoardReq(uint64_t roleid) {
  auto request = New<Protocol::ScoreActLeaderboardReq>();
  request->roleId = roleid;
  MessageSend::SendAndWait(Protocol::PID_SCORE_ACT_LEADERBOARD_REQ, request);
}

MEMBERS(EventRequests, void, ReqGetReward, ReqRemindMsg, SendGetAward, ReqActivityRank, QuestionAwardReq,
        SendGetAwardReq, SendGetBoardReq)
