/*
 * Runs the scroll hand: lays out its cards, follows the pointer from press to release, and sends
 * the chosen scroll to the battle logic. A press stores the card under it in m_CurScrollCard, and
 * HandInput drags, aims and releases whatever HeldCard returns. When the card enters Use it calls
 * ShowUsedEffect and UseScroll here, and m_CurScrollCard stays set until Reset, so that the
 * outcome can still reach the card. Battle events also come in through GetScroll, DiscardScroll
 * and Used, which move cards without a gesture.
 */
#include "battle/screen/hand/scroll_operation_static.h"

#include "battle/screen/battle_view.h"
#include "battle/screen/cards/show_fighters.h"
#include "battle/screen/hand/operation_static.h"
#include "battle/screen/hand/scroll_card.h"
#include "battle/screen/hand/skill_operation_static.h"
#include "battle/screen/hand/target_picking.h"
#include "engine/pointer.h"
#include "foundation/debug_output.h"
#include "tables/scrolls.h"
#include "ui/items/scroll_card_base.h"

void ScrollOperationStatic::Awake() {
  SetInstance(this, false);
  HandInput::Awake();
  HideAll();
  CloseScrollOptionPanel();
}

void ScrollOperationStatic::SetState(State state) { m_CurState = state; }

void ScrollOperationStatic::GotoState(State state) { state == State::Show ? Show() : Hide(); }

void ScrollOperationStatic::Show() {
  if (m_CurState == State::Show) return;
  // Set first, since InitAll and ClickShowAll do nothing unless the state is Show.
  SetState(State::Show);
  HideCancelZone();
  TakePointer(true);
  m_ClickState == ScrollClickState::ClickShow ? ClickShowAll() : InitAll();
  SetShown(m_UsedEffect, false);
}

void ScrollOperationStatic::Hide() {
  if (m_CurState == State::Hide) return;
  HideCancelZone();
  TakePointer(false);
  // A held card goes back before the hand flies off or vanishes, so that no gesture outlives the
  // hand that it began in.
  LetGo();
  m_ClickState == ScrollClickState::ClickHide ? ClickHideAll() : HideAll();
  SetState(State::Hide);
}

void ScrollOperationStatic::InitCards(ScrollClickState clickState) {
  CloseScrollOptionPanel();
  for (auto& card : m_ListScrollCard) card->Init(clickState);
}

void ScrollOperationStatic::InitAll() {
  if (m_CurState == State::Show) InitCards(ScrollClickState::None);
}

void ScrollOperationStatic::ClickShowAll() {
  if (m_CurState == State::Show) InitCards(ScrollClickState::ClickShow);
}

void ScrollOperationStatic::ClickHideAll() { InitCards(ScrollClickState::ClickHide); }

void ScrollOperationStatic::HideAll() {
  CloseScrollOptionPanel();
  // Showing the first zero cards hides them all.
  ShowFirst(m_ListScrollCard, 0);
}

void ScrollOperationStatic::GetScroll(uint32_t uiScrollCardIndex, bool bTurnAcquire) {
  if (uiScrollCardIndex >= m_ListScrollCard.size()) return;
  ScrollCard& card = *m_ListScrollCard[uiScrollCardIndex];
  // Init makes the card visible and gives it its face before the motion starts. The logic must
  // hold the new scroll by now, or the card counts as outside the hand and ignores Acquire.
  card.Init(ScrollClickState::None);
  // Comes before GotoState, as EnterAcquire reads it at once.
  card.m_bTurnAcquire = bTurnAcquire;
  card.GotoState(ScrollCard::State::Acquire);
}

void ScrollOperationStatic::DiscardScroll(uint32_t uiScrollCardIndex) {
  if (uiScrollCardIndex >= m_ListScrollCard.size()) return;
  // With the state at None, the Init below puts the card at rest without sending Idle, so Discard
  // is the one event that the machine gets.
  for (auto& card : m_ListScrollCard) card->GotoState(ScrollCard::State::None);
  // A hidden card has no running machine, and the presenter would wait for it in vain.
  ScrollCard& card = *m_ListScrollCard[uiScrollCardIndex];
  card.Init(ScrollClickState::None);
  card.GotoState(ScrollCard::State::Discard);
}

void ScrollOperationStatic::Used() {
  if (!m_CurScrollCard) return;
  m_CurScrollCard->GotoState(ScrollCard::State::Used);
  // Runs after Used, and clears the used card's state as well. m_CurScrollCard itself is kept
  // until Reset.
  for (auto& card : m_ListScrollCard) card->GotoState(ScrollCard::State::None);
}

void ScrollOperationStatic::UseScroll() {
  if (!m_CurScrollCard) return;
  uint32_t index = m_CurScrollCard->GetScrollIndex(), id = m_CurScrollCard->GetScrollId();
  auto row = CardRow(id);
  if (!row) return DebugOutput::LogError("UseScroll Error! Id : " + std::to_string(id));
  // A scroll with options isn't sent yet: the panel opens, the card waits in Use, and
  // OnScrollOptionClick sends the play. Others go out at once with option 0.
  if (row->m_bOptional) return ShowScrollOptionPanel(index, id);
  view::Logic().UseScroll(index, m_uiTargetIndex, 0);
}

void ScrollOperationStatic::ShowUsedEffect() { PlayUsedEffectAt(m_CurScrollCard); }

void ScrollOperationStatic::OnUseScrollOK() { Reset(); }

void ScrollOperationStatic::OnUseScrollError() {
  // Has to precede Reset, which drops the pointer to the card that must return to the hand.
  if (m_CurScrollCard) m_CurScrollCard->GotoState(ScrollCard::State::Idle);
  Reset();
}

void ScrollOperationStatic::Reset() { m_CurScrollCard = nullptr; }

void ScrollOperationStatic::ShowScrollOptionPanel(uint32_t uiScrollIndex, uint32_t uiScrollId) {
  SetShown(m_ScrollOptionPanel, true);
  // Kept for OnScrollOptionClick, which gets nothing but the number of the option.
  m_uiOptionScrollIndex = uiScrollIndex;
  auto row = CardRow(uiScrollId);
  if (!row) return;
  for (size_t i = 0; i < m_ListOptionScroll.size(); ++i) {
    view::ShowHandCard(*m_ListOptionScroll[i], uiScrollId, view::Logic().GetScrollManaCostByIndex(uiScrollIndex));
    // Both faces show the same scroll and cost and differ only in the text: the first entry gets
    // m_strOption1, any other m_strOption2.
    m_ListOptionScroll[i]->InitDes(i == 0 ? row->m_strOption1 : row->m_strOption2);
  }
}

void ScrollOperationStatic::OnScrollOptionClick(int iOption) {
  // The target is still the one aimed at when the card was released. Sent before the panel closes,
  // because closing sets the stored index to kNoTarget.
  view::Logic().UseScroll(m_uiOptionScrollIndex, m_uiTargetIndex, uint32_t(iOption));
  CloseScrollOptionPanel();
}

// Closing without a choice sends nothing. Setting up all cards again brings the waiting one from
// Use back to Idle, so that it can be pressed again.
void ScrollOperationStatic::OnClick_CloseScrollOptionPanel() { InitAll(); }

void ScrollOperationStatic::CloseScrollOptionPanel() {
  SetShown(m_ScrollOptionPanel, false);
  m_uiOptionScrollIndex = kNoTarget;
}

void ScrollOperationStatic::OnShowSkillClick() { ShowHeroSkillStatic::Instance()->Show(view::CurHero()); }

// Blocks the hand from the moment a scroll is used until its showing has ended and no scroll
// message is left.
bool ScrollOperationStatic::IsInputBlocked() {
  BattleLogicStatic& logic = view::Logic();
  return logic.m_bUseScrollAlready || !logic.IsScrollShowEnd() || logic.HasScrollMsg();
}

void ScrollOperationStatic::OnPointerDown(const PointerEvent& event) {
  if (IsInputBlocked()) return;
  if (m_CurScrollCard) {
    // A card that is being played keeps its place as the current one, and the press is dropped.
    // Any other leftover returns to the hand before a new gesture begins.
    if (m_CurScrollCard->IsPlayed()) return;
    m_CurScrollCard->GotoState(ScrollCard::State::Idle);
  }
  BeginGesture();
  SkillOperationStatic::Instance()->Reset();
  CheckPointerDown(event.position);
  if (m_CurScrollCard) HeroDetailInfoStatic::Instance()->AdjustBoxColliderByScroll(m_CurScrollCard->GetScrollId());
}

void ScrollOperationStatic::OnDrag(const PointerEvent& event) {
  // A drag whose press was ignored has no gesture to continue, hence the second test.
  if (!IsInputBlocked() && m_bOperationStart) CheckDrag(event.position);
}

void ScrollOperationStatic::LetGo() {
  if (!BreakOffGesture()) return;
  // The card may have left the player's hold since the press, as DiscardScroll sets all cards to
  // None; such a card isn't pulled back.
  if (m_CurScrollCard && m_CurScrollCard->IsHeld()) m_CurScrollCard->GotoState(ScrollCard::State::Idle);
  Reset();
}

void ScrollOperationStatic::OnPointerUp(const PointerEvent& event) {
  // A release while the hand is blocked gives the card back instead of playing it.
  if (IsInputBlocked()) return LetGo();
  EndGesture();
  CheckPointerUp(event.position);
}

void ScrollOperationStatic::CheckPointerDown(Vector2 touchPos) {
  Reset();
  // The logic may hold more scrolls than there are cards to show them, so the smaller number
  // bounds the loop.
  size_t count = std::min<size_t>(view::Logic().GetScrollCount(), m_ListScrollCard.size());
  for (size_t i = 0; i < count; ++i) {
    // The press areas are a list of their own, matched to the cards by index. Where two areas
    // overlap, the card with the lower index is taken.
    if (!Contains(m_ListScrollCardDownInteractObj[i], touchPos) || m_ListScrollCard[i]->GetScrollId() == 0) continue;
    m_CurScrollCard = m_ListScrollCard[i];
    return m_CurScrollCard->GotoState(ScrollCard::State::Show);
  }
}

HandCard* ScrollOperationStatic::HeldCard() const { return m_CurScrollCard.get(); }
void ScrollOperationStatic::CheckDrag(Vector2 touchPos) { DragCard(touchPos); }
void ScrollOperationStatic::CheckPointerUp(Vector2 touchPos) { ReleaseCard(touchPos); }

eOperationErrorType ScrollOperationStatic::CheckTargetValid(bool isPointUp, Vector2 touchPos) {
  // Both errors here come before any aiming, so the marks on the field and the target index stay
  // as they were.
  if (!m_CurScrollCard) return eOperationErrorType::NoCurScrollCard;
  auto row = CardRow(m_CurScrollCard->GetScrollId());
  return row ? Aim(row->m_eActionTargetType, isPointUp, touchPos) : eOperationErrorType::NoScrollData;
}

// Taunts are the server's to judge where a card is played.
eOperationErrorType ScrollOperationStatic::CheckProtection(eActionTargetType type, const Hero& target, bool) const {
  // An invisible fighter can't be picked, except by a card for a single friend. The unnamed last
  // parameter means that dragging and releasing are judged alike.
  return type != eActionTargetType::FriendSingle && target.IsInvisible() ? eOperationErrorType::Invisible
                                                                         : eOperationErrorType::NoError;
}

MEMBERS(ScrollOperationStatic, HandInput, m_ListScrollCardDownInteractObj, m_ListScrollCard, m_CurScrollCard,
        m_ClickState, m_ScrollOptionPanel, m_uiOptionScrollIndex, m_ListOptionScroll, GotoState, SetState, Show, Hide,
        InitAll, ClickShowAll, ClickHideAll, HideAll, GetScroll, DiscardScroll, Used, UseScroll, ShowUsedEffect,
        OnUseScrollOK, OnUseScrollError, Reset, ShowScrollOptionPanel, OnScrollOptionClick,
        OnClick_CloseScrollOptionPanel, CloseScrollOptionPanel, OnShowSkillClick, CheckPointerDown, CheckDrag,
        CheckPointerUp, CheckTargetValid)
