// Keyboard focus. The arrows and Tab move it, and Enter or the space bar press the focused control, so everything
// clickable works without a pointer. Controls that the pointer couldn't reach, such as those under a box, are skipped.
#pragma once

#include "engine/input.h"

class Focus : public System {
 public:
  static Object* Selected();
  static void Select(Object* object);  // null clears the focus
  // Whether the player uses keys; only then is the focus drawn with a frame.
  static bool IsShown();
  // The pointer has pressed that object, or nothing: no other keeps the focus.
  static void GiveWay(const Object* pressed);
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
  void Remember();
  bool Return();
  void Use();

  Live<Object> m_selected;
  // What had the focus until a popup or another screen covered it, the latest at the end: the focus returns there.
  List<Live<Object>> m_covered;
  bool m_shown = false;
};
