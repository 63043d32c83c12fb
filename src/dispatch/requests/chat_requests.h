// Requests of the chat.
#pragma once

#include "net/protocol/chat.h"

struct ChatRequests {
  // An operator's command: "@@@" and its name. The role id isn't sent.
  static void ChatReq(uint64_t roleId, std::string content);
  // A line to the friend `roleId`, or with 0 to the guild. It appears only when the server echoes it.
  static void ChatReq(uint64_t roleId, std::string content, uint32_t chatType, bool isSound);
  static void GetChatRecordReq(Protocol::ChatType eType);

  static void ChangeChatChannelReq(int32_t channelId);  // with 0 the server chooses
  static void ChannelChatReq(std::string strContent);
};
