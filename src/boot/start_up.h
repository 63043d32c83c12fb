// Loads every configuration table, a step each frame so that the launcher's bar moves, and then opens the login screen.
#pragma once

#include "foundation/singleton_smart.h"

class StartUp : public SingletonSmart<StartUp> {
 public:
  void StartLoad();  // the login scene
  void Init();       // loads the tables, and stops a load that is still running
  void Reload();     // for developers, in the middle of the game
  void ShowConfigPercent(float progress, int32_t index);
  void ShowError(const std::string& error);
  void GotoNext();

  void Awake() override;
  void OnDestroy() override;

  Routine LoadConfig();

  bool m_bStartLoadFinish = false;  // the login scene has been loaded
  bool m_bSoundLoaded = false;
  bool IsReload = false;
  Live<Object> singletonObjectRoot;

 private:
  void LoadStep(std::span<const std::string_view> tables);

  RoutineHandle m_load;
  float fProgress = 0;
  int32_t iCount = 0;
};
