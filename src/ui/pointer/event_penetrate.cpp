#include "ui/pointer/event_penetrate.h"

void EventPenetrate::OnPointerDown(const PointerEvent& event) { current = event.pressed; }

void EventPenetrate::OnPointerClick(const PointerEvent& event) {
  if (m_dragTaker) return;
  results = HitsAt(event.position);
  current = event.pressed;
  PassEvent(event, &Component::OnPointerClick);
}

void EventPenetrate::OnBeginDrag(const PointerEvent& event) {
  // Uses the position of the press, since a fast pointer has moved far from it.
  results = HitsAt(event.press_position);
  current = event.pressed;
  m_dragTaker = PassEvent(event, &Component::OnBeginDrag);
}

void EventPenetrate::OnDrag(const PointerEvent& event) {
  if (event.pressed) current = event.pressed;  // a button in front is released once the drag has begun
  PassEvent(event, &Component::OnDrag);
}

void EventPenetrate::OnEndDrag(const PointerEvent& event) {
  if (Live<Object> taker = std::exchange(m_dragTaker, nullptr)) SendPointer(*taker, &Component::OnEndDrag, event);
}

void EventPenetrate::OnDrop(const PointerEvent& event) { PassEvent(event, &Component::OnDrop); }

// A hidden object gets no OnEndDrag, so the drag of the object behind is ended here.
void EventPenetrate::OnDisable() { OnEndDrag({}); }

Object* EventPenetrate::PassEvent(const PointerEvent& event, PointerHook hook) {
  auto place_of = [&](const Object* wanted) {
    return size_t(std::ranges::find(results, wanted, [](auto& hit) { return hit.object.get(); }) - results.begin());
  };
  size_t pressed = place_of(current), own = place_of(object());
  if (!current || pressed == results.size()) return nullptr;
  // What was pressed may lie in front of this object, which must not be handed the event again.
  return TransmintFunction((own < results.size() ? std::max(pressed, own) : pressed) + 1, event, hook);
}

Object* EventPenetrate::TransmintFunction(size_t from, const PointerEvent& event, PointerHook hook) {
  for (size_t i = from; i < results.size(); ++i)
    if (Live<Object> behind = results[i].object; behind && SendPointer(*behind, hook, event)) return behind;
  return nullptr;
}

MEMBERS(EventPenetrate, Component, current, OnPointerDown, OnPointerClick, OnBeginDrag, OnDrag, OnEndDrag, OnDrop,
        OnDisable)
