/*
 * Sends the requests for the task list and for its awards through MessageSend::SendAndWait. The
 * ids and indexes go out exactly as the caller gives them, without a check of their range.
 */
#include "dispatch/requests/task_requests.h"

#include "dispatch/message_send.h"
#include "net/protocol/task.h"

// Has nothing to say but still passes an empty message along with the packet id.
void TaskRequests::DailyTaskInfoReq() {
  MessageSend::SendAndWait(Protocol::PID_DAILY_TASK_INFO_REQ, New<Protocol::DailyTaskInfoReq>());
}

void TaskRequests::CompleteTaskReq(uint32_t taskId) {
  auto request = New<Protocol::CompleteTaskReq>();
  request->taskId = taskId;
  MessageSend::SendAndWait(Protocol::PID_COMPLETE_TASK_REQ, request);
}

// The index isn't shifted here: the first chest is sent as 1.
void TaskRequests::GetActiveAwardReq(uint32_t index) {
  auto request = New<Protocol::ActiveAwardReq>();
  request->index = index;
  MessageSend::SendAndWait(Protocol::PID_ACTIVE_AWARD_REQ, request);
}

void TaskRequests::AchiGetReq(uint32_t achiId, bool isActivity) {
  auto request = New<Protocol::AchievementAwardReq>();
  request->achievementId = achiId;
  request->is_activity = isActivity;
  MessageSend::SendAndWait(Protocol::PID_ACHIEVEMENT_AWARD_REQ, request);
}

// Fills a taskId as CompleteTaskReq does, but under another packet id, so the two can't stand in
// for each other.
void TaskRequests::SevenDayTaskAwardReq(uint32_t id) {
  auto request = New<Protocol::SevenDayTaskAwardReq>();
  request->taskId = id;
  MessageSend::SendAndWait(Protocol::PID_SEVEN_DAY_TASK_AWARD_REQ, request);
}

void TaskRequests::SevenDayTaskOverAwardReq() {
  MessageSend::SendAndWait(Protocol::PID_SEVEN_DAY_TASK_OVER_AWARD_REQ, New<Protocol::SevenDayTaskOverAwardReq>());
}

MEMBERS(TaskRequests, void, DailyTaskInfoReq, CompleteTaskReq, GetActiveAwardReq, AchiGetReq, SevenDayTaskAwardReq,
        SevenDayTaskOverAwardReq)
