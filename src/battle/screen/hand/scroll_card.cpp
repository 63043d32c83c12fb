/*
 * Moves one card of the scroll hand through its states and keeps its face and lights in line with
 * the battle logic. The card stores no scroll of its own: id, index and cost are looked up by its
 * position whenever they are needed. Nearly every change passes through GotoState, whose Enter
 * methods stop the old motion, place the card, hand the end values to the state machine and then
 * send the event that starts it. On Use the card calls back into ScrollOperationStatic, which
 * sends the play.
 */
#include "battle/screen/hand/scroll_card.h"

#include "battle/logic/battle_hooks.h"
#include "battle/logic/presenters/scroll_presenters.h"
#include "battle/scene/effects/battle_logic_vfx.h"
#include "battle/screen/battle_view.h"
#include "battle/screen/hand/operation_static.h"
#include "battle/screen/hand/scroll_operation_static.h"
#include "engine/state_machine.h"
#include "tables/scrolls.h"
#include "ui/items/scroll_card_base.h"

namespace {

constexpr float kAcquireMoveDownY = 485, kDiscardMoveUpY = 485;
constexpr float kShowDiffY = 505, kShowMoveUpY = 20;
constexpr float kIdleDiffY = 20, kIdleUnUseDown = 100;
constexpr float kScrollDragScale = 0.2f;
constexpr Vector2 kSwitchButton{736.4f, 243};  // where cards fly from and to when the hands change
constexpr float kClickShowDegrees = 191;

Vector3 Raised(Vector3 position, float by) { return position + Vector3{0, by, 0}; }

// The hand sinks while its owner has no say.
float Sunk() { return BattleLogicStatic::IsNull() || view::Logic().IsCurHeroControllable() ? 0 : kIdleUnUseDown; }

// The step's value is the index, so the entries must stand in the order in which HandCard::Step
// declares its values.
ScrollCard::State ScrollStateOf(HandCard::Step step) {
  using enum ScrollCard::State;
  constexpr ScrollCard::State kStates[] = {Idle, Show, BeginDrag, Drag, Use};
  return kStates[size_t(step)];
}

}  // namespace

void ScrollCard::Awake() {
  HandCard::Awake();
  m_Fsm->Set("m_vRestScale", m_InitLocalScale);
}

void ScrollCard::OnEnable() { ResetPos(); }

void ScrollCard::Update() { UpdateLightEffectContainer(); }

// Positions count from zero: with three scrolls, First to Third are in the hand and Fourth, with
// the value 3, is not.
bool ScrollCard::IsInHand() const { return uint32_t(m_Type) < view::Logic().GetScrollCount(); }

ScrollCard::Type ScrollCard::GetScrollType() const { return m_Type; }
uint32_t ScrollCard::GetScrollId() const { return view::Logic().GetScrollId(uint32_t(m_Type)); }
uint32_t ScrollCard::GetScrollIndex() const { return view::Logic().GetScrollIndex(uint32_t(m_Type)); }
ScrollCard::State ScrollCard::GetState() const { return m_CurState; }
// Relies on Show, BeginDrag and Drag standing side by side in the enum; a state put between them
// would count as held.
bool ScrollCard::IsHeld() const { return m_CurState >= State::Show && m_CurState <= State::Drag; }
void ScrollCard::SetState(State state) { m_CurState = state; }
void ScrollCard::SetVisible(bool bVisible) { object()->SetActive(bVisible); }

void ScrollCard::Goto(Step step) { GotoState(ScrollStateOf(step)); }
bool ScrollCard::IsIn(Step step) const { return m_CurState == ScrollStateOf(step); }
bool ScrollCard::IsPlayed() const { return m_CurState == State::Use || m_CurState == State::Used; }

eOperationErrorType ScrollCard::CheckPlayable() const {
  return view::Logic().CheckOperation_Scroll(GetScrollIndex(), GetScrollId());
}

eActionTargetType ScrollCard::GetTargetType() const {
  auto row = CardRow(GetScrollId());
  return row ? row->m_eActionTargetType : eActionTargetType::None;
}

void ScrollCard::Init(ClickState clickState) {
  uint32_t id = IsInHand() ? GetScrollId() : 0;
  // Has to come before GotoState: switching the card on runs OnEnable, whose ResetPos would undo
  // the placement that the new state makes.
  SetVisible(id != 0);
  // Set directly, because GotoState ignores a card outside the hand and would leave the old state
  // in place.
  if (id == 0) return SetState(State::None);
  GotoState(clickState == ClickState::ClickHide   ? State::ClickHide
            : clickState == ClickState::ClickShow ? State::ClickShow
                                                  : State::Idle);
  if (m_ScrollCardBase) {
    view::ShowHandCard(*m_ScrollCardBase, id, view::Logic().GetScrollManaCost(uint32_t(m_Type)));
    m_ScrollCardBase->ShowMask(id);
  }
  HideExtraTips();
}

void ScrollCard::ResetPos() {
  // A motion that still ran would carry the card away from the place it is given next.
  StopMotion();
  Place(Raised(m_InitLocalPos, -Sunk()), m_InitLocalScale);
}

void ScrollCard::GotoState(State state) {
  if (!IsInHand()) return;
  // A repeated state is ignored so that its animation doesn't start over. Drag is exempt, since
  // each call has to follow the pointer, and a repeated Idle puts the card back at rest without an
  // animation.
  if (state == m_CurState && state != State::Drag) {
    if (state == State::Idle) ResetPos();
    return;
  }
  switch (state) {
    case State::None:
      return SetState(state);
    case State::Show:
      // Returns instead of breaking, as HideExtraTips below would take away the tips that
      // EnterShow has just put up.
      return EnterShow();
    case State::Acquire:
      EnterAcquire();
      break;
    case State::Discard:
      EnterDiscard();
      break;
    case State::Idle:
      EnterIdle();
      break;
    case State::ClickShow:
      EnterClickShow();
      break;
    case State::ClickHide:
      EnterClickHide();
      break;
    case State::BeginDrag:
      EnterBeginDrag();
      break;
    case State::Use:
      EnterUse();
      break;
    case State::Used:
      EnterUsed();
      break;
    case State::Drag:
      // If the card doesn't follow the pointer, it keeps both its state and its tips.
      if (!FollowPointer(kScrollDragScale)) return;
      SetState(state);
      break;
  }
  HideExtraTips();
}

void ScrollCard::EnterAcquire() {
  if (!m_bTurnAcquire) BattleLogicVFX::Instance()->Play_Show("Pass_DrawCard", nullptr);
  StopMotion();
  SetTransparent(true);
  // m_bTurnAcquire has to be set before this state is entered: it decides between full and half
  // size here, and whether the draw effect plays above.
  float scale = m_bTurnAcquire ? 1 : 0.5f;
  float hand_x = ScrollOperationStatic::Instance()->object()->LocalPosition().x;
  // Minus the hand's own x cancels the hand's offset: with the hand at x 120, the card starts at
  // -120, level with the origin that the hand is measured from.
  Place({-hand_x, m_InitLocalPos.y + kAcquireMoveDownY, 0}, {scale, scale, 1});
  // Ends 20 above rest, which is where EnterIdle starts its drop, so the card doesn't jump between
  // the two.
  m_Fsm->Set("m_vAcquireMoveDownPos", Raised(m_InitLocalPos, kIdleDiffY));
  m_Fsm->Set("m_vAcquireMoveDownScale", m_InitLocalScale);
  SetState(State::Acquire);
  m_Fsm->SendEvent("Acquire");
}

void ScrollCard::EnterDiscard() {
  ResetPos();
  m_Fsm->Set("m_vDiscardMoveUpPos", Vector3{0, m_InitLocalPos.y + kDiscardMoveUpY, 0});
  m_Fsm->Set("m_vDiscardMoveUpScale", Vector3{1, 1, 1});
  SetState(State::Discard);
  m_Fsm->SendEvent("Discard");
}

void ScrollCard::EnterIdle() {
  ResetPos();
  // A card that comes from None simply lies at rest; from any other state it drops into place.
  if (m_CurState != State::None) {
    object()->SetLocalPosition(Raised(m_InitLocalPos, kIdleDiffY));
    // The way down is measured from the raised position. Normally it is -20, which ends at rest;
    // while the owner has no say it is -120, which ends 100 below rest, the same place that
    // ResetPos gives.
    m_Fsm->Set("m_fIdleMoveDownY", -kIdleDiffY - Sunk());
    m_Fsm->SendEvent("Idle");
  }
  // Stays last, because the test above needs the state that the card comes from.
  SetState(State::Idle);
}

void ScrollCard::EnterClickShow() {
  StopMotion();
  // Starts at the button with no size and turned, and the flight ends at the resting place.
  Place({kSwitchButton.x, kSwitchButton.y, m_InitLocalPos.z}, {0, 0, 1}, kClickShowDegrees);
  FlyTo(m_InitLocalPos.xy(), "ClickShow");
}

void ScrollCard::EnterClickHide() {
  ResetPos();
  FlyTo(kSwitchButton, "ClickHide");
}

// Both directions share the same two end variables; the event tells the machine which flight to
// run.
void ScrollCard::FlyTo(Vector2 end, std::string_view event) {
  m_Fsm->Set("m_fClickShowEndX", end.x);
  m_Fsm->Set("m_fClickShowEndY", end.y);
  m_Fsm->SendEvent(event);
  // The card counts as Idle while it still flies, so a further GotoState(Idle) takes the repeat
  // branch, which stops the flight and puts the card at rest.
  SetState(State::Idle);
}

void ScrollCard::EnterShow() {
  StopMotion();
  // Read at full size, 505 above rest; the machine then lifts it by another 20, to 525.
  Place(Raised(m_InitLocalPos, kShowDiffY), {1, 1, 1});
  m_Fsm->Set("m_fShowMoveUpY", kShowMoveUpY);
  m_Fsm->SendEvent("Show");
  SetState(State::Show);
  ShowExtraTips();
}

void ScrollCard::EnterBeginDrag() {
  OperationStatic::Instance()->ShowInvalidRT(true, false);
  StopMotion();
  Place(m_InitLocalPos, {kScrollDragScale, kScrollDragScale, kScrollDragScale});
  SetState(State::BeginDrag);
}

void ScrollCard::EnterUse() {
  StopMotion();
  SetTransparent(true);
  // Set before the play is sent, so that IsPlayed is already true for whatever the calls below set
  // off.
  SetState(State::Use);
  // Comes before UseScroll because the effect needs the hand's current card, which the outcome of
  // the play clears.
  ScrollOperationStatic::Instance()->ShowUsedEffect();
  ScrollOperationStatic::Instance()->UseScroll();
}

void ScrollCard::EnterUsed() {
  StopMotion();
  SetTransparent(true);
  SetState(State::Used);
  MsgProcess_UseScrollNtf::Instance()->CompleteUsedCard();
  m_Fsm->SendEvent("Used");
}

void ScrollCard::ShowExtraTips() {
  if (!m_ScrollCardTips || !m_TipsContainerRT) return;
  // Reattached on each showing, so that the tips appear at this card even if another one had them
  // last.
  m_ScrollCardTips->object()->SetParent(m_TipsContainerRT);
  m_ScrollCardTips->Show(GetScrollId(), true, 0, 0);
  BattleTutorialHooks::OnCardTips(true);
}

void ScrollCard::HideExtraTips() {
  if (!m_ScrollCardTips) return;
  m_ScrollCardTips->Hide();
  BattleTutorialHooks::OnCardTips(false);
}

void ScrollCard::UpdateLightEffectContainer() {
  if (!m_LightEffectContainer) return;
  uint32_t id = GetScrollId();
  // An empty position counts as playable, which keeps it from being dimmed.
  bool playable = id == 0 || view::Logic().CheckOperation_Scroll(GetScrollIndex(), id) == eOperationErrorType::NoError;
  m_LightEffectContainer->SetActive(playable);
  // A card that is being read, dragged or played is not dimmed, even if it can't be played.
  SetShown(m_Unplayable, !playable && m_CurState == State::Idle);
  if (playable) CheckLightEffect(id);
}

void ScrollCard::CheckLightEffect(uint32_t uiScrollId) {
  auto row = CardRow(uiScrollId);
  if (!row) return;
  Ref<Hero> hero = view::CurHero();
  // Stays false for a card without one of the two conditions, which then gets the common light.
  // For ComboX with a parameter of 2, the second scroll of the phase brings the conditional light
  // and the first does not. The count is widened to a signed type because the parameter is signed.
  bool met = false;
  if (row->m_eScrollCondition == eScrollCondition::ComboX)
    met = int64_t(view::Logic().m_uiPhaseUseScrollCount) >= row->m_iConditionParam1;
  else if (row->m_eScrollCondition == eScrollCondition::SameJob)
    met = hero && int32_t(hero->GetHeroJob()) == row->m_iConditionParam1;
  SetShown(m_CommonLightEffect, !met);
  SetShown(m_ConditionLightEffect, met);
}

MEMBERS(ScrollCard, HandCard, m_Type, m_CurState, m_bTurnAcquire, m_ScrollCardBase, m_LightEffectContainer,
        m_CommonLightEffect, m_ConditionLightEffect, m_Unplayable, m_ScrollCardTips, m_TipsContainerRT, Init, GotoState,
        GetState, SetState, GetScrollType, GetScrollId, GetScrollIndex, ResetPos, SetVisible, ShowExtraTips,
        HideExtraTips, UpdateLightEffectContainer, CheckLightEffect)
