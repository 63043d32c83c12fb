// The client's connection to one server: keys the cipher, numbers the packets, hands on what arrives and notices when
// the server has fallen silent. The classes below tell what the player sees when it works, fails or ends.
#pragma once

#include "net/socket_base.h"

enum class eCloseConnectionType {
  ClientClose,  // the client wants it
  LostConnection,
};

// Why the client ends a connection.
enum class eClientCloseConnectReason {
  AccountLoginFail,
  AccountLoginComplete,
  SDKLoginOut,
  AreaLoginFail,
  AreaSelectFail,
  AreaLoginOut,
  ServerClosed,
};

using ConnectHandler = std::function<void()>;
using ConnectSuccessDelegate = std::function<void()>;

class ClientSocket : public SocketBase {
 public:
  // The handlers for a successful connect, a failed one, and the loss of an established connection.
  void SetConnectHandler(ConnectHandler successHandler, ConnectHandler failHandler, ConnectHandler NetcloseHandler);

  void OnConnectedFunc() override;
  void OnDisConnectedFunc(std::string reason) override;
  void OnReconnectedFunc() override;
  void OnMessageFunc() override;

  eCloseConnectionType CurCloseConnectionType = eCloseConnectionType::LostConnection;
  ConnectHandler ConnectSuccessHandler, ConnectFailureHandler, NetCloseHandler;
  bool Connected = false;  // true from a successful connect until the connection ends
};

class ClientSocketBase : public Record {
 public:
  virtual void Connect(std::string strIP, int32_t iPort, ConnectSuccessDelegate dele);
  virtual void ClientCloseConnection(eClientCloseConnectReason Reason);

  // Null handlers keep those of the previous connect.
  void BaseConnect(std::string strIP, int32_t iPort, ConnectHandler SuccessHandler = {},
                   ConnectHandler FailHandler = {}, ConnectHandler NetErrorHandler = {});
  void ReConnect();
  void CloseConnect(eCloseConnectionType type);
  bool IsConnected() const;
  bool SendProtocol(Ref<Protocol::Packet> packet);  // false: it was dropped

  void SocketUpdate();  // once a frame
  // While it is on, a server that sends nothing for too long counts as lost.
  void KeepAlive(bool IsOpen);
  void UpdateKeepAlive();
  void RefreshKeepTime();
  void RefreshTimeOut();
  void RefreshFrameOut();

  std::string m_strIP;
  int32_t m_iPort = 0;
  Ref<ClientSocket> m_ClientSocketBase;
  float m_ftime = 0;  // real seconds and frames since a packet arrived
  int32_t m_iFrame = 0;
  bool CheckKeepAlive = false;
  float MessageTimeOut = 10;  // a timeout needs both the seconds and the frames
  int32_t MessageFrameOut = 100;
};
