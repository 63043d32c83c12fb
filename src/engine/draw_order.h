// Stacking order and clipping, shared by drawing and hit testing. Canvases are sorted by sorting layer, then by order,
// then by position in the tree, where the later one is on top.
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

// Clips the object's descendants to its rectangle.
class Mask : public Component {};
