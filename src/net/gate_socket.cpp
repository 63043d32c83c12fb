/*
 * Asks for the balance info once connected and passes the answer to OnBalanceInfo, which ignores
 * it. A lost connection shows an error whose callback restarts the launcher, unless the reason is
 * CloseByClient_socketClose.
 */
#include "net/gate_socket.h"

#include "engine/members.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "foundation/prompts.h"
#include "net/protocol/packets.h"
#include "net/session_owner.h"

void GateSocket::OnConnectedFunc() {
  DebugOutput::Log("GateSocket Connected!");
  SendProtocol(Protocol::Wrap(Protocol::PID_BALANCE_INFO_REQ));
}

void GateSocket::OnDisConnectedFunc(std::string reason) {
  if (reason != "CloseByClient_socketClose")
    Prompts::Current().ShowError(LanguageText("ClientLang_2"), LanguageText("ClientLang_3"),
                                 [] { SessionOwner::Current().RestartLauncher(); });
  DebugOutput::Log("GateSocket Disconnected! " + reason);
}

void GateSocket::OnReconnectedFunc() {}

void GateSocket::OnMessageFunc() {
  // Takes the front packet without a test, so the queue must not be empty. Packets with another id
  // are dropped.
  const Ref<Protocol::Packet> packet = std::move(_recvQueue.front());
  _recvQueue.pop_front();
  if (packet->packet_id == Protocol::PID_BALANCE_INFO_RES) OnBalanceInfo(*packet);
}

void GateSocket::OnBalanceInfo(const Protocol::Packet&) {}

MEMBERS(GateSocket, SocketBase, OnConnectedFunc, OnDisConnectedFunc, OnReconnectedFunc, OnMessageFunc, balanceInfoEvent,
        OnBalanceInfo)
