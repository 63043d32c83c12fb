// Texts with tags: <color=red>, <color=#rrggbb>, <color=#rrggbbaa>, <size=56>, <b>, <i>, each closed by its </...> or
// by the end of the text. <quad size=30 width=1> leaves an empty square of that size, none with the width 0. Unknown
// tags are shown as they are written.
#pragma once

#include <string_view>

#include "engine/fonts.h"

// Larger sizes in tags are reduced to this.
constexpr float kLargestTagSize = 200;

// Escapes words that come from a player or a server, so that any text, hint or box shows them exactly as they are:
//
//   hints->ShowDebug(LanguageText("guildnote10", Literal(member.name)));
//
// It puts an invisible mark behind each <, {, [ and backslash. The result is only for display: don't send or store it.
std::string Literal(std::string_view words);
std::string WithoutLiteralMarks(std::string_view text);

// `plain` is the look outside all tags; sizes in tags are in the same unit and multiplied by `factor`.
List<TextRun> ReadRichText(std::string_view text, const TextRun& plain, float factor = 1);
// The characters that a rich text shows.
std::string WithoutTags(std::string_view text);
// The length in bytes of the tag at the start of the text; 0 if it doesn't start with a known tag.
size_t TagLength(std::string_view text);
