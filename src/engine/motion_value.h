// The values of scene objects that tweens and animation clips drive.
#pragma once

#include "engine/live.h"

struct MotionValue {
  int count;  // of numbers
  void (*read)(const Entity& target, float* numbers);
  void (*write)(Entity& target, const float* numbers);

  // Of objects:
  static const MotionValue kPosition, kWorldPosition, kAnchoredPosition, kScale, kAngles;
  // Of graphics, groups and images:
  static const MotionValue kColor, kGroupAlpha, kFill;
};
