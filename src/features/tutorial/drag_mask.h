// Covers the window but for two places, between which the player is to drag something.
#pragma once

#include <functional>

#include "engine/component.h"

class TutorialSpot;

class DragMask : public Component {
 public:
  // False while the first place isn't to be seen.
  bool LeaveOpen(const std::function<Object*()>& from_place, const Object& to);

  Live<TutorialSpot> from;
  Live<Object> original;  // the cover of one part of the window
};
