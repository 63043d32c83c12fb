// Finds the client's own address once the game server is connected, and then signs in there.
#pragma once

#include "foundation/singleton_smart.h"

class GetIPToolMgr : public SingletonSmart<GetIPToolMgr> {
 public:
  void Login();
  std::string GetLocalIP() const;  // IPv4; empty when there is none
  Routine GetIP();                 // as a public page sees it
  void Awake() override;

  std::string ip;
};
