// The whole program in a battle against the referee. The player's fighters have the indices 101 and up, the enemy's 201
// and up.
//
//   ASSERT_TRUE(Fight("battle 511 7"));               // at the player's first decision
//   Send("ShieldUpdateNotify", "heroIndex = 101, shiledNum = 2");   // a message that the referee knows nothing of
//   ASSERT_TRUE(Rest());
#pragma once

#include "battle/logic/battle_logic_static.h"
#include "battle/scene/fighters/hero.h"
#include "playing.h"
#include "practice/battle_player.h"

struct Fighting : Playing {
  // Enters the lobby where that hasn't been done, types the command, and plays until the battle rests.
  testing::AssertionResult Fight(const std::string& command = "battle 511 7");
  // Steps until all that the server has sent has been played, closing dialogues and the opening's panels.
  testing::AssertionResult Rest(float seconds = 120);
  // `fields` is the inside of a Lua table.
  void Send(const std::string& message, const std::string& fields = "");

  // Hit points, positions, buffs, hands, traps and mana are the referee's.
  testing::AssertionResult MatchesReferee();
  // Lets `player` decide so often, or until the battle has ended; after each decision the client must match the
  // referee, no show must have been ended by force, and nothing must have been logged.
  testing::AssertionResult Play(int decisions = 1000);
  bool HasEnded();

  static BattleLogicStatic& Logic() { return *BattleLogicStatic::Instance(); }
  static Hero& Fighter(uint32_t index) { return *Logic().GetHeroByIndex(index); }

  BattlePlayer player{servers, 1};
  bool shows_may_hang = false;  // Play accepts that the watchdog ends some
};
