// A choice of one out of a list that opens when it is pressed.
#pragma once

#include "engine/control.h"
#include "engine/event.h"

class Text;

class DropDown : public Control {
 public:
  int Value() const { return m_value; }
  void SetValue(int value);         // clamped to the options; raises m_change
  void SetValueQuietly(int value);  // without m_change
  void SetOptions(List<std::string> options);

  void Show();
  void Hide();
  // Creates the open list, still without entries: a copy of the original, in front of everything.
  virtual Object* CreateDropdownList(Object* original);

  void Awake() override;
  void OnDisable() override;
  void OnPointerClick(const PointerEvent& event) override;

  List<std::string> m_options;
  int m_value = 0;
  Live<Text> m_label;  // shows the chosen option
  // Covers the screen and closes the list when it is pressed. Its first child is the list itself, and the first toggle
  // below that the original of the entries.
  Live<Object> m_listOriginal;
  Event<int> m_change;

 private:
  void ShowValue();
  void Fill(Object& list);
  void Fit(Object& panel);

  Live<Object> m_list;
};
