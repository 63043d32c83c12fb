/*
 * Splits text with tags into runs of one style each. Reader works from the front: ReadTag
 * recognises a tag and Apply opens or closes a style, while everything else goes to Append, which
 * uses the styles opened last. What isn't a known tag stays visible as text. Literal marks
 * characters that could begin markup, and Read takes the marks out again when it appends.
 */
#include "engine/rich_text.h"

#include "engine/style.h"
#include "engine/text.h"

namespace {

constexpr std::string_view kLiteralMark = "\uFDD0";  // a noncharacter: no real text contains it

struct Tag {
  std::string_view name;   // "color", "/color"
  std::string_view value;  // what follows the name, without "=" and quotes
  size_t length = 0;       // of the whole tag
};

// With size=20 between the brackets, the name is "size", the value "20" and the length 9, brackets
// included.
std::optional<Tag> TagAt(std::string_view text) {
  size_t end = text.find('>');
  if (!text.starts_with('<') || end == text.npos) return {};
  std::string_view inside = text.substr(1, end - 1);
  Tag tag{inside.substr(0, inside.find_first_of("= ")), {}, end + 1};
  // The limit matters for a tag such as b, where nothing follows the name: substr would throw for
  // a start beyond the end.
  tag.value = inside.substr(std::min(tag.name.size() + 1, inside.size()));
  if (tag.value.size() > 1 && (tag.value.front() == '"' || tag.value.front() == '\'') &&
      tag.value.back() == tag.value.front())
    tag.value = tag.value.substr(1, tag.value.size() - 2);
  return tag;
}

// The number behind `name=` in the tag of a picture's place.
float Attribute(std::string_view attributes, std::string_view name, float otherwise) {
  size_t place = attributes.find(name);
  if (place == attributes.npos) return otherwise;
  attributes.remove_prefix(place + name.size());
  // A number ends at a space or slash, so "size=20 width=2/" gives 20 and 2.
  return ReadNumber<float>(attributes.substr(0, attributes.find_first_of(" /"))).value_or(otherwise);
}

class Reader {
 public:
  // Each list starts with the plain style, and Apply doesn't remove that first entry, so back()
  // has something to return.
  Reader(const TextRun& plain, float factor)
      : m_factor(factor), m_colors{plain.color}, m_sizes{plain.size}, m_bold{plain.bold} {}

  List<TextRun> Read(std::string_view text) {
    while (!text.empty()) {
      if (size_t length = ReadTag(text)) {
        text.remove_prefix(length);
        continue;
      }
      // The search starts at 1 because a '<' in front was just found to be no tag. From 0 it would
      // yield an empty piece, and the loop would not end.
      size_t next = std::min(text.find('<', 1), text.size());
      Append(WithoutLiteralMarks(text.substr(0, next)));
      text.remove_prefix(next);
    }
    // Empty text, or text of tags alone, still gives one run, which carries the style.
    if (m_runs.empty()) Append("");
    return std::move(m_runs);
  }

  size_t ReadTag(std::string_view text) {
    std::optional<Tag> tag = TagAt(text);
    return tag && Apply(*tag) ? tag->length : 0;
  }

 private:
  void Append(std::string_view text) {
    TextRun run{"", m_sizes.back(), m_bold.back(), m_colors.back(), m_italics > 0};
    // Joins neighbours of equal style, so a tag that is opened and closed around nothing doesn't
    // split the text.
    if (!m_runs.empty() && m_runs.back().size == run.size && m_runs.back().bold == run.bold &&
        m_runs.back().color == run.color && m_runs.back().italic == run.italic)
      return void(m_runs.back().text += text);
    run.text = text;
    m_runs.push_back(std::move(run));
  }

  // False for what is no tag of ours. An end without its beginning is left out.
  bool Apply(const Tag& tag) {
    auto end = [](auto& open) {
      if (open.size() > 1) open.pop_back();
      return true;
    };
    // An unreadable colour pushes the current one again, so its end tag removes that entry and not
    // the colour around it.
    if (tag.name == "/color") return end(m_colors);
    if (tag.name == "/size") return end(m_sizes);
    if (tag.name == "/b") return end(m_bold);
    if (tag.name == "b") {
      m_bold.push_back(true);
    } else if (tag.name == "i" || tag.name == "/i") {
      // Stops at 0, so that a stray end tag doesn't cancel the next beginning.
      m_italics = std::max(0, m_italics + (tag.name == "i" ? 1 : -1));
    } else if (tag.name == "color") {
      // Tables are written by hand: a colour that nobody knows leaves the text readable.
      if (!Guard("a text", [&] { m_colors.push_back(Style::ReadColor(tag.value)); }))
        m_colors.push_back(m_colors.back());
    } else if (tag.name == "size") {
      std::optional<float> size = ReadNumber<float>(tag.value);
      // Returning false leaves the tag in the text. The negated comparison refuses a NaN too.
      if (!size || !(*size > 0)) return false;
      m_sizes.push_back(std::min(*size, kLargestTagSize) * m_factor);
    } else if (tag.name == "quad") {
      // The current size already contains the factor, which is multiplied in again below: at
      // factor 2 and size 40, the default is 20 and comes out as 40.
      float size = Attribute(tag.value, "size=", m_sizes.back() / m_factor);
      // A picture without extent adds nothing, but its tag is still taken out of the text.
      if (!(size > 0) || Attribute(tag.value, "width=", 1) <= 0) return true;
      m_sizes.push_back(std::min(size, kLargestTagSize) * m_factor);
      Append("\u2003");  // as wide as it is high
      m_sizes.pop_back();
    } else {
      return false;
    }
    return true;
  }

  float m_factor;
  List<std::optional<Color>> m_colors;
  List<float> m_sizes;
  std::vector<bool> m_bold;
  int m_italics = 0;  // tags that are open
  List<TextRun> m_runs;
};

}  // namespace

std::string Literal(std::string_view words) {
  std::string literal;
  for (char c : words) {
    literal += c;
    // With the mark behind the '<', the name that TagAt reads begins with the mark and matches no
    // tag. The marks must therefore stay in until the tags have been read.
    if (c == '<' || c == '{' || c == '[' || c == '\\') literal += kLiteralMark;
  }
  return literal;
}

std::string WithoutLiteralMarks(std::string_view text) {
  std::string plain;
  for (size_t mark; (mark = text.find(kLiteralMark)) != text.npos; text.remove_prefix(mark + kLiteralMark.size()))
    plain += text.substr(0, mark);
  return plain += text;
}

List<TextRun> ReadRichText(std::string_view text, const TextRun& plain, float factor) {
  return Reader(plain, factor).Read(text);
}

std::string WithoutTags(std::string_view text) {
  std::string plain;
  // A quad tag with a positive size and width leaves its wide space in the result.
  for (const TextRun& run : ReadRichText(text, {})) plain += run.text;
  return plain;
}

// The first test spares a search for '>' through ordinary text. An unknown tag gives 0 as well.
size_t TagLength(std::string_view text) { return text.starts_with('<') ? Reader({}, 1).ReadTag(text) : 0; }
