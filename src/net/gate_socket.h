// A connection to a gate server, which would balance the players over the servers. Nothing in the client opens it.
#pragma once

#include "net/socket_base.h"

class GateSocket : public SocketBase {
 public:
  void OnConnectedFunc() override;
  void OnDisConnectedFunc(std::string reason) override;
  void OnReconnectedFunc() override;
  void OnMessageFunc() override;
  void OnBalanceInfo(const Protocol::Packet& packet);

  // The program never raises it.
  std::function<void(std::string patchVersionURL, std::string loginAnnounceURL, std::string title, std::string content,
                     int32_t isOpen)>
      balanceInfoEvent;
};
