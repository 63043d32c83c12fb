// The hand of scroll cards: press a card to read it, drag it onto the field and release it to play it.
#pragma once

#include "battle/screen/hand/hand_input.h"
#include "foundation/singleton_smart.h"

class ScrollCard;
class ScrollCardBase;

class ScrollOperationStatic : public SingletonSmart<ScrollOperationStatic, HandInput> {
 public:
  void GotoState(State state);
  void SetState(State state);
  void Show();
  void Hide();
  void InitAll();  // only while the hand is shown
  void ClickShowAll();
  void ClickHideAll();
  void HideAll();

  // Both take a position in the hand.
  void GetScroll(uint32_t uiScrollCardIndex, bool bTurnAcquire);
  void DiscardScroll(uint32_t uiScrollCardIndex);
  void Used();
  void UseScroll();
  void ShowUsedEffect();
  void OnUseScrollOK();
  void OnUseScrollError();
  void Reset();

  void ShowScrollOptionPanel(uint32_t uiScrollIndex, uint32_t uiScrollId);
  void OnScrollOptionClick(int iOption);
  void OnClick_CloseScrollOptionPanel();
  void CloseScrollOptionPanel();
  void OnShowSkillClick();

  void CheckPointerDown(Vector2 touchPos);
  void CheckDrag(Vector2 touchPos);
  void CheckPointerUp(Vector2 touchPos);
  eOperationErrorType CheckTargetValid(bool isPointUp, Vector2 touchPos) override;

  void Awake() override;
  void OnPointerDown(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;

  List<Live<Object>> m_ListScrollCardDownInteractObj;
  List<Live<ScrollCard>> m_ListScrollCard;
  Live<ScrollCard> m_CurScrollCard;
  ScrollClickState m_ClickState = ScrollClickState::None;  // how the next show or hide moves
  Live<Object> m_ScrollOptionPanel;
  uint32_t m_uiOptionScrollIndex = kNoTarget;
  List<Live<ScrollCardBase>> m_ListOptionScroll;

 private:
  static bool IsInputBlocked();
  void LetGo();
  void InitCards(ScrollClickState clickState);
  HandCard* HeldCard() const override;
  eOperationErrorType CheckProtection(eActionTargetType type, const Hero& target, bool isPointUp) const override;
};
