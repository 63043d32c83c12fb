/*
 * Builds the friend and player requests and passes them to MessageSend. Searching and applying
 * share ByNameOrId, which fills either the name or the id, while the others copy their arguments
 * into a message of their own. The state change and the recommendations use plain Send and show no
 * wait; the rest wait for their answer. No friend list is touched here.
 */
#include "dispatch/requests/friend_requests.h"

#include "account/account_data.h"
#include "account/remember_account.h"
#include "dispatch/message_send.h"
#include "engine/log.h"
#include "net/protocol/social.h"

namespace {

// Fills exactly one of the two fields, and a name wins over an id: with "Anna" and 25 only the
// name is set, with "" and 25 only applyId. Request can be any message that has both fields.
template <class Request>
Ref<Request> ByNameOrId(std::string name, uint64_t role_id) {
  auto request = New<Request>();
  if (name.empty())
    request->applyId = role_id;
  else
    request->name = std::move(name);
  return request;
}

}  // namespace

// Screens show just the lower 32 bits of a role id, so the last server's number is put back as the
// upper half. For server 3 and the shown number 25 that gives 3 * 4294967296 + 25 = 12884901913. A
// caller that passes a whole role id would have the server part added twice.
void FriendRequests::SearchPlayerReq(std::string name, uint64_t roleId) {
  // Widened before the shift, because shifting a 32-bit value by 32 is undefined.
  const uint64_t server_part = uint64_t(RememberAccount::GetLastServer()) << 32;
  MessageSend::SendAndWait(Protocol::PID_SEARCH_PLAYER_REQ,
                           ByNameOrId<Protocol::SearchPlayerReq>(std::move(name), server_part + roleId));
}

// Unlike the search, this adds no server part, so roleId must already be complete. The id is
// logged even when the name is what gets sent.
void FriendRequests::FriendApplyReq(std::string name, uint64_t roleId) {
  WriteLog(LogLevel::Log, "FriendApplyReq = " + std::to_string(roleId));
  MessageSend::SendAndWait(Protocol::PID_FRIEND_APPLY_REQ,
                           ByNameOrId<Protocol::FriendApplyReq>(std::move(name), roleId));
}

// `id` is that of the invitation, not the role id of the player who sent it.
void FriendRequests::FriendInvititionFeedbackReq(uint64_t id, bool accept) {
  auto request = New<Protocol::InvititionFeedbackReq>();
  request->invitationId = id;
  request->isAccept = accept;
  MessageSend::SendAndWait(Protocol::PID_INVITATION_FEEDBACK_REQ, request);
}

void FriendRequests::RemoveFriendReq(uint64_t roldId) {
  auto request = New<Protocol::RemoveFriendReq>();
  request->roleId = roldId;
  MessageSend::SendAndWait(Protocol::PID_REMOVE_FRIEND_REQ, request);
}

// Uses plain Send because a wait would have no answer to end it.
void FriendRequests::FriendStateChangeReq(bool isBusy) {
  auto request = New<Protocol::FriendStateChangeReq>();
  request->state = isBusy ? Protocol::Friend_Busy : Protocol::Friend_Idle;
  MessageSend::Send(Protocol::PID_FRIEND_STATE_CHANGE_REQ, request);
}

void FriendRequests::GiveFriendStaminaReq(uint64_t Id) {
  auto request = New<Protocol::GiveFriendStaminaReq>();
  request->friendId = Id;
  MessageSend::SendAndWait(Protocol::PID_GIVE_FRIEND_STAMINA_REQ, request);
}

// Takes the stamina of several friends in one request; the list is moved into the message.
void FriendRequests::TakeFriendStaminaReq(List<uint64_t> friendIds) {
  auto request = New<Protocol::TakeFriendStaminaReq>();
  request->friendIds = std::move(friendIds);
  MessageSend::SendAndWait(Protocol::PID_TAKE_FRIEND_STAMINA_REQ, request);
}

void FriendRequests::RecommendFriendReq() {
  auto request = New<Protocol::RecommendFriendReq>();
  request->roleId = Player().RoleInfo->roleId;
  MessageSend::Send(Protocol::PID_RECOMMEND_FRIEND_REQ, request);
}

// The message accepts a list of roles; this asks for a single one.
void FriendRequests::SendRoleBriefReq(uint64_t roleId) {
  auto request = New<Protocol::RoleBriefReq>();
  request->roleIds = {roleId};
  MessageSend::SendAndWait(Protocol::PID_ROLE_BRIEF_REQ, request);
}

void FriendRequests::SendReportPlayerReq(uint64_t roleId, uint32_t reason) {
  auto request = New<Protocol::ReportPlayerReq>();
  request->roleId = roleId;
  request->reason = reason;
  MessageSend::SendAndWait(Protocol::PID_REPORT_PLAYER_REQ, request);
}

MEMBERS(FriendRequests, void, SearchPlayerReq, FriendApplyReq, FriendInvititionFeedbackReq, RemoveFriendReq,
        FriendStateChangeReq, GiveFriendStaminaReq, TakeFriendStaminaReq, RecommendFriendReq, SendRoleBriefReq,
        SendReportPlayerReq)
