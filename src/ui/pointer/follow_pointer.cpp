/*
 * Converts the pointer's screen position to the world and takes only x and y from it.
 */
#include "ui/pointer/follow_pointer.h"

#include "engine/object.h"
#include "engine/pointer.h"
#include "engine/screen.h"

void FollowPointer(Object& floating, const PointerEvent& event) {
  const Vector2 point = Screen::ToWorld(event.position);
  floating.SetActive(true);
  floating.SetPosition({point.x, point.y, floating.Position().z});
}
