#include "dispatch/requests/chat_requests.h"

#include "dispatch/message_send.h"
#include "net/protocol/chat.h"

void ChatRequests::ChatReq(uint64_t, std::string content) {
  auto request = New<Protocol::ChatReq>();
  request->chatContent = std::move(content);
  MessageSend::Send(Protocol::PID_CHAT_REQ, request);
}

MEMBERS(ChatRequests, void, ChatReq)
