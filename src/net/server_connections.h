// The two kinds of connection: first to the account server, then to a game server (an "area").
#pragma once

#include "net/client_socket.h"

class ClientSocket_AccountServer : public ClientSocketBase {
 public:
  void Connect(std::string strIP, int32_t iPort, ConnectSuccessDelegate dele) override;
  void ClientCloseConnection(eClientCloseConnectReason Reason) override;
  void ConnectSet(bool AutoConnect, std::string strIP, int32_t iPort);
  void OnConnectedSuccess();
  void OnConnectedFail();

  ConnectSuccessDelegate m_CurrentConnectSuccessDelegate;  // sends the sign-in
};

class ClientSocket_AreaServer : public ClientSocketBase {
 public:
  void Connect(std::string strIP, int32_t iPort, ConnectSuccessDelegate dele) override;
  void ClientCloseConnection(eClientCloseConnectReason Reason) override;
  void ConnectSet(std::string strIP, int32_t iPort, bool AutoConnect);
  void OnConnectedSuccess();
  void OnConnectedFail();
  void OnConnectionLost();  // shows a box that offers to reconnect
};
