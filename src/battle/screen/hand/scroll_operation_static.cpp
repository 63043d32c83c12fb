#include "battle/screen/hand/scroll_operation_static.h"

#include "battle/screen/battle_view.h"
#include "battle/screen/cards/show_fighters.h"
#include "battle/screen/hand/operation_static.h"
#include "battle/screen/hand/scroll_card.h"
#include "battle/screen/hand/skill_operation_static.h"
#include "battle/screen/hand/target_picking.h"
#include "engine/pointer.h"
#include "foundation/debug_output.h"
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
  ShowFirst(m_ListScrollCard, 0);
}

void ScrollOperationStatic::GetScroll(uint32_t uiScrollCardIndex, bool bTurnAcquire) {
  if (uiScrollCardIndex >= m_ListScrollCard.size()) return;
  ScrollCard& card = *m_ListScrollCard[uiScrollCardIndex];
  card.Init(ScrollClickState::None);
  card.m_bTurnAcquire = bTurnAcquire;
  card.GotoState(ScrollCard::State::Acquire);
}

void ScrollOperationStatic::DiscardScroll(uint32_t uiScrollCardIndex) {
  if (uiScrollCardIndex >= m_ListScrollCard.size()) return;
  for (auto& card : m_ListScrollCard) card->GotoState(ScrollCard::State::None);
  // A hidden card has no running machine, and the presenter would wait for it in vain.
  ScrollCard& card = *m_ListScrollCard[uiScrollCardIndex];
  card.Init(ScrollClickState::None);
  card.GotoState(ScrollCard::State::Discard);
}

void ScrollOperationStatic::Used() {
  if (!m_CurScrollCard) return;
  m_CurScrollCard->GotoState(ScrollCard::State::Used);
  for (auto& card : m_ListScrollCard) card->GotoState(ScrollCard::State::None);
}

void ScrollOperationStatic::UseScroll() {
  if (!m_CurScrollCard) return;
  uint32_t index = m_CurScrollCard->GetScrollIndex(), id = m_CurScrollCard->GetScrollId();
  auto row = view::ScrollRow(id);
  if (!row) return DebugOutput::LogError("UseScroll Error! Id : " + std::to_string(id));
  if (row->m_bOptional) return ShowScrollOptionPanel(index, id);
  view::Logic().UseScroll(index, m_uiTargetIndex, 0);
}

void ScrollOperationStatic::ShowUsedEffect() { PlayUsedEffectAt(m_CurScrollCard); }

void ScrollOperationStatic::OnUseScrollOK() { Reset(); }

void ScrollOperationStatic::OnUseScrollError() {
  if (m_CurScrollCard) m_CurScrollCard->GotoState(ScrollCard::State::Idle);
  Reset();
}

void ScrollOperationStatic::Reset() { m_CurScrollCard = nullptr; }

void ScrollOperationStatic::ShowScrollOptionPanel(uint32_t uiScrollIndex, uint32_t uiScrollId) {
  SetShown(m_ScrollOptionPanel, true);
  m_uiOptionScrollIndex = uiScrollIndex;
  auto row = view::ScrollRow(uiScrollId);
  if (!row) return;
  for (size_t i = 0; i < m_ListOptionScroll.size(); ++i) {
    view::ShowHandCard(*m_ListOptionScroll[i], uiScrollId, view::Logic().GetScrollManaCostByIndex(uiScrollIndex));
    m_ListOptionScroll[i]->InitDes(i == 0 ? row->m_strOption1 : row->m_strOption2);
  }
}

void ScrollOperationStatic::OnScrollOptionClick(int iOption) {
  view::Logic().UseScroll(m_uiOptionScrollIndex, m_uiTargetIndex, uint32_t(iOption));
  CloseScrollOptionPanel();
}

void ScrollOperationStatic::OnClick_CloseScrollOptionPanel() { InitAll(); }

void ScrollOperationStatic::CloseScrollOptionPanel() {
  SetShown(m_ScrollOptionPanel, false);
  m_uiOptionScrollIndex = kNoTarget;
}

void ScrollOperationStatic::OnShowSkillClick() { ShowHeroSkillStatic::Instance()->Show(view::CurHero()); }

bool ScrollOperationStatic::IsInputBlocked() {
  BattleLogicStatic& logic = view::Logic();
  return logic.m_bUseScrollAlready || !logic.IsScrollShowEnd() || logic.HasScrollMsg();
}

void ScrollOperationStatic::OnPointerDown(const PointerEvent& event) {
  if (IsInputBlocked()) return;
  if (m_CurScrollCard) {
    ScrollCard::State state = m_CurScrollCard->GetState();
    if (state == ScrollCard::State::Use || state == ScrollCard::State::Used) return;
    m_CurScrollCard->GotoState(ScrollCard::State::Idle);
  }
  BeginGesture();
  SkillOperationStatic::Instance()->Reset();
  CheckPointerDown(event.position);
  if (m_CurScrollCard) HeroDetailInfoStatic::Instance()->AdjustBoxColliderByScroll(m_CurScrollCard->GetScrollId());
}

void ScrollOperationStatic::OnDrag(const PointerEvent& event) {
  if (!IsInputBlocked() && m_bOperationStart) CheckDrag(event.position);
}

void ScrollOperationStatic::LetGo() {
  if (!BreakOffGesture()) return;
  if (m_CurScrollCard && m_CurScrollCard->IsHeld()) m_CurScrollCard->GotoState(ScrollCard::State::Idle);
  Reset();
}

void ScrollOperationStatic::OnPointerUp(const PointerEvent& event) {
  if (IsInputBlocked()) return LetGo();
  EndGesture();
  CheckPointerUp(event.position);
}

void ScrollOperationStatic::CheckPointerDown(Vector2 touchPos) {
  Reset();
  size_t count = std::min<size_t>(view::Logic().GetScrollCount(), m_ListScrollCard.size());
  for (size_t i = 0; i < count; ++i) {
    if (!Contains(m_ListScrollCardDownInteractObj[i], touchPos) || m_ListScrollCard[i]->GetScrollId() == 0) continue;
    m_CurScrollCard = m_ListScrollCard[i];
    return m_CurScrollCard->GotoState(ScrollCard::State::Show);
  }
}

void ScrollOperationStatic::Refuse(eOperationErrorType error) {
  OperationErrorStatic::Instance()->Show(error);
  m_CurScrollCard->GotoState(ScrollCard::State::Idle);
  HideCancelZone();
}

void ScrollOperationStatic::CheckDrag(Vector2 touchPos) {
  bool was_in = std::exchange(m_bIn, Contains(m_RT, touchPos));
  if (!m_CurScrollCard) return;
  ScrollCard& card = *m_CurScrollCard;
  if (m_bIn) {
    card.GotoState(ScrollCard::State::Show);
    MarkSides(false, false);
    return HideCancelZone();
  }
  eOperationErrorType error = view::Logic().CheckOperation_Scroll(card.GetScrollIndex(), card.GetScrollId());
  if (error != eOperationErrorType::NoError) return Refuse(error);
  if (was_in) card.GotoState(ScrollCard::State::BeginDrag);
  card.m_DragScreenPos = touchPos;
  card.GotoState(ScrollCard::State::Drag);
  if (card.GetState() != ScrollCard::State::Drag) return;
  if (error = CheckTargetValid(false, touchPos); error != eOperationErrorType::NoError) Refuse(error);
}

void ScrollOperationStatic::CheckPointerUp(Vector2 touchPos) {
  if (!m_CurScrollCard || m_CurScrollCard->GetState() == ScrollCard::State::Use) return;
  if (m_CurScrollCard->GetState() == ScrollCard::State::Show) ExplainTap();
  if (IsOverCancelZone(touchPos) || m_CurScrollCard->GetState() != ScrollCard::State::Drag)
    m_CurScrollCard->GotoState(ScrollCard::State::Idle);
  else if (auto error = CheckTargetValid(true, touchPos); error != eOperationErrorType::NoError)
    Refuse(error);
  else
    m_CurScrollCard->GotoState(ScrollCard::State::Use);
  MarkSides(false, false);
}

eOperationErrorType ScrollOperationStatic::CheckTargetValid(bool isPointUp, Vector2 touchPos) {
  if (!m_CurScrollCard) return eOperationErrorType::NoCurScrollCard;
  auto row = view::ScrollRow(m_CurScrollCard->GetScrollId());
  if (!row) return eOperationErrorType::NoScrollData;
  if (UpdateCancelZone(isPointUp, touchPos)) return eOperationErrorType::NoError;
  m_uiTargetIndex = HeroDetailInfoStatic::Instance()->GetTargetIndex(row->m_eActionTargetType);
  if (AimsAtOne(row->m_eActionTargetType)) return CheckSingleTarget(row->m_eActionTargetType, isPointUp);
  AimAtMany(row->m_eActionTargetType);
  return eOperationErrorType::NoError;
}

// Taunts are the server's to judge where a card is played.
eOperationErrorType ScrollOperationStatic::CheckSingleTarget(eActionTargetType type, bool isPointUp) const {
  using enum eOperationErrorType;
  if (m_uiTargetIndex == kNoTarget) {
    MarkSides(false, false);
    return isPointUp ? NoValidHeroTarget : NoError;
  }
  if (!view::Logic().IsHeroValidByIndex(m_uiTargetIndex)) return NoValidHeroTarget;
  Ref<Hero> target = view::Logic().GetHeroByIndex(m_uiTargetIndex);
  bool at_friend =
      type == eActionTargetType::FriendEnermySingle ? target->IsFriend() : type == eActionTargetType::FriendSingle;
  if (isPointUp && target->IsFriend() != at_friend) return NoValidHeroTarget;
  if (type != eActionTargetType::FriendSingle && target->IsInvisible()) return Invisible;
  MarkOne(at_friend, m_uiTargetIndex);
  return NoError;
}

bool ScrollOperationStatic::CanHit(const Hero& hero) const {
  if (!m_bOperationStart || !m_CurScrollCard || m_CurState != State::Show) return false;
  uint32_t id = m_CurScrollCard->GetScrollId();
  auto row = view::ScrollRow(id);
  if (!row ||
      view::Logic().CheckOperation_Scroll(m_CurScrollCard->GetScrollIndex(), id) != eOperationErrorType::NoError)
    return false;
  eActionTargetType type = row->m_eActionTargetType;
  bool hidden = AimsAtOne(type) && type != eActionTargetType::FriendSingle && hero.IsInvisible();
  return Reaches(type, hero) && !hidden;
}

MEMBERS(ScrollOperationStatic, HandInput, m_ListScrollCardDownInteractObj, m_ListScrollCard, m_CurScrollCard,
        m_ClickState, m_ScrollOptionPanel, m_uiOptionScrollIndex, m_ListOptionScroll, GotoState, SetState, Show, Hide,
        InitAll, ClickShowAll, ClickHideAll, HideAll, GetScroll, DiscardScroll, Used, UseScroll, ShowUsedEffect,
        OnUseScrollOK, OnUseScrollError, Reset, ShowScrollOptionPanel, OnScrollOptionClick,
        OnClick_CloseScrollOptionPanel, CloseScrollOptionPanel, OnShowSkillClick, CheckPointerDown, CheckDrag,
        CheckPointerUp, CheckTargetValid)
