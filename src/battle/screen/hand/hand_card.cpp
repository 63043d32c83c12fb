/*
 * Gives the hand's cards their common ground: Awake notes the place of rest and hands the object
 * to the state machine, and FollowPointer feeds that machine the drag position instead of moving
 * the card itself.
 */
#include "battle/screen/hand/hand_card.h"

#include "battle/screen/battle_view.h"
#include "engine/camera.h"
#include "engine/canvas.h"
#include "engine/state_machine.h"
#include "engine/tween.h"

void HandCard::Awake() {
  m_RT = object();
  m_ParentRT = object()->parent();
  m_InitLocalPos = object()->LocalPosition();
  m_InitLocalScale = object()->LocalScale();
  m_CG = Get<CanvasGroup>();
  m_Fsm = Get<StateMachine>();
  m_Fsm->Set("m_goSelf", Live<Object>(object()));
}

void HandCard::SetTransparent(bool bTransparent) {
  if (m_CG) m_CG->m_alpha = bTransparent ? 0 : 1;
}

void HandCard::StopMotion() {
  Tween::StopAll(object());
  SetTransparent(false);
}

void HandCard::Place(Vector3 position, Vector3 scale, float degrees) {
  object()->SetLocalPosition(position);
  object()->SetLocalScale(scale);
  object()->SetLocalAngles({0, 0, degrees});
}

bool HandCard::FollowPointer(float scale) {
  // A tween still running would go on changing the card against the drag.
  StopMotion();
  // The default angle also straightens a card that was tilted in the hand.
  Place(object()->LocalPosition(), {scale, scale, scale});
  std::optional<Vector2> point = ScreenToLocal(*m_ParentRT, m_DragScreenPos, view::Logic().m_UICamera.get());
  if (!point) return false;
  // Set before the event, so that whatever reacts to it finds the new position.
  m_Fsm->Set("m_DragPos3d", Vector3{point->x, point->y, 0});
  m_Fsm->SendEvent("Drag");
  return true;
}

MEMBERS(HandCard, Component, m_DragScreenPos, m_InitLocalPos, m_InitLocalScale, SetTransparent)
