#include "features/situation.h"

#include "features/feature.h"

bool InForcedTutorial() { return Feature("TutorialMgr").Is("CheckInForceTutorial"); }

bool InBattle() { return bool(Feature("BattleLogicStatic")); }
