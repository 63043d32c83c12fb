// What a player could do in this frame, and doing it through the pointer and the keyboard.
#pragma once

#include <random>

#include "practice/reach.h"
#include "soak/explorer.h"

enum class Gesture { Press, Hold, Drag, Type, Escape, F5 };

struct Choice {
  Gesture gesture;
  Live<Object> object;  // null for a key, and for a press that aims at nothing
  Vector2 point;
  Option option;
  std::string description;  // Shop: press "Buy" (ShopItem.OnBuy)
};

// Empty while nothing takes the pointer.
List<Choice> ListChoices();

// A drag may end on one of the `others`. Returns what was typed, if anything.
std::string Perform(const Choice& choice, const List<Choice>& others, std::mt19937& chance);
void Tap(Vector2 screen_point);
void Pass(float seconds);  // without any input

// Typed now and then; no text may take it for a tag.
inline constexpr std::string_view kTypedTag = "<b>Eve";

// The screen on which an object stands, such as "Shop" for what is below "CanvasShop(Clone)".
std::string ScreenOf(const Object& object);
// The screen and the way from there down to the object, which tells it from all others: "Shop/goods/cell2".
std::string PlaceOf(const Object& object);
// The first class on the object that isn't the engine's own, or "".
std::string GameClassOf(const Object& object);
