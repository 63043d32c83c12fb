/*
 * Keeps the toggles of a group in step: each enabled one is listed in its group, and SetOn changes
 * the others through that list before it raises m_change.
 */
#include "engine/toggle.h"

#include "engine/pointer.h"

bool ToggleGroup::AnyOn() const { return std::ranges::any_of(m_toggles, &Toggle::IsOn); }

void Toggle::OnEnable() {
  if (!m_group) m_group = object()->FindAbove<ToggleGroup>();
  if (m_group) m_group->m_toggles.push_back(this);
  ShowMark();
}

void Toggle::OnDisable() {
  Control::OnDisable();
  if (m_group) std::erase(m_group->m_toggles, this);
}

void Toggle::ShowMark() {
  if (m_mark) m_mark->SetActive(m_on);
}

void Toggle::SetOn(bool on) {
  if (on == m_on) return;
  m_on = on;
  if (m_group && IsActiveAndEnabled()) {
    if (!on && !m_group->m_allowOff && !m_group->AnyOn()) return void(m_on = true);
    if (on)
      for (Toggle* other : std::vector(m_group->m_toggles))
        if (other != this) other->SetOn(false);
  }
  ShowMark();
  m_change(m_on);
}

void Toggle::OnPointerClick(const PointerEvent&) {
  if (!IsUsable()) return;
  // Turns null if a handler of m_change destroys the toggle.
  Live<Toggle> alive = this;
  SetOn(!m_on);
  if (alive) m_click();
}

MEMBERS(ToggleGroup, Component, m_allowOff, AnyOn)
MEMBERS(Toggle, Control, m_on, m_group, m_mark, m_change, m_click, IsOn, SetOn, OnPointerClick)
