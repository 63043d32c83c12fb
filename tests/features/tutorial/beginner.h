// A player who does only what the tutorials' tips ask for: presses what they point at, and drags along the hand's way.
#pragma once

#include "features/tutorial/tutorial_mgr.h"
#include "playing.h"

struct Beginner : Playing {
  Beginner() { with_tutorials = true; }

  // The spot that the tip points at, if it can be pressed.
  Object* Spot();
  // Follows the next tip; false when none comes within so many seconds.
  bool FollowTip(float seconds = 20);
  // Follows all tips of the step that is due. Fails when it is still due at the end.
  testing::AssertionResult FollowStep();
};
