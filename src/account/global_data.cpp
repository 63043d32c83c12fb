/*
 * Keeps the data of the current login, with one address and port to connect to. Awake reads the
 * account server's address from the settings and makes it that target; UseAccountServer can
 * restore it later from the stored copy.
 */
#include "account/global_data.h"

#include "foundation/settings.h"

namespace {

constexpr int32_t kUsualPort = 4011;

}  // namespace

void GlobalData::Awake() {
  SetInstance(this, false);
  m_strAccountServerIP = Setting("AccountServerAddress");
  m_iAccountServerPort = int32_t(SettingNumber("AccountServerPort"));
  UseAccountServer();
}

bool GlobalData::m_bIsForeGround() const { return m_bForeGround; }
RunPlatform GlobalData::m_CurrentRunPlatform() const { return m_RunPlatform; }
void GlobalData::OnApplicationPause(bool paused) { m_bForeGround = paused; }

void GlobalData::UseAccountServer() {
  m_strConnectIP = m_strAccountServerIP;
  m_iConnectPort = m_iAccountServerPort;
}

// Leaves the account server's address and the server list alone. The address to connect to is
// empty afterwards, so UseAccountServer or a new address must follow before connecting.
void GlobalData::ClearGlobalData() {
  m_strAccount.clear();
  m_strPassword.clear();
  m_strSessionKey.clear();
  m_ulAccountID = 0;
  m_uiPlatform = Protocol::Platform_Mix;
  m_uiAreaID = 0;
  m_strConnectIP.clear();
  m_iConnectPort = kUsualPort;
}

MEMBERS(GlobalData, Component, m_ServerName, m_ServerId, m_bForeGround, m_strConnectIP, m_iConnectPort, m_strAccount,
        m_strVersion, m_uiPlatform, m_uiAreaID, m_SvrInfoList, m_ulAccountID, NetWorkIP, m_bHasIdCard, m_bIsForeGround,
        m_CurrentRunPlatform, OnApplicationPause, ClearGlobalData)
