/*
 * Turns colour texts into Color values and keeps the factor for the size of texts. ReadColor looks
 * in a table of names first, which ReadColors fills from the style file on the first call, and
 * then tries the text as hex digits. Both ways go through ReadHex, so the file and the callers
 * write colours alike. A bad entry of the file is logged and left out, while a bad text from a
 * caller throws.
 */
#include "engine/style.h"

#include <algorithm>
#include <charconv>
#include <map>
#include <pugixml.hpp>
#include <string>

#include "engine/error.h"
#include "engine/files.h"
#include "engine/log.h"

namespace {

float text_factor = 1;

bool ReadHex(std::string_view digits, Color& color) {
  // Six digits leave color.a as the caller had it. In "ff8000" the pair "80" is 128, which becomes
  // 128 / 255, about 0.5.
  if (digits.size() != 6 && digits.size() != 8) return false;
  float* parts[] = {&color.r, &color.g, &color.b, &color.a};
  for (size_t i = 0; i * 2 < digits.size(); ++i) {
    int value = 0;
    auto [end, error] = std::from_chars(&digits[i * 2], &digits[i * 2] + 2, value, 16);
    if (error != std::errc() || end != &digits[i * 2] + 2) return false;
    *parts[i] = float(value) / 255;
  }
  return true;
}

std::map<std::string, Color, std::less<>> ReadColors(const std::string& path) {
  std::map<std::string, Color, std::less<>> colors;
  pugi::xml_document file;
  if (auto result = file.load_file(path.c_str()); !result)
    WriteLog(LogLevel::Error, path + ": " + result.description());
  for (pugi::xml_node entry : file.child("style").children("color")) {
    std::string_view value = entry.attribute("value").value();
    // Of two entries with the same name the first stays, as emplace doesn't overwrite.
    if (Color color; value.starts_with('#') && ReadHex(value.substr(1), color))
      colors.emplace(entry.attribute("name").value(), color);
    else
      WriteLog(LogLevel::Error, path + ": no colour: " + std::string(value));
  }
  return colors;
}

}  // namespace

Color Style::ReadColor(std::string_view text) {
  static const auto names = ReadColors(ContentFolder() + "/style.xml");
  if (auto place = names.find(text); place != names.end()) return place->second;
  if (Color color; text.starts_with('#') && ReadHex(text.substr(1), color)) return color;
  throw Error("no colour is named " + std::string(text));
}

float Style::TextFactor() { return text_factor; }
void Style::SetTextFactor(float factor) { text_factor = std::clamp(factor, 1.0f, 1.5f); }
