// Finds the place of a tutorial's bubble: beside what it points at, where it covers the least.
#pragma once

#include <optional>
#include <span>
#include <vector>

#include "engine/math.h"

class Object;

struct Box {
  Vector2 min, max;

  Vector2 Middle() const { return (min + max) / 2; }
  Vector2 Size() const { return max - min; }
  bool operator==(const Box&) const = default;
};

// What shows of an object, in the space of another. A text may be much larger than its words.
Box VisibleBoxIn(const Object& space, const Object& object);
std::vector<Box> TextsBelow(const Object& root, const Object& space);
std::vector<Box> PicturesBelow(const Object& root, const Object& space);  // heroes and icons, but no backgrounds

// The middle of a bubble of that size. One that stands at `now` only moves to a much better place. All boxes are of one
// space.
Vector2 PlaceBeside(const Box& target, Vector2 size, const Box& window, std::span<const Box> spared,
                    std::optional<Vector2> now = {});
