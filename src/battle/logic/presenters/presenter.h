// A presenter turns one kind of battle message into a show and says when that has ended. A show is a chain of steps;
// whoever plays a step (a fighter, an effect, a widget) calls its Complete operation. Callers need not check anything:
// a presenter ignores a report that it isn't waiting for, such as one that comes after the watchdog ended the show.
#pragma once

#include "battle/logic/battle_types.h"
#include "foundation/singleton_smart.h"

namespace Protocol {
struct BattleMessage;
}

class BattleLogicStatic;
class Hero;
struct CachedChange;

class Presenter : public Component {
 public:
  // The presenter whose show is open; between shows, and outside a battle, one that ignores every report.
  static Presenter& Running();

  eMsgProcessState State() const;
  bool IsShowing() const;
  std::string Progress() const;  // for the log: whether the show has ended, or which step it awaits

  virtual void Process();  // starts the show of the message at the head of the queue
  virtual void Finish();
  // The watchdog's: stops what is pending and brings the model to where the show would have left it.
  virtual void ForceFinish();

  // Reports of fighters.
  virtual void OnHeroPrepared(uint32_t uiHeroIndex);  // his entry has ended
  virtual void CompleteLeave();
  virtual void OnAddBuff(uint32_t uiHeroIndex);
  virtual void OnRemoveBuff(uint32_t uiHeroIndex);

  // Reports of direct and flying effects, and whom they aim at.
  virtual void OnEffectHit(bool bFakeHit, int32_t iHitAnimatorIndex, const std::string& strHitVFXName);
  virtual void OnEffectEnd();
  virtual List<Ref<Hero>> GetEffectTargets() const;

  virtual CachedChange* GetCurAttrChange();  // null unless the presenter shows changes one by one

 protected:
  static BattleLogicStatic& Logic();
  static Protocol::BattleMessage& Message();  // valid inside Process only
  static void RefreshHands();

  void SetState(eMsgProcessState state) { m_state = state; }
  void BeginShow();
  void Log(std::string_view step) const;  // after the name of the class
  virtual void Settle();                  // what ForceFinish does before Finish

  // A step that somebody else completes: Await names it, and Arrived is true once for the report of that step. Their
  // names for the log stand in presenter.cpp.
  enum class Step {
    None,
    Dialog,
    Talk,
    Show,
    ShowCard,
    UsedCard,
    Drawing,
    Action,
    Leave,
    Enter,
    Danger,
    WinRequest,
    Defeat,
    Effect
  };
  void Await(Step step);
  bool Awaits(Step step) const;
  bool Arrived(Step step);

 private:
  eMsgProcessState m_state = eMsgProcessState::None;
  Step m_awaited = Step::None;
};

// The presenter T of the shows of kind kState, reached through T::Instance().
template <class T, eMsgProcessState kState, class Base = Presenter>
class PresenterOf : public SingletonSmart<T, Base> {
 public:
  PresenterOf() { this->SetState(kState); }
  void Awake() override { this->SetInstance(static_cast<T*>(this), false); }
};
