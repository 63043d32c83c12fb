// Raises pointer events on an object that is not a control, for templates and code. An event without listeners bubbles
// up to the parents.
#pragma once

#include "engine/component.h"
#include "engine/event.h"
#include "engine/pointer.h"

class EventTrigger : public Component {
 public:
  using Told = Event<const PointerEvent&>;
  bool Hears(PointerHook hook) const;

  void OnPointerEnter(const PointerEvent& event) override;
  void OnPointerExit(const PointerEvent& event) override;
  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;
  void OnPointerClick(const PointerEvent& event) override;
  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;
  void OnDrop(const PointerEvent& event) override;

  Told m_enter, m_exit, m_press, m_release, m_click, m_beginDrag, m_drag, m_endDrag, m_drop;
};
