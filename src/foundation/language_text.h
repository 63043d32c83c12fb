// Texts in the player's language, by language id.
#pragma once

#include <string>
#include <string_view>

#include "engine/format.h"

// Empty for an unknown id.
std::string LanguageText(std::string_view id);
// With the placeholders {0}, {1} and so on filled.
template <class First, class... Others>
std::string LanguageText(std::string_view id, const First& first, const Others&... others) {
  return Format(LanguageText(id), first, others...);
}

// For a text that the code spells out, such as "提示": the language table's entry with that text as its id, or else the
// text itself. Placeholders are filled as above.
std::string FixedText(std::string_view text);
template <class First, class... Others>
std::string FixedText(std::string_view text, const First& first, const Others&... others) {
  return Format(FixedText(text), first, others...);
}
