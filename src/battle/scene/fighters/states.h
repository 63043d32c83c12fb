// A hero's states of appearing, resting, stepping and being hit. Those of skills and cards are in action_states.h.
#pragma once

#include "battle/scene/fighters/state_mgr.h"
#include "foundation/skill_types.h"

// Gives a state class its type, by which Fighter::GetState<T> finds it.
template <eHeroStateType kStateType>
class StateOf : public State {
 public:
  // Belongs to the class and not to an object, so code that knows only the state class can read
  // its type. The same value goes to State's constructor below, so the type known from the class
  // and the one the base receives can't differ.
  static constexpr eHeroStateType kType = kStateType;
  // The states inherit this constructor with their using line, so each is built from the machine
  // alone. Whatever else a state needs has to come from the initialisers of its fields, or be set
  // by a caller before the state is entered.
  explicit StateOf(StateMgr& machine) : State(machine, kType) {}
};

class BattleStartState : public StateOf<eHeroStateType::BattleStart> {
 public:
  using StateOf::StateOf;
  void OnEnter() override;
  void OnAnimEventCallBack(eAnimEventCallBackType type, const std::string& content, const std::string& param) override;
  void OnTimeOut() override;

  bool m_bReconnect = false;  // after a reconnect he appears without an entrance
};

class EnterState : public StateOf<eHeroStateType::Enter> {
 public:
  using StateOf::StateOf;
  void OnEnter() override;
  void OnAnimEventCallBack(eAnimEventCallBackType type, const std::string& content, const std::string& param) override;
  void OnTimeOut() override;

 private:
  void Complete();
};

class LeaveState : public StateOf<eHeroStateType::Leave> {
 public:
  using StateOf::StateOf;
  void OnEnter() override;
  void OnAnimEventCallBack(eAnimEventCallBackType type, const std::string& content, const std::string& param) override;
  void OnTimeOut() override;

 private:
  void Complete();
};

class IdleState : public StateOf<eHeroStateType::Idle> {
 public:
  // Separates the two resting stances from the passages between stances, so a caller of SetTrigger
  // says where the fighter comes from as well as where he ends.
  enum class eIdleTriggerType { Normal, NormalToBattle, Battle, BattleToNormal, DefendToNormal };

  using StateOf::StateOf;
  void OnEnter() override;
  void OnUpdate() override;
  void OnEnterIdleTriggerHandle();
  void SetTrigger(eIdleTriggerType type);

  std::string m_strTrigger;  // chosen and not yet set on the animator
};

// Overrides OnLeave, so that leaving has its own step here, but not OnTimeOut, so a time-out gets
// the base class's handling.
class FrozenState : public StateOf<eHeroStateType::Frozen> {
 public:
  using StateOf::StateOf;
  void OnEnter() override;
  void OnLeave() override;
  void OnAnimEventCallBack(eAnimEventCallBackType type, const std::string& content, const std::string& param) override;
};

class DefendState : public StateOf<eHeroStateType::Defend> {
 public:
  using StateOf::StateOf;
  void OnEnter() override;
  void OnAnimEventCallBack(eAnimEventCallBackType type, const std::string& content, const std::string& param) override;
  void OnTimeOut() override;

  bool m_bUseDefendSkill = false;  // the skill presenter waits for the end of the animation

 private:
  void CompleteDefendSkill();
};

class ChargeState : public StateOf<eHeroStateType::Charge> {
 public:
  using StateOf::StateOf;
  void OnEnter() override;
  void OnAnimEventCallBack(eAnimEventCallBackType type, const std::string& content, const std::string& param) override;
  void OnTimeOut() override;

  // Starts as the enumerator with value zero. A caller who means another kind of charge has to set
  // it before entering the state.
  eChargeType m_eChargeType{};

 private:
  void CompleteChargeSkill();
};

class StepFrontState : public StateOf<eHeroStateType::StepFront> {
 public:
  using StateOf::StateOf;
  void OnEnter() override;
  void OnAnimEventCallBack(eAnimEventCallBackType type, const std::string& content, const std::string& param) override;
  // Public here and in StepBackState, unlike the private Complete of EnterState and LeaveState, so
  // code outside the state can also end the step.
  void Complete();
};

class StepBackState : public StateOf<eHeroStateType::StepBack> {
 public:
  using StateOf::StateOf;
  void OnEnter() override;
  void OnAnimEventCallBack(eAnimEventCallBackType type, const std::string& content, const std::string& param) override;
  void OnTimeOut() override;
  void Complete();
};

class HurtState : public StateOf<eHeroStateType::Hurt> {
 public:
  using StateOf::StateOf;
  void OnEnter() override;
  void OnUpdate() override;
  void OnLeave() override;
  void OnAnimEventCallBack(eAnimEventCallBackType type, const std::string& content, const std::string& param) override;
  void OnTimeOut() override;

  int32_t m_iHitAnimatorIndex = 1;  // 1 to 3
  // The defaults describe a plain hit: not critical, not faked, and with the fighter moved by it.
  // A caller needs to set only what differs.
  bool m_bCritical = false, m_bFakeHit = false, m_bHurtMove = true;
  bool m_bAnimComplete = false;
};

class DeadState : public StateOf<eHeroStateType::Dead> {
 public:
  using StateOf::StateOf;
  void OnEnter() override;
  void OnAnimEventCallBack(eAnimEventCallBackType type, const std::string& content, const std::string& param) override;
  void OnTimeOut() override;

  bool m_bCritical = false;
};
