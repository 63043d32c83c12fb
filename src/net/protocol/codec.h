// The bytes of messages: protocol buffers with plain varints, lists never packed, unknown fields kept. Whatever bytes
// arrive, the answer is a message or the reason why there is none.
#pragma once

#include <string>
#include <string_view>

#include "net/protocol/message.h"

namespace Protocol {

// Reads a message; fields that it already holds are kept, replaced or merged as the bytes say. On failure the message
// holds what was read so far and `reason` tells what is wrong.
bool Decode(std::string_view bytes, Message& message, std::string& reason);

// Appends the message's bytes. On failure nothing is appended and `reason` tells what is wrong.
bool Encode(const Message& message, std::string& bytes, std::string& reason);

}  // namespace Protocol
