// Parts for the templates of tutorial battles.
#pragma once

#include "engine/animator.h"
#include "engine/tween_animation.h"
#include "foundation/singleton_smart.h"

// A tip that is locked, then open, then done.
class TutorialBattleTipUnit : public Component {
 public:
  enum class State { Lock, Unlock, Complete };

  void SwitchState();
  void HideAll();
  void SyncUnlock(), SyncComplete();        // at once
  void PlayUnlockAni(), PlayCompleteAni();  // with their animations
  void ShowHandTip(bool show);
  void ShowContent(), CloseContent();
  void CloseContentTween();
  void Awake() override;

  int tipIndex = 0;
  State curState = State::Lock;
  Live<Object> lockObj, unLockObj, completeObj, content, unLockLight, handTip;
  Live<Animator> ani;
  Live<TweenAnimation> dt;
};

class TutorialBattleInit : public SingletonSmart<TutorialBattleInit> {
 public:
  void DestroySelf();
  void Awake() override;
};

class TutorialBattleCanvas : public Component {
 public:
  void OnCloseClick();  // a place for scripts
};
