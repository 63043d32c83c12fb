// The start of a turn, and of one fighter's phase in it.
#pragma once

#include "battle/logic/presenters/presenter.h"

class MsgProcess_TurnStartNtf : public PresenterOf<MsgProcess_TurnStartNtf, eMsgProcessState::TurnStartNtf> {
 public:
  void Process() override;
  void StartShow();
  void CompleteShow();

  Ref<Protocol::TurnStartNotify> m_Ntf;
};

class MsgProcess_PhaseStartNtf : public PresenterOf<MsgProcess_PhaseStartNtf, eMsgProcessState::PhaseStartNtf> {
 public:
  void Process() override;
  void StartPhaseStartDialog();
  void CompletePhaseStartDialog();
  void StartHeroPhaseStart();
  void CompleteHeroPhaseStart();
  void EnemyTalk();
  void Finish() override;

  Ref<Protocol::PhaseStartNotify> m_Ntf;
  Ref<Hero> m_CurHero;  // the one who acted before, then the one who acts

 private:
  void ShowHand();
};
