// Which control has the keyboard. The arrows and Tab lead from one to the next and Enter or the space bar use it, so
// that whatever can be clicked can be reached without a pointer. Only what the pointer could reach counts: what a box
// covers is left out.
#pragma once

#include "engine/input.h"

class Focus : public System {
 public:
  static Object* Selected();
  static void Select(Object* object);  // nothing: no control has it
  // Whether it was led here by keys; then it is drawn with a frame.
  static bool IsShown();
  // Presses what has that tag and can be used now, of several the last; false when there is nothing.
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
