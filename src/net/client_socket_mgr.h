// Owns the client's one connection and steps it. Everything that is sent goes through here, and so does the way back to
// the login when a connection fails or ends. Its object has to outlast every change of scene.
#pragma once

#include "foundation/singleton_smart.h"
#include "net/client_socket.h"

enum class ClientSocketType { AccountServer, AreaServer };

class ClientSocketMgr : public SingletonSmart<ClientSocketMgr> {
 public:
  // Ends the connection that there was.
  void Connect(ClientSocketType type, std::string strIP, int32_t iPort, ConnectSuccessDelegate SuccessDelegate = {});
  void ReConnect();
  bool SendProtocol(Ref<Protocol::Packet> msg);  // false: it was dropped
  void CloseConnect(eCloseConnectionType type);
  // What follows depends on the reason and on the connection, which stays the current one.
  void ClientCloseConnection(eClientCloseConnectReason Reason);
  // The server says why it is about to end the connection.
  void OnServerKickOutCloseConnection(Protocol::KickReason reason);

  void KeepAlive(bool IsOpen);
  void RefreshKeepTime();
  void OnPacket(const Protocol::Packet& packet);  // one has arrived
  void CalcDelay(Protocol::PacketId PID);
  void CalcDelay();
  int32_t GetClientVersionLimit() const;

  static int32_t BoxOf(std::optional<Protocol::KickReason> reason);  // its row of the message boxes
  void SocketDisconnectCheckKickreason();                            // the box for a connect that failed
  void BackInitHandle(int32_t id);
  void BackInitHandle(std::string strTitle, std::string strContent);
  void BackInit();  // back to the login

  void Awake() override;
  void Update() override;

  Ref<ClientSocketBase> m_ClientSocket;
  double LastSendDateTime = 0;   // the World's real time
  std::string LastSendPacketID;  // the X of PID_X_REQ
  int64_t MessageDelayTime = 0;  // milliseconds beyond the full second
  std::optional<Protocol::KickReason> CurKickReason;
  float CurTime = 0;  // real seconds since the delay was set
};
