#include "login/get_ip_tool_mgr.h"

#include <unistd.h>

#include <regex>

#include "account/global_data.h"
#include "boot/load_resource_mgr.h"
#include "dispatch/requests/login_requests.h"
#include "engine/http.h"
#include "engine/routine_value.h"
#include "engine/tcp.h"
#include "foundation/debug_output.h"
#include "foundation/settings.h"

namespace {

constexpr float kLongestLookUp = 5;  // seconds; after that the machine's own address is used

}  // namespace

void GetIPToolMgr::Awake() { SetInstance(this, false); }

void GetIPToolMgr::Login() {
  StopRoutines();  // a look-up that an earlier connection began
  if (!LoadResourceMgr::IsNull() && LoadResourceMgr::Instance()->m_bSendClientIP) {
    StartRoutine(GetIP());
    return;
  }
  GlobalData::Instance()->NetWorkIP = GetLocalIP();
  LoginRequests::SendAreaLoginImmediate();
}

std::string GetIPToolMgr::GetLocalIP() const {
  char host[256] = {};
  if (gethostname(host, sizeof host - 1) != 0) return {};
  std::string failure;
  auto addresses = ResolveHost(host, &failure);
  if (addresses.empty()) DebugOutput::Log("获取本机IP出错:" + failure);
  // IPv4 addresses come first; a colon means that there are only IPv6 ones.
  return addresses.empty() || addresses[0].find(':') != std::string::npos ? std::string() : addresses[0];
}

Routine GetIPToolMgr::GetIP() {
  DebugOutput::Log("get ip start " + DateTime::Now().Format());
  auto request = HttpGet(Setting("PublicAddressPage"), {.time_out = kLongestLookUp});
  co_await Until{[&request] { return request->IsDone(); }};
  std::string& address = GlobalData::Instance()->NetWorkIP;
  if (!request->HasSucceeded()) {
    DebugOutput::Log(request->error);
    address = GetLocalIP();
  } else {
    // Bounded, since the matcher takes stack for every digit.
    static const std::regex pattern(R"(<code>(\d{1,3}(\.\d{1,3}){3})</code>)");
    std::smatch match;
    ip = std::regex_search(request->body, match, pattern) ? match[1].str() : std::string();
    address = ip;
    DebugOutput::Log("get ip end " + DateTime::Now().Format());
    DebugOutput::Log("get ip = " + ip);
  }
  LoginRequests::SendAreaLoginImmediate();
}

MEMBERS(GetIPToolMgr, Component, Login, GetLocalIP, ip, GetIP)
