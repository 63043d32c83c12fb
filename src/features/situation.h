// What the player is in the middle of; many features hold back their pop-ups then.
#pragma once

enum class eTutorialStep;

// While a forced tutorial runs, the player is led by the hand and nothing pops up by itself.
bool InForcedTutorial();
bool InTutorialStep(eTutorialStep step);
// Tells that step, if the player is in it, what has happened.
void TellTutorial(eTutorialStep step, int event);
bool InBattle();
