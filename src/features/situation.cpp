/*
 * Answers what the player is busy with, checking first that the manager exists, so that a question
 * asked too early gives false.
 */
#include "features/situation.h"

#include "battle/logic/battle_logic_static.h"
#include "features/tutorial/tutorial_mgr.h"

bool InForcedTutorial() { return !TutorialMgr::IsNull() && TutorialMgr::Instance()->CheckInForceTutorial(); }

bool InTutorialStep(eTutorialStep step) { return !TutorialMgr::IsNull() && TutorialMgr::Instance()->CheckStep(step); }

void TellTutorial(eTutorialStep step, int event) {
  if (InTutorialStep(step)) TutorialMgr::Instance()->StepEvent(event);
}

bool InBattle() { return !BattleLogicStatic::IsNull(); }
