// What the player is in the middle of; many features hold back their pop-ups then.
#pragma once

// While a forced tutorial runs, the player is led by the hand and nothing pops up by itself.
bool InForcedTutorial();
bool InBattle();
