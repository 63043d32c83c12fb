/*
 * Opens a connection, drives it once a frame and turns its end into the right handler.
 * ClientSocketBase keeps the address and a ClientSocket, which it makes at the first connect and
 * then uses again. BaseConnect sets key and handlers before it connects, and SocketUpdate drives
 * the socket from then on. When the connection ends, OnDisConnectedFunc decides whom to tell, from
 * whether it was established and from the type that CloseConnect left.
 */
#include "net/client_socket.h"

#include "engine/preferences.h"
#include "engine/world.h"
#include "foundation/debug_output.h"
#include "foundation/prompts.h"
#include "foundation/settings.h"
#include "net/blowfish.h"
#include "net/client_socket_mgr.h"
#include "net/protocol/packet.h"
#include "net/session_owner.h"

void ClientSocket::SetConnectHandler(ConnectHandler successHandler, ConnectHandler failHandler,
                                     ConnectHandler NetcloseHandler) {
  ConnectSuccessHandler = std::move(successHandler);
  ConnectFailureHandler = std::move(failHandler);
  NetCloseHandler = std::move(NetcloseHandler);
}

void ClientSocket::OnConnectedFunc() {
  DebugOutput::Log("ClientSocket OnConnetedfunc");
  Connected = true;
  if (ConnectSuccessHandler) ConnectSuccessHandler();
}

void ClientSocket::OnDisConnectedFunc(std::string reason) {
  DebugOutput::Log("ClientSocket OnDisconnected: " + reason);
  Prompts::Current().HideWaiting();
  if (ClientSocketMgr* manager = ClientSocketMgr::Instance()) manager->KeepAlive(false);
  // The handler may connect again at once.
  const bool lost = std::exchange(Connected, false);
  const auto type = std::exchange(CurCloseConnectionType, eCloseConnectionType::LostConnection);
  // An established connection that the client closed itself calls nobody; one that was lost calls
  // NetCloseHandler. An attempt that never got through calls ConnectFailureHandler, even when the
  // client gave it up. The handler is a copy because a new connect inside it may replace the
  // member.
  const ConnectHandler handler = lost ? NetCloseHandler : ConnectFailureHandler;
  if (handler && !(lost && type == eCloseConnectionType::ClientClose)) handler();
}

// Without a kept AccountQueue the player is sent to the login; with one, the last address is tried
// again.
void ClientSocket::OnReconnectedFunc() {
  if (SessionOwner::Current().IsLoginScreenOpen()) return;
  SessionOwner::Current().CloseLobbyPanels();
  Prompts::Current().ShowWaiting(2);
  if (Preferences().GetText("AccountQueue").empty())
    SessionOwner::Current().GoToLogin();
  else
    ClientSocketMgr::Instance()->ReConnect();
}

void ClientSocket::OnMessageFunc() {
  // Needs a packet in the queue. It is taken out before it is handled, so code that comes back
  // here meanwhile finds the next one.
  const Ref<Protocol::Packet> packet = std::move(_recvQueue.front());
  _recvQueue.pop_front();
  if (ClientSocketMgr* manager = ClientSocketMgr::Instance()) manager->OnPacket(*packet);
  SessionOwner::Current().TakePacket(packet);
}

void ClientSocketBase::Connect(std::string, int32_t, ConnectSuccessDelegate) {}
void ClientSocketBase::ClientCloseConnection(eClientCloseConnectReason) {}

void ClientSocketBase::BaseConnect(std::string strIP, int32_t iPort, ConnectHandler SuccessHandler,
                                   ConnectHandler FailHandler, ConnectHandler NetErrorHandler) {
  DebugOutput::Log(Format("Connect_ IP:{0}Port:{1}", strIP, iPort));
  if (strIP.empty() || iPort == 0) {
    if (FailHandler) FailHandler();
    return;
  }
  if (IsConnected()) return DebugOutput::LogError("ClientSocketMgr 多次连接！");
  if (!m_ClientSocketBase) m_ClientSocketBase = New<ClientSocket>();
  BlowFishCS::BlowFish::Init(Setting("TrafficKey"));
  m_ClientSocketBase->SetEncrypt(true);
  // The success handler alone decides: without it all three stored handlers stay, even if another
  // one is passed.
  if (SuccessHandler)
    m_ClientSocketBase->SetConnectHandler(std::move(SuccessHandler), std::move(FailHandler),
                                          std::move(NetErrorHandler));
  m_strIP = std::move(strIP);
  m_iPort = iPort;
  m_ClientSocketBase->Connect(m_strIP, m_iPort);
}

void ClientSocketBase::ReConnect() {
  // Closed as ClientClose, so NetCloseHandler stays silent about it.
  if (IsConnected()) CloseConnect(eCloseConnectionType::ClientClose);
  if (!m_strIP.empty() && m_iPort != 0) BaseConnect(m_strIP, m_iPort);
}

void ClientSocketBase::CloseConnect(eCloseConnectionType type) {
  const bool by_client = type == eCloseConnectionType::ClientClose;
  DebugOutput::Log(std::string("ClientSocketMgr CloseConnect : ") + (by_client ? "ClientClose" : "LostConnection"));
  // Ignored without a connection: the type would otherwise be reported for the end of the next one.
  if (!m_ClientSocketBase || m_ClientSocketBase->IsClosed()) return;
  // Must come before Close: OnDisConnectedFunc reads the type.
  m_ClientSocketBase->CurCloseConnectionType = type;
  m_ClientSocketBase->Close();
}

bool ClientSocketBase::IsConnected() const { return m_ClientSocketBase && m_ClientSocketBase->IsConnected(); }

bool ClientSocketBase::SendProtocol(Ref<Protocol::Packet> packet) {
  if (!m_ClientSocketBase) return false;
  packet->sequenceId = SessionOwner::Current().CountPacket();
  if (m_ClientSocketBase->SendProtocol(packet)) return true;
  // On a live connection the number of the dropped packet is given back, so that the next one can
  // have it.
  if (IsConnected()) SessionOwner::Current().UncountPacket();
  return false;
}

void ClientSocketBase::SocketUpdate() {
  if (!m_ClientSocketBase) return;
  const float frame_time = World::Current().clock.unscaled_delta;
  if (SessionOwner::Current().IsAppInUse() && IsConnected() && !SessionOwner::Current().IsSceneLoading()) {
    // Longer frames don't count towards the timeout: packets may be waiting that the client hasn't read yet.
    if (frame_time < 1) {
      m_ftime += frame_time;
      ++m_iFrame;
    }
    UpdateKeepAlive();
  }
  // Runs in any case, also while silence isn't counted.
  m_ClientSocketBase->Update(frame_time);
}

void ClientSocketBase::KeepAlive(bool IsOpen) {
  CheckKeepAlive = IsOpen;
  RefreshKeepTime();
}

void ClientSocketBase::UpdateKeepAlive() {
  // Both limits must be passed. At 60 frames a second the seconds decide, after about 10 s; at 5
  // frames a second only 50 frames have gone by then, and the connection counts as lost at frame
  // 101, after 20.2 s.
  if (!CheckKeepAlive || m_ftime <= MessageTimeOut || m_iFrame <= MessageFrameOut) return;
  RefreshKeepTime();
  CloseConnect(eCloseConnectionType::LostConnection);
}

void ClientSocketBase::RefreshKeepTime() {
  RefreshTimeOut();
  RefreshFrameOut();
}

void ClientSocketBase::RefreshTimeOut() { m_ftime = 0; }
void ClientSocketBase::RefreshFrameOut() { m_iFrame = 0; }

MEMBERS(ClientSocket, SocketBase, SetConnectHandler, OnConnectedFunc, OnDisConnectedFunc, OnReconnectedFunc,
        OnMessageFunc, CurCloseConnectionType, ConnectSuccessHandler, ConnectFailureHandler, NetCloseHandler, Connected)
MEMBERS(ClientSocketBase, void, Connect, ClientCloseConnection, BaseConnect, ReConnect, CloseConnect, IsConnected,
        SendProtocol, SocketUpdate, KeepAlive, UpdateKeepAlive, RefreshKeepTime, RefreshTimeOut, RefreshFrameOut,
        m_strIP, m_iPort, m_ClientSocketBase, m_ftime, m_iFrame, CheckKeepAlive, MessageTimeOut, MessageFrameOut)
