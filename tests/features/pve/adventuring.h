// Journeys through the modes against the computer, with real battles that a command ends.
#pragma once

#include "battle/results/ending.h"
#include "foundation/language_text.h"

struct Adventuring : Ending {
  // Enters the lobby and presses these, one after another.
  testing::AssertionResult Go(std::initializer_list<std::string_view> presses);
  testing::AssertionResult Then(std::initializer_list<std::string_view> presses);
  // From team selection, or from a join that is under way, through the battle and its result back to the lobby.
  testing::AssertionResult Battle(const std::string& outcome = "win");
  testing::AssertionResult Confirm();  // the message box
  // The state equals a fresh login's, and nothing was logged.
  testing::AssertionResult AllIsWell();

  static Protocol::DBRoleInfo& Role() { return *Player().RoleInfo; }
};
