// The state machine of one hero or pet. Its states choose what the model plays, react to the events of that animation
// and tell the presenters when a step of a show is done.
#pragma once

#include <array>
#include <map>
#include <string>

#include "battle/scene/fighters/fighter_types.h"
#include "engine/live.h"
#include "engine/ref.h"

class Animator;
class AnimatorController;
class Fighter;
class Hero;
class Pet;
class StateMgr;

class State : public Record {
 public:
  // OnTimeOut runs when the animation's end hasn't come after this many seconds.
  static constexpr float m_cfMaxTime = 5;

  State(StateMgr& machine, eHeroStateType type);

  virtual void OnEnter();
  virtual void OnUpdate();
  virtual void OnLeave();
  virtual void OnAnimEventCallBack(eAnimEventCallBackType type, const std::string& strContent,
                                   const std::string& strParam);
  // Called when the end of the animation is overdue, or when there is no controller to play.
  virtual void OnTimeOut();

  StateMgr* const m_StateMgr;
  const Live<Animator> m_Animator;
  const eHeroStateType m_eStateType;

 protected:
  Hero& hero() const;
  bool CameFrom(eHeroStateType type) const;
  void SetPace(float speed) const;                 // of the figure and of what moves by itself on it, like wings
  void PlayEffect(const std::string& name) const;  // at the model
};

class StateMgr : public Record {
 public:
  static constexpr int kSkillCount = 10;

  StateMgr(Hero* hero, Pet* pet, Animator* animator);  // one of the two owners is null
  ~StateMgr() override;

  void InitHero();
  void InitPet();
  void AddNewState(Ref<State> state);  // the first of a type stays
  bool HasState(eHeroStateType type) const;
  State* GetState(eHeroStateType type) const;
  bool IsInState(eHeroStateType type) const;
  void GotoState(eHeroStateType type);  // the current type leaves and enters again
  void OnUpdate();
  void Clear();
  void Dispose();  // releases the controllers

  // Each takes effect at the next update; of several requests before it only the last counts.
  void Play_BattleStart();
  void Play_Enter();
  void Play_Leave();
  void Play_Idle(const std::string& strTrigger);
  void Play_Defend();
  void Play_Charge(const std::string& strChargeType);
  void Play_UseScroll();
  void Play_Step_Back();
  void Play_Hit(int32_t index);  // 1 to 3
  void Play_Die();
  void Play_Skill(int32_t iAnimatorIndex);  // 1 to 10; any other plays nothing

  Fighter& owner() const;

  std::array<Ref<State>, size_t(eHeroStateType::Max)> m_mapStates;
  Hero* const m_Hero;
  Pet* const m_Pet;
  const Live<Animator> m_Animator;
  State* m_CurState = nullptr;
  State* m_PreState = nullptr;
  Ref<AnimatorController> m_NextToPlay;
  std::string m_strTrigger;

 private:
  void Play(const std::string& name, const std::string& trigger = "");
  Ref<AnimatorController> LoadAnimatorByName(const std::string& name);
  void PreparePlay(Ref<AnimatorController> controller, const std::string& trigger);
  void PlayWhenUpdate();

  std::map<std::string, Ref<AnimatorController>> m_controllers;  // this fighter's copies, by name
  std::optional<float> m_timeLeft;                               // until OnTimeOut; empty once that has run
};
