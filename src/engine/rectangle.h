// What an interface object keeps for its place: how it is placed now, what it wants, and what layout has found out.
#pragma once

#include "engine/object.h"

class Graphic;
class LayoutGroup;
class LayoutItem;

// How long something wants to be along one axis.
struct Wish {
  float least = 0, preferred = 0;
  bool operator==(const Wish&) const = default;
};

struct Rectangle {
  RectPlace place;
  Vector2 lengths{Length::kAuto, Length::kAuto};

  // Layout's own.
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
