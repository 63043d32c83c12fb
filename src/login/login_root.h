// The root of the login scene: leads from the splash over the agreement and the launcher to the login screen.
#pragma once

#include "foundation/singleton_smart.h"

class LoginRoot : public SingletonSmart<LoginRoot> {
 public:
  void LoginStart();
  void ClickStartGame();
  void CreateLoginBG(Object* parent);
  void Init();  // the login screen

  void Awake() override;
  void Start() override;

  Live<Object> rootCanvas;   // the login screen
  Live<Object> m_goLoginBG;  // what lies behind it
};
