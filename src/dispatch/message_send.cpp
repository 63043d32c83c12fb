/*
 * Wraps requests, hands them to the connection and notes each one sent in m_open, from which
 * MessageHandler removes it when the answer is handled. SendAndWait and SendInBattle build on
 * Send. When the handover fails, nothing is noted and no input is blocked.
 */
#include "dispatch/message_send.h"

#include "dispatch/message_handler.h"
#include "foundation/debug_output.h"
#include "net/client_socket_mgr.h"
#include "net/protocol/schema.h"
#include "ui/waiting_res_mgr.h"

namespace {

bool HandToConnection(Ref<Protocol::Packet> packet) {
  if (ClientSocketMgr::IsNull()) {
    DebugOutput::LogError("no connection manager");
    return false;
  }
  return ClientSocketMgr::Instance()->SendProtocol(std::move(packet));
}

// Hide is scheduled along with Show, so the cover goes after kLongestBlock even if no answer ends
// it.
void Cover(float delay) {
  if (WaitingResMgr::IsNull()) return;
  WaitingResMgr::Instance()->Show(delay);
  WaitingResMgr::Instance()->Invoke(&WaitingResMgr::Hide, OpenRequests::kLongestBlock);
}

}  // namespace

void MessageSend::Awake() { SetInstance(this, false); }

bool MessageSend::Send(Protocol::PacketId id, Ref<Protocol::Message> request) {
  const Protocol::PacketInfo info = Protocol::FindPacket(id);
  if (!request && info.field) request = Ref<Protocol::Message>(info.field->message->make());
  if (!HandToConnection(Protocol::Wrap(id, request))) return false;
  // Noted only after a successful handover. Without an instance the packet has still gone out, and
  // only the note is skipped.
  if (!IsNull()) Instance()->m_open.Add(id, std::move(request));
  return true;
}

bool MessageSend::SendAndWait(Protocol::PacketId id, Ref<Protocol::Message> request, float delay) {
  // A request that was not sent gets no answer to end the wait, so blocking must come after this
  // check.
  if (!Send(id, std::move(request))) return false;
  if (!IsNull()) Instance()->m_open.BlockInput(id);
  Cover(delay);
  return true;
}

void MessageSend::WaitForAnswer(Protocol::PacketId id) {
  if (!IsNull() && Instance()->m_open.BlockInput(id)) Cover(2);
}

bool MessageSend::SendInBattle(Protocol::PacketId id, Ref<Protocol::Message> request, std::string_view sender) {
  if (MessageHandler::Instance()->IsInBattleState()) return Send(id, std::move(request));
  DebugOutput::LogError("MessageSend " + std::string(sender) + " : !MessageHandler.Instance.IsInBattleState()");
  return false;
}

bool MessageSend::SendWithoutMessage(Protocol::PacketId id) {
  if (!HandToConnection(Protocol::Wrap(id))) return false;
  if (!IsNull()) Instance()->m_open.Add(id, nullptr);
  return true;
}

MEMBERS(MessageSend, Component, m_uiSendCountSinceLogin, Send, SendAndWait, SendWithoutMessage, WaitForAnswer)
