/*
 * Counts, cuts, splits and escapes UTF-8 text. TakeCharacter is the one decoder behind counting,
 * cutting and JsonText, so they agree on where a character ends and turn a bad byte into the same
 * replacement character; AppendCharacter is its counterpart for writing. Split, Trim and Replace
 * compare bytes and don't decode.
 */
#include "engine/text.h"

namespace {

constexpr char32_t kUnreadable = 0xFFFD;

size_t CountByFirstBytes(std::string_view text, auto weight) {
  size_t count = 0;
  while (!text.empty()) count += weight(TakeCharacter(text));
  return count;
}

// UTF-16 writes characters past 0xFFFF as a pair.
size_t UnitsOf(char32_t character) { return character > 0xFFFF ? 2 : 1; }

std::string Cut(std::string_view text, size_t start, size_t count, auto weight) {
  // Limits the count first, because start + npos would overflow.
  size_t end = start + std::min(count, std::string::npos - start);
  size_t place = 0;
  const char* from = nullptr;
  while (!text.empty()) {
    const char* here = text.data();
    // `place` is now the position after this character, which belongs to the cut if that is past
    // `start` and not past `end`. In "a😀b" the emoji ends at unit 3, so CutUnits from 2 with count
    // 1 gives it whole, and from 1 with count 1 gives nothing.
    place += weight(TakeCharacter(text));
    if (place > end) return from ? std::string(from, here) : std::string();
    if (place > start && !from) from = here;
  }
  return from ? std::string(from, text.data()) : std::string();
}

// The number written by the next `digits` hexadecimal digits.
std::optional<char32_t> ReadHex(std::string_view text, size_t digits) {
  uint32_t number = 0;
  if (text.size() < digits) return {};
  auto [end, error] = std::from_chars(text.data(), text.data() + digits, number, 16);
  // Parsing stops at the first character that is no digit, so "12G4" ends early and is refused.
  if (error != std::errc() || end != text.data() + digits) return {};
  return number;
}

}  // namespace

size_t CountUnits(std::string_view text) { return CountByFirstBytes(text, UnitsOf); }

size_t CountCharacters(std::string_view text) {
  return CountByFirstBytes(text, [](char32_t) { return 1; });
}

std::string CutUnits(std::string_view text, size_t start, size_t count) { return Cut(text, start, count, UnitsOf); }

std::string CutCharacters(std::string_view text, size_t start, size_t count) {
  return Cut(text, start, count, [](char32_t) { return 1; });
}

char32_t TakeCharacter(std::string_view& rest) {
  // Past the end this gives 0, which is no continuation byte, so a sequence that breaks off fails
  // the test below.
  auto byte = [&](size_t i) { return i < rest.size() ? uint8_t(rest[i]) : 0; };
  uint8_t first = byte(0);
  // The leading bits tell the length; 0 marks a byte that can't begin a character.
  size_t length = first < 0x80 ? 1 : first >> 5 == 6 ? 2 : first >> 4 == 14 ? 3 : first >> 3 == 30 ? 4 : 0;
  // Keeps the payload bits of the first byte. E2 82 AC starts with 2, becomes 0x82 and then
  // 0x20AC.
  char32_t character = length == 1 ? first : first & (0x7F >> length);
  for (size_t i = 1; i < length; ++i) {
    if (byte(i) >> 6 != 2) length = 0;
    character = character << 6 | (byte(i) & 0x3F);
  }
  // Longer forms than needed, halves of pairs and numbers past the last character are no UTF-8 either.
  static constexpr char32_t kSmallest[] = {0, 0, 0x80, 0x800, 0x10000};
  if (length == 0 || character < kSmallest[length] || character >> 11 == 0xD800 >> 11 || character > 0x10FFFF) {
    // Dropping a single byte keeps a good character right after it from being swallowed.
    rest.remove_prefix(1);
    return kUnreadable;
  }
  rest.remove_prefix(length);
  return character;
}

void AppendCharacter(std::string& text, char32_t character) {
  if (character > 0x10FFFF || character >> 11 == 0xD800 >> 11) character = kUnreadable;
  int more = character < 0x80 ? 0 : character < 0x800 ? 1 : character < 0x10000 ? 2 : 3;
  static constexpr uint8_t kMarks[] = {0, 0xC0, 0xE0, 0xF0};
  // The first byte holds the mark and the top bits, the others six bits each: 0xE9 becomes C3 A9.
  text += char(kMarks[more] | character >> 6 * more);
  while (more-- > 0) text += char(0x80 | (character >> 6 * more & 0x3F));
}

List<std::string> Split(std::string_view text, std::string_view separator) {
  List<std::string> pieces;
  // An empty separator would be found at 0 forever, so it leaves the text in one piece. "a," gives
  // "a" and "".
  for (size_t end; !separator.empty() && (end = text.find(separator)) != std::string_view::npos;) {
    pieces.emplace_back(text.substr(0, end));
    text.remove_prefix(end + separator.size());
  }
  pieces.emplace_back(text);
  return pieces;
}

std::string Trim(std::string_view text, std::string_view characters) {
  size_t first = text.find_first_not_of(characters);
  if (first == std::string_view::npos) return {};
  return std::string(text.substr(first, text.find_last_not_of(characters) + 1 - first));
}

std::string Replace(std::string text, std::string_view what, std::string_view with) {
  // Steps over what was put in, so replacing "a" with "aa" in "aa" ends at "aaaa".
  for (size_t place = 0; !what.empty() && (place = text.find(what, place)) != std::string::npos; place += with.size())
    text.replace(place, what.size(), with);
  return text;
}

std::string LowerCase(std::string_view text) {
  std::string result(text);
  for (char& letter : result)
    if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
  return result;
}

std::string Unescape(std::string_view text) {
  // The two strings go together by index.
  static constexpr std::string_view kNames = "nrtfvae", kMeanings = "\n\r\t\f\v\a\x1B";
  std::string result;
  while (!text.empty()) {
    size_t plain = std::min(text.find('\\'), text.size());
    result += text.substr(0, plain);
    text.remove_prefix(plain);
    // A lone backslash at the end stays.
    if (text.size() < 2) return result += text;
    char name = text[1];
    size_t known = kNames.find(name);
    if (known != std::string_view::npos || !std::isalnum(uint8_t(name))) {
      result += known != std::string_view::npos ? kMeanings[known] : name;
      text.remove_prefix(2);
      continue;
    }
    size_t digits = name == 'u' ? 4 : name == 'x' ? 2 : 0;
    std::optional<char32_t> character = digits ? ReadHex(text.substr(2), digits) : std::nullopt;
    // If nothing could be read, just the backslash is taken, and the letter after it follows as
    // plain text.
    size_t taken = character ? 2 + digits : 1;
    // A character beyond the first 65,536 is written as two halves.
    if (character && *character >> 10 == 0xD800 >> 10 && text.substr(taken, 2) == "\\u") {
      if (auto second = ReadHex(text.substr(taken + 2), 4); second && *second >> 10 == 0xDC00 >> 10) {
        character = 0x10000 + ((*character & 0x3FF) << 10 | (*second & 0x3FF));
        taken += 6;
      }
    }
    if (character)
      AppendCharacter(result, *character);
    else
      result += '\\';
    text.remove_prefix(taken);
  }
  return result;
}

std::string JsonText(std::string_view text) {
  std::string result = "\"";
  while (!text.empty()) {
    char32_t character = TakeCharacter(text);
    char code[8];
    std::snprintf(code, sizeof code, "\\u%04x", unsigned(character & 0xFFFF));
    if (character < ' ' || character == '"' || character == '\\')
      result += code;
    else
      AppendCharacter(result, character);
  }
  return result + '"';
}
