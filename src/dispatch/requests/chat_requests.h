// Requests of the chat.
#pragma once

#include <cstdint>
#include <string>

struct ChatRequests {
  // An operator's command: "@@@" and its name. The role id isn't sent.
  static void ChatReq(uint64_t roleId, std::string content);
};
