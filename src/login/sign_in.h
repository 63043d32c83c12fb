// Where the player signs in: with an account of another service, or with name and password at our account server.
#pragma once

#include "engine/text_field.h"
#include "login/login_mgr.h"

class Login_LoginTypeSelect : public LoginPanelBase {
 public:
  void Init() override;
  void InitFirebase();
  void InitAccountData();
  std::string GetAccountData(std::string key) const;
  void SaveAccountData();
  void OnClick_Google();
  void OnClick_Facebook();
  void OnClick_Apple();
  void OnClick_Guest();
  bool CheckSupportAppleLogin() const;
  void OnTyped();   // Enter leads on
  void DevLogin();  // only where the setting AccountForm is 1
  void Update() override;

  Live<Object> m_FirebaseContainer, m_Google, m_Facebook, m_Apple, m_Guest, m_DevContainer;
  Live<TextField> m_InputAccount, m_InputPassword;
  bool m_bInited = false;
  std::string m_strDevAccount = "DevAccount";  // the preference that keeps the name
};

// The address to sign in at, for developers. Only what is typed here replaces the usual one.
class LoginDevPanelEvent : public SingletonSmart<LoginDevPanelEvent> {
 public:
  void OnClick_IP(std::string address);
  void OnClick_Port(int32_t port);
  void OnEndEdit_IP(std::string address);
  void OnEndEdit_Port(std::string port);
  void ChangeGlobalData();
  void OnClick_Dialog();
  void Awake() override;

  Live<TextField> m_IpInput, m_PortInput, m_DialogInput;
  std::string m_strLoginIP;
  int32_t m_iLoginPort = 0;
};

struct InputVerifyTool {
  static bool PasswordVerify(std::string text);  // true when the password is refused
  static bool PhoneNumberVerify(std::string text);
  static bool RoleNameVerify(std::string text);
  static bool IdCardVerify(std::string text);
};

struct VisitorPlayerTool {
  static std::string GetRandomIDCode();
  static void SaveIDCode(std::string code);
  static std::string GetSavedIDCode();
  static std::string GetRandomString(int32_t length);
  static std::string GetLocalMacPath();  // an id of this device
  static std::string GetLocalMacPathToMD5();
  static std::string MD5Encrypt16(std::string text);

  static inline int32_t rep = 0;
};
