// How the guild's answers report a refusal.
#pragma once

#include "dispatch/routes.h"
#include "foundation/language_text.h"

inline constexpr const char* kGuildErrorText = "Protocol.GuildDisbandError.GuildDisband_Db_Error";

// Returns whether the answer refuses, and shows the error box then. An error without a text gets the general one.
template <class Enumeration>
bool ShowsGuildError(const Protocol::Message& answer, void (*if_lost)() = Ignore) {
  const Refusal refusal{answer};
  if (!refusal) return false;
  const std::string id = refusal.IdIn<Enumeration>();
  const bool has_name = !id.ends_with('.');  // the code of an answer that never came has none
  refusal.IfLost(if_lost).Box(has_name && !LanguageText(id).empty() ? id : kGuildErrorText);
  return true;
}
