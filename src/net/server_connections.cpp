/*
 * Opens and closes the connections to the account server and to an area server, and decides where
 * the player goes when one fails or ends. In both classes Connect leads to ConnectSet, which shows
 * the waiting prompt and gives BaseConnect a callback each for success, failure and loss. Success
 * runs the stored delegate on the account side, and sets up the session and logs in on the area
 * side. ClientCloseConnection closes first, then chooses the next step by the reason.
 */
#include "net/server_connections.h"

#include "foundation/debug_output.h"
#include "foundation/prompts.h"
#include "net/client_socket_mgr.h"
#include "net/session_owner.h"

namespace {

constexpr int kAccountLoginFailed = 717, kAreaLoginFailed = 718, kConnectionLost = 719, kAreaRefused = 720,
              kAreaConnectionLost = 726;

const char* NameOf(eClientCloseConnectReason reason) {
  // Indexed by the number of the reason, so the order must match the enumeration. The cast to
  // size_t turns a negative number into a huge one, which also ends as "?".
  static const char* const names[] = {"AccountLoginFail", "AccountLoginComplete", "SDKLoginOut", "AreaLoginFail",
                                      "AreaSelectFail",   "AreaLoginOut",         "ServerClosed"};
  return size_t(reason) < std::size(names) ? names[size_t(reason)] : "?";
}

// Only logs: the caller goes on with the attempt.
void CheckAddress(const std::string& address, int32_t port) {
  if (address.empty() || port == 0) DebugOutput::LogError("IP or Port not Setting!");
}

// Shared by both classes. Takes down the waiting prompt that ConnectSet put up before the manager
// reacts to the failure.
void OnAnyConnectFailed() {
  Prompts::Current().HideWaiting();
  ClientSocketMgr::Instance()->SocketDisconnectCheckKickreason();
}

}  // namespace

void ClientSocket_AccountServer::Connect(std::string strIP, int32_t iPort, ConnectSuccessDelegate dele) {
  // An empty delegate keeps the earlier one, so a repeated connect can sign in the same way
  // without passing it again.
  if (dele) m_CurrentConnectSuccessDelegate = std::move(dele);
  ConnectSet(false, std::move(strIP), iPort);
}

void ClientSocket_AccountServer::ConnectSet(bool, std::string strIP, int32_t iPort) {
  DebugOutput::Log("SendAccountLoginReq");
  // Must come before BaseConnect, since the address is moved away there.
  CheckAddress(strIP, iPort);
  Prompts::Current().ShowWaiting(0.1f);
  BaseConnect(
      std::move(strIP), iPort, [this] { OnConnectedSuccess(); }, [this] { OnConnectedFail(); },
      [] { ClientSocketMgr::Instance()->BackInitHandle(kConnectionLost); });
}

void ClientSocket_AccountServer::OnConnectedSuccess() {
  Prompts::Current().HideWaiting();
  if (m_CurrentConnectSuccessDelegate) m_CurrentConnectSuccessDelegate();
}

void ClientSocket_AccountServer::OnConnectedFail() { OnAnyConnectFailed(); }

void ClientSocket_AccountServer::ClientCloseConnection(eClientCloseConnectReason Reason) {
  DebugOutput::Log(std::string("ClientCloseAccountConnection Reason : ") + NameOf(Reason));
  CloseConnect(eCloseConnectionType::ClientClose);
  ClientSocketMgr* manager = ClientSocketMgr::Instance();
  using enum eClientCloseConnectReason;
  // The account connection is closed by now; this only picks what follows. After a completed login
  // or an SDK logout nothing more is done here, while AreaSelectFail and numbers without a case
  // fall through to the error prompt below.
  switch (Reason) {
    case AccountLoginFail:
      return manager->BackInitHandle(kAccountLoginFailed);
    case AccountLoginComplete:
    case SDKLoginOut:
      return;
    case AreaLoginFail:
      return manager->BackInitHandle(kAreaLoginFailed);
    case AreaLoginOut:
      return SessionOwner::Current().GoToLogin();
    case ServerClosed:
      return manager->BackInit();
    case AreaSelectFail:
      break;
  }
  Prompts::Current().ShowServerError("Local", "OnDisconnected", [] { SessionOwner::Current().GoToLogin(); });
}

// The delegate is ignored: on this connection OnConnectedSuccess does the login itself.
void ClientSocket_AreaServer::Connect(std::string strIP, int32_t iPort, ConnectSuccessDelegate) {
  ConnectSet(std::move(strIP), iPort, false);
}

void ClientSocket_AreaServer::ConnectSet(std::string strIP, int32_t iPort, bool AutoConnect) {
  DebugOutput::Log("SendAreaLoginReq");
  CheckAddress(strIP, iPort);
  // AutoConnect is true only when OnConnectionLost reconnects, and changes nothing but this value.
  Prompts::Current().ShowWaiting(AutoConnect ? 0 : 2);
  BaseConnect(
      std::move(strIP), iPort, [this] { OnConnectedSuccess(); }, [this] { OnConnectedFail(); },
      [this] { OnConnectionLost(); });
}

void ClientSocket_AreaServer::OnConnectedSuccess() {
  ClientSocketMgr* manager = ClientSocketMgr::Instance();
  // Without the configured value, MessageTimeOut keeps what it had.
  if (auto seconds = SessionOwner::Current().ConfigValue("ReconnectSecond")) MessageTimeOut = *seconds;
  // The configuration is only asked whether the key exists; the number itself comes from the
  // manager. The version is set before LogInToArea below, so the login finds it in place.
  if (SessionOwner::Current().ConfigValue("ClientVersionLimit"))
    SessionOwner::Current().SetClientVersion(std::to_string(manager->GetClientVersionLimit()));
  else
    DebugOutput::LogError("the configuration has no ClientVersionLimit: the version stays as it is");
  KeepAlive(true);
  DebugOutput::Log("getnetworkip");
  SessionOwner::Current().LogInToArea();
}

void ClientSocket_AreaServer::OnConnectedFail() { OnAnyConnectFailed(); }

void ClientSocket_AreaServer::OnConnectionLost() {
  // The box is answered later, so its callback holds a reference that keeps this connection object
  // alive until then. Accepting connects again to the address and port stored in the object; the
  // other answer goes back through BackInit.
  const Ref<ClientSocket_AreaServer> self(this);
  Prompts::Current().ShowBox(
      kAreaConnectionLost, [self] { self->ConnectSet(self->m_strIP, self->m_iPort, true); },
      [] { ClientSocketMgr::Instance()->BackInit(); });
}

void ClientSocket_AreaServer::ClientCloseConnection(eClientCloseConnectReason Reason) {
  CloseConnect(eCloseConnectionType::ClientClose);
  using enum eClientCloseConnectReason;
  switch (Reason) {
    case AreaLoginFail:
    case AreaLoginOut:
    case ServerClosed:
      return ClientSocketMgr::Instance()->BackInit();
    case AreaSelectFail:
      return ClientSocketMgr::Instance()->BackInitHandle(kAreaRefused);
    // The remaining reasons just close the connection, with no prompt and no change of screen.
    default:
      return;
  }
}

MEMBERS(ClientSocket_AccountServer, ClientSocketBase, Connect, ClientCloseConnection, ConnectSet, OnConnectedSuccess,
        OnConnectedFail, m_CurrentConnectSuccessDelegate)
MEMBERS(ClientSocket_AreaServer, ClientSocketBase, Connect, ClientCloseConnection, ConnectSet, OnConnectedSuccess,
        OnConnectedFail, OnConnectionLost)
