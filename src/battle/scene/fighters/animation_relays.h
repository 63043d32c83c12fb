// Hand the events of a model's animations to the current state of the hero or pet that the model stands for. Outside a
// battle they drop them.
#pragma once

#include "engine/animator.h"

// On the object that carries the animator; clips call its operations by name.
class AnimationEventCallBack : public Component {
 public:
  void AnimStart(const std::string& strParam);
  void Move(const std::string& strParam);
  void Atk(const std::string& strParam);
  void StayMoveStart(const std::string& strParam);
  void StayMoveStop(const std::string& strParam);
  void Hit(const std::string& strParam);
  void Hit_Beat(const std::string& strParam);
  void Hit_Pierce(const std::string& strParam);
  void Hit_Slash(const std::string& strParam);
  void Hit_Fake(const std::string& strParam);
  void Hit_FakeBeat(const std::string& strParam);
  void Hit_FakePierce(const std::string& strParam);
  void Hit_FakeSlash(const std::string& strParam);
  void Cast(const std::string& strParam);
  void Cast_Fake(const std::string& strParam);
  void Cancel();
  void CameraStart();
  void CameraEnd();
  void PetAnimStart(const std::string& strParam);
  void PetCast(const std::string& strParam);
  void PetFadeOut();

  void OnKeyFrame(const std::string& strContent, const std::string& strParam, bool bHero);
};

// Attached to a state of a controller. Exits are passed on to heroes only.
class AnimatorEventCallBack : public StateBehaviour {
 public:
  enum class eStateType { Enter, Exit, Both };

  void OnStateEnter(Animator& animator, const AnimatorStateInfo& state) override;
  void OnStateExit(Animator& animator, const AnimatorStateInfo& state) override;

  std::string m_Content;
  eStateType m_StateType = eStateType::Both;
};
