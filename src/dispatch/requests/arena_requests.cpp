#include "dispatch/requests/arena_requests.h"

#include "dispatch/message_send.h"
#include "net/protocol/mode.h"

void ArenaRequests::SelectArenaReq(uint32_t index, uint32_t type) {
  auto request = New<Protocol::SelectArenaReq>();
  request->index = index;
  request->type = type;
  MessageSend::SendAndWait(Protocol::PID_SELECT_ARENA_REQ, request);
}

MEMBERS(ArenaRequests, void, SelectArenaReq)
