// What heroes and pets share: a side, a model, and the state machine that animates it.
#pragma once

#include <memory>
#include <string>

#include "battle/scene/fighters/fighter_types.h"
#include "engine/object.h"
#include "engine/ref.h"
#include "engine/tween.h"

namespace Protocol {
enum TeamType : int32_t;
}

class Animator;
class Hero;
class HeroModel;
class Pet;
class State;
class StateMgr;

class Fighter : public Record {
 public:
  Fighter();
  ~Fighter() override;

  bool IsFriend() const;
  bool IsEnemy() const;
  Object* GetEntity() const;  // the model's object; null without a model
  void Show(bool bShow);      // activates or deactivates it
  // Tweens the model to a world position, stopping the previous move where it is.
  void Move(eMoveType type, Vector3 target);

  // Without a state machine these do nothing, and return false or null.
  void GotoState(eHeroStateType type);
  bool IsInState(eHeroStateType type) const;
  State* GetState(eHeroStateType type) const;  // null when it isn't registered
  template <class T>
  T* GetState() const {
    return static_cast<T*>(GetState(T::kType));
  }
  void OnAnimEventCallBack(eAnimEventCallBackType type, const std::string& strContent, const std::string& strParam);
  void UpdateStateMgr();
  void Update();  // once a frame, by the battle logic
  void Dispose();

  Protocol::TeamType m_TeamType{};
  Live<HeroModel> m_HeroModel;
  Live<Animator> m_Animator;
  Ref<StateMgr> m_StateMgr;
  bool m_bStepFront = false;  // it left its born point for the current action
  eMeleeMoveType m_eMeleeMoveType = eMeleeMoveType::Far;
  Tween m_Tweener;

 protected:
  // Marks the model and creates the machine, still without states. False when there is no model.
  bool MakeStateMgr(Hero* hero, Pet* pet, uint32_t index, bool bFriend);
};
