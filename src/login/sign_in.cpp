/*
 * Runs the panel where the player signs in, either through an outside account or with the
 * developers' account form. The panel opens with the provider buttons hidden; Update brings up
 * those for Google and Facebook once PlatformFirebase is ready, and logs in at once if a sign-in
 * is remembered. The form's DevLogin puts account and password into GlobalData and connects to the
 * account server, whose address LoginDevPanelEvent can replace just before. Beside them stand
 * helpers that check a password's width and make or store identifying codes.
 */
#include "login/sign_in.h"

#include <openssl/evp.h>

#include <chrono>
#include <random>

#include "account/global_data.h"
#include "account/remember_account.h"
#include "dispatch/requests/login_requests.h"
#include "engine/files.h"
#include "engine/input.h"
#include "engine/preferences.h"
#include "engine/random.h"
#include "engine/text.h"
#include "foundation/common_define.h"
#include "foundation/debug_output.h"
#include "foundation/device_info.h"
#include "foundation/settings.h"
#include "login/platform_sign_in.h"
#include "net/client_socket_mgr.h"
#include "ui/dialogue/dialog_mgr.h"
#include "ui/hint_mgr.h"

namespace {

bool IsForDevelopers() { return SettingNumber("AccountForm") != 0; }

// How wide a text counts: characters beyond the basic ones take two places.
size_t DisplayWidth(std::string_view text) {
  // TakeCharacter also removes what it reads, which is what ends the loop. "aé" counts 3: one for
  // a (97) and two for é (233).
  size_t width = 0;
  while (!text.empty()) width += TakeCharacter(text) > 127 ? 2 : 1;
  return width;
}

}  // namespace

void Login_LoginTypeSelect::Init() {
  DebugOutput::Log("Login_LoginTypeSelect Init");
  m_FirebaseContainer->SetActive(true);
  for (auto& part : {m_Google, m_Facebook, m_Apple, m_Guest}) part->SetActive(false);
  m_DevContainer->SetActive(IsForDevelopers());
  InitAccountData();  // now, and not once the service is ready: the player may have typed something by then
  // Makes Update run InitFirebase again at each showing, because the buttons were hidden again
  // above.
  m_bInited = false;
}

// The service becomes ready at some later moment, so this asks on each update and does its work
// once per showing.
void Login_LoginTypeSelect::Update() {
  if (m_bInited || PlatformFirebase::IsNull() || !PlatformFirebase::Instance()->IsInited()) return;
  InitFirebase();
  m_bInited = true;
}

void Login_LoginTypeSelect::InitFirebase() {
  DebugOutput::Log("Login_LoginTypeSelect InitFirebase");
  m_Google->SetActive(true);
  m_Facebook->SetActive(true);
  if (PlatformFirebase::Instance()->IsLogin()) {
    DebugOutput::Log("PlatformFirebase already login!");
    PlatformFirebase::Instance()->AutoLogin();
  } else {
    DebugOutput::Log("PlatformFirebase does not login");
  }
}

void Login_LoginTypeSelect::InitAccountData() {
  m_InputAccount->SetText(GetAccountData(m_strDevAccount));
  // The account name is remembered between runs, but the password has to be typed each time.
  m_InputPassword->SetText("");
}
std::string Login_LoginTypeSelect::GetAccountData(std::string key) const { return Preferences().GetText(key); }
void Login_LoginTypeSelect::SaveAccountData() {
  Preferences().SetText(m_strDevAccount, GlobalData::Instance()->m_strAccount);
}

void Login_LoginTypeSelect::OnClick_Google() {
  DebugOutput::Log("OnClick_Google");
  PlatformFirebase::Instance()->Google_Login();
}
void Login_LoginTypeSelect::OnClick_Facebook() {
  DebugOutput::Log("OnClick_Facebook");
  PlatformFirebase::Instance()->Facebook_Login();
}
void Login_LoginTypeSelect::OnClick_Apple() {}
void Login_LoginTypeSelect::OnClick_Guest() {}

// Wants major version 13 or later. In "iOS 13.4" the last blank is at 3 and the point at 6, so two
// characters from 4 on are read: "13", which passes. A text without a point or without a blank
// before it gives false, so "iOS 13" doesn't pass.
bool Login_LoginTypeSelect::CheckSupportAppleLogin() const {
  const std::string& system = DeviceInfoGetter::Instance()->GetInfoObj().operatingSystem;
  DebugOutput::Log("iOS System : " + system);
  const size_t blank = system.rfind(' '), point = system.find('.');
  if (system.find("iOS") == std::string::npos || point == std::string::npos || blank >= point) return false;
  const std::string version = system.substr(blank + 1, point - blank - 1);
  DebugOutput::Log("iOS System Version : " + version);
  return ReadNumber<int32_t>(version).value_or(0) >= 13;
}

void Login_LoginTypeSelect::OnTyped() {
  if (!Input::IsPressed(Key::Enter)) return;
  // With an account but no password yet, Enter moves on to the password field. In other cases
  // DevLogin runs and gives the hint for whatever is missing.
  if (m_InputPassword->text().empty() && !m_InputAccount->text().empty()) return m_InputPassword->TakeKeyboard();
  DevLogin();
}

void Login_LoginTypeSelect::DevLogin() {
  if (!IsForDevelopers()) return;
  std::string account = m_InputAccount->text(), password = m_InputPassword->text();
  if (account.empty()) return ShowHint("LoginLangError001");
  if (password.empty()) return ShowHint("EnVersionText059");
  // The length is counted in units here, not in the display width that PasswordVerify uses, so the
  // two can judge the same password differently. Both limits are themselves allowed.
  size_t length = CountUnits(password);
  if (length < CommonDefine::s_iPlayerPasswordMinCount || length > CommonDefine::s_iPlayerPasswordMaxCount)
    return ShowHint("LoginLangError003");
  GlobalData& login = *GlobalData::Instance();
  login.m_strAccount = account;
  login.m_strPassword = password;
  login.m_uiPlatform = Protocol::Platform_Tolvek;
  // SaveAccountData takes the name from GlobalData, so it has to come after the assignments above.
  // The callback below carries no account either, which is why both values are stored before
  // connecting.
  SaveAccountData();
  login.UseAccountServer();
  if (!LoginDevPanelEvent::IsNull()) LoginDevPanelEvent::Instance()->ChangeGlobalData();
  ClientSocketMgr::Instance()->Connect(ClientSocketType::AccountServer, login.m_strConnectIP, login.m_iConnectPort,
                                       [] { LoginRequests::SendLoginAccountImmediate(); });
}

void LoginDevPanelEvent::Awake() { SetInstance(this, false); }

void LoginDevPanelEvent::OnClick_IP(std::string address) {
  m_IpInput->SetText(address);
  OnEndEdit_IP(address);
}
void LoginDevPanelEvent::OnClick_Port(int32_t port) {
  m_PortInput->SetText(std::to_string(port));
  OnEndEdit_Port(std::to_string(port));
}
void LoginDevPanelEvent::OnEndEdit_IP(std::string address) {
  m_strLoginIP = std::move(address);
  // An empty field leaves the address that is already set, so the developers' panel replaces just
  // what was filled in.
  if (IsForDevelopers() && !m_strLoginIP.empty()) GlobalData::Instance()->m_strConnectIP = m_strLoginIP;
}
void LoginDevPanelEvent::OnEndEdit_Port(std::string port) {
  // Text that can't be read as a 16-bit number becomes 0, which counts as not given and keeps the
  // present port.
  m_iLoginPort = ReadNumber<uint16_t>(port).value_or(0);
  if (IsForDevelopers() && m_iLoginPort != 0) GlobalData::Instance()->m_iConnectPort = m_iLoginPort;
}
// Reads both fields afresh. The login paths call it after UseAccountServer and before Connect, so
// that what was typed has the last word.
void LoginDevPanelEvent::ChangeGlobalData() {
  OnEndEdit_IP(m_IpInput->text());
  OnEndEdit_Port(m_PortInput->text());
}
void LoginDevPanelEvent::OnClick_Dialog() {
  if (auto sequence = ReadNumber<uint32_t>(m_DialogInput->text()))
    DialogMgr::Instance()->Show(*sequence, nullptr, false);
}

// True means that the password was refused and a hint has been shown; false means that it passed.
// An empty one gets a hint of its own.
bool InputVerifyTool::PasswordVerify(std::string text) {
  size_t width = DisplayWidth(text);
  if (width >= CommonDefine::s_iPlayerPasswordMinCount && width <= CommonDefine::s_iPlayerPasswordMaxCount)
    return false;
  ShowHint(width == 0 ? "ScriptText052" : "RegisterAccount_Password_Len_Err");
  return true;
}
bool InputVerifyTool::PhoneNumberVerify(std::string) { return false; }
bool InputVerifyTool::RoleNameVerify(std::string) { return false; }
bool InputVerifyTool::IdCardVerify(std::string) { return false; }

std::string VisitorPlayerTool::GetRandomIDCode() {
  std::string code;
  // A first draw decides between letter and digit, a second picks which one, so both kinds are
  // equally likely although there are more letters.
  for (int i = 0; i < 14; ++i) code += char(RandomBelow(2) ? 'a' + RandomBelow(26) : '0' + RandomBelow(10));
  return code;
}
void VisitorPlayerTool::SaveIDCode(std::string code) {
  Preferences().SetText("SaveVisitorID", code);
  Preferences().Save();
}
std::string VisitorPlayerTool::GetSavedIDCode() { return Preferences().GetText("SaveVisitorID"); }

std::string VisitorPlayerTool::GetRandomString(int32_t length) {
  // rep rises with each call, so two calls at the same clock reading still start from different
  // numbers.
  const int64_t ticks = std::chrono::system_clock::now().time_since_epoch() / std::chrono::nanoseconds(100) + rep++;
  std::mt19937 random(uint32_t(ticks >> (rep & 63)) | uint32_t(ticks & 0x0FFFFFFF));
  std::string text;
  // Half of the length, rounded down, comes from the seeded generator, and the loop below fills
  // the rest with hexadecimal digits: for 7 that is three and four. A length of 0 or less gives an
  // empty text.
  for (int32_t i = 0; i < length / 2; ++i) {
    const auto drawn = uint32_t(random());
    text += char(drawn % 2 == 0 ? '0' + drawn % 10 : 'A' + drawn % 26);
  }
  while (std::ssize(text) < length) text += "0123456789abcdef"[RandomBelow(16)];
  return text;
}

std::string VisitorPlayerTool::GetLocalMacPath() {
  const std::string id = ReadFile("/etc/machine-id").value_or("");
  // Keeps the first line. Without a line break find gives npos, and the whole text stays; a file
  // that can't be read gives an empty id.
  return id.substr(0, id.find('\n'));
}
std::string VisitorPlayerTool::GetLocalMacPathToMD5() { return MD5Encrypt16(GetLocalMacPath()); }

std::string VisitorPlayerTool::MD5Encrypt16(std::string text) {
  unsigned char sum[16];
  EVP_Digest(text.data(), text.size(), sum, nullptr, EVP_md5(), nullptr);
  std::string digits;
  // Takes the middle 8 of the 16 bytes, which makes 16 digits. Each byte gives its high half
  // first, so 0xAF becomes "AF".
  for (int i = 4; i < 12; ++i)
    for (int half : {sum[i] >> 4, sum[i] & 15}) digits += "0123456789ABCDEF"[half];
  return digits;
}

MEMBERS(Login_LoginTypeSelect, LoginPanelBase, m_FirebaseContainer, m_Google, m_Facebook, m_Apple, m_Guest,
        m_DevContainer, m_InputAccount, m_InputPassword, InitFirebase, InitAccountData, SaveAccountData, OnClick_Google,
        OnClick_Facebook, OnClick_Apple, OnClick_Guest, GetAccountData, CheckSupportAppleLogin, OnTyped, DevLogin,
        m_bInited)
MEMBERS(LoginDevPanelEvent, Component, m_IpInput, m_PortInput, m_DialogInput, m_strLoginIP, m_iLoginPort, OnClick_IP,
        OnClick_Port, OnEndEdit_IP, OnEndEdit_Port, ChangeGlobalData, OnClick_Dialog)
MEMBERS(InputVerifyTool, void, PasswordVerify, PhoneNumberVerify, RoleNameVerify, IdCardVerify)
MEMBERS(VisitorPlayerTool, void, GetRandomIDCode, SaveIDCode, GetSavedIDCode, GetRandomString, GetLocalMacPath,
        GetLocalMacPathToMD5, MD5Encrypt16)
