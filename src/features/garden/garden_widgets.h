// Small parts of the garden's screens.
#pragma once

#include <functional>

#include "engine/graphic.h"

class Button;
class CountChooser;

// Drifts to the right, and comes back on the left once it has left its parent.
class ClodeMoveUI : public Component {
 public:
  void Update() override;
};

// Chooses how many of an item to use: at least 50, at most all that is held.
class SliderMoveUI : public Component {
 public:
  void InitWork(uint32_t item);
  void OnValueChanged();

  Live<CountChooser> chooser;
  Live<Text> Number;
  int32_t floatParam = 0;  // the choice
};

// A message with two buttons, or with none.
class MessageUI : public Component {
 public:
  using Action = std::function<void()>;

  // The buttons leave the box open.
  void PreOpen(Action left, Action right, std::string_view left_text, std::string_view right_text,
               std::string_view content);
  void PreOpen(std::string_view content);
  void Close();

  Live<Text> str, leftstr, rightstr;
  Live<Object> bt;  // around the buttons
  Live<Button> Esc, Yes;
};

// Names an item that was received, and announces it.
class GetItemUI : public Component {
 public:
  void Show(uint32_t item, uint32_t count);

  Live<Image> itemIcon;
  Live<Text> itemInfo;
};
