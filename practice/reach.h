// What a player can see and reach in this frame, for tests and for players that are programs.
#pragma once

#include "engine/list.h"
#include "engine/live.h"
#include "engine/math.h"

class Graphic;
class Object;
class PracticeServer;

// An object that listens to presses, clicks or drags, and a screen point at which the pointer gets through to it.
struct Target {
  Live<Object> object;
  Vector2 point;
  bool is_pressed = false, is_dragged = false;  // what it listens to
};

// All of them in the order of the tree. Grey controls are left out, and whatever is covered or scrolled away.
List<Target> Reachable();

// A screen point on the object at which a press goes to the object, to a control within it or to the one around it.
std::optional<Vector2> PointToPress(const Object& object);
// A screen point on an interface object or a model's box; `share` goes from 0 to 1 across it.
Vector2 PointOn(const Object& object, Vector2 share);
Vector2 MiddleOnScreen(const Object& object);

// What the object's own Text reads, without tags; empty when it has none.
std::string WordsOf(const Object& object);
// Whether a part of it is visible: not faded out, masked or outside the window. Being covered doesn't count.
bool Shows(const Graphic& graphic);
// The texts that show on and below the object, or anywhere for null.
List<std::string> ShownTexts(const Object* within = nullptr);

// No answer is awaited or waits to be handled, and no scene loads. A request may be on its way for a frame or two, so
// ask in several frames running.
bool IsQuiet(const PracticeServer& server);
