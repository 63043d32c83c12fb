/*
 * Signs the player in with Google or Facebook through the sign-in service and carries the
 * resulting user id to the account server. A sign-in takes two service calls, the provider's own
 * dialogue and then the exchange of its token for a user. Both providers end in OnUserKnown, which
 * remembers the result and calls GameLogin. The remembered type and id live in the preferences,
 * and AutoLogin goes from them straight to GameLogin. Answers arrive later, so those that use the
 * component are wrapped in WhileAlive.
 */
#include "login/platform_sign_in.h"

#include "account/global_data.h"
#include "boot/load_resource_mgr.h"
#include "dispatch/requests/login_requests.h"
#include "engine/preferences.h"
#include "foundation/debug_output.h"
#include "foundation/settings.h"
#include "login/login_mgr.h"
#include "login/sign_in.h"
#include "net/client_socket_mgr.h"
#include "services/ad_brix_mgr.h"
#include "services/third_mgr.h"
#include "ui/message_box_mgr.h"
#include "ui/waiting_res_mgr.h"

namespace {

using Outcome = SignInService::Outcome;
using Provider = SignInService::Provider;

void LogPushMessage(const SignInService::PushMessage* message) {
  DebugOutput::Log(
      Format("PlatformFirebase Received a new message\ntitle: {0}\nbody: {1}\nchannel: {2}\nfrom: {3}\nlink: {4}",
             message->title, message->body, message->channel, message->sender, message->link));
  for (const auto& [key, value] : message->data) DebugOutput::Log("  " + key + ": " + value);
}

// False, and logged, where the provider's dialogue led to nothing.
bool IsSignedIn(const Outcome& outcome) {
  if (outcome.kind == Outcome::Failed) DebugOutput::Log("PlatformFirebase Got Error: " + outcome.error);
  if (outcome.kind == Outcome::Cancelled) DebugOutput::Log("PlatformFirebase Canceled");
  return outcome.kind == Outcome::Done;
}

}  // namespace

void PlatformFirebase::Awake() {
  SetInstance(this, false);
  PlatformService().CheckDependencies(WhileAlive([this](const Outcome& outcome) {
    if (outcome.kind != Outcome::Done) return DebugOutput::Log("PlatformFirebase unavailable!");
    OnAvailable();
  }));
}

// m_bInited is set last, when the push handlers are in place; the login panel polls it through
// IsInited before it shows the provider buttons. The answer about the push permission isn't waited
// for.
void PlatformFirebase::OnAvailable() {
  SignInService& service = PlatformService();
  service.m_push_token.Add(this,
                           [](std::string) { DebugOutput::Log("PlatformFirebase Received a registration token"); });
  service.m_push_message.Add(this, LogPushMessage);
  service.RequestPushPermission([](const Outcome& outcome) { LogTaskCompletion(outcome, "RequestPermission"); });
  m_bInited = true;
}

bool PlatformFirebase::LogTaskCompletion(const Outcome& task, const std::string& operation) {
  // The outcome's kind is the index, so the order here has to follow that of its enum, and a new
  // kind needs a text of its own, or the read runs past the end.
  static const char* const endings[] = {" completed", " canceled.", " encounted an error."};
  DebugOutput::Log(operation + endings[task.kind]);
  if (task.kind == Outcome::Failed) {
    if (task.causes.empty()) DebugOutput::Log(task.error);
    for (const SignInService::Cause& cause : task.causes)
      DebugOutput::Log((cause.code_name.empty() ? "" : Format("Error.{0}: ", cause.code_name)) + cause.text);
  }
  return task.kind == Outcome::Done;
}

// The callers' lambdas capture a bare this. The Live handle is tested when the answer comes, so
// that they don't run on a component that was destroyed in between.
SignInService::Answer PlatformFirebase::WhileAlive(SignInService::Answer answer) {
  return [self = Live<PlatformFirebase>(this), answer = std::move(answer)](const Outcome& outcome) {
    if (self) answer(outcome);
  };
}

SignInService::Answer PlatformFirebase::Awaited(SignInService::Answer answer) {
  WaitingResMgr::Instance()->Show(0);
  return WhileAlive([answer = std::move(answer)](const Outcome& outcome) {
    // Hidden before the answer runs, because the answer may start the next wait: Google_Login's
    // goes on to Firebase_Google_Login, which calls Awaited again. The other way round, this Hide
    // would follow the second Show.
    WaitingResMgr::Instance()->Hide();
    answer(outcome);
  });
}

bool PlatformFirebase::IsInited() const { return m_bInited; }
// Tells what the preferences hold, not whether the service has a session now, so it can be true
// right after the program starts.
bool PlatformFirebase::IsLogin() const { return GetLoginType() != eLoginType::None; }
PlatformFirebase::eLoginType PlatformFirebase::GetLoginType() const {
  return eLoginType(Preferences().GetInt(m_strLoginKey));
}
std::string PlatformFirebase::GetFirebaseUserId() const { return Preferences().GetText(m_strFirebaseUserIdKey); }
// The type is stored as its number, Facebook as 2, so reordering eLoginType would turn remembered
// sign-ins into those of another provider.
void PlatformFirebase::SaveLoginType(eLoginType loginType, std::string strFirebaseUserId) {
  Preferences().SetInt(m_strLoginKey, int(loginType));
  Preferences().SetText(m_strFirebaseUserIdKey, strFirebaseUserId);
  Preferences().Save();
}

void PlatformFirebase::Google_Login() {
  PlatformService().SignInAt(Provider::Google, Setting("SignInWebClientId"), Awaited([this](const Outcome& outcome) {
                               if (IsSignedIn(outcome)) Firebase_Google_Login(outcome.token, outcome.auth_code);
                             }));
}
void PlatformFirebase::Google_AutoLogin() { Google_Login(); }
void PlatformFirebase::Firebase_Google_Login(std::string strIdToken, std::string strAuthCode) {
  auto answer = Awaited([this](const Outcome& outcome) { OnUserKnown(eLoginType::Google, outcome); });
  PlatformService().SignInWithCredential(Provider::Google, strIdToken, strAuthCode, answer);
}

void PlatformFirebase::Facebook_Login() {
  auto answer = Awaited([this](const Outcome& outcome) {
    if (IsSignedIn(outcome)) Firebase_Facebook_Login();
  });
  PlatformService().SignInAt(Provider::Facebook, "public_profile,email,user_friends", answer);
}
// A token that the service still holds spares the player the dialogue; without one this is an
// ordinary Facebook_Login.
void PlatformFirebase::Facebook_AutoLogin() {
  if (PlatformService().TokenOf(Provider::Facebook).empty()) return Facebook_Login();
  Firebase_Facebook_Login();
}
void PlatformFirebase::Firebase_Facebook_Login() {
  auto answer = Awaited([this](const Outcome& outcome) { OnUserKnown(eLoginType::Facebook, outcome); });
  SignInService& service = PlatformService();
  service.SignInWithCredential(Provider::Facebook, service.TokenOf(Provider::Facebook), {}, answer);
}

// Any ending other than Done wipes the remembered sign-in, so that the next showing of the login
// panel waits for the player instead of logging in by itself.
void PlatformFirebase::OnUserKnown(eLoginType type, const Outcome& outcome) {
  if (outcome.kind != Outcome::Done) {
    DebugOutput::LogError(outcome.kind == Outcome::Cancelled ? "PlatformFirebase sign-in was canceled"
                                                             : "PlatformFirebase sign-in failed: " + outcome.error);
    return SaveLoginType(eLoginType::None, {});
  }
  // GameLogin takes the user id from this field, so it has to be set before the call below.
  m_strFirebaseUserId = outcome.user_id;
  SaveLoginType(type, outcome.user_id);
  if (type == eLoginType::Google) m_bGoogleLogin = true;
  GameLogin();
}

void PlatformFirebase::Apple_Login() {}
void PlatformFirebase::Apple_AutoLogin() {}
void PlatformFirebase::Firebase_Apple_Login(std::string) {}
void PlatformFirebase::Guest_Login() {}
void PlatformFirebase::Guest_AutoLogin() {}

void PlatformFirebase::AutoLogin() {
  // Drops None as well as a stored number outside the enum. What passes is used without opening a
  // provider's dialogue.
  if (GetLoginType() < eLoginType::Google || GetLoginType() > eLoginType::Guest) return;
  m_strFirebaseUserId = GetFirebaseUserId();
  GameLogin();
}

void PlatformFirebase::GameLogin() {
  if (!AskWhetherServersAreOpen()) return;
  GlobalData& login = *GlobalData::Instance();
  login.m_uiPlatform = Protocol::Platform_FireBase;
  // The order matters: the account server's address is set up first, then ChangeGlobalData may
  // replace it with what was typed in the developers' panel, and Connect reads the result. The
  // user id is copied into the callback, which therefore doesn't depend on this component.
  login.UseAccountServer();
  if (!LoginDevPanelEvent::IsNull()) LoginDevPanelEvent::Instance()->ChangeGlobalData();
  ClientSocketMgr::Instance()->Connect(ClientSocketType::AccountServer, login.m_strConnectIP, login.m_iConnectPort,
                                       [user = m_strFirebaseUserId] { LoginRequests::SendFirbaseLogin(user); });
}

void PlatformFirebase::Logout() {
  if (!IsLogin()) return;
  AdBrixMgr::Logout();
  // Google is signed out of only when that sign-in happened in this run; after an AutoLogin the
  // flag is still false. The exchange also resets it for the next Logout.
  if (std::exchange(m_bGoogleLogin, false)) PlatformService().SignOutOf(Provider::Google);
  PlatformService().SignOutOf(Provider::Facebook);
  SaveLoginType(eLoginType::None, {});
}

// Without a user at the service nothing happens at all. Otherwise the connection goes back to its
// start whether or not the deletion worked, but the remembered sign-in is cleared only on success,
// so after a failure the account is still known here.
void PlatformFirebase::DeleteUser() {
  if (!PlatformService().HasUser()) return;
  PlatformService().DeleteUser(WhileAlive([this](const Outcome& outcome) {
    if (outcome.kind == Outcome::Done) {
      DebugOutput::Log("PlatformFirebase User deleted successfully.");
      SaveLoginType(eLoginType::None, {});
    } else {
      LogTaskCompletion(outcome, "PlatformFirebase DeleteUser");
    }
    ClientSocketMgr::Instance()->BackInit();
  }));
}

void SDKSingleton::Awake() { SetInstance(this, false); }
void SDKSingleton::Init() {
  // OnOpenSDKLogic comes through here each time; the exchange keeps a second call from adding a
  // second PlatformFirebase.
  if (std::exchange(m_bInit, true)) return;
  object()->Add<PlatformFirebase>();
}
void SDKSingleton::OnOpenSDKLogic() {
  Init();
  if (!LoginPanelControl::IsNull()) LoginPanelControl::Instance()->GotoLoginState(LoginState::LoginTypeSelect);
}

// Without a launcher the servers count as open. On false the message is already on the screen, and
// the caller just has to stop, as GameLogin does.
bool AskWhetherServersAreOpen() {
  auto& launcher = LoadResourceMgr::Instance();
  if (!launcher || launcher->m_bServerOpen) return true;
  MessageBoxMgr::Instance()->ShowError(launcher->m_strServerMaintainTitle, launcher->m_strServerMaintainContent,
                                       nullptr, [] { LoadResourceMgr::Instance()->ReloadRemoteInfo(); });
  return false;
}

MEMBERS(PlatformFirebase, Component, IsInited, IsLogin, GetLoginType, SaveLoginType, Google_Login, Google_AutoLogin,
        Firebase_Google_Login, Facebook_Login, Facebook_AutoLogin, Firebase_Facebook_Login, Apple_Login,
        Apple_AutoLogin, Firebase_Apple_Login, Guest_Login, Guest_AutoLogin, m_bGoogleLogin, m_bInited, AutoLogin,
        GameLogin, Logout, DeleteUser, GetFirebaseUserId, LogTaskCompletion)
MEMBERS(SDKSingleton, Component, Init, OnOpenSDKLogic)
