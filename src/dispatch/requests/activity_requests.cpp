/*
 * Turns each claim or query of the activities into its protocol message and hands it to
 * MessageSend. The methods keep no state and return nothing, so a caller learns the outcome only
 * from the answer. Most go through SendAndWait; the jigsaw query and the share use plain Send.
 * Requests without parameters send the packet id alone.
 */
#include "dispatch/requests/activity_requests.h"

#include "dispatch/message_send.h"
#include "net/protocol/activity.h"
#include "net/protocol/common.h"
#include "net/protocol/garden.h"
#include "net/protocol/recharge.h"

// `isSign` travels as useDiamond, so a caller must pass true only where the player has agreed to
// pay.
void ActivityRequests::GetStaminaReq(uint32_t id, bool isSign) {
  auto request = New<Protocol::StaminaAwardReq>();
  request->id = id;
  request->useDiamond = isSign;
  MessageSend::SendAndWait(Protocol::PID_STAMINA_AWARD_REQ, request);
}

void ActivityRequests::GetOnlineBonus(uint32_t id) {
  auto request = New<Protocol::OnlineAwardReq>();
  request->id = id;
  MessageSend::SendAndWait(Protocol::PID_ONLINE_AWARD_REQ, request);
}

// The index goes out as given. A caller that counts its rows from 0 has to add 1: the third row is
// 3.
void ActivityRequests::LevelFundAwardReq(uint32_t index) {
  auto request = New<Protocol::LevelFundAwardReq>();
  request->index = index;
  MessageSend::SendAndWait(Protocol::PID_LEVEL_FUND_AWARD_REQ, request);
}

void ActivityRequests::GrowFundAwardReq(uint32_t index) {
  auto request = New<Protocol::GrowFundAwardReq>();
  request->index = index;
  MessageSend::SendAndWait(Protocol::PID_GROW_FUND_AWARD_REQ, request);
}

// One of the kQuestions of OpenRequests: if its answer is lost with the line, it may be asked
// again rather than refused.
void ActivityRequests::JigsawInfoReq() { MessageSend::Send(Protocol::PID_JIGSAW_INFO_REQ); }

// Unlike the query above this claims something, so OpenRequests doesn't repeat it after a lost
// line.
void ActivityRequests::JigswaTaskAwardReq(uint32_t taskId) {
  auto request = New<Protocol::JigsawTaskAwardReq>();
  request->taskId = taskId;
  MessageSend::SendAndWait(Protocol::PID_JIGSAW_TASK_AWARD_REQ, request);
}

// The type is passed on unchecked; the server has to judge any value besides the two named in the
// header.
void ActivityRequests::JigswaAwardReq(uint32_t type) {
  auto request = New<Protocol::JigsawAwardReq>();
  request->type = type;
  MessageSend::SendAndWait(Protocol::PID_JIGSAW_AWARD_REQ, request);
}

void ActivityRequests::SendWebAwardReq(int32_t index) {
  auto request = New<Protocol::GetWebAwardReq>();
  request->index = index;
  MessageSend::SendAndWait(Protocol::PID_GET_WEB_AWARD_REQ, request);
}

void ActivityRequests::WxShareReq() { MessageSend::Send(Protocol::PID_SHARE_SUCCESS_REQ); }
void ActivityRequests::CommissionGetInfoReq() { MessageSend::SendAndWait(Protocol::PID_COMMISSION_GET_INFO_REQ); }

// Only the ids of the heroes are sent, in the order of the list. Each entry is dereferenced, so
// the list must hold no null; an empty list sends no ids.
void ActivityRequests::CommissionStartReq(uint32_t commissionId, List<Ref<Protocol::DBHeroInfo>> heros) {
  auto request = New<Protocol::CommissionStartReq>();
  request->commissionId = commissionId;
  for (const auto& hero : heros) request->heroIds.push_back(hero->heroId);
  MessageSend::SendAndWait(Protocol::PID_COMMISSION_START_REQ, request);
}

// The commission id alone tells the server what to cancel. The list stays unnamed because nothing
// of it is sent.
void ActivityRequests::CommissionCancelReq(uint32_t commissionId, List<Ref<Protocol::DBHeroInfo>>) {
  auto request = New<Protocol::CommissionCancelReq>();
  request->commissionId = commissionId;
  MessageSend::SendAndWait(Protocol::PID_COMMISSION_CANCEL_REQ, request);
}

void ActivityRequests::CommissionAwardReq(uint32_t commissionId) {
  auto request = New<Protocol::CommissionAwardReq>();
  request->commissionId = commissionId;
  MessageSend::SendAndWait(Protocol::PID_COMMISSION_AWARD_REQ, request);
}

// Lists the methods by name, so one that is renamed, added or removed has to be changed here as
// well.
MEMBERS(ActivityRequests, void, GetStaminaReq, GetOnlineBonus, LevelFundAwardReq, GrowFundAwardReq, JigsawInfoReq,
        JigswaTaskAwardReq, JigswaAwardReq, SendWebAwardReq, WxShareReq, CommissionGetInfoReq, CommissionStartReq,
        CommissionCancelReq, CommissionAwardReq)
