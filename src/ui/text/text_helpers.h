// Small text queries, and helpers that add colour tags.
#pragma once

#include <string>
#include <string_view>

#include "engine/math.h"

class ASICIIStatic {
 public:
  // How much room a text takes: 1 for each ASCII character, 2 for each other 16-bit unit.
  static int32_t CaculateStrLen(std::string_view text);
};

// Both return true when the input must be rejected.
class InputFieldVerify {
 public:
  static bool VerifyPassword(std::string_view text);
  static bool VerifyPhone(std::string_view text);
};

class HtmlColor {
 public:
  static std::string GetColor(std::string_view text, Color color);
  // The colour as hexadecimal digits without "#".
  static std::string GetColor(std::string_view text, std::string_view color);
  static std::string GetColor(std::string_view text, std::string_view color, int32_t size);
};
