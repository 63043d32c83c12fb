/*
 * Turns HTML into plain text in one pass from front to back, without building a tree. ReadPage
 * alternates between the text before the next tag, which goes to a Writer, and the tag itself,
 * whose name decides about line ends, bullets or skipped content. Two Writers share the rules for
 * blanks and entities, one for the title and one for the body. Broken markup raises no error:
 * whatever lacks its end simply reaches to the end of the input.
 */
#include "ui/web/page_text.h"

#include <algorithm>

#include "engine/text.h"

namespace {

constexpr size_t kNone = std::string_view::npos;

constexpr std::string_view kUnseen[] = {"script", "style", "title", "template", "svg"};
constexpr std::string_view kParagraphs[] = {"p",  "h1", "h2", "h3",    "h4",  "h5",         "h6",
                                            "ul", "ol", "dl", "table", "pre", "blockquote", "hr"};
constexpr std::string_view kLines[] = {"br", "div", "li", "tr", "dt", "dd", "section", "header", "footer", "nav"};

constexpr std::pair<std::string_view, char32_t> kEntities[] = {
    {"amp", U'&'},   {"lt", U'<'},    {"gt", U'>'},    {"quot", U'"'},   {"apos", U'\''}, {"nbsp", U' '},
    {"ndash", U'–'}, {"mdash", U'—'}, {"copy", U'©'},  {"hellip", U'…'}, {"lsquo", U'‘'}, {"rsquo", U'’'},
    {"ldquo", U'“'}, {"rdquo", U'”'}, {"times", U'×'}, {"middot", U'·'}};

bool IsAmong(std::string_view name, const auto& names) { return std::ranges::find(names, name) != std::end(names); }
// Control characters count as blanks too, so tabs and line ends in the source merge with spaces.
bool IsBlank(char32_t character) { return character <= U' '; }

// Of "amp", "#38" or "#x26".
std::optional<char32_t> CharacterNamed(std::string_view name) {
  for (auto [known, character] : kEntities)
    if (known == name) return character;
  if (!name.starts_with('#')) return {};
  const bool is_hex = name.starts_with("#x") || name.starts_with("#X");
  // For "#x26" the digits "26" are read in base 16 and give 38, the "&". No digits, a stray
  // character or an overflow yields nothing, and the caller keeps the text as written. Surrogates
  // and codes above 0x10FFFF are no characters and become U+FFFD.
  uint32_t code = 0;
  auto [end, error] =
      std::from_chars(name.data() + (is_hex ? 2 : 1), name.data() + name.size(), code, is_hex ? 16 : 10);
  if (error != std::errc() || end != name.data() + name.size()) return {};
  const bool is_character = code < 0xD800 || (code > 0xDFFF && code <= 0x10FFFF);
  return is_character ? char32_t(code) : U'\uFFFD';
}

char32_t TakeEntityOrCharacter(std::string_view& rest) {
  // Counts the "&" and the ";" too. The limit keeps a lone "&" from pairing with a semicolon far
  // behind it.
  constexpr size_t kLongestEntity = 12;
  size_t end = rest.starts_with('&') ? rest.substr(0, kLongestEntity).find(';') : kNone;
  auto named = end == kNone ? std::nullopt : CharacterNamed(rest.substr(1, end - 1));
  // An "&" that names nothing is taken as an ordinary character, and the letters after it follow
  // in later calls.
  if (!named) return TakeCharacter(rest);
  rest.remove_prefix(end + 1);
  return *named;
}

// Blanks and line ends are held back until a letter follows, so that none pile up.
class Writer {
 public:
  void Write(std::string_view text) {
    while (!text.empty()) {
      char32_t character = TakeEntityOrCharacter(text);
      if (IsBlank(character)) {
        // A blank never replaces line ends that are already waiting.
        if (m_gap.empty()) m_gap = " ";
        continue;
      }
      // A gap before the first letter is dropped here, and one after the last letter is never
      // written, so the text needs no trimming.
      if (!m_text.empty()) m_text += m_gap;
      m_gap.clear();
      AppendCharacter(m_text, character);
    }
  }
  // The larger request wins: "</li></ul><p>" asks for 1, 2 and 2 line ends and gets 2, not 5.
  void EndLine(size_t line_ends) {
    if (!m_gap.starts_with('\n') || m_gap.size() < line_ends) m_gap.assign(line_ends, '\n');
  }
  const std::string& text() const { return m_text; }

 private:
  std::string m_text, m_gap;
};

// A "<" before a blank or a digit is part of the text.
size_t FindTag(std::string_view html, size_t from) {
  for (size_t at = html.find('<', from); at != kNone && at + 1 < html.size(); at = html.find('<', at + 1))
    if (char next = html[at + 1]; std::isalpha(uint8_t(next)) || next == '/' || next == '!' || next == '?') return at;
  return html.size();
}

// The place behind the tag that begins at `start`. Values in quotes may hold a ">".
size_t EndOfTag(std::string_view html, size_t start) {
  auto behind = [&](size_t found, size_t length) { return found == kNone ? html.size() : found + length; };
  if (html.substr(start).starts_with("<!--")) return behind(html.find("-->", start), 3);
  size_t at = start;
  while (at < html.size() && html[at] != '>') {
    // Only a quote right behind "=" opens a value, so a stray apostrophe in a tag can't swallow
    // the text after it. Looking one back stays in range, since the tag starts with "<".
    bool opens_value = (html[at] == '"' || html[at] == '\'') && html[at - 1] == '=';
    at = opens_value ? behind(html.find(html[at], at + 1), 1) : at + 1;
  }
  return std::min(at + 1, html.size());
}

}  // namespace

PageText ReadPage(std::string_view html) {
  // Places found in this copy are used in `html` as well, so lowering the case must not move any
  // byte.
  const std::string lower = LowerCase(html);
  Writer title, body;
  for (size_t at = 0; at < html.size();) {
    const size_t start = FindTag(html, at);
    body.Write(html.substr(at, start - at));
    if (start == html.size()) break;
    at = EndOfTag(html, start);

    const bool is_end = html[start + 1] == '/';
    std::string_view tag = std::string_view(lower).substr(start, at - start);
    std::string_view name = tag.substr(is_end ? 2 : 1);
    name = name.substr(0, name.find_first_of(" \t\r\n/>"));
    // The content is skipped up to its end tag, which the next round reads like any other tag.
    // Without an end tag the rest of the page is dropped.
    if (!is_end && !tag.ends_with("/>") && IsAmong(name, kUnseen)) {
      const size_t end = std::min(lower.find("</" + std::string(name), at), html.size());
      if (name == "title") title.Write(html.substr(at, end - at));
      at = end;
    }
    if (IsAmong(name, kParagraphs)) body.EndLine(2);
    if (IsAmong(name, kLines)) body.EndLine(1);
    // The line end asked for just above is still held back, so it comes out before the bullet.
    if (name == "li" && !is_end) body.Write("• ");
    if (name == "td" || name == "th") body.Write(" ");
  }
  return {title.text(), body.text()};
}
