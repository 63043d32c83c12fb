// What scroll cards and skill cards of the hand share: a place of rest, and a state machine that animates them.
#pragma once

#include "engine/component.h"

class CanvasGroup;
class StateMachine;
enum class eActionTargetType;
enum class eOperationErrorType;

class HandCard : public Component {
 public:
  // The states through which the player's gesture leads a card of either kind.
  enum class Step { Idle, Show, BeginDrag, Drag, Use };
  virtual void Goto(Step step) = 0;
  virtual bool IsIn(Step step) const = 0;
  virtual bool IsPlayed() const = 0;  // released over the field: the gesture has ended
  virtual eOperationErrorType CheckPlayable() const = 0;
  virtual eActionTargetType GetTargetType() const = 0;  // None without a table row

  void SetTransparent(bool bTransparent);
  void Awake() override;

  Vector2 m_DragScreenPos;  // set by the hand before it asks for a drag
  Live<Object> m_RT, m_ParentRT;
  Vector3 m_InitLocalPos, m_InitLocalScale;
  Live<CanvasGroup> m_CG;
  Live<StateMachine> m_Fsm;

 protected:
  // Ends the card's tweens and makes it opaque.
  void StopMotion();
  void Place(Vector3 position, Vector3 scale, float degrees = 0);
  // False, and the card stays where it is, when the drag position doesn't meet the plane of the hand.
  bool FollowPointer(float scale);
};
