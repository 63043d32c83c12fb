// Colours texts with the tags that a Text reads.
#pragma once

#include <string>
#include <string_view>

#include "engine/component.h"
#include "engine/format.h"

class Text;

class RichTextStatic : public Component {
 public:
  static void TextConvertToRed(Live<Text> text);
  static std::string StringConvertToRed(std::string_view str);
  static std::string StringConvertToBlue(std::string_view str);
  static std::string StringConvertToGreen(std::string_view str);
};

class RichTextTools {
 public:
  // Fills {0} and colours from the first "{" to the first "%", or without one to the first "}". The colour as
  // hexadecimal digits without "#".
  static std::string ChangeStrFormatColor(std::string_view str, std::string_view colorStr,
                                          const FormatArgument& replaceObj);
  // The colour as a name, or as "#" and hexadecimal digits.
  static void TextConvertToStr(Live<Text> text, std::string_view color);
  // Inserts `add` characters after the start of the first `charToInsert`; does nothing when that isn't found.
  static void InsertRichTxt(List<char32_t>& charList, std::string_view charArr, char32_t charToInsert, int32_t add);
  static std::string Tostring(const List<char32_t>& charList);
};
