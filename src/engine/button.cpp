/*
 * Raises the click event for a pointer click while the button is usable.
 */
#include "engine/button.h"

#include "engine/pointer.h"

void Button::OnPointerClick(const PointerEvent&) {
  if (IsUsable()) m_click();
}

MEMBERS(Button, Control, m_click, OnPointerClick)
