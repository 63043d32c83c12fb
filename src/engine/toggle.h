// Switches that are on or off, alone or in groups of which one is on.
#pragma once

#include "engine/control.h"
#include "engine/event.h"

class Toggle;

class ToggleGroup : public Component {
 public:
  bool AnyOn() const;

  bool m_allowOff = false;  // the one that is on can be switched off

 private:
  friend class Toggle;
  std::vector<Toggle*> m_toggles;  // the active ones
};

class Toggle : public Control {
 public:
  bool IsOn() const { return m_on; }
  // In a group the one that was on is switched off first, and the last one may refuse to go off.
  void SetOn(bool on);
  void OnEnable() override;
  void OnDisable() override;
  void OnPointerClick(const PointerEvent& event) override;

  bool m_on = false;
  Live<ToggleGroup> m_group;  // null: the nearest group above it at Awake
  Live<Object> m_mark;        // shown while it is on
  Event<bool> m_change;       // raised for changes by code too
  Event<> m_click;            // only by the player, once the change is made

 private:
  void ShowMark();
};
