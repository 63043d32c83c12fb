/*
 * Splits seconds into two parts and adds units in the player's language.
 */
#include "foundation/time_converter.h"

#include "engine/members.h"
#include "foundation/language_text.h"

// 3725 gives 1 hour and 2 minutes, dropping the 5 seconds; 59 gives seconds alone.
std::string TimeConverter::SecondToTimeString(uint64_t seconds) {
  auto part = [](uint64_t number, const char* unit) { return std::to_string(number) + LanguageText(unit); };
  const char *hours = "ClientLang_69", *minutes = "ClientLang_70", *rest = "ClientLang_71";
  if (seconds >= 3600) return part(seconds / 3600, hours) + part(seconds / 60 % 60, minutes);
  return (seconds >= 60 ? part(seconds / 60, minutes) : "") + part(seconds % 60, rest);
}

MEMBERS(TimeConverter, void, SecondToTimeString)
