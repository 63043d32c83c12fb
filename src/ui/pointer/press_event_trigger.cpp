/*
 * Times a press from down to up and raises one of two events on release, while the drag hooks go
 * on to the scroll view of the list. Leaving the object or hiding it cancels the press, and a drag
 * under way keeps the release from counting.
 */
#include "ui/pointer/press_event_trigger.h"

#include "engine/pointer.h"

void PressEventTrigger::OnPointerDown(const PointerEvent&) {
  isPointDown = true;
  lastTime = World::Current().clock.unscaled_time;
}

void PressEventTrigger::OnPointerUp(const PointerEvent&) {
  // The release has to arrive before OnEndDrag clears isDrag, or a drag that ends on the object
  // would count as a press.
  bool counts = std::exchange(isPointDown, false) && !isDrag;
  double pressed_at = std::exchange(lastTime, 0);
  if (!counts) return;
  // With an interval of 0.1 a hold of 0.08 seconds is short and one of 0.3 is long; one that just
  // equals the interval is short.
  bool is_long = pressed_at != 0 && float(World::Current().clock.unscaled_time - pressed_at) > interval;
  is_long ? m_OnPressLong() : m_OnPressShort();
}

void PressEventTrigger::OnPointerExit(const PointerEvent&) { isPointDown = false; }

void PressEventTrigger::HandToList(PointerHook hook, const PointerEvent& event) {
  // Without a list, or without its view, the event is dropped.
  if (ScrollView* view = list ? list->rect() : nullptr) (view->*hook)(event);
}

void PressEventTrigger::OnPotentialDrag(const PointerEvent& event) { HandToList(&Component::OnPotentialDrag, event); }

void PressEventTrigger::OnBeginDrag(const PointerEvent& event) {
  isDrag = true;
  HandToList(&Component::OnBeginDrag, event);
}

void PressEventTrigger::OnDrag(const PointerEvent& event) { HandToList(&Component::OnDrag, event); }

void PressEventTrigger::OnEndDrag(const PointerEvent& event) {
  isDrag = false;
  HandToList(&Component::OnEndDrag, event);
}

// A hidden cell gets no OnEndDrag, so the list's drag is ended here.
void PressEventTrigger::OnDisable() {
  isPointDown = false;
  // The check keeps the list from getting an end without a beginning.
  if (isDrag) OnEndDrag({});
}

MEMBERS(PressEventTrigger, Component, interval, lastTime, m_OnPressLong, m_OnPressShort, isPointDown, isDrag, list,
        OnPointerDown, OnPointerUp, OnPointerExit, OnPotentialDrag, OnBeginDrag, OnDrag, OnEndDrag, OnDisable)
