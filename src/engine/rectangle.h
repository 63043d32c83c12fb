// The layout data of an interface object: its current placement, its preferred size and cached results.
#pragma once

#include "engine/object.h"

class Graphic;
class LayoutGroup;
class LayoutItem;

// The preferred length along one axis.
struct Wish {
  float least = 0, preferred = 0;
  bool operator==(const Wish&) const = default;
};

struct Rectangle {
  RectPlace place;
  Vector2 lengths{Length::kAuto, Length::kAuto};

  // Private to the layout system.
  Wish width, height;
  float height_for = -1;     // the width for which the height was asked; below 0: unknown
  Vector2 arranged{-1, -1};  // the size for which the content was arranged
  bool width_known = false;
  bool due = false;  // the content has changed since
  bool parts_known = false;
  LayoutGroup* group = nullptr;
  LayoutItem* item = nullptr;
  Graphic* graphic = nullptr;
};
