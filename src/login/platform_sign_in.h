// Signing in with an account of another service. The sign-in is remembered on this device, so that the next start logs
// in by itself.
#pragma once

#include "foundation/singleton_smart.h"
#include "services/sign_in_service.h"

class PlatformFirebase : public SingletonSmart<PlatformFirebase> {
 public:
  enum class eLoginType { None, Google, Facebook, Apple, Guest };

  bool IsInited() const;  // the service is available
  eLoginType GetLoginType() const;
  bool IsLogin() const;
  std::string GetFirebaseUserId() const;
  void SaveLoginType(eLoginType loginType, std::string strFirebaseUserId);

  void Google_Login();
  void Google_AutoLogin();
  void Firebase_Google_Login(std::string strIdToken, std::string strAuthCode);
  void Facebook_Login();
  void Facebook_AutoLogin();
  void Firebase_Facebook_Login();
  // These ways aren't offered, and do nothing.
  void Apple_Login();
  void Apple_AutoLogin();
  void Firebase_Apple_Login(std::string strAppleIdToken);
  void Guest_Login();
  void Guest_AutoLogin();

  void AutoLogin();  // with what is remembered
  void GameLogin();
  void Logout();
  void DeleteUser();
  static bool LogTaskCompletion(const SignInService::Outcome& task, const std::string& operation);
  void Awake() override;

  std::string m_strLoginKey = "Firebase.eLoginType", m_strFirebaseUserIdKey = "Firebase.UserId";
  std::string m_strFirebaseUserId;
  bool m_bGoogleLogin = false;  // in this run
  bool m_bInited = false;

 private:
  void OnAvailable();
  // Blocks the screen until the service answers. The answer is dropped when this component is gone by then.
  SignInService::Answer Awaited(SignInService::Answer answer);
  SignInService::Answer WhileAlive(SignInService::Answer answer);
  void OnUserKnown(eLoginType type, const SignInService::Outcome& outcome);
};

class SDKSingleton : public SingletonSmart<SDKSingleton> {
 public:
  void Init();
  void OnOpenSDKLogic();
  void Awake() override;

  bool m_bInit = false;
};

// While the servers are closed: shows why, and offers to ask again.
bool AskWhetherServersAreOpen();
