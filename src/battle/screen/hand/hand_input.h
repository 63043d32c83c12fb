// What the two hands share: the area that takes the pointer, the target that a dragged card is aimed at, and the marks
// on the field.
#pragma once

#include "battle/screen/screen_types.h"
#include "engine/component.h"

class Image;
class StateMachine;
enum class eActionTargetType;

class HandInput : public Component {
 public:
  using State = ShowState;

  State GetState() const;
  void Awake() override;
  void OnPotentialDrag(const PointerEvent& event) override;

  Live<Image> m_Image;  // takes the pointer only while the hand is shown
  Live<Object> m_RT;    // a card that leaves it is dragged
  Live<StateMachine> m_Fsm;
  Live<Object> m_UsedEffect;
  State m_CurState = State::Hide;
  uint32_t m_uiTargetIndex = kNoTarget;
  bool m_bOperationStart = false;  // pressed and not yet released
  bool m_bIn = false;              // the last drag step was inside the hand

 protected:
  static bool Contains(const Object* area, Vector2 point);
  static bool IsOverCancelZone(Vector2 point);
  static void HideCancelZone();
  // Shows the cancel zone as the pointer finds it. True when a drag rests on it, so that nobody is aimed at.
  static bool UpdateCancelZone(bool isPointUp, Vector2 point);

  static void MarkSides(bool friends, bool enemies);
  static void MarkOne(bool bFriend, uint32_t uiHeroIndex);
  static void MarkSideOf(uint32_t uiHeroIndex);
  void AimAtMany(eActionTargetType type);  // for all types but those that pick one fighter

  void TakePointer(bool take);
  void BeginGesture();
  void EndGesture();
  // For a card that was released where it lay: whoever only taps it learns how cards are played.
  void ExplainTap() const;
  // For a hand that goes, or takes no input, while a card is held, as when the time is up. False where none was.
  bool BreakOffGesture();
  void PlayUsedEffectAt(const Component* card);

 private:
  double m_pressed_at = 0;
};
