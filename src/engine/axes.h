// Where an object stands and where its own directions point, in the world; built up while a tree is walked.
#pragma once

#include "engine/object.h"

struct Axes {
  Vector3 origin, x{1, 0, 0}, y{0, 1, 0}, z{0, 0, 1};

  Vector3 Along(Vector3 local) const { return x * local.x + y * local.y + z * local.z; }

  // Those of a child.
  Axes Of(const Object& object) const {
    Vector3 scale = object.LocalScale();
    Quaternion turn = object.LocalRotation();
    Axes axes{origin + Along(object.LocalPosition()), x, y, z};
    if (turn != Quaternion())
      axes = {axes.origin, Along(turn * Vector3(1, 0, 0)), Along(turn * Vector3(0, 1, 0)),
              Along(turn * Vector3(0, 0, 1))};
    return {axes.origin, axes.x * scale.x, axes.y * scale.y, axes.z * scale.z};
  }
};
