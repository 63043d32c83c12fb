/*
 * Fills in and sends the room requests. A method with arguments puts them into a fresh message and
 * passes it with its packet id to MessageSend::SendAndWait; one without arguments sends the id
 * alone. The methods keep no state and return nothing, so the caller doesn't learn here whether a
 * request went out.
 */
#include "dispatch/requests/room_requests.h"

#include "dispatch/message_send.h"
#include "net/protocol/challenge.h"
#include "net/protocol/hero.h"
#include "net/protocol/mode.h"
#include "net/protocol/profile.h"
#include "net/protocol/room.h"

void RoomRequests::SendGetRoomInfoReq() { MessageSend::SendAndWait(Protocol::PID_GET_ROOM_INFO_REQ); }

// The upper bound comes before the lower one. Both are plain int32_t, so a swapped pair would
// compile unnoticed.
void RoomRequests::SendCreateRoomReq(int32_t level, int32_t lvMax, int32_t lvMin) {
  auto request = New<Protocol::CreateRoomReq>();
  // The limit is a message of its own, so it has to exist before its fields are written.
  request->limit = New<Protocol::CreateRoomLimit>();
  request->limit->level_id = level;
  request->limit->lv_max = lvMax;
  request->limit->lv_min = lvMin;
  MessageSend::SendAndWait(Protocol::PID_CREATE_ROOM_REQ, request);
}

void RoomRequests::SendRoomEnterReq(int32_t roomId) {
  auto request = New<Protocol::RoomEnterReq>();
  request->room_id = roomId;
  MessageSend::SendAndWait(Protocol::PID_ROOM_ENTER_REQ, request);
}

void RoomRequests::SendRandomEnter() { MessageSend::SendAndWait(Protocol::PID_RANDOM_ENTER_ROOM_REQ); }
void RoomRequests::SendQuitRoomReq() { MessageSend::SendAndWait(Protocol::PID_QUIT_ROOM_REQ); }

void RoomRequests::SendKickOutRoomReq(uint64_t userid) {
  auto request = New<Protocol::KickOutRoomReq>();
  request->user_id = userid;
  MessageSend::SendAndWait(Protocol::PID_KICK_OUT_ROOM_REQ, request);
}

// The user's id travels as invitation_id: userId 42 and roomId 7 are sent as invitation_id 42 and
// room_id 7.
void RoomRequests::SendInvitationEnterReq(Protocol::InvitationType type, uint64_t userId, int32_t roomId) {
  auto request = New<Protocol::InvitationEnterReq>();
  request->type = type;
  request->invitation_id = userId;
  request->room_id = roomId;
  MessageSend::SendAndWait(Protocol::PID_INVITATION_ENTER_REQ, request);
}

void RoomRequests::SendChangeHeroReq(int32_t teamId) {
  auto request = New<Protocol::ChangeHeroReq>();
  request->team_id = teamId;
  MessageSend::SendAndWait(Protocol::PID_CHANGE_HERO_REQ, request);
}

void RoomRequests::SendChangeCardReq(int32_t cardGroup) {
  auto request = New<Protocol::ChangeCardReq>();
  request->card_group = cardGroup;
  MessageSend::SendAndWait(Protocol::PID_CHANGE_CARD_REQ, request);
}

void RoomRequests::SendReadyRoomReq() { MessageSend::SendAndWait(Protocol::PID_READY_ROOM_REQ); }
void RoomRequests::SendCancleReadyRoomReq() { MessageSend::SendAndWait(Protocol::PID_CANCEL_READY_ROOM_REQ); }

void RoomRequests::SendBalanceMatchAwardReq(uint32_t index) {
  auto request = New<Protocol::BalanceMatchAwardReq>();
  request->index = index;
  MessageSend::SendAndWait(Protocol::PID_BALANCEMATCH_AWARD_REQ, request);
}

// Lists the methods by identifier, so renaming one needs a change here too.
MEMBERS(RoomRequests, void, SendGetRoomInfoReq, SendCreateRoomReq, SendRoomEnterReq, SendRandomEnter, SendQuitRoomReq,
        SendKickOutRoomReq, SendInvitationEnterReq, SendChangeHeroReq, SendChangeCardReq, SendReadyRoomReq,
        SendCancleReadyRoomReq, SendBalanceMatchAwardReq)
