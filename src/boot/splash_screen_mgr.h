// The splash that stands before the login, once for each time that it is asked for.
#pragma once

#include "engine/camera.h"
#include "foundation/singleton_smart.h"

class SplashScreenMgr : public SingletonSmart<SplashScreenMgr> {
 public:
  void ShowSplash();
  void Init();  // goes on with the login
  void ShowSplashAgain();
  // The screen "Canvas" + name, made under the parent and fitted to the window.
  Object* LoadingCanvas(const std::string& name, Object* parent);

  void Awake() override;

  bool m_bshowSplash = true;
  std::string DefaultCanvasName, m_strCanvasName;
  Live<Camera> renderCamera;
  float standard_width = 1920, standard_height = 1080;
};

// Stands on the splash and ends it.
class SplashScreenCanvas : public Component {
 public:
  void Start() override;
  void End();

  float Time = 0;  // seconds
};
