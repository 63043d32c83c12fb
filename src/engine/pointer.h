// Delivers pointer events to the objects under the pointer, through their components' hooks (see component.h).
//
// The frontmost object is hit, whether it has a hook or not, and blocks everything behind it. Enter and exit go to the
// hit object and all its ancestors; any other event bubbles up to the nearest object with a hook for it. The pressed
// object gets the release wherever that happens, and a click if the release is over it too. Once the pointer has moved
// far enough, the nearest object with a drag hook gets the drag, and a pressed descendant of it is released without a
// click. The final order is: release, click or drop, end of drag.
#pragma once

#include <vector>

#include "engine/list.h"
#include "engine/world.h"

class Camera;

struct PointerEvent {
  Vector2 position;  // on the screen, like the next two
  Vector2 press_position;
  Vector2 movement;      // since the last event
  Vector2 wheel;         // notches
  Live<Object> over;     // what the pointer hits now
  Live<Object> pressed;  // the object that gets the release
  Live<Object> dragged;  // the object that gets the current drag
  Live<Camera> camera;   // that shows the pressed object or, without a press, the hit one
  // For OnPotentialDrag to set: any movement begins the drag.
  mutable bool drags_at_once = false;
};

// Scripts may call a hook without an event.
template <>
struct Convert<PointerEvent> {
  static Value To(const PointerEvent& event);
  static PointerEvent From(const Value& value);
};

struct PointerHit {
  Live<Object> object;
  Live<Camera> camera;
};

// All objects hit at a screen point, from front to back: those of the interface, then the nearest BoxCollider of the
// scene.
List<PointerHit> HitsAt(Vector2 screen_point);

using PointerHook = void (Component::*)(const PointerEvent&);
// The object itself or its nearest ancestor that overrides the hook.
Object* ListenerAbove(Object* object, PointerHook hook);
// Calls the hook of all components of an object, its control first; false when none has it.
bool SendPointer(Object& object, PointerHook hook, const PointerEvent& event);
// Whether the player presses in this frame, where nothing takes a press. A list that scrolls only takes drags.
bool IsPressIdle();

// Tracks the pointer's state; Input feeds it.
class PointerTracker : public System {
 public:
  void Move(Vector2 to);
  void Press();
  void Release();
  void TurnWheel(Vector2 notches);
  void Run(Phase phase) override;
  int Order() const override;

  const PointerEvent& event() const { return m_event; }

 private:
  void Look();  // repeats the hit test and sends enter and exit events
  void Send(const Live<Object>& object, PointerHook hook);

  PointerEvent m_event;
  Live<Camera> m_over_camera;
  Live<Object> m_drag_listener;
  std::vector<Live<Object>> m_entered;  // from the object hit upwards
  double m_looked_at = 0;
  bool m_held = false;
  bool m_clicks = false;
};
