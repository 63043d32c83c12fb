/*
 * Tracks whether the pointer is over or holding a control and derives its look from that and from
 * its usability.
 */
#include "engine/control.h"

#include "engine/canvas.h"
#include "engine/focus.h"

bool Control::IsUsable() const {
  if (!m_interactable || !IsActiveAndEnabled()) return false;
  // Starts at the control's own object. A group that ignores its parents still counts itself
  // before the walk ends.
  for (Object* above = object(); above; above = above->parent())
    if (auto group = above->Get<CanvasGroup>(); group && group->IsEnabled()) {
      if (!group->m_interactable) return false;
      if (group->m_ignoreParentGroups) break;
    }
  return true;
}

ControlLook Control::Look() const {
  if (!IsUsable()) return ControlLook::Off;
  if (m_held) return ControlLook::Held;
  return m_over ? ControlLook::Over : ControlLook::Normal;
}

bool Control::OnKey(Key) { return false; }
void Control::OnType(std::string_view) {}

void Control::OnPointerEnter(const PointerEvent&) { m_over = true; }
void Control::OnPointerExit(const PointerEvent&) { m_over = false; }
void Control::OnPointerDown(const PointerEvent&) {
  // Recorded even while unusable; Look checks usability first, so Off wins over Held.
  m_held = true;
  if (IsUsable()) Focus::Select(object());
}
void Control::OnPointerUp(const PointerEvent&) { m_held = false; }
void Control::OnDisable() { m_over = m_held = false; }

MEMBERS(Control, Component, m_interactable, IsInteractable, SetInteractable, IsUsable)
