// The start of a turn, and of one fighter's phase in it.
#pragma once

#include "battle/logic/presenters/presenter.h"

namespace Protocol {
struct PhaseStartNotify;
struct TurnStartNotify;
}  // namespace Protocol

class MsgProcess_TurnStartNtf : public PresenterOf<MsgProcess_TurnStartNtf, eMsgProcessState::TurnStartNtf> {
 public:
  void Process() override;
  void StartShow();
  void CompleteShow();
  static void ShowTurn(const Protocol::TurnStartNotify& ntf);  // its number, its order and the next turn's mana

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
  static void ShowHand();  // the cards or the skills, as suits the acting fighter

  Ref<Protocol::PhaseStartNotify> m_Ntf;
  Ref<Hero> m_CurHero;  // the one who acted before, then the one who acts
};
