// The acting hero's hand of skills: press a card to read it, drag it onto the field and release it to use it.
#pragma once

#include "battle/screen/hand/hand_input.h"
#include "foundation/singleton_smart.h"

class SkillCard;

class SkillOperationStatic : public SingletonSmart<SkillOperationStatic, HandInput> {
 public:
  void GotoState(State state);
  void SetState(State state);
  void Show();
  void Hide();
  void AdjustRT();
  void InitAll();  // only while the hand is shown for an own hero
  void Reset();

  void CheckUseSkill();
  void UseSkill(uint32_t uiTargetHeroIndex);
  void Used();
  void ShowUsingEffect(bool bShow);
  void ShowUsedEffect();
  // Whether the card of that skill shows the light of a met bonus condition.
  bool IsConditionOk(uint32_t uiSkillId) const;

  void CheckPointerDown(Vector2 touchPos);
  void CheckDrag(Vector2 touchPos);
  void CheckPointerUp(Vector2 touchPos);
  eOperationErrorType CheckTargetValid(bool isPointUp, Vector2 touchPos) override;

  void Awake() override;
  void OnPointerDown(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;

  Live<Object> m_Content;
  List<Live<Object>> m_ListSkillCardDownInteractObj;
  List<Live<SkillCard>> m_ListSkillCard;
  Live<SkillCard> m_CurSkillCard;
  State m_PrevState = State::Hide;
  Live<Object> m_UsingEffect;

 private:
  void LetGo();
  HandCard* HeldCard() const override;
  eOperationErrorType CheckProtection(eActionTargetType type, const Hero& target, bool isPointUp) const override;
};
