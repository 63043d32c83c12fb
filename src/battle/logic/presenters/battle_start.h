// The opening of a battle: the level's dialogue, the heroes' entry, the panels of danger and conditions, and the start
// effect. The watchdog never ends it.
#pragma once

#include "battle/logic/presenters/presenter.h"
#include "tables/levels.h"

namespace Protocol {
struct BattleInfoExNotify;
}

class MsgProcess_BattleInitNtf : public PresenterOf<MsgProcess_BattleInitNtf, eMsgProcessState::BattleInitNtf> {
 public:
  void Process() override;
  void StartBattleStartDialog();
  void CompleteBattleStartDialog();
  void StartHeroPrepares();
  void SortShowHeroBySpeed();
  void StartShowHero();
  void CompleteHeroPrepares();
  void StartDangerPanel();
  void CompleteDangerPanel();
  void StartWinRequestPanel();
  void CompleteWinRequestPanel();
  void StartDefeatPanel();
  void CompleteDefeatPanel();
  void StartBattleEffect();
  void CompleteBattleEffect();
  void Finish() override;
  void ForceFinish() override;

  Ref<Protocol::BattleInfoExNotify> m_Ntf;
  RowRef<LevelStaticData> m_LevelData;
  List<Ref<Hero>> m_ListShowHero;  // in the order of their entry
  bool noviceWait = false;         // the first tutorial holds the show until it clears this

 private:
  void ReportStart() const;
  Routine ShowHero();
  Routine NoviceWait();
};
