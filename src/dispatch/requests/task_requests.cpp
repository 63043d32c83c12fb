#include "dispatch/requests/task_requests.h"

#include "dispatch/message_send.h"
#include "net/protocol/task.h"

void TaskRequests::AchiGetReq(uint32_t achiId, bool isActivity) {
  auto request = New<Protocol::AchievementAwardReq>();
  request->achievementId = achiId;
  request->is_activity = isActivity;
  MessageSend::SendAndWait(Protocol::PID_ACHIEVEMENT_AWARD_REQ, request);
}

MEMBERS(TaskRequests, void, AchiGetReq)
