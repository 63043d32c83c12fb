// The states in which a hero shows a skill or a card, and a pet its skill. They play the animations, start effects at
// their key frames, and have the presenter apply one action of the show for each hit that an effect reports.
#pragma once

#include "battle/scene/fighters/battle_records.h"
#include "battle/scene/fighters/states.h"

class SkillState : public StateOf<eHeroStateType::Skill> {
 public:
  using StateOf::StateOf;
  void OnEnter() override;
  void OnUpdate() override;
  void OnLeave() override;
  void OnAnimEventCallBack(eAnimEventCallBackType type, const std::string& content, const std::string& param) override;
  void OnTimeOut() override;

  void OnAction(int32_t iAnimatorIndex);
  void AnimEnterHandle(const std::string& strContent);
  void AnimKeyFrameHandle(const std::string& strContent, const std::string& strVFXParam);
  void AnimExitHandle(const std::string& strContent);
  void PlayNextAction();
  void BattleCameraProcess();
  void BattleCameraRecover();
  void HitTarget(bool bFake, int32_t iHitAnimatorIndex, const std::string& strHitVFXName);
  void CheckComplete();
  Ref<Hero> GetTarget() const;

  uint32_t m_uiActionIndex = 0;        // the action whose hit comes next
  uint32_t m_uiAnimatorPlayIndex = 0;  // index in the skill's list of animations
  RowRef<SkillStaticData> m_SkillData;
  UseSkillParam m_UseSkillParam;
  Vector3 m_MoveDirection{1, 1, 1};
  float m_fMoveMutiple = 1;  // how far the model moves for each unit of the root-move point
  float m_fLastRootMoveX = 0;
  bool m_bSkillMove = false, m_bStaySkillMove = false;
  bool m_bAnimationStart = false;

 private:
  uint32_t SkillId() const;
  bool HasMoreActions() const;
  void StartMove(const std::string& effect);
  void StartStayMove();
  void FollowRootMove();
  void EndLastAnimation();
  void CompleteOnce();

  bool m_sentEffect = false;  // the current animation has started its effect
  bool m_completed = false;
};

class ScrollState : public StateOf<eHeroStateType::Scroll> {
 public:
  using StateOf::StateOf;
  void OnEnter() override;
  void OnLeave() override;
  void OnAnimEventCallBack(eAnimEventCallBackType type, const std::string& content, const std::string& param) override;
  void OnTimeOut() override;

  void BattleCameraProcess();
  void BattleCameraRecover();
  void PlayVFX();
  void HitTarget(bool bFake, int32_t iHitAnimatorIndex, const std::string& strHitVFXName);
  void CheckComplete();
  Ref<Hero> GetTarget() const;

  uint32_t m_uiActionIndex = 0;
  UseScrollParam m_UseScrollParam;  // of the first action

 private:
  std::optional<uint32_t> m_sentFor;  // the action for which the effect was sent last
};

class PetSkillState : public StateOf<eHeroStateType::PetSkill> {
 public:
  using StateOf::StateOf;
  void OnEnter() override;
  void OnLeave() override;
  void OnAnimEventCallBack(eAnimEventCallBackType type, const std::string& content, const std::string& param) override;
  void OnTimeOut() override;

  void OnAction(int32_t iAnimatorIndex);
  void BattleCameraProcess();
  void AnimKeyFrameHandle(const std::string& strContent, const std::string& strVFXParam);
  void HitTarget(bool bFake, int32_t iHitAnimatorIndex, const std::string& strHitVFXName);
  void CheckComplete();
  Ref<Hero> GetTarget() const;

  uint32_t m_uiActionIndex = 0;
  RowRef<SkillStaticData> m_SkillData;
  UseSkillParam m_UseSkillParam;  // of the first action

 private:
  bool m_sentEffect = false;
};
