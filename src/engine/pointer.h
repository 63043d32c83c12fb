// Brings the pointer's doings to the objects below it, as hooks of their components (see component.h).
//
// What lies in front takes the pointer, whether it has a hook or not, and hides what lies behind. Enter and exit come
// to the object hit and to all above it; every other event to the nearest of them whose components have a hook for it.
// The object that was pressed gets the release wherever that happens, and a click when the release is over it as well.
// Once the pointer has moved far enough, the nearest object with a hook for drags gets them, and an object that was
// pressed below it is released without a click. At the end come release, click or drop, and the end of the drag.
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
  Live<Object> pressed;  // who gets the release
  Live<Object> dragged;  // who gets the drag that is under way
  Live<Camera> camera;   // through which the object pressed or, without a press, the one hit is seen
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

// All objects that take the pointer at a screen point, from the front to the back: of the interface, then the nearest
// box of the scene's models.
List<PointerHit> HitsAt(Vector2 screen_point);

using PointerHook = void (Component::*)(const PointerEvent&);
// The object or the nearest above it with a hook for that event.
Object* ListenerAbove(Object* object, PointerHook hook);
// Calls the hook of all components of an object, its control first; false when none has it.
bool SendPointer(Object& object, PointerHook hook, const PointerEvent& event);

// Follows the pointer. Input hands it what is reported.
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
  void Look();  // at what the pointer is over, and tells those that it enters and leaves
  void Send(const Live<Object>& object, PointerHook hook);

  PointerEvent m_event;
  Live<Camera> m_over_camera;
  Live<Object> m_drag_listener;
  std::vector<Live<Object>> m_entered;  // from the object hit upwards
  double m_looked_at = 0;
  bool m_held = false;
  bool m_clicks = false;
};
