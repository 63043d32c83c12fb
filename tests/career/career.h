// A new player's whole way, gone by what the screen offers: all is pressed, dragged or typed. The only command is the
// passing of days.
#pragma once

#include "features/tutorial/beginner.h"
#include "practice/battle_player.h"

struct Career : Beginner {
  // Each fails where the player got stuck, and leaves a picture there if PICTURES names a folder.
  testing::AssertionResult Begin();   // as a new player, through the opening
  testing::AssertionResult GoHome();  // to the lobby, doing whatever the tutorials ask for on the way
  testing::AssertionResult Go(std::initializer_list<std::string_view> presses);  // from the lobby
  testing::AssertionResult Fight();  // from the battle's beginning to its end and back to the lobby

  testing::AssertionResult TakeRewards();
  testing::AssertionResult Summon();
  testing::AssertionResult FillTeam();
  testing::AssertionResult RaiseHeroes();
  testing::AssertionResult PlayStory();  // until that holds, the stamina is spent or two battles are lost
  testing::AssertionResult BuildDeck();
  testing::AssertionResult JoinGuild();
  testing::AssertionResult WinRankedMatch();
  testing::AssertionResult WatchReplay();

  static bool HasLearnedAll();  // the first two chapters are won, and no tutorial is left

 private:
  testing::AssertionResult Stuck(const std::string& where);
  bool PressOn();                       // what only tells something and waits for a press
  bool PressIfThere(const char* what);  // and whatever it brings up
  testing::AssertionResult OpenTeam();
  bool AwaitTurn();

  BattlePlayer m_player{servers, 1};
  bool m_has_won = false;
  int m_lost = 0;  // battles in a row
};
