// What lies above what, and what is cut off: for drawing and for the pointer. Canvases lie above one another by sorting
// layer, then by order, then by place in the tree, where the later one is on top.
#pragma once

#include <compare>

#include "engine/canvas.h"

struct DrawOrder {
  int layer = 0, order = 0;
  auto operator<=>(const DrawOrder&) const = default;
};

// Of a root canvas or of one that overrides the sorting; every other canvas is drawn as a part of the one above it.
DrawOrder OrderOf(const Canvas& canvas);
inline bool SortsAlone(const Canvas& canvas) { return canvas.m_overrideSorting || canvas.IsRoot(); }

// What stands below the object shows only within its rectangle.
class Mask : public Component {};
