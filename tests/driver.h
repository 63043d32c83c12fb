// Plays the player: each call reports to Input and steps the running world by a frame.
#pragma once

#include "engine/canvas.h"
#include "engine/graphic.h"
#include "engine/input.h"
#include "engine/screen.h"
#include "practice/reach.h"

inline void Frame() { World::Current().Step(1.0f / 60); }

inline void Move(Vector2 screen_point) {
  Input::MovePointer(screen_point);
  Frame();
}
inline void Press() {
  Input::PressPointer();
  Frame();
}
inline void Release() {
  Input::ReleasePointer();
  Frame();
}
inline void Press(Key key) {
  Input::PressKey(key);
  Frame();
  Input::ReleaseKey(key);
}
inline void Type(std::string_view text) {
  Input::TypeText(text);
  Frame();
}

// Where the middle of an object is seen.
inline Vector2 MiddleOf(const Object& object) { return MiddleOnScreen(object); }

inline void Click(Vector2 screen_point) {
  Move(screen_point);
  Press();
  Release();
}
// Presses and releases the pointer over the middle of an object, whatever lies in front of it there.
inline void Click(const Object& object) {
  Frame();  // a screen that has just opened finds its places
  Click(MiddleOf(object));
}
inline void Click(const Component& component) { Click(*component.object()); }

// Presses, moves in ten frames, rests a moment so that nothing is flung, and releases.
inline void Drag(Vector2 from, Vector2 to) {
  Move(from);
  Press();
  for (int step = 1; step <= 10; ++step) Move(from + (to - from) * (float(step) / 10));
  World::Current().Run(0.2f);
  Release();
}
inline void Drag(const Object& from, const Object& to) { Drag(MiddleOf(from), MiddleOf(to)); }
// Presses and keeps the pointer down; Release() ends it.
inline void Hold(const Object& object, float seconds) {
  Move(MiddleOf(object));
  Press();
  World::Current().Run(seconds);
}

// A canvas as large as the window, and areas that take the pointer, placed from the middle of their parent.
inline Object* MakeCanvas(std::string_view name = "canvas") {
  Object* canvas = Object::Make(name);
  canvas->SetRect({.size_delta = {float(Screen::Width()), float(Screen::Height())}});
  canvas->Add<Canvas>();
  return canvas;
}
inline Object* MakeArea(std::string_view name, Object* parent, Vector2 position, Vector2 size) {
  Object* area = Object::Make(name, parent);
  area->SetRect({.position = position, .size_delta = size});
  area->Add<Image>();
  return area;
}
