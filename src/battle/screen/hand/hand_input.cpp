/*
 * Turns a press, drag and release into steps of the held card and marks on the fighters.
 * BeginGesture opens a gesture, DragCard leads the card from showing to dragging once the pointer
 * leaves the hand, and ReleaseCard either uses it or sends it back to rest. Aim finds the target,
 * judges it and marks it, more leniently while the pointer is down than on release. EndGesture and
 * BreakOffGesture reset the shared flags, the colliders and the cancel zone.
 */
#include "battle/screen/hand/hand_input.h"

#include "battle/screen/battle_view.h"
#include "battle/screen/displays/turn_displays.h"
#include "battle/screen/hand/hand_card.h"
#include "battle/screen/hand/operation_static.h"
#include "battle/screen/hand/target_picking.h"
#include "engine/camera.h"
#include "engine/pointer.h"
#include "engine/state_machine.h"
#include "engine/world.h"
#include "ui/hint_mgr.h"

void HandInput::Awake() {
  m_Image = Get<Image>();
  m_RT = object();
  m_Fsm = Get<StateMachine>();
  TakePointer(false);
  SetShown(m_UsedEffect, false);
}

void HandInput::OnPotentialDrag(const PointerEvent& event) { event.drags_at_once = true; }

HandInput::State HandInput::GetState() const { return m_CurState; }

// Needs a held card; DragCard and ReleaseCard make sure of one before they come here.
void HandInput::Refuse(eOperationErrorType error) {
  OperationErrorStatic::Instance()->Show(error);
  HeldCard()->Goto(HandCard::Step::Idle);
  HideCancelZone();
}

void HandInput::DragCard(Vector2 point) {
  using enum HandCard::Step;
  // The previous answer is kept to catch the moment of crossing: BeginDrag is asked for only on
  // the first move outside the hand.
  bool was_in = std::exchange(m_bIn, Contains(m_RT, point));
  HandCard* card = HeldCard();
  if (!card) return;
  if (m_bIn) {
    // Back inside the hand, the card returns to Show and the marks are cleared once; further moves
    // there change nothing.
    if (card->IsIn(Show)) return;
    card->Goto(Show);
    MarkSides(false, false);
    return HideCancelZone();
  }
  // Checked before any drag step, so a card that can't be played never starts to follow the
  // pointer.
  if (auto error = card->CheckPlayable(); error != eOperationErrorType::NoError) return Refuse(error);
  if (was_in) card->Goto(BeginDrag);
  card->m_DragScreenPos = point;
  card->Goto(Drag);
  // The card may not have entered Drag, and then there is no target to judge.
  if (!card->IsIn(Drag)) return;
  if (auto error = CheckTargetValid(false, point); error != eOperationErrorType::NoError) Refuse(error);
}

bool HandInput::ReleaseCard(Vector2 point) {
  using enum HandCard::Step;
  HandCard* card = HeldCard();
  if (!card || card->IsPlayed()) return false;
  // Has to come before the steps below, which take the card out of Show.
  if (card->IsIn(Show)) ExplainTap();
  // Letting go over the cancel zone, or without a drag, is a plain return to rest with no error
  // shown.
  if (IsOverCancelZone(point) || !card->IsIn(Drag))
    card->Goto(Idle);
  else if (auto error = CheckTargetValid(true, point); error == eOperationErrorType::NoError)
    card->Goto(Use);
  else {
    Refuse(error);
    if (error == eOperationErrorType::NoValidHeroTarget) ShowHint("BattleDropHint");  // has no mark of its own
  }
  MarkSides(false, false);
  return true;
}

eOperationErrorType HandInput::Aim(eActionTargetType type, bool isPointUp, Vector2 point) {
  // While the card rests on the cancel zone no target is looked up, and NoError keeps the drag
  // alive.
  if (UpdateCancelZone(isPointUp, point)) return eOperationErrorType::NoError;
  m_uiTargetIndex = HeroDetailInfoStatic::Instance()->GetTargetIndex(type);
  if (AimsAtOne(type)) return AimAtFighter(type, isPointUp);
  AimAtMany(type);
  return eOperationErrorType::NoError;
}

eOperationErrorType HandInput::AimAtFighter(eActionTargetType type, bool isPointUp) {
  using enum eOperationErrorType;
  if (m_uiTargetIndex == kNoTarget) {
    MarkSides(false, false);
    // Passing over empty ground is normal during a drag; only a release there is an error.
    return isPointUp ? NoValidHeroTarget : NoError;
  }
  if (!view::Logic().IsHeroValidByIndex(m_uiTargetIndex)) return NoValidHeroTarget;
  Ref<Hero> target = view::Logic().GetHeroByIndex(m_uiTargetIndex);
  // For a type that allows either side the target's own side is taken, so the test below can't
  // fail. Otherwise FriendSingle wants a friend and the other single types an enemy, which is
  // enforced only on release.
  bool at_friend =
      type == eActionTargetType::FriendEnermySingle ? target->IsFriend() : type == eActionTargetType::FriendSingle;
  if (isPointUp && target->IsFriend() != at_friend) return NoValidHeroTarget;
  if (auto error = CheckProtection(type, *target, isPointUp); error != NoError) return error;
  MarkOne(at_friend, m_uiTargetIndex);
  return NoError;
}

bool HandInput::CanHit(const Hero& hero) const {
  const HandCard* card = HeldCard();
  if (!m_bOperationStart || !card || m_CurState != State::Show) return false;
  eActionTargetType type = card->GetTargetType();
  // Protection is asked about as if the card were released now, and only for cards that aim at one
  // fighter.
  return Reaches(type, hero) && card->CheckPlayable() == eOperationErrorType::NoError &&
         (!AimsAtOne(type) || CheckProtection(type, hero, true) == eOperationErrorType::NoError);
}

bool HandInput::Contains(const Object* area, Vector2 point) {
  return area && ContainsScreenPoint(*area, point, view::Logic().m_UICamera.get());
}

bool HandInput::IsOverCancelZone(Vector2 point) { return Contains(OperationStatic::Instance()->m_Invalid, point); }

void HandInput::HideCancelZone() { OperationStatic::Instance()->ShowInvalidRT(false, false); }

// On release this hides the zone and returns false, so the target is still judged; ReleaseCard has
// tested the zone itself by then.
bool HandInput::UpdateCancelZone(bool isPointUp, Vector2 point) {
  bool rests_on_it = !isPointUp && IsOverCancelZone(point);
  OperationStatic::Instance()->ShowInvalidRT(!isPointUp, rests_on_it);
  if (rests_on_it) MarkSides(false, false);
  return rests_on_it;
}

void HandInput::MarkSides(bool friends, bool enemies) {
  view::Logic().Side(true).HeroSelect(true, kNoTarget, friends);
  view::Logic().Side(false).HeroSelect(true, kNoTarget, enemies);
}

void HandInput::MarkOne(bool bFriend, uint32_t uiHeroIndex) {
  view::Logic().Side(bFriend).HeroSelect(false, uiHeroIndex, true);
  view::Logic().Side(!bFriend).HeroSelect(true, kNoTarget, false);
}

// If no fighter is found, the marks stay as they are.
void HandInput::MarkSideOf(uint32_t uiHeroIndex) {
  if (Ref<Hero> hero = view::Logic().GetHeroByIndex(uiHeroIndex)) MarkSides(hero->IsFriend(), !hero->IsFriend());
}

void HandInput::AimAtMany(eActionTargetType type) {
  using enum eActionTargetType;
  if (type == Group)
    MarkSideOf(m_uiTargetIndex);
  else if (type == Self)
    m_uiTargetIndex = view::Logic().GetCurHeroIndex();
  else if (type == FriendGroup || type == EnemyGroup || type == All)
    MarkSides(type != EnemyGroup, type != FriendGroup);
}

void HandInput::TakePointer(bool take) { m_Image->m_takesPointer = take; }

void HandInput::BeginGesture() {
  m_bOperationStart = m_bIn = true;
  // Unscaled time, so that the speed of the game doesn't alter what counts as a tap.
  m_pressed_at = World::Current().clock.unscaled_time;
  HeroDetailInfoStatic::Instance()->RecoverBoxCollider();  // the last release may have come during a show
}

// Returns whether a gesture was running; a second call finds the flag down and does nothing.
bool HandInput::BreakOffGesture() {
  if (!m_bOperationStart) return false;
  EndGesture();
  MarkSides(false, false);
  return true;
}

void HandInput::EndGesture() {
  m_bOperationStart = m_bIn = false;
  HeroDetailInfoStatic::Instance()->RecoverBoxCollider();
  HideCancelZone();
}

void HandInput::ExplainTap() const {
  constexpr double longest_tap = 0.3;
  // A press of 0.3 seconds or longer was meant for looking at the card and needs no hint.
  if (World::Current().clock.unscaled_time - m_pressed_at >= longest_tap) return;
  OperationStatic::MayAct() ? ShowHint("BattleTapHint") : TurnInfoStatic::Instance()->PointOut();
}

void HandInput::PlayUsedEffectAt(const Component* card) {
  if (!m_UsedEffect || !card) return;
  // Moved before the restart, so the effect starts at the card's place.
  m_UsedEffect->SetPosition(card->object()->Position());
  view::Restart(m_UsedEffect);
}

MEMBERS(HandInput, Component, m_UsedEffect, m_CurState, m_uiTargetIndex, m_bOperationStart, m_bIn, GetState)
