// What the player presses to make something happen.
#pragma once

#include "engine/control.h"
#include "engine/event.h"

class Button : public Control {
 public:
  void OnPointerClick(const PointerEvent& event) override;

  Event<> m_click;  // only while it can be used
};
