// What scroll cards and skill cards of the hand share: a place of rest, and a state machine that animates them.
#pragma once

#include "engine/component.h"

class CanvasGroup;
class StateMachine;

class HandCard : public Component {
 public:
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
