// What the guild's screens check before they ask the server. A check that fails tells the player why.
#pragma once

#include <string>

#include "features/shared/price.h"

struct GuildRules {
  static uint32_t Value(std::string_view key);   // of the guild's configuration; 0 where it has none
  static int LongestText(std::string_view key);  // the upper end of a range in it; 0 where it has none
  static Price NamePrice();                      // of founding and of renaming
  static void ShowNamePrice(Text* text, Image* icon);
  static std::string DefaultNotice();  // one of two, by chance

  static bool CheckWords(std::string_view text);  // no banned word
  static bool CheckNamePrice();                   // offers to recharge
  static bool CheckNameLength(std::string_view name);
  static bool CheckDescriptionLength(std::string_view description);
  static bool CheckJoinCooldown(std::string_view hint_id);
  // True, with a hint, on the weekdays of the guild's activities: nobody leaves or is removed then.
  static bool CheckInGuildActivity();
};
