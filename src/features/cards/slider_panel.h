// Turns the collection of cards to its next page when the player swipes over it, to either side.
#pragma once

#include "engine/component.h"

class SliderPanel : public Component {
 public:
  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerClick(const PointerEvent& event) override;

  Vector2 startPos;  // of the press, on the screen
  bool startDrag = false;
};
