// The end of a battle: clears the field, plays the level's dialogue and hands over to the result screen.
#pragma once

#include "battle/logic/presenters/presenter.h"

namespace Protocol {
struct BattleEndNotify;
}

class MsgProcess_BattleEndNtf : public PresenterOf<MsgProcess_BattleEndNtf, eMsgProcessState::BattleEndNtf> {
 public:
  void Process() override;
  void Handle();
  void StartBattleWinDialog();
  void CompleteBattleWinDialog();
  void StartBattleEffect();
  void StartRankShow();
  void CompleteRankShow();
  void StartBattleResult();
  void CompleteBattleEffect();
  void ForceFinish() override;

  bool IsBattleEnd() const;
  bool IsWin() const;

  void Awake() override;

  Ref<Protocol::BattleEndNotify> m_Ntf;
  bool m_bWin = false;
  uint32_t m_uiRankBefore = 0;  // the season score with which a ladder battle began

 private:
  static void ClearField();
  void ReportEnd() const;
};
