// Guards a back button: after a tap it is off for the rest of the frame, so that a second one can't close another
// screen.
#pragma once

#include "engine/button.h"

class BackButtonStateMgr : public Component {
 public:
  void OnPointerClick(const PointerEvent& event) override;

  Live<Button> backButton;
};
