// One of the five cards of the scroll hand. It shows whatever the battle logic holds at its position.
#pragma once

#include "battle/screen/hand/hand_card.h"
#include "battle/screen/screen_types.h"

class ScrollCardBase;
class ScrollCardTips;

class ScrollCard : public HandCard {
 public:
  enum class State { None, Acquire, Discard, Idle, ClickShow, ClickHide, Show, BeginDrag, Drag, Use, Used };
  enum class Type { First, Second, Third, Fourth, Fifth };
  using ClickState = ScrollClickState;

  void Init(ClickState clickState);
  // A card past the end of the hand ignores it. ClickShow and ClickHide are recorded as Idle.
  void GotoState(State state);
  State GetState() const;
  bool IsHeld() const;  // by the player; a presenter moves a card that it draws or discards
  void SetState(State state);
  Type GetScrollType() const;
  uint32_t GetScrollId() const;
  uint32_t GetScrollIndex() const;  // the server's number of this card
  void ResetPos();
  void SetVisible(bool bVisible);
  void ShowExtraTips();
  void HideExtraTips();
  void UpdateLightEffectContainer();
  void CheckLightEffect(uint32_t uiScrollId);

  void Goto(Step step) override;
  bool IsIn(Step step) const override;
  bool IsPlayed() const override;
  eOperationErrorType CheckPlayable() const override;
  eActionTargetType GetTargetType() const override;

  void Awake() override;
  void OnEnable() override;
  void Update() override;

  Type m_Type = Type::First;
  State m_CurState = State::None;
  bool m_bTurnAcquire = false;
  Live<ScrollCardBase> m_ScrollCardBase;
  Live<Object> m_LightEffectContainer, m_CommonLightEffect, m_ConditionLightEffect;
  Live<Object> m_Unplayable;  // dims the card while it can't be played
  Live<ScrollCardTips> m_ScrollCardTips;
  Live<Object> m_TipsContainerRT;

 private:
  bool IsInHand() const;
  void EnterAcquire();
  void EnterDiscard();
  void EnterIdle();
  void EnterClickShow();
  void EnterClickHide();
  void FlyTo(Vector2 end, std::string_view event);
  void EnterShow();
  void EnterBeginDrag();
  void EnterUse();
  void EnterUsed();
};
