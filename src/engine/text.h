// UTF-8 helpers. CountUnits counts UTF-16 code units, CountCharacters counts code points. An invalid byte counts as one
// character.
#pragma once

#include <charconv>
#include <concepts>
#include <optional>
#include <string>
#include <string_view>

#include "engine/list.h"

size_t CountUnits(std::string_view text);
size_t CountCharacters(std::string_view text);

// The substring from `start`, at most `count` long, clamped to the text. A surrogate pair that the cut would split goes
// with its second half.
std::string CutUnits(std::string_view text, size_t start, size_t count = std::string::npos);
std::string CutCharacters(std::string_view text, size_t start, size_t count = std::string::npos);

// Takes the first character off `rest`, which must not be empty.
char32_t TakeCharacter(std::string_view& rest);
void AppendCharacter(std::string& text, char32_t character);

// All pieces, empty ones included: a text without the separator is one piece.
List<std::string> Split(std::string_view text, std::string_view separator);
// Without the listed characters at both ends.
std::string Trim(std::string_view text, std::string_view characters = " \t\r\n");
std::string Replace(std::string text, std::string_view what, std::string_view with);
// ASCII letters only.
std::string LowerCase(std::string_view text);
// Resolves backslash sequences: \n \r \t \\ \" \uXXXX and the like. One with an unknown letter stays as it stands.
std::string Unescape(std::string_view text);

// Parses the whole text as a decimal number, allowing blanks around it and a plus sign; empty if that fails.
template <class T>
requires(std::integral<T> || std::floating_point<T>) std::optional<T> ReadNumber(std::string_view text) {
  size_t first = text.find_first_not_of(" \t\r\n");
  if (first == std::string_view::npos) return {};
  text = text.substr(first, text.find_last_not_of(" \t\r\n") + 1 - first);
  if (text.size() > 1 && text[0] == '+' && text[1] != '-') text.remove_prefix(1);
  T number{};
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc() || end != text.data() + text.size()) return {};
  return number;
}

// The text as JSON writes it, quotes included.
std::string JsonText(std::string_view text);
