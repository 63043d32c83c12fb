#include "net/gate_socket.h"

#include "engine/members.h"
#include "foundation/debug_output.h"
#include "net/above.h"
#include "net/protocol/packets.h"

void GateSocket::OnConnectedFunc() {
  DebugOutput::Log("GateSocket Connected!");
  SendProtocol(Protocol::Wrap(Protocol::PID_BALANCE_INFO_REQ));
}

void GateSocket::OnDisConnectedFunc(std::string reason) {
  if (reason != "CloseByClient_socketClose")
    AboveNet().show_error_box(LanguageText("ClientLang_2"), LanguageText("ClientLang_3"),
                              [] { AboveNet().restart_launcher(); });
  DebugOutput::Log("GateSocket Disconnected! " + reason);
}

void GateSocket::OnReconnectedFunc() {}

void GateSocket::OnMessageFunc() {
  const Ref<Protocol::Packet> packet = std::move(_recvQueue.front());
  _recvQueue.pop_front();
  if (packet->packet_id == Protocol::PID_BALANCE_INFO_RES) OnBalanceInfo(*packet);
}

void GateSocket::OnBalanceInfo(const Protocol::Packet&) {}

MEMBERS(GateSocket, SocketBase, OnConnectedFunc, OnDisConnectedFunc, OnReconnectedFunc, OnMessageFunc, balanceInfoEvent)
