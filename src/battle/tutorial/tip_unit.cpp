/*
 * Switches the parts of a tutorial tip between locked, open and done. SwitchState turns curState
 * into visible parts by hiding them first and then showing what the state needs; Awake and both
 * Sync methods go through it. The Play methods instead fire animator triggers and leave curState
 * as it is.
 */
#include "battle/tutorial/tip_unit.h"

#include "ui/fill.h"

void TutorialBattleTipUnit::Awake() { SwitchState(); }

void TutorialBattleTipUnit::SwitchState() {
  HideAll();
  SetShown(lockObj, curState == State::Lock);
  SetShown(unLockObj, curState == State::Unlock);
  SetShown(completeObj, curState == State::Complete);
  if (curState == State::Complete && ani) ani->SetEnabled(false);
  // Locked and done tips stop here, with the content still hidden by HideAll.
  if (curState != State::Unlock) return;
  SetShown(content, true);
  SetShown(unLockLight, true);
}

void TutorialBattleTipUnit::HideAll() {
  for (const auto& part : {lockObj, unLockObj, completeObj, content}) SetShown(part, false);
}

void TutorialBattleTipUnit::SyncUnlock() {
  curState = State::Unlock;
  SwitchState();
}

void TutorialBattleTipUnit::SyncComplete() {
  curState = State::Complete;
  SwitchState();
}

void TutorialBattleTipUnit::PlayUnlockAni() {
  constexpr float until_open = 1.2f;
  object()->SetAsLastSibling();
  ani->SetTrigger("Unlock");
  // The content follows 1.2 seconds after the trigger, whereas SyncUnlock shows it at once.
  Invoke(&TutorialBattleTipUnit::ShowContent, until_open);
}

void TutorialBattleTipUnit::PlayCompleteAni() {
  ShowContent();
  object()->SetAsLastSibling();
  // The trigger's name depends on the tip: tipIndex 2 fires "Complete2", so the animator needs one
  // trigger for each index in use.
  ani->SetTrigger("Complete" + std::to_string(tipIndex));
  ShowHandTip(false);
}

void TutorialBattleTipUnit::ShowHandTip(bool show) { SetShown(handTip, show); }
void TutorialBattleTipUnit::ShowContent() { SetShown(content, true); }
void TutorialBattleTipUnit::CloseContent() { SetShown(content, false); }
// Only runs the tween back; it doesn't deactivate the content as CloseContent does.
void TutorialBattleTipUnit::CloseContentTween() { dt->PlayBackwards(); }

void TutorialBattleInit::Awake() { SetInstance(this, false); }
void TutorialBattleInit::DestroySelf() { Destroy(object()); }

void TutorialBattleCanvas::OnCloseClick() {}

MEMBERS(TutorialBattleTipUnit, Component, SwitchState, HideAll, SyncUnlock, SyncComplete, PlayUnlockAni,
        PlayCompleteAni, ShowHandTip, ShowContent, CloseContent, CloseContentTween, tipIndex, curState, lockObj,
        unLockObj, completeObj, content, unLockLight, handTip, ani, dt)
MEMBERS(TutorialBattleInit, Component, DestroySelf)
MEMBERS(TutorialBattleCanvas, Component, OnCloseClick)
