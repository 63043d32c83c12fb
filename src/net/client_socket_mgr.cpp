/*
 * Keeps the current connection in m_ClientSocket and passes sends, keep-alive calls, reconnects
 * and closes on to it. A sent request leaves its name and time behind; the response of the same
 * name, handed to OnPacket, turns them into MessageDelayTime, and Update refreshes that figure
 * about once a second. A kick notice is stored until SocketDisconnectCheckKickreason picks the
 * message box for it. The box is given ReturnToLogin, which leads to BackInit: the connection is
 * dropped, the screens are closed and the sign-in opens.
 */
#include "net/client_socket_mgr.h"

#include "engine/world.h"
#include "foundation/debug_output.h"
#include "foundation/prompts.h"
#include "net/protocol/login.h"
#include "net/protocol/packet.h"
#include "net/server_connections.h"
#include "net/session_owner.h"

namespace {

// The X of PID_X_REQ; empty for a name that is built otherwise.
std::string_view MiddleOf(std::string_view name, std::string_view end) {
  const std::string_view begin = "PID_";
  // The size test keeps the two ends from overlapping: PID_REQ passes both other tests, but its 7
  // characters are fewer than 4 + 4, and the length below would wrap round. PID_TIME_REQ gives
  // TIME.
  if (!name.starts_with(begin) || !name.ends_with(end) || name.size() < begin.size() + end.size()) return "";
  return name.substr(begin.size(), name.size() - begin.size() - end.size());
}

void ReturnToLogin() { ClientSocketMgr::Instance()->BackInit(); }

}  // namespace

void ClientSocketMgr::Awake() { SetInstance(this, false); }

void ClientSocketMgr::Update() {
  // A callback may replace the connection.
  if (const Ref<ClientSocketBase> current = m_ClientSocket) {
    current->SocketUpdate();
    CalcDelay();
  }
}

void ClientSocketMgr::Connect(ClientSocketType type, std::string strIP, int32_t iPort,
                              ConnectSuccessDelegate SuccessDelegate) {
  ClientCloseConnection(eClientCloseConnectReason::AccountLoginComplete);
  if (type == ClientSocketType::AreaServer)
    m_ClientSocket = New<ClientSocket_AreaServer>();
  else
    m_ClientSocket = New<ClientSocket_AccountServer>();
  // The temporary reference lives until the statement ends, so the socket outlasts its own Connect
  // even if a callback puts another one into m_ClientSocket.
  Ref(m_ClientSocket)->Connect(std::move(strIP), iPort, std::move(SuccessDelegate));
}

void ClientSocketMgr::ReConnect() {
  if (const Ref<ClientSocketBase> current = m_ClientSocket) current->ReConnect();
}

bool ClientSocketMgr::SendProtocol(Ref<Protocol::Packet> msg) {
  if (!m_ClientSocket) {
    DebugOutput::LogError("ClientSocketMgr.SendProtocol.m_ClientSocket == null");
    return false;
  }
  const std::string_view name = NameOf(msg->packet_id);
  if (msg->packet_id != Protocol::PID_TIME_REQ)
    DebugOutput::LogWarning(Format("{0}\t发送消息：\t{1}", World::Current().clock.unscaled_time, name));
  const bool sent = m_ClientSocket->SendProtocol(msg);
  const std::string_view middle = MiddleOf(name, "_REQ");
  if (m_ClientSocket->CheckKeepAlive && !middle.empty()) {
    // One request is remembered at a time: a second one sent before the first is answered takes
    // its place, and the first one's response then no longer sets the delay.
    LastSendPacketID = middle;
    LastSendDateTime = World::Current().clock.unscaled_time;
  }
  return sent;
}

void ClientSocketMgr::CloseConnect(eCloseConnectionType type) {
  // The local reference keeps the socket alive during the call. Afterwards the member is null, so
  // SendProtocol refuses packets until Connect makes a new socket.
  if (const Ref<ClientSocketBase> current = m_ClientSocket) current->CloseConnect(type);
  m_ClientSocket = nullptr;
}

void ClientSocketMgr::ClientCloseConnection(eClientCloseConnectReason Reason) {
  if (const Ref<ClientSocketBase> current = m_ClientSocket) current->ClientCloseConnection(Reason);
}

void ClientSocketMgr::OnServerKickOutCloseConnection(Protocol::KickReason reason) {
  DebugOutput::Log("OnServerKickOutCloseConnection Reason : " + std::string(NameOf(reason)));
  CurKickReason = reason;
}

void ClientSocketMgr::KeepAlive(bool IsOpen) {
  if (m_ClientSocket) m_ClientSocket->KeepAlive(IsOpen);
}

void ClientSocketMgr::RefreshKeepTime() {
  if (m_ClientSocket) m_ClientSocket->RefreshKeepTime();
}

void ClientSocketMgr::OnPacket(const Protocol::Packet& packet) {
  RefreshKeepTime();
  CalcDelay(packet.packet_id);
  // Forgets the last kick's reason: it doesn't explain why a later connect fails.
  if (packet.login_res && packet.login_res->errorCode == 0) CurKickReason.reset();
}

void ClientSocketMgr::CalcDelay(Protocol::PacketId PID) {
  const std::string_view middle = MiddleOf(NameOf(PID), "_RES");
  // LastSendPacketID is empty until a request has been noted, so an empty middle has to be turned
  // away before it could match.
  if (middle.empty() || middle != LastSendPacketID) return;
  // An answer after 0.08 s gives 80, and so does one after 1.08 s, because of the remainder.
  MessageDelayTime = std::llround((World::Current().clock.unscaled_time - LastSendDateTime) * 1000) % 1000;
  CurTime = 0;
}

void ClientSocketMgr::CalcDelay() {
  CurTime += World::Current().clock.unscaled_delta;
  // CurTime goes back to 0 whenever a delay is set, here or by a response, so this estimate waits
  // a full second after either.
  if (!m_ClientSocket || !m_ClientSocket->CheckKeepAlive || CurTime < 1) return;
  MessageDelayTime = std::llround((World::Current().clock.unscaled_time - LastSendDateTime) * 1000) % 1000;
  CurTime = 0;
}

int32_t ClientSocketMgr::GetClientVersionLimit() const {
  return int32_t(SessionOwner::Current().ConfigValue("ClientVersionLimit").value_or(0));
}

int32_t ClientSocketMgr::BoxOf(std::optional<Protocol::KickReason> reason) {
  // No notice came before the connection failed. Reasons without a row of their own end in 725.
  if (!reason) return 719;
  switch (*reason) {
    case Protocol::Ban_Account:
      return 721;
    case Protocol::Repeated_Login:
      return 722;
    case Protocol::Server_Error:
      return 723;
    case Protocol::Timeout_Error:
      return 724;
    default:
      return 725;
  }
}

// The exchange uses the reason up: after a Ban_Account notice the first failure shows 721, the
// next one without a new notice 719.
void ClientSocketMgr::SocketDisconnectCheckKickreason() { BackInitHandle(BoxOf(std::exchange(CurKickReason, {}))); }

void ClientSocketMgr::BackInitHandle(int32_t id) {
  DebugOutput::Log("BackInitHandle");
  Prompts::Current().ShowBox(id, ReturnToLogin, {});
}

void ClientSocketMgr::BackInitHandle(std::string strTitle, std::string strContent) {
  Prompts::Current().ShowError(std::move(strTitle), std::move(strContent), ReturnToLogin);
}

void ClientSocketMgr::BackInit() {
  DebugOutput::Log("BackInit");
  if (!SessionOwner::Current().HasStarted()) return;
  CloseConnect(eCloseConnectionType::ClientClose);
  // Whatever state the screens are in, the player must be able to sign in again.
  Guard("closing the screens", [] { SessionOwner::Current().CloseScreens(); });
  // GoToLogin is the fallback for when the sign-in can't be opened directly.
  if (SessionOwner::Current().OpenSignIn()) return;
  DebugOutput::Log("LoginPanelControl.IsNull()");
  SessionOwner::Current().GoToLogin();
}

MEMBERS(ClientSocketMgr, Component, Connect, ReConnect, SendProtocol, CloseConnect, ClientCloseConnection,
        OnServerKickOutCloseConnection, KeepAlive, RefreshKeepTime, OnPacket, (CalcDelay, void(Protocol::PacketId)),
        GetClientVersionLimit, SocketDisconnectCheckKickreason, (BackInitHandle, void(int32_t)), BackInit,
        m_ClientSocket, LastSendDateTime, LastSendPacketID, MessageDelayTime, CurKickReason, CurTime)
