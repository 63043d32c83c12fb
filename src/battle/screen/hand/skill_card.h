// One card of the acting hero's skill hand. The hand drives its states; it never reads the pointer itself.
#pragma once

#include "battle/screen/hand/hand_card.h"
#include "battle/screen/screen_types.h"

class SkillCardBase;
class SkillCardTips;
class Text;

struct SkillInitPosStatic {
  static constexpr float m_fDragScale = 0.5f;
  static constexpr float m_fUpY = 80;
};

class SkillCard : public HandCard {
 public:
  using Type = SkillCardType;
  enum class State { None, Idle, Show, BeginDrag, Drag, Use, Used };

  void Init();
  void GotoState(State state);
  void SetState(State state);
  State GetState() const;
  void ResetPos();
  void SetVisible(bool bVisible);  // the face

  // Of the acting hero; 0 without one.
  uint32_t GetSkillId() const;
  uint32_t GetSkillLevel() const;
  uint32_t GetSkillUpgradeLevel() const;
  uint32_t GetSkillIndex() const;  // the slot, from 1
  uint32_t GetMana() const;        // as the face shows it
  eOperationErrorType CheckUseAction() const;

  void ShowExtraTips();
  void HideExtraTips();
  void UpdateLightEffectContainer();
  void CheckLightEffect(uint32_t uiSkillId, uint32_t uiSkillUpgradeLevel);

  void Goto(Step step) override;
  bool IsIn(Step step) const override;
  bool IsPlayed() const override;
  eOperationErrorType CheckPlayable() const override;
  eActionTargetType GetTargetType() const override;

  void Awake() override;
  void OnEnable() override;
  void Update() override;

  Live<Object> m_Bg;  // shown while the slot is empty
  Type m_Type = Type::First;
  Live<SkillCardBase> m_SkillCardBase;
  Live<SkillCardTips> m_SkillCardTips;
  State m_CurState = State::None, m_PrevState = State::None;
  Live<Object> m_CD;
  Live<Text> m_TextCD;

 private:
  bool HasSkill() const;
  void EnterIdle();
  void EnterShow();
  void EnterBeginDrag();
  void EnterUse();
  void EnterUsed();
};
