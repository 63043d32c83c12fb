/*
 * Scales by the larger of both ratios: a 100x100 picture in a 200x100 parent becomes 200x200.
 */
#include "ui/widgets/cover_parent.h"

#include "engine/graphic.h"

void CoverParent::LateUpdate() {
  const Vector2 room = object()->parent()->Size(), picture = Get<Image>()->PreferredSize(0);
  if (picture.x <= 0 || picture.y <= 0) return;
  const Vector2 size = picture * std::max(room.x / picture.x, room.y / picture.y);
  if (Length(size - object()->Size()) > 0.5f) object()->SetSize(size);
}

MEMBERS(CoverParent, Component)
