// What the two hands share: the gesture that plays a card (press it to read it, drag it onto the field, release it),
// the target that it is aimed at, and the marks on the field.
#pragma once

#include "battle/screen/screen_types.h"
#include "engine/component.h"

class HandCard;
class Image;
class StateMachine;
enum class eActionTargetType;
enum class eOperationErrorType;

class HandInput : public Component {
 public:
  using State = ShowState;

  State GetState() const;
  bool CanHit(const Hero& hero) const;  // with the card that the player holds now
  virtual eOperationErrorType CheckTargetValid(bool isPointUp, Vector2 touchPos) = 0;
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
  virtual HandCard* HeldCard() const = 0;  // null between gestures
  // Whether something protects the fighter from being picked: NoError if not.
  virtual eOperationErrorType CheckProtection(eActionTargetType type, const Hero& target, bool isPointUp) const = 0;

  void DragCard(Vector2 point);
  bool ReleaseCard(Vector2 point);  // false where none is held, or it is being played already
  // Picks and marks what a card of that type is aimed at.
  eOperationErrorType Aim(eActionTargetType type, bool isPointUp, Vector2 point);

  static bool Contains(const Object* area, Vector2 point);
  static bool IsOverCancelZone(Vector2 point);
  static void HideCancelZone();
  static void MarkSides(bool friends, bool enemies);

  void TakePointer(bool take);
  void BeginGesture();
  void EndGesture();
  // For a hand that goes, or takes no input, while a card is held, as when the time is up. False where none was.
  bool BreakOffGesture();
  void PlayUsedEffectAt(const Component* card);

 private:
  // Shows the cancel zone as the pointer finds it. True when a drag rests on it, so that nobody is aimed at.
  static bool UpdateCancelZone(bool isPointUp, Vector2 point);
  static void MarkOne(bool bFriend, uint32_t uiHeroIndex);
  static void MarkSideOf(uint32_t uiHeroIndex);
  void Refuse(eOperationErrorType error);
  eOperationErrorType AimAtFighter(eActionTargetType type, bool isPointUp);
  void AimAtMany(eActionTargetType type);
  // For a card that was released where it lay: whoever only taps it learns how cards are played.
  void ExplainTap() const;

  double m_pressed_at = 0;
};
