// Setters for the parts of a screen. They ignore a null part (one that the template omits), and cause no layout or
// redraw when the value is unchanged.
#pragma once

#include <optional>

#include "engine/control.h"
#include "engine/graphic.h"

void SetShown(Object* part, bool shown);
void SetShown(const Component* part, bool shown);  // its object
void SetText(Text* part, std::string_view text);
// With a null picture the image draws nothing, so whatever lies behind it shows.
void SetPicture(Image* part, Ref<Sprite> picture);
// A control that can't be used is drawn grey, and takes neither pointer nor keys.
void SetUsable(Control* part, bool usable);
// Whether the part's Button takes presses. It looks the same without, for parts that tell in another way why not.
void SetPressable(Object* part, bool pressable);

// Shows the part at that index and hides the others; hides all when the index is empty or out of range.
template <class Part>
void ShowOne(const List<Live<Part>>& parts, std::optional<size_t> index) {
  for (size_t i = 0; i < parts.size(); ++i) SetShown(parts[i].get(), i == index);
}
template <class Part>
void ShowFirst(const List<Live<Part>>& parts, size_t count) {
  for (size_t i = 0; i < parts.size(); ++i) SetShown(parts[i].get(), i < count);
}
// One part for each entry, as far as there are parts: fill(part, entry, index). The others are hidden.
template <class Part, class Entries, class Fill>
void ShowEach(const List<Live<Part>>& parts, const Entries& entries, Fill fill) {
  ShowFirst(parts, entries.size());
  for (size_t i = 0; i < std::min(parts.size(), entries.size()); ++i) fill(*parts[i], entries[i], i);
}
