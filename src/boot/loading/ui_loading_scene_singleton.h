// Every change of scene after start-up goes through here: behind a loading screen, and over an empty scene, so that the
// old one is gone before the new one comes.
#pragma once

#include "foundation/singleton_smart.h"

class UILoadingSceneSingleton : public SingletonSmart<UILoadingSceneSingleton> {
 public:
  // While a scene loads, further ones are refused, with two exceptions that follow it: the login, and what the new
  // scene itself asks for as it wakes.
  void GoToScene(const std::string& sceneName, bool battle);
  bool IsLoading() const;
  bool IsAnotherWanted() const;  // whether another scene follows the one that loads
  void CompleteLoadScene();

  Object* LoadLevel(const std::string& path);  // the scenery of a battle

  void GotoLogin();
  void GotoEmpty();

  void Awake() override;

  std::string m_strCurScene;
  std::string m_strNextScene;  // empty while none loads
  float m_fWaitTime = 0;       // seconds until the load starts
  bool m_bNowLoading = false;
  bool m_bBattleScene = false;  // whether the current or last change leads into a battle
  bool m_bLevelLoaded = false;
  Live<Object> loadedScene;

 private:
  float ShowLoadingScreen() const;  // gives the time for which it is shown before the load starts
  bool MayFollow(const std::string& sceneName) const;

  std::string m_wantedScene;
  bool m_wantedBattle = false;
};
