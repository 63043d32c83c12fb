/*
 * Finds the first gradient tag in a text and wraps each character of the named part in a colour
 * tag of its own. FindTag reads the tag and moves its start past a sender's colour tags; Markup
 * then walks the text once, counting 16-bit units. A text without a readable tag, or with a part
 * that reaches beyond its end, comes back unchanged.
 */
#include "foundation/text_expend.h"

#include "engine/style.h"
#include "engine/text.h"

namespace {

// What stands behind `before` up to `after`, and takes both off the rest.
std::optional<std::string_view> Take(std::string_view& rest, std::string_view before, std::string_view after) {
  if (!rest.starts_with(before)) return {};
  size_t end = rest.find(after, before.size());
  if (end == rest.npos) return {};
  std::string_view found = rest.substr(before.size(), end - before.size());
  // `after` itself stays in the rest, because the space that ends one value also begins the next
  // name, as in " color2=".
  rest.remove_prefix(end);
  return found;
}

struct GradientTag {
  Color from{1, 0, 0, 1}, to{0, 0, 1, 1};
  size_t start = 0, length = 0;
};

std::optional<GradientTag> FindTag(std::string_view text) {
  size_t place = text.find("<quad width=0 color1=#");
  if (place == text.npos) return {};
  std::string_view rest = text.substr(place);
  auto from = Take(rest, "<quad width=0 color1=", " "), to = Take(rest, " color2=", " ");
  auto index = Take(rest, " index=", " "), length = Take(rest, " length=", ">");
  if (!from || !to || !index || !length) return {};
  std::optional<size_t> start = ReadNumber<size_t>(*index), count = ReadNumber<size_t>(*length);
  if (!start || !count) return {};

  GradientTag tag{.start = *start, .length = *count};
  Guard("a gradient's colour", [&] { tag.from = Style::ReadColor(*from); });
  Guard("a gradient's colour", [&] { tag.to = Style::ReadColor(*to); });
  // Chat puts the sender in colour before the text, and a colon behind him.
  size_t open = text.find("<color="), close = text.find("</color>", std::min(open, text.size()));
  // Adds the lengths of both colour tags and the colon: 15 + 8 + 1 = 24 for
  // "<color=#ffffff>Bob</color>:". The name isn't added, so the index has to count it already.
  if (close != text.npos) tag.start += text.find('>', open) + 1 - open + std::string_view("</color>").size() + 1;
  return tag;
}

std::string InColor(Color color, std::string_view character) {
  auto part = [](float value) { return int(std::lround(std::clamp(value, 0.0f, 1.0f) * 255)); };
  char tag[32];
  std::snprintf(tag, sizeof tag, "<color=#%02x%02x%02x%02x>", part(color.r), part(color.g), part(color.b),
                part(color.a));
  return tag + std::string(character) + "</color>";
}

}  // namespace

std::string TextExpend::Markup() const {
  std::optional<GradientTag> tag = FindTag(m_text);
  size_t units = CountUnits(m_text);
  // The length is compared first, so that the subtraction can't wrap below zero.
  if (!tag || tag->length > units || tag->start > units - tag->length) return m_text;
  std::string painted;
  bool in_tag = false;
  std::string_view rest = m_text;
  for (size_t unit = 0; !rest.empty();) {
    std::string_view before = rest;
    char32_t character = TakeCharacter(rest);
    std::string_view letter = before.substr(0, before.size() - rest.size());
    // Set before the character is painted and cleared after it, so both brackets of a tag are
    // copied as they are.
    in_tag = in_tag || character == '<';
    bool inside = unit >= tag->start && unit < tag->start + tag->length && !in_tag;
    // Before the start the subtraction wraps, but the result is used only inside the part. A
    // length of 4 gives 0, 0.25, 0.5 and 0.75, so the last character stops short of the second
    // colour.
    float part = float(unit - tag->start) / float(tag->length);
    painted += inside ? InColor(Lerp(tag->from, tag->to, part), letter) : std::string(letter);
    in_tag = in_tag && character != '>';
    unit += character < 0x10000 ? 1 : 2;
  }
  return painted;
}

MEMBERS(TextExpend, Text)
