// Owns the client's one connection and steps it. Everything that is sent goes through here, and so does the way back to
// the login when a connection fails or ends. Its object has to outlast every change of scene.
#pragma once

#include "foundation/singleton_smart.h"
#include "net/client_socket.h"

namespace Protocol {
enum KickReason : int32_t;
enum PacketId : int32_t;
}  // namespace Protocol

enum class ClientSocketType { AccountServer, AreaServer };

class ClientSocketMgr : public SingletonSmart<ClientSocketMgr> {
 public:
  // Connects, after closing the previous connection.
  void Connect(ClientSocketType type, std::string strIP, int32_t iPort, ConnectSuccessDelegate SuccessDelegate = {});
  void ReConnect();
  bool SendProtocol(Ref<Protocol::Packet> msg);  // false: it was dropped
  void CloseConnect(eCloseConnectionType type);
  // Closes the connection, which stays the current one. Its type and the reason decide what the player sees.
  void ClientCloseConnection(eClientCloseConnectReason Reason);
  // Handles the server's notice of why it is about to close the connection.
  void OnServerKickOutCloseConnection(Protocol::KickReason reason);

  void KeepAlive(bool IsOpen);
  void RefreshKeepTime();
  void OnPacket(const Protocol::Packet& packet);  // one has arrived
  void CalcDelay(Protocol::PacketId PID);
  void CalcDelay();
  int32_t GetClientVersionLimit() const;

  static int32_t BoxOf(std::optional<Protocol::KickReason> reason);  // the row of the message box for that reason
  void SocketDisconnectCheckKickreason();                            // the box for a connect that failed
  void BackInitHandle(int32_t id);
  void BackInitHandle(std::string strTitle, std::string strContent);
  void BackInit();  // returns to the login screen

  void Awake() override;
  void Update() override;

  Ref<ClientSocketBase> m_ClientSocket;
  double LastSendDateTime = 0;   // the World's real time
  std::string LastSendPacketID;  // the X of PID_X_REQ
  int64_t MessageDelayTime = 0;  // milliseconds beyond the full second
  std::optional<Protocol::KickReason> CurKickReason;
  float CurTime = 0;  // real seconds since the delay was set
};
