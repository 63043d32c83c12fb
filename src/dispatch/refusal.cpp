/*
 * Finds the error code of an answer by field name through the schema, so that one lookup serves
 * messages which spell it differently. The same lookup reads the code for a Refusal and writes it
 * into an answer built on the client. Box and the hints stay silent for kLineLost, while Log
 * writes that code too.
 */
#include "dispatch/refusal.h"

#include "dispatch/message_handler.h"
#include "foundation/debug_output.h"
#include "net/protocol/packets.h"
#include "net/protocol/schema.h"
#include "ui/hint_mgr.h"
#include "ui/message_box_mgr.h"

namespace {

int32_t ErrorCodeOf(const Protocol::Message& answer) {
  const Protocol::FieldInfo* field = ErrorCodeField(answer.Info());
  // A code of 0 would pass for a granted request, so a missing field throws instead.
  if (!field) throw Error(std::string(answer.Info().name) + " has no error code");
  return Protocol::Place<int32_t>(answer, *field);
}

}  // namespace

const Protocol::FieldInfo* ErrorCodeField(const Protocol::MessageInfo& message) {
  // Tried in this order; the first name that the message has wins.
  for (std::string_view name : {"errorCode", "error_no", "error_code", "error"})
    if (const Protocol::FieldInfo* field = message.Find(name)) return field;
  return nullptr;
}

int32_t* FindErrorCode(const Ref<Protocol::Message>& answer) {
  const Protocol::FieldInfo* field = answer ? ErrorCodeField(answer->Info()) : nullptr;
  return field ? &Protocol::Place<int32_t>(*answer, *field) : nullptr;
}

Ref<Protocol::Message> RefusalInPlaceOf(Protocol::PacketId id, int32_t code) {
  const Protocol::FieldInfo* carrier = Protocol::FindPacket(id).field;
  // FindErrorCode is dereferenced below without a test, which relies on this check of the same
  // message type.
  if (!carrier || !ErrorCodeField(*carrier->message)) return nullptr;
  Ref<Protocol::Message> refusal(carrier->message->make());
  *FindErrorCode(refusal) = code;
  return refusal;
}

Refusal::Refusal(const Protocol::Message& answer) : code(ErrorCodeOf(answer)) {}

void Refusal::Box(std::string_view id, Confirm confirm) const {
  if (IsLost()) {
    // Runs at once, so that whatever should follow the box happens without one.
    if (confirm) confirm();
    return;
  }
  MessageBoxMgr::Instance()->ShowServerErrorCode(Format(id, code), std::move(confirm));
}

void Refusal::Hint(std::string_view id) const {
  if (!IsLost()) MessageHandler::Instance()->ShowDebug(Format(id, code));
}

// Nothing is put between text and code: "Error " with 5 shows "Error 5".
void Refusal::HintWithCode(std::string_view text) const {
  if (!IsLost()) HintMgr::Instance()->ShowDebug(std::string(text) + std::to_string(code));
}

void Refusal::Log(std::string_view text, std::source_location where) const {
  DebugOutput::Log(LogMessage(std::string(text) + std::to_string(code), where));
}
