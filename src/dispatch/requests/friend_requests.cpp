#include "dispatch/requests/friend_requests.h"

#include "dispatch/message_send.h"
#include "net/protocol/social.h"

void FriendRequests::FriendStateChangeReq(bool isBusy) {
  auto request = New<Protocol::FriendStateChangeReq>();
  request->state = isBusy ? Protocol::Friend_Busy : Protocol::Friend_Idle;
  MessageSend::Send(Protocol::PID_FRIEND_STATE_CHANGE_REQ, request);
}

MEMBERS(FriendRequests, void, FriendStateChangeReq)
