// A push button.
#pragma once

#include "engine/control.h"
#include "engine/event.h"

class Button : public Control {
 public:
  void OnPointerClick(const PointerEvent& event) override;

  Event<> m_click;  // raised only while it is interactable
};
