// Pointer and keyboard input, reported by the window or by a test. Reports are queued and take effect in the next
// frame; the queries refer to the current frame.
#pragma once

#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/world.h"

// Escape is the back key as well.
enum class Key {
  None,
  Escape,
  Tab,
  Enter,
  Space,
  Backspace,
  Delete,
  Left,
  Right,
  Up,
  Down,
  Home,
  End,
  Shift,
  Control,
  A,
  C,
  V,
  W,
  X,
  F1,
  F2,
  F5,
  F12,
  Count
};

class Input : public System {
 public:
  static void MovePointer(Vector2 screen_point);
  static void PressPointer();
  static void ReleasePointer();
  static void TurnWheel(Vector2 notches);  // upwards and to the right above 0
  static void PressKey(Key key);           // also each time that a held key repeats
  static void ReleaseKey(Key key);
  static void TypeText(std::string_view text);

  static Vector2 PointerPosition();
  static bool IsPointerPressed();  // went down in this frame
  static bool IsPressed(Key key);  // went down in this frame
  static bool IsHeld(Key key);

  // What the player has copied, here or in another program.
  static std::string Clipboard();
  static void SetClipboard(const std::string& text);

  void Run(Phase phase) override;
  int Order() const override;

 private:
  struct Moved {
    Vector2 to;
  };
  struct Turned {
    Vector2 notches;
  };
  struct Button {
    bool down;
  };
  struct Pushed {
    Key key;
    bool down;
  };
  using Report = std::variant<Moved, Turned, Button, Pushed, std::string>;

  void Take(const Report& report);

  std::vector<Report> m_reports;
  Vector2 m_position;
  bool m_pressed = false;
  bool m_keys_pressed[size_t(Key::Count)] = {}, m_keys_held[size_t(Key::Count)] = {};
};
