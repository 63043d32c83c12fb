/*
 * Puts colour tags into texts, either around a whole string or, in ChangeStrFormatColor, around
 * the placeholder of a format string that is then filled in. Tags are inserted into a list of
 * characters and not of bytes, so that they can't split a character of several bytes.
 */
#include "ui/text/rich_text_tools.h"

#include "engine/graphic.h"
#include "engine/text.h"

namespace {

std::string Colored(std::string_view text, std::string_view color) {
  return Format("<color={0}>{1}</color>", color, text);
}

List<char32_t> Characters(std::string_view text) {
  // TakeCharacter has to take its character off the front of the view, or the loop wouldn't end.
  List<char32_t> characters;
  while (!text.empty()) characters.push_back(TakeCharacter(text));
  return characters;
}

}  // namespace

void RichTextStatic::TextConvertToRed(Live<Text> text) { RichTextTools::TextConvertToStr(text, "red"); }
std::string RichTextStatic::StringConvertToRed(std::string_view str) { return Colored(str, "red"); }
std::string RichTextStatic::StringConvertToBlue(std::string_view str) { return Colored(str, "blue"); }
std::string RichTextStatic::StringConvertToGreen(std::string_view str) { return Colored(str, "green"); }

std::string RichTextTools::ChangeStrFormatColor(std::string_view str, std::string_view colorStr,
                                                const FormatArgument& replaceObj) {
  List<char32_t> characters = Characters(str);
  InsertRichTxt(characters, Format("<color=#{0}>", colorStr), '{', 0);
  // A percent sign is coloured with the number: in "Get {0}%" the tags enclose "{0}%", in "{0}
  // coins" only "{0}". Only the first placeholder is coloured.
  InsertRichTxt(characters, "</color>", str.find('%') != str.npos ? '%' : '}', 1);
  // Filled in last, so that braces or percent signs in the value can't mislead the search for the
  // places of the tags.
  return Format(Tostring(characters), replaceObj);
}

void RichTextTools::TextConvertToStr(Live<Text> text, std::string_view color) {
  // Without it the tags would show as plain characters.
  text->m_rich = true;
  text->SetText(Colored(text->text(), color));
}

// Inserts at the first occurrence of the character, moved by `add`: 0 is before it, 1 after it.
// The list stays as it is when the character doesn't occur.
void RichTextTools::InsertRichTxt(List<char32_t>& charList, std::string_view charArr, char32_t charToInsert,
                                  int32_t add) {
  auto found = std::ranges::find(charList, charToInsert);
  if (found == charList.end()) return;
  List<char32_t> inserted = Characters(charArr);
  // Keeps the place within the list: an `add` of -5 for a character at 2 inserts at the beginning.
  found += std::clamp<ptrdiff_t>(add, charList.begin() - found, charList.end() - found);
  charList.insert(found, inserted.begin(), inserted.end());
}

std::string RichTextTools::Tostring(const List<char32_t>& charList) {
  std::string text;
  for (char32_t character : charList) AppendCharacter(text, character);
  return text;
}

MEMBERS(RichTextStatic, Component, TextConvertToRed, StringConvertToRed, StringConvertToBlue, StringConvertToGreen)
MEMBERS(RichTextTools, void, ChangeStrFormatColor, TextConvertToStr, InsertRichTxt, Tostring)
