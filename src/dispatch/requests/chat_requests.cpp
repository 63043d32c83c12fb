/*
 * Sends chat lines, operator commands and the requests for records and channels. Commands and
 * lines to a friend or the guild share one packet and show no wait; the channel's lines have a
 * packet of their own and do wait.
 */
#include "dispatch/requests/chat_requests.h"

#include "dispatch/message_send.h"

// Puts 0 in place of the role id, with chat type 0 and no sound, so a command goes out in the form
// of a plain text line.
void ChatRequests::ChatReq(uint64_t, std::string content) { ChatReq(0, std::move(content), 0, false); }

void ChatRequests::ChatReq(uint64_t roleId, std::string content, uint32_t chatType, bool isSound) {
  auto request = New<Protocol::ChatReq>();
  request->chatContent = std::move(content);
  request->chatType = chatType;
  request->isSound = isSound;
  request->toId = roleId;
  MessageSend::Send(Protocol::PID_CHAT_REQ, request);
}

void ChatRequests::GetChatRecordReq(Protocol::ChatType eType) {
  auto request = New<Protocol::GetChatRecordReq>();
  request->chat_type = eType;
  MessageSend::SendAndWait(Protocol::PID_GET_CHAT_RECORD_REQ, request);
}

void ChatRequests::ChangeChatChannelReq(int32_t channelId) {
  auto request = New<Protocol::ChangeChatChannelReq>();
  request->channel_id = channelId;
  MessageSend::SendAndWait(Protocol::PID_CHANGE_CHAT_CHANNEL_REQ, request);
}

void ChatRequests::ChannelChatReq(std::string strContent) {
  auto request = New<Protocol::ChannelChatReq>();
  request->chat_content = std::move(strContent);
  MessageSend::SendAndWait(Protocol::PID_CHANNEL_CHAT_REQ, request);
}

// ChatReq has two overloads, so its entry gives the signature to pick the one with four
// parameters.
MEMBERS(ChatRequests, void, (ChatReq, void(uint64_t, std::string, uint32_t, bool)), GetChatRecordReq,
        ChangeChatChannelReq, ChannelChatReq)
