#include "dispatch/message_send.h"

#include "dispatch/message_handler.h"
#include "foundation/debug_output.h"
#include "net/above.h"
#include "net/client_socket_mgr.h"
#include "net/protocol/schema.h"
#include "ui/waiting_res_mgr.h"

namespace {

const bool message_send_handed_in = HandIn(AboveNet().count_packet, []() -> uint32_t {
  return MessageSend::IsNull() ? 0 : ++MessageSend::Instance()->m_uiSendCountSinceLogin;
});

}  // namespace

void MessageSend::Awake() { SetInstance(this, false); }

void MessageSend::Send(Protocol::PacketId id, Ref<Protocol::Message> request) {
  if (ClientSocketMgr::IsNull()) return DebugOutput::LogError("no connection manager");
  const Protocol::PacketInfo info = Protocol::FindPacket(id);
  if (!request && info.field) request = Ref<Protocol::Message>(info.field->message->make());  // one without fields
  ClientSocketMgr::Instance()->SendProtocol(Protocol::Wrap(id, std::move(request)));
}

void MessageSend::SendAndWait(Protocol::PacketId id, Ref<Protocol::Message> request, float delay) {
  if (!WaitingResMgr::IsNull()) WaitingResMgr::Instance()->Show(delay);
  Send(id, std::move(request));
}

void MessageSend::SendInBattle(Protocol::PacketId id, Ref<Protocol::Message> request, std::string_view sender) {
  if (!MessageHandler::Instance()->IsInBattleState())
    return DebugOutput::LogError("MessageSend " + std::string(sender) +
                                 " : !MessageHandler.Instance.IsInBattleState()");
  Send(id, std::move(request));
}

MEMBERS(MessageSend, Component, m_uiSendCountSinceLogin, Send, SendAndWait)
