/*
 * Asks the installed GameContext for each text, so both functions throw while none is installed.
 */
#include "foundation/language_text.h"

#include "foundation/game_context.h"

std::string LanguageText(std::string_view id) { return GameContext::Current().LanguageText(id); }

std::string FixedText(std::string_view text) {
  std::string translated = LanguageText(text);
  return translated.empty() ? std::string(text) : translated;
}
