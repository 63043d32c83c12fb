// One TCP connection that speaks frames. Its owner steps it once a frame; nothing waits for the network but the look-up
// of a host name. Each end of a connection has a reason, which the class below is told.
#pragma once

#include <deque>

#include "engine/tcp.h"
#include "net/frame.h"
#include "net/protocol/message.h"

class SocketBase : public Record {
 public:
  void SetEncrypt(bool encrypt);
  void Connect(const std::string& host, int32_t port);
  void Close();
  void Disconnect(std::string reason);
  void Reconnect();  // calls OnReconnectedFunc, which connects again

  bool IsClosed() const;
  bool IsConnected();
  bool IsConnecting() const;
  bool IsConnectedReliable();  // checks the socket itself for a closed or broken connection

  // Queues a packet for the next update. Returns false, and drops it, without a connection or if it is too long.
  bool SendProtocol(Ref<Protocol::Packet> packet);
  void Update(float frameTime);  // in real seconds

  // Called by Connect and Update.
  void OnConnected();
  void OnDisconnected(const std::string& reason);
  void WaitConnect(float frameTime);
  bool CheckConnect(float frameTime);
  void UpdateSendQueue();
  void UpdateReceiveQueue();

  bool _encrypt = false;
  std::string _host;
  int32_t _port = 0;
  TcpSocket _socket;
  bool _connecting = false;
  bool _closed = true;
  float _reliableCheckTimer = 0;
  SendBuffer _sendStream;  // frames that the socket hasn't accepted yet
  std::deque<Ref<Protocol::Packet>> _recvQueue;
  std::string _recvBuff;
  FrameReader _recvStream;
  float connectTimeOut = 5;
  float connectTimeOutTimer = -1;

 protected:
  virtual void OnConnectedFunc() = 0;
  virtual void OnDisConnectedFunc(std::string reason) = 0;
  virtual void OnReconnectedFunc() = 0;
  virtual void OnMessageFunc() = 0;  // a packet waits in _recvQueue: take it

 private:
  bool Receive();
  void DecodePackets();
};
