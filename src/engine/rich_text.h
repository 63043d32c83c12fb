// Texts with tags: <color=red>, <color=#rrggbb>, <color=#rrggbbaa>, <size=56>, <b>, each ended by its </...> or by the
// end of the text. <quad size=30 width=1> leaves an empty square of that size, none with the width 0. Other tags stand
// as they are written.
#pragma once

#include <string_view>

#include "engine/fonts.h"

// `plain` is the look outside all tags; sizes in tags are told in the same unit and multiplied by `factor`.
List<TextRun> ReadRichText(std::string_view text, const TextRun& plain, float factor = 1);
std::string WithoutTags(std::string_view text);
// The bytes of the tag with which the text begins; 0 where it begins with none of these.
size_t TagLength(std::string_view text);
