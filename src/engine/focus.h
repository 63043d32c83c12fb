// Keyboard focus. The arrows and Tab move it, and Enter or the space bar press the focused control, so everything
// clickable works without a pointer. Controls that the pointer couldn't reach, such as those under a box, are skipped.
#pragma once

#include "engine/input.h"

class Focus : public System {
 public:
  static Object* Selected();
  static void Select(Object* object);  // null clears the focus
  // Whether the focus was moved by keys; only then is it drawn with a frame.
  static bool IsShown();
  // Presses the last reachable, interactable control with that tag; returns false when there is none.
  static bool UseTagged(std::string_view tag);

  void Press(Key key);
  void Type(std::string_view text);
  void Run(Phase phase) override;
  int Order() const override;

 private:
  void Step(int by);
  void StepTowards(Vector2 direction);
  void Go(Object* object);
  void Use();

  Live<Object> m_selected;
  bool m_shown = false;
};
