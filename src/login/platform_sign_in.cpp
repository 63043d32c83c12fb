#include "login/platform_sign_in.h"

#include "account/global_data.h"
#include "boot/above.h"
#include "boot/load_resource_mgr.h"
#include "dispatch/requests/login_requests.h"
#include "engine/preferences.h"
#include "foundation/debug_output.h"
#include "login/login_mgr.h"
#include "login/sign_in.h"
#include "net/client_socket_mgr.h"
#include "services/ad_brix_mgr.h"
#include "services/third_mgr.h"
#include "ui/message_box_mgr.h"
#include "ui/waiting_res_mgr.h"

namespace {

class NoService : public SignInService {
 public:
  bool IsAvailable() override { return false; }
  void SignIn(std::string_view, Answer answer) override { answer({}, "not available"); }
  void SignOut() override {}
  void DeleteUser(Answer answer) override { answer({}, "not available"); }
};

SignInService*& ServiceInUse() {
  static SignInService* service = nullptr;
  return service;
}

const bool handed_in = HandIn(AboveBoot().start_services, [] {
  if (!SDKSingleton::IsNull()) SDKSingleton::Instance()->Init();
  ThirdMgr::Instance()->Init();
});

}  // namespace

SignInService& PlatformService() {
  static NoService none;
  return ServiceInUse() ? *ServiceInUse() : none;
}
void ReplacePlatformService(SignInService* service) { ServiceInUse() = service; }

void PlatformFirebase::Awake() {
  SetInstance(this, false);
  m_bInited = PlatformService().IsAvailable();
  if (!m_bInited) DebugOutput::Log("PlatformFirebase unavailable!");
}

PlatformFirebase::eLoginType PlatformFirebase::GetLoginType() const {
  return eLoginType(Preferences().GetInt("Firebase.eLoginType"));
}
std::string PlatformFirebase::GetFirebaseUserId() const { return Preferences().GetText("Firebase.UserId"); }
void PlatformFirebase::SaveLoginType(eLoginType loginType, std::string strFirebaseUserId) {
  Preferences().SetInt("Firebase.eLoginType", int(loginType));
  Preferences().SetText("Firebase.UserId", strFirebaseUserId);
  Preferences().Save();
}

void PlatformFirebase::SignInWith(eLoginType type, std::string_view provider) {
  WaitingResMgr::Instance()->Show(0);
  PlatformService().SignIn(provider, [this, type](std::string user, std::string error) {
    WaitingResMgr::Instance()->Hide();
    if (!error.empty()) {
      DebugOutput::LogError("PlatformFirebase Got Error: " + error);
      return SaveLoginType(eLoginType::None, {});
    }
    m_strFirebaseUserId = user;
    SaveLoginType(type, user);
    GameLogin();
  });
}
void PlatformFirebase::Google_Login() { SignInWith(eLoginType::Google, "google"); }
void PlatformFirebase::Facebook_Login() { SignInWith(eLoginType::Facebook, "facebook"); }

void PlatformFirebase::AutoLogin() {
  if (!IsLogin()) return;
  m_strFirebaseUserId = GetFirebaseUserId();
  GameLogin();
}

void PlatformFirebase::GameLogin() {
  if (!AskWhetherServersAreOpen()) return;
  GlobalData& login = *GlobalData::Instance();
  login.m_uiPlatform = Protocol::Platform_FireBase;
  if (!LoginDevPanelEvent::IsNull()) LoginDevPanelEvent::Instance()->ChangeGlobalData();
  ClientSocketMgr::Instance()->Connect(ClientSocketType::AccountServer, login.m_strConnectIP, login.m_iConnectPort,
                                       [user = m_strFirebaseUserId] { LoginRequests::SendFirbaseLogin(user); });
}

void PlatformFirebase::Logout() {
  if (!IsLogin()) return;
  AdBrixMgr::Logout();
  PlatformService().SignOut();
  SaveLoginType(eLoginType::None, {});
}

void PlatformFirebase::DeleteUser() {
  PlatformService().DeleteUser([this](std::string, std::string error) {
    if (error.empty()) {
      DebugOutput::Log("PlatformFirebase User deleted successfully.");
      SaveLoginType(eLoginType::None, {});
    } else {
      DebugOutput::LogError("PlatformFirebase can't delete the user: " + error);
    }
    ClientSocketMgr::Instance()->BackInit();
  });
}

void SDKSingleton::Awake() { SetInstance(this, false); }
void SDKSingleton::Init() {
  if (std::exchange(m_bInit, true)) return;
  object()->Add<PlatformFirebase>();
}
void SDKSingleton::OnOpenSDKLogic() {
  Init();
  if (!LoginPanelControl::IsNull()) LoginPanelControl::Instance()->GotoLoginState(LoginState::LoginTypeSelect);
}

bool AskWhetherServersAreOpen() {
  auto& launcher = LoadResourceMgr::Instance();
  if (!launcher || launcher->m_bServerOpen) return true;
  MessageBoxMgr::Instance()->ShowError(launcher->m_strServerMaintainTitle, launcher->m_strServerMaintainContent,
                                       nullptr, [] { LoadResourceMgr::Instance()->ReloadRemoteInfo(); });
  return false;
}

MEMBERS(PlatformFirebase, Component, IsInited, IsLogin, Google_Login, Facebook_Login, AutoLogin, GameLogin, Logout,
        DeleteUser)
MEMBERS(SDKSingleton, Component, Init, OnOpenSDKLogic)
