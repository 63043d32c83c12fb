#include "foundation/language_text.h"

#include "foundation/game_context.h"

std::string LanguageText(std::string_view id) { return GameContext::Current().LanguageText(id); }
