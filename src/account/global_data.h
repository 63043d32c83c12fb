// What the current login needs to reach the servers and to name itself to them. It outlives scenes and logins; each
// step of the login writes its part.
#pragma once

#include "foundation/singleton_smart.h"
#include "net/protocol/account.h"

enum class RunPlatform { Development, AndroidPhone, IPhone };

class GlobalData : public SingletonSmart<GlobalData> {
 public:
  bool m_bIsForeGround() const;
  RunPlatform m_CurrentRunPlatform() const;
  void OnApplicationPause(bool paused);  // for devices that put programs to sleep
  void ClearGlobalData();
  // Before each sign-in: the game server's address has taken the account server's place in m_strConnectIP.
  void UseAccountServer();
  void Awake() override;

  std::string m_ServerName = "暂无";
  uint32_t m_ServerId = 0;
  bool m_bForeGround = false;  // true while the application is paused
  RunPlatform m_RunPlatform = RunPlatform::Development;
  std::string m_strConnectIP;
  int32_t m_iConnectPort = 0;
  std::string m_strAccountServerIP;
  int32_t m_iAccountServerPort = 0;
  std::string m_strAccount;
  std::string m_strPassword;  // or a token; never stored, never logged
  uint64_t m_ulAccountID = 0;
  std::string m_strSessionKey;
  std::string m_strVersion;
  Protocol::PlatformType m_uiPlatform = Protocol::Platform_Mix;
  std::string NetWorkIP;
  uint32_t m_uiAreaID = 0;
  List<Ref<Protocol::SvrInfo>> m_SvrInfoList;
  bool m_bHasIdCard = false;
};
