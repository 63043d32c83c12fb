/*
 * Measures and checks short inputs, and wraps text in colour and size tags. The GetColor that
 * takes a Color turns it into six digits and hands them to the one that takes digits.
 */
#include "ui/text/text_helpers.h"

#include "engine/format.h"
#include "engine/members.h"
#include "engine/text.h"

// Counts every unit twice and takes one off for each ASCII byte: "aé" has 2 units and 1 such byte,
// so 2 * 2 - 1 = 3.
int32_t ASICIIStatic::CaculateStrLen(std::string_view text) {
  auto narrow = std::ranges::count_if(text, [](char c) { return uint8_t(c) < 128; });
  return int32_t(2 * CountUnits(text)) - int32_t(narrow);
}

bool InputFieldVerify::VerifyPassword(std::string_view text) { return text.empty(); }
bool InputFieldVerify::VerifyPhone(std::string_view text) { return CountUnits(text) != 11; }

std::string HtmlColor::GetColor(std::string_view text, Color color) {
  // Clamping keeps each channel to two digits: 0.5 gives 127.5, rounded to 128, written "80".
  auto part = [](float value) { return int(std::lround(std::clamp(value, 0.0f, 1.0f) * 255)); };
  char digits[8];
  std::snprintf(digits, sizeof digits, "%02X%02X%02X", part(color.r), part(color.g), part(color.b));
  return GetColor(text, digits);
}
std::string HtmlColor::GetColor(std::string_view text, std::string_view color) {
  return Format("<color=#{0}>{1}</color>", color, text);
}
std::string HtmlColor::GetColor(std::string_view text, std::string_view color, int32_t size) {
  return Format("<size={0}><color=#{1}>{2}</color></size>", size, color, text);
}

MEMBERS(ASICIIStatic, void, CaculateStrLen)
MEMBERS(InputFieldVerify, void, VerifyPassword, VerifyPhone)
MEMBERS(HtmlColor, void, (GetColor, std::string(std::string_view, std::string_view)))
