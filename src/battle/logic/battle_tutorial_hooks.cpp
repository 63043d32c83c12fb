/*
 * Passes what happens in a battle on to the tutorial code. Events for the scripted battle go
 * through Tell, and the remaining hooks turn to TutorialBattleMgr or TutorialMgr. Without a script
 * an event has no effect and is answered with false, so the battle can report it in any case.
 */
#include "battle/logic/battle_hooks.h"
#include "battle/tutorial/battle_tutorial.h"
#include "battle/tutorial/tutorial_battle_mgr.h"
#include "features/tutorial/tutorial_mgr.h"

namespace {

// OnOpeningShown and OnWaitPressed hand the script's answer back to the battle; the other callers
// drop it. Events that name no fighter pass index 0.
bool Tell(BattleTutorialEvent event, uint32_t heroIndex = 0) {
  const auto& script = BattleTutorial::Instance();
  return script && script->Hear(event, heroIndex);
}

}  // namespace

bool BattleTutorialHooks::OnOpeningShown() { return Tell(kOpening); }

void BattleTutorialHooks::OnOwnPhaseStart(uint32_t heroIndex) {
  Tell(kPhase, heroIndex);
  if (auto& battle = TutorialBattleMgr::Instance()) battle->CheckShowScrollTip();
}

void BattleTutorialHooks::OnSkillSent() { Tell(kSkillSent); }
void BattleTutorialHooks::OnScrollSent() { Tell(kCardSent); }
void BattleTutorialHooks::OnScrollShown() { Tell(kCardShown); }
bool BattleTutorialHooks::OnWaitPressed() { return Tell(kWaited); }
void BattleTutorialHooks::OnSwitchPressed() { Tell(kSwitched); }

void BattleTutorialHooks::OnCardTips(bool shown) {
  const auto& battle = TutorialBattleMgr::Instance();
  if (battle && battle->IsInTutorial()) TutorialMgr::Instance()->ResetBattleTipParent(shown);
}

// IsNull is asked first, so Instance is reached only when there is a script.
bool BattleTutorialHooks::IsFakeBattle() { return !BattleTutorial::IsNull() && BattleTutorial::Instance()->IsFake(); }

void BattleTutorialHooks::OnBattleInfo() {
  const auto& tutorials = TutorialMgr::Instance();
  if (!tutorials) return;
  if (tutorials->CheckInTutorial()) tutorials->CloseAllTip();
  // Only a tutorial at its Start step moves on with the battle information; at any other point the
  // step is interrupted.
  if (!tutorials->CheckSpecialStep(eTutorialSpecialStep::Start)) return tutorials->InterruptStep();
  tutorials->StepFinished();
  tutorials->CloseReveal();
}

void BattleTutorialHooks::OnBattleWon() {
  const auto& tutorials = TutorialMgr::Instance();
  // A win moves the tutorial on only if CheckStep accepts these steps; otherwise its progress
  // stays as it is.
  if (!tutorials || !tutorials->CheckStep({eTutorialStep::ShopSummon, eTutorialStep::Task, eTutorialStep::GetItem}))
    return;
  tutorials->SendTutorialStepToServer(false);
  tutorials->StepFinished();
}

void BattleTutorialHooks::OnFieldCleared() {
  if (auto& script = BattleTutorial::Instance()) script->Disable();
}

void BattleTutorialHooks::OnLevelPassed() {
  if (auto& battle = TutorialBattleMgr::Instance()) battle->DataAnalysisBattlePass();
}
