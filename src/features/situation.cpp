#include "features/situation.h"

#include "battle/logic/battle_logic_static.h"
#include "features/feature.h"

bool InForcedTutorial() { return Feature("TutorialMgr").Is("CheckInForceTutorial"); }

bool InBattle() { return !BattleLogicStatic::IsNull(); }
