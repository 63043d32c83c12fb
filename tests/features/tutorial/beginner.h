// A player who does only what the tutorials' tips ask for: presses what they point at, and drags along the hand's way.
#pragma once

#include "features/tutorial/tutorial_mgr.h"
#include "playing.h"

struct Beginner : Playing {
  Beginner();

  // That step is due from the next login on, and no call on the phone comes between.
  void Begin(eTutorialStep step);
  // What a tip points at, if it can be pressed now.
  Object* Spot();
  bool HasTip();
  // Follows the next tip, after a picture of that name; false when none comes.
  bool FollowTip(const std::string& picture);
  // Follows all tips of the step that is due. Fails when it is still due at the end.
  testing::AssertionResult FollowStep();
  // Follows the tips of the battle that runs, and wins it where they leave the player alone.
  testing::AssertionResult FollowBattle();
  // Goes wherever the tips lead, through battles and their results, until the condition holds. Where no tip is due, the
  // player wins the level that opens the college, then rises by a level.
  testing::AssertionResult PlayUntil(const std::function<bool()>& condition);
  // What the client has told of its progress since the last look, as "type:value ".
  std::string TakeReports();
  void GiveSecondPet();  // the client learns of it at the next login

  bool misses_first = false;  // presses a tip's words, and a key, before he does what they say

 private:
  // Presses on the words; a failure when nothing answers.
  testing::AssertionResult Miss();
  void Win(uint32_t level);
  std::string m_reports;
};
