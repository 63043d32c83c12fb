// What the program shows while it has no first scene of its own: its name, its version, and a button that answers.
#pragma once

#include "engine/component.h"

class Text;

class StartScreen : public Component {
 public:
  void Awake() override;
  void OnPress();

  Live<Text> titleText, versionText, answerText;

 private:
  int m_presses = 0;
};
