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
