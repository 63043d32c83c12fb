// The base class of controls: interactability, visual state and keyboard input.
#pragma once

#include <string_view>

#include "engine/component.h"

enum class Key;

enum class ControlLook { Normal, Over, Held, Off };

class Control : public Component {
 public:
  bool IsInteractable() const { return m_interactable; }
  void SetInteractable(bool interactable) { m_interactable = interactable; }
  // Combines its own flag with those of the CanvasGroups above it.
  bool IsUsable() const;
  ControlLook Look() const;

  // Keys and typed text go to the focused control (see focus.h). Returns false for a key that it doesn't handle.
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
