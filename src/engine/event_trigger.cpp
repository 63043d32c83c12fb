/*
 * Passes pointer hooks on to events that templates and code can listen to. Hears tells whether a
 * hook has a taker, by looking up its event in kEvents and asking that for listeners; the hooks
 * themselves just raise the matching event with the pointer's data unchanged.
 */
#include "engine/event_trigger.h"

#include "engine/members.h"

namespace {

// Pairs each hook with its event. A hook without an entry here is never heard, apart from the
// special case for drags, so a new event needs a line here as well as its own override.
const std::pair<PointerHook, EventTrigger::Told EventTrigger::*> kEvents[] = {
    {&Component::OnPointerEnter, &EventTrigger::m_enter}, {&Component::OnPointerExit, &EventTrigger::m_exit},
    {&Component::OnPointerDown, &EventTrigger::m_press},  {&Component::OnPointerUp, &EventTrigger::m_release},
    {&Component::OnPointerClick, &EventTrigger::m_click}, {&Component::OnBeginDrag, &EventTrigger::m_beginDrag},
    {&Component::OnDrag, &EventTrigger::m_drag},          {&Component::OnEndDrag, &EventTrigger::m_endDrag},
    {&Component::OnDrop, &EventTrigger::m_drop}};

}  // namespace

bool EventTrigger::Hears(PointerHook hook) const {
  // A listener for the beginning or the end of a drag makes this object take drags.
  if (hook == &Component::OnDrag && (m_beginDrag.HasListeners() || m_endDrag.HasListeners())) return true;
  auto place = std::ranges::find(kEvents, hook, [](auto& entry) { return entry.first; });
  // With a listener on m_click alone, this is true for OnPointerClick and false for OnPointerDown.
  return place != std::end(kEvents) && (this->*place->second).HasListeners();
}

void EventTrigger::OnPointerEnter(const PointerEvent& event) { m_enter(event); }
void EventTrigger::OnPointerExit(const PointerEvent& event) { m_exit(event); }
void EventTrigger::OnPointerDown(const PointerEvent& event) { m_press(event); }
void EventTrigger::OnPointerUp(const PointerEvent& event) { m_release(event); }
void EventTrigger::OnPointerClick(const PointerEvent& event) { m_click(event); }
void EventTrigger::OnBeginDrag(const PointerEvent& event) { m_beginDrag(event); }
void EventTrigger::OnDrag(const PointerEvent& event) { m_drag(event); }
void EventTrigger::OnEndDrag(const PointerEvent& event) { m_endDrag(event); }
void EventTrigger::OnDrop(const PointerEvent& event) { m_drop(event); }

MEMBERS(EventTrigger, Component, m_enter, m_exit, m_press, m_release, m_click, m_beginDrag, m_drag, m_endDrag, m_drop)
