// The sounds of the interface and of battles by what they stand for, and the heroes' voices.
#pragma once

#include "foundation/singleton_smart.h"

class AudioHelper : public SingletonSmart<AudioHelper> {
 public:
  void BtnConfirm();
  void BtnCancel();
  void PanelOpen();
  void PanelClose();
  void PanelOutIn();
  void PanelRotate();
  void TutorialUnlock();
  void HeroLevelUp();
  void LevelUp();
  void Intensify();
  void LotteryEnd();
  void Sweep();
  void DialogClick();
  void Tab();
  void TransBlack();

  // The claw machine.
  void doll1();
  void doll2();
  void doll3();
  void doll3Stop();
  void doll4();

  void PlayBattleResult(bool win);
  void StopBattleResult();
  void PlayBattleAcquireScroll();
  void PlayBattleRecoverMana();

  // Plays one of the hero's `count` voices by chance. Hero 0 has none.
  void PlaySkillVoice(uint32_t heroId, int32_t skillOrder, int32_t count);
  void PlayHit(uint32_t heroId, int32_t animationIndex, int32_t count);
  void PlayBattleHeroWin(uint32_t heroId, int32_t count);  // never the last one, unless it is the only one
  void PlayBattleHeroLose(uint32_t heroId, int32_t count);
  void PlayEnter(uint32_t heroId);
  void PlayDead(uint32_t heroId);

  void Awake() override;
};
