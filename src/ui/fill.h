// Writes state into the parts of a screen. A part that the template leaves out is passed over, and nothing is laid out
// or drawn again when nothing changes.
#pragma once

#include <optional>

#include "engine/control.h"
#include "engine/graphic.h"

void SetShown(Object* part, bool shown);
void SetShown(const Component* part, bool shown);  // its object
void SetText(Text* part, std::string_view text);
// Without a picture the image draws nothing, so that what lies below it stands in.
void SetPicture(Image* part, Ref<Sprite> picture);
// A control that can't be used is drawn grey, and takes neither pointer nor keys.
void SetUsable(Control* part, bool usable);

// Shows the part at that place and hides the others; all of them where the list has no such place.
template <class Part>
void ShowOne(const List<Live<Part>>& parts, std::optional<size_t> index) {
  for (size_t i = 0; i < parts.size(); ++i) SetShown(parts[i].get(), i == index);
}
template <class Part>
void ShowFirst(const List<Live<Part>>& parts, size_t count) {
  for (size_t i = 0; i < parts.size(); ++i) SetShown(parts[i].get(), i < count);
}
