// What all controls share: whether the player can use them, how they look, and the keys that they take.
#pragma once

#include <string_view>

#include "engine/component.h"

enum class Key;

enum class ControlLook { Normal, Over, Held, Off };

class Control : public Component {
 public:
  bool IsInteractable() const { return m_interactable; }
  void SetInteractable(bool interactable) { m_interactable = interactable; }
  // The own flag and those of the groups above.
  bool IsUsable() const;
  ControlLook Look() const;

  // Keys and texts reach the control that has the keyboard (see focus.h). False for a key that it has no use for.
  virtual bool OnKey(Key key);
  virtual void OnType(std::string_view text);

  void OnPointerEnter(const PointerEvent& event) override;
  void OnPointerExit(const PointerEvent& event) override;
  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;
  void OnDisable() override;

  bool m_interactable = true;

 private:
  bool m_over = false, m_held = false;
};
