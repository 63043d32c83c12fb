// Opens the event for players who return after a while.
#pragma once

#include "engine/component.h"

class Button;

class RebackButton : public Component {
 public:
  void ShowRebackCanvas();
  void Awake() override;

  Live<Button> button;
};
