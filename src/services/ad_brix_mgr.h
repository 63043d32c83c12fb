// Reports a player's milestones to the install-attribution service; it does nothing unless its object is in the scene.
// Push messages are declared here too.
#pragma once

#include "foundation/singleton_smart.h"

class AdBrixMgr : public SingletonSmart<AdBrixMgr> {
 public:
  static void Login(std::string strUserName);
  static void CreatePlayer();
  static void Logout();
  static void Purchase(std::string key, std::string value);  // the role's id and the price
  static void TutorialComplete();
  static void ReachLevel(uint32_t uiLevel);

  void HandleDidReceiveDeeplink(std::string link);
  void HandleDidReceiveDeferredDeeplink(std::string link);
  void Awake() override;
  void Start() override;
  void OnDestroy() override;
};

class FCMMgr : public Singleton<FCMMgr> {
 public:
  void Init();
  void OnTokenReceived(std::string sender, std::string token);
  void OnMessageReceived(std::string sender, std::string e);

  std::string m_strTag = "FCMMgr";
  bool m_bInit = false;
};
