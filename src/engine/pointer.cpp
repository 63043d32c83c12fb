/*
 * Turns pointer movements, presses and wheel turns into hook calls on components. Press, Move,
 * Release and TurnWheel update one shared event and have Look repeat the hit test, which reports
 * enter and exit; the other hooks go to listeners found by walking up the parents. Press chooses
 * the drag listener and the pressed object, Move may turn the press into a drag, and Release ends
 * both. Objects are kept as Live references, since a hook may destroy them between two calls.
 */
#include "engine/pointer.h"

#include "engine/camera.h"
#include "engine/control.h"
#include "engine/event_trigger.h"
#include "engine/focus.h"
#include "engine/input.h"

namespace {

// How far the pointer moves before a drag begins, in pixels.
constexpr float kDragStart = 10;
// How soon a pointer at rest notices that something else lies below it, in seconds.
constexpr double kLookAgain = 0.1;

// The names are for RunGuarded only. A hook that is absent here is still called, as "a hook".
const std::pair<PointerHook, const char*> kNames[] = {{&Component::OnPointerEnter, "OnPointerEnter"},
                                                      {&Component::OnPointerExit, "OnPointerExit"},
                                                      {&Component::OnPointerDown, "OnPointerDown"},
                                                      {&Component::OnPointerUp, "OnPointerUp"},
                                                      {&Component::OnPointerClick, "OnPointerClick"},
                                                      {&Component::OnPotentialDrag, "OnPotentialDrag"},
                                                      {&Component::OnBeginDrag, "OnBeginDrag"},
                                                      {&Component::OnDrag, "OnDrag"},
                                                      {&Component::OnEndDrag, "OnEndDrag"},
                                                      {&Component::OnDrop, "OnDrop"},
                                                      {&Component::OnWheel, "OnWheel"}};

const char* NameOf(PointerHook hook) {
  auto place = std::ranges::find(kNames, hook, [](auto& entry) { return entry.first; });
  return place == std::end(kNames) ? "a hook" : place->second;
}

// An inactive or disabled component doesn't hear, so the search goes on to the ancestors. Having
// the hook isn't enough for an EventTrigger, which is asked about each hook itself.
bool Hears(Component& component, PointerHook hook) {
  if (!component.IsActiveAndEnabled() || !component.HasHook(hook)) return false;
  auto* trigger = CastTo<EventTrigger>(&component);
  return !trigger || trigger->Hears(hook);
}

}  // namespace

// The value holds the address of the event, not a copy, so it must not be used after the event is
// gone.
Value Convert<PointerEvent>::To(const PointerEvent& event) {
  return Pointer{const_cast<PointerEvent*>(&event), &typeid(PointerEvent)};
}

PointerEvent Convert<PointerEvent>::From(const Value& value) {
  auto* pointer = value.Get<Pointer>();
  if (pointer && *pointer->type == typeid(PointerEvent)) return *static_cast<const PointerEvent*>(pointer->address);
  if (value.IsNothing()) return {};
  throw CannotConvert(value, "PointerEvent");
}

// A null object gives null, so the result of a hit test that found nothing can be passed in
// directly.
Object* ListenerAbove(Object* object, PointerHook hook) {
  for (; object; object = object->parent())
    if (std::ranges::any_of(object->components(), [&](Component* component) { return Hears(*component, hook); }))
      return object;
  return nullptr;
}

bool SendPointer(Object& object, PointerHook hook, const PointerEvent& event) {
  bool heard = false;
  // A copy of the list, because a hook may add, remove or destroy components while the loop runs.
  // Hears is asked again right before each call, so a component that an earlier hook disabled is
  // skipped.
  std::vector<Live<Component>> components(object.components().begin(), object.components().end());
  // The control handles the event first, so that other components find it in its new state.
  std::ranges::stable_partition(components, [](auto& component) { return CastTo<Control>(component) != nullptr; });
  for (const Live<Component>& component : components) {
    if (!component || !Hears(*component, hook)) continue;
    heard = true;
    component->RunGuarded(NameOf(hook), [&] { (component.get()->*hook)(event); });
  }
  return heard;
}

bool IsPressIdle() {
  // This is what the pointer is over now, which may differ from where the press began.
  const Live<Object>& pressed = World::Current().Get<PointerTracker>().event().over;
  const auto is_heard = [&](PointerHook hook) { return ListenerAbove(pressed, hook) != nullptr; };
  return Input::IsPointerPressed() && !is_heard(&Component::OnPointerDown) && !is_heard(&Component::OnPointerClick);
}

int PointerTracker::Order() const { return -1; }

// After a look at 5.0 seconds the next one comes in the first input phase from 5.1 on. A look
// caused by an event starts the wait anew.
void PointerTracker::Run(Phase phase) {
  // Repeats the hit test for a resting pointer now and then, since the scene below it may change.
  if (phase == Phase::Input && World::Current().clock.unscaled_time >= m_looked_at + kLookAgain) Look();
}

void PointerTracker::Send(const Live<Object>& object, PointerHook hook) {
  if (object) SendPointer(*object, hook, m_event);
}

void PointerTracker::Look() {
  m_looked_at = World::Current().clock.unscaled_time;
  List<PointerHit> hits = HitsAt(m_event.position);
  m_event.over = hits.empty() ? nullptr : hits[0].object;
  m_over_camera = hits.empty() ? nullptr : hits[0].camera;
  // During a press the event keeps the camera in which the press began, even when the pointer
  // passes over what another camera shows.
  if (!m_held) m_event.camera = m_over_camera;

  std::vector<Live<Object>> now;
  for (Object* object = m_event.over; object; object = object->parent()) now.push_back(object);
  // Nothing was entered or left if both lists are empty or begin with the same object. Emptiness
  // is compared first, since front() needs an entry.
  if (now.empty() == m_entered.empty() && (now.empty() || now.front().get() == m_entered.front().get())) return;
  auto is_in = [](const std::vector<Live<Object>>& list, const Live<Object>& object) {
    return std::ranges::find(list, object.get(), &Live<Object>::get) != list.end();
  };
  // Replaced before any hook runs, so that a Look started from within a hook compares with the new
  // list. When the pointer goes from one child of a panel to another, the first child gets the
  // exit and the second the enter; the panel is in both lists and gets neither.
  std::vector<Live<Object>> before = std::exchange(m_entered, now);
  for (auto& object : before)
    if (!is_in(now, object)) Send(object, &Component::OnPointerExit);
  for (auto& object : now)
    if (!is_in(before, object)) Send(object, &Component::OnPointerEnter);
}

void PointerTracker::Move(Vector2 to) {
  m_event.movement = to - m_event.position;
  m_event.position = to;
  // The distance counts from the place of the press, not along the path: from (0, 0), the drag
  // begins at (6, 8), which is 10 away, but not yet at (6, 7).
  if (m_held && m_drag_listener && !m_event.dragged &&
      (m_event.drags_at_once || Length(to - m_event.press_position) >= kDragStart)) {
    m_event.dragged = m_drag_listener;
    Send(m_drag_listener, &Component::OnBeginDrag);
  }
  // The hit test runs after OnBeginDrag, in which the dragged object may stop taking the pointer.
  Look();
  if (!m_event.dragged) return;
  // A pressed object other than the dragged one is released now. Clearing `pressed` keeps Release
  // from sending it a second OnPointerUp, and clearing m_clicks rules out a click. If both are the
  // same object, it stays pressed and can still be clicked.
  if (m_event.pressed.get() != m_drag_listener.get()) {
    Send(std::exchange(m_event.pressed, nullptr), &Component::OnPointerUp);
    m_clicks = false;
  }
  Send(m_drag_listener, &Component::OnDrag);
}

void PointerTracker::Press() {
  if (m_held) return;
  m_held = m_clicks = true;
  m_event.movement = {};
  m_event.press_position = m_event.position;
  m_event.drags_at_once = false;
  Look();
  // Look left the event's camera alone because m_held is already set, so the press takes the
  // camera here.
  m_event.camera = m_over_camera;
  Focus::GiveWay(m_event.over);
  Object* over = m_event.over;
  // Found before OnPointerDown is sent, as that hook may change the tree above `over`.
  m_drag_listener = ListenerAbove(over, &Component::OnDrag);
  m_event.pressed = ListenerAbove(over, &Component::OnPointerDown);
  // Without a listener for OnPointerDown, the nearest one for clicks counts as pressed, so that it
  // gets the release and the click.
  if (m_event.pressed)
    Send(m_event.pressed, &Component::OnPointerDown);
  else
    m_event.pressed = ListenerAbove(over, &Component::OnPointerClick);
  Send(m_drag_listener, &Component::OnPotentialDrag);
}

void PointerTracker::Release() {
  if (!m_held) return;
  m_event.movement = {};
  Look();
  // A copy of its own, so that changes to the event during the hooks don't redirect the click.
  Live<Object> pressed = m_event.pressed;
  Send(pressed, &Component::OnPointerUp);
  Object* over = m_event.over;
  // A click needs the pressed object to be the nearest click listener at the release too. A drop
  // is sent only when there was a drag and no click.
  if (m_clicks && pressed && ListenerAbove(over, &Component::OnPointerClick) == pressed.get())
    Send(pressed, &Component::OnPointerClick);
  else if (m_event.dragged)
    Send(ListenerAbove(over, &Component::OnDrop), &Component::OnDrop);
  if (m_event.dragged) Send(m_drag_listener, &Component::OnEndDrag);
  m_held = false;
  m_event.pressed = m_event.dragged = m_drag_listener = nullptr;
  // With m_held cleared, this look lets the event's camera follow the pointer again.
  Look();
}

void PointerTracker::TurnWheel(Vector2 notches) {
  m_event.wheel = notches;
  Look();
  Send(ListenerAbove(m_event.over, &Component::OnWheel), &Component::OnWheel);
  // Cleared so that later events don't carry this turn of the wheel.
  m_event.wheel = {};
}
