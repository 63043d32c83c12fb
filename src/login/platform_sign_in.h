// Signing in with an account of another service. This device reaches none: the service answers that it isn't available,
// so the sign-in panel offers the account form instead. What is remembered is read as it was written.
#pragma once

#include "foundation/singleton_smart.h"

// The outside service behind the sign-in. Each call answers through its callback, at once or later.
class SignInService {
 public:
  virtual ~SignInService() = default;
  using Answer = std::function<void(std::string user_id, std::string error)>;  // an error, or the user
  virtual bool IsAvailable() = 0;
  virtual void SignIn(std::string_view provider, Answer answer) = 0;
  virtual void SignOut() = 0;
  virtual void DeleteUser(Answer answer) = 0;
};
// The one in use; without a replacement, one that is not available.
SignInService& PlatformService();
void ReplacePlatformService(SignInService* service);

class PlatformFirebase : public SingletonSmart<PlatformFirebase> {
 public:
  enum class eLoginType { None, Google, Facebook, Apple, Guest };

  bool IsInited() const { return m_bInited; }
  eLoginType GetLoginType() const;
  bool IsLogin() const { return GetLoginType() != eLoginType::None; }
  std::string GetFirebaseUserId() const;
  void SaveLoginType(eLoginType loginType, std::string strFirebaseUserId);
  void Google_Login();
  void Facebook_Login();
  void AutoLogin();
  void GameLogin();
  void Logout();
  void DeleteUser();
  void Awake() override;

  std::string m_strFirebaseUserId;
  bool m_bInited = false;

 private:
  void SignInWith(eLoginType type, std::string_view provider);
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
