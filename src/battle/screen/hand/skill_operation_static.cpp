#include "battle/screen/hand/skill_operation_static.h"

#include "battle/screen/battle_view.h"
#include "battle/screen/cards/skill_card_base.h"
#include "battle/screen/displays/mana_info_static.h"
#include "battle/screen/hand/operation_static.h"
#include "battle/screen/hand/skill_card.h"
#include "battle/screen/hand/target_picking.h"
#include "engine/pointer.h"
#include "engine/state_machine.h"

namespace {

constexpr size_t kPressableSkills = 4;  // the fifth slot holds what can't be used by hand

bool IsShieldedByTaunt(uint32_t enemy) { return view::Logic().IsAnyEnemyTaunt() && !view::Logic().IsHeroTaunt(enemy); }

bool IsLit(const Live<Object>& light) { return light && light->IsActiveSelf(); }

}  // namespace

void SkillOperationStatic::Awake() {
  SetInstance(this, false);
  HandInput::Awake();
  SetShown(m_Content, false);
  SetShown(m_UsingEffect, false);
}

void SkillOperationStatic::SetState(State state) {
  if (state != m_CurState) m_PrevState = std::exchange(m_CurState, state);
}

void SkillOperationStatic::GotoState(State state) { state == State::Show ? Show() : Hide(); }

void SkillOperationStatic::Show() {
  if (m_CurState == State::Show) return;
  SetState(State::Show);
  HideCancelZone();
  TakePointer(true);
  SetShown(m_Content, true);
  AdjustRT();
  m_Fsm->SendEvent("Show");
}

void SkillOperationStatic::Hide() {
  if (m_CurState == State::Hide) return;
  HideCancelZone();
  TakePointer(false);
  LetGo();
  m_Fsm->SendEvent("Hide");
  SetState(State::Hide);
}

void SkillOperationStatic::AdjustRT() {
  if (!view::OwnCurHero()) return;
  for (auto& card : m_ListSkillCard)
    if (card->object()->IsActive()) card->ResetPos();
  InitAll();
}

void SkillOperationStatic::InitAll() {
  if (m_CurState != State::Show || !view::OwnCurHero()) return;
  for (auto& card : m_ListSkillCard) card->Init();
}

void SkillOperationStatic::Reset() {
  m_uiTargetIndex = kNoTarget;
  if (m_CurSkillCard) m_CurSkillCard->GotoState(SkillCard::State::Idle);
  m_CurSkillCard = nullptr;
}

void SkillOperationStatic::CheckUseSkill() {
  auto row = m_CurSkillCard ? view::SkillRow(m_CurSkillCard->GetSkillId()) : nullptr;
  if (!row) return;
  eActionTargetType type = row->m_eActionTargetType;
  if (type == eActionTargetType::Self) return UseSkill(view::Logic().GetCurHeroIndex());
  UseSkill(AimsAtOne(type) || type == eActionTargetType::Group ? m_uiTargetIndex : kNoTarget);
}

void SkillOperationStatic::UseSkill(uint32_t uiTargetHeroIndex) { view::Logic().UseSkill(uiTargetHeroIndex); }

void SkillOperationStatic::Used() {
  if (m_CurSkillCard) m_CurSkillCard->GotoState(SkillCard::State::Used);
}

void SkillOperationStatic::ShowUsingEffect(bool bShow) {
  SetShown(m_UsingEffect, false);
  if (!bShow || !m_UsingEffect || !m_CurSkillCard) return;
  m_UsingEffect->SetParent(m_CurSkillCard->object());
  m_UsingEffect->SetSiblingIndex(0);
  m_UsingEffect->SetActive(true);
}

void SkillOperationStatic::ShowUsedEffect() { PlayUsedEffectAt(m_CurSkillCard); }

bool SkillOperationStatic::IsConditionOk(uint32_t uiSkillId) const {
  for (auto& card : m_ListSkillCard)
    if (card->GetSkillId() == uiSkillId) return IsLit(card->m_SkillCardBase->m_ConditionLightEffect);
  return false;
}

bool SkillOperationStatic::IsCardInUse() const {
  return m_CurSkillCard &&
         (m_CurSkillCard->GetState() == SkillCard::State::Use || m_CurSkillCard->GetState() == SkillCard::State::Used);
}

void SkillOperationStatic::OnPointerDown(const PointerEvent& event) {
  if (!view::Logic().IsShowEnd() || IsCardInUse()) return;
  BeginGesture();
  Reset();
  CheckPointerDown(event.position);
  if (m_CurSkillCard) HeroDetailInfoStatic::Instance()->AdjustBoxColliderBySkill(m_CurSkillCard->GetSkillId());
}

void SkillOperationStatic::OnDrag(const PointerEvent& event) {
  if (view::Logic().IsShowEnd() && m_bOperationStart) CheckDrag(event.position);
}

void SkillOperationStatic::LetGo() {
  if (!BreakOffGesture()) return;
  Reset();
  ManaInfoStatic::Instance()->FriendPreConsume(0);
}

void SkillOperationStatic::OnPointerUp(const PointerEvent& event) {
  if (!view::Logic().IsShowEnd()) return LetGo();
  EndGesture();
  CheckPointerUp(event.position);
}

void SkillOperationStatic::CheckPointerDown(Vector2 touchPos) {
  if (!view::OwnCurHero()) return;
  for (size_t i = 0; i < std::min(kPressableSkills, m_ListSkillCardDownInteractObj.size()); ++i) {
    const Live<Object>& area = m_ListSkillCardDownInteractObj[i];
    if (!area || !area->IsActive() || !Contains(area, touchPos)) continue;
    if (m_ListSkillCard[i]->GetSkillId() == 0) return;
    m_CurSkillCard = m_ListSkillCard[i];
    m_CurSkillCard->GotoState(SkillCard::State::Show);
    if (IsLit(m_CurSkillCard->m_SkillCardBase->m_LightEffectContainer))
      ManaInfoStatic::Instance()->FriendPreConsume(m_CurSkillCard->GetMana());
    return;
  }
}

void SkillOperationStatic::Refuse(eOperationErrorType error) {
  OperationErrorStatic::Instance()->Show(error);
  m_CurSkillCard->GotoState(SkillCard::State::Idle);
  HideCancelZone();
}

void SkillOperationStatic::CheckDrag(Vector2 touchPos) {
  bool was_in = std::exchange(m_bIn, Contains(m_RT, touchPos));
  if (!m_CurSkillCard) return;
  SkillCard& card = *m_CurSkillCard;
  if (m_bIn) {
    if (card.GetState() == SkillCard::State::Show) return;
    card.GotoState(SkillCard::State::Show);
    MarkSides(false, false);
    return HideCancelZone();
  }
  if (auto error = card.CheckUseAction(); error != eOperationErrorType::NoError) return Refuse(error);
  if (was_in) card.GotoState(SkillCard::State::BeginDrag);
  card.m_DragScreenPos = touchPos;
  card.GotoState(SkillCard::State::Drag);
  if (card.GetState() != SkillCard::State::Drag) return;
  if (auto error = CheckTargetValid(false, touchPos); error != eOperationErrorType::NoError) Refuse(error);
}

void SkillOperationStatic::CheckPointerUp(Vector2 touchPos) {
  if (!m_CurSkillCard || IsCardInUse()) return;
  if (m_CurSkillCard->GetState() == SkillCard::State::Show) ExplainTap();
  if (IsOverCancelZone(touchPos) || m_CurSkillCard->GetState() != SkillCard::State::Drag)
    m_CurSkillCard->GotoState(SkillCard::State::Idle);
  else if (auto error = CheckTargetValid(true, touchPos); error != eOperationErrorType::NoError)
    Refuse(error);
  else
    m_CurSkillCard->GotoState(SkillCard::State::Use);
  MarkSides(false, false);
  ManaInfoStatic::Instance()->FriendPreConsume(0);
}

eOperationErrorType SkillOperationStatic::CheckTargetValid(bool isPointUp, Vector2 touchPos) {
  if (!m_CurSkillCard) return eOperationErrorType::NoCurSkillCard;
  auto row = view::SkillRow(m_CurSkillCard->GetSkillId());
  if (!row) return eOperationErrorType::NoSkillData;
  if (UpdateCancelZone(isPointUp, touchPos)) return eOperationErrorType::NoError;
  eActionTargetType type = row->m_eActionTargetType;
  m_uiTargetIndex = HeroDetailInfoStatic::Instance()->GetTargetIndex(type);
  if (type == eActionTargetType::FriendEnermySingle)
    return CheckSingleTarget(view::Logic().IsHeroFriend(m_uiTargetIndex), isPointUp);
  if (AimsAtOne(type)) return CheckSingleTarget(type == eActionTargetType::FriendSingle, isPointUp);
  AimAtMany(type);
  return eOperationErrorType::NoError;
}

eOperationErrorType SkillOperationStatic::CheckSingleTarget(bool bFriend, bool isPointUp) const {
  using enum eOperationErrorType;
  if (m_uiTargetIndex == kNoTarget) {
    MarkSides(false, false);
    return isPointUp ? NoValidHeroTarget : NoError;
  }
  if (!view::Logic().IsHeroValidByIndex(m_uiTargetIndex)) return NoValidHeroTarget;
  Ref<Hero> target = view::Logic().GetHeroByIndex(m_uiTargetIndex);
  if (isPointUp) {
    if (target->IsFriend() != bFriend) return NoValidHeroTarget;
    if (!bFriend && IsShieldedByTaunt(m_uiTargetIndex)) return Taunt;
    if (!bFriend && target->IsInvisible()) return Invisible;
  }
  MarkOne(bFriend, m_uiTargetIndex);
  return NoError;
}

bool SkillOperationStatic::CanHit(const Hero& hero) const {
  if (!m_bOperationStart || !m_CurSkillCard || m_CurState != State::Show) return false;
  auto row = view::SkillRow(m_CurSkillCard->GetSkillId());
  if (!row || m_CurSkillCard->CheckUseAction() != eOperationErrorType::NoError) return false;
  bool out_of_reach = AimsAtOne(row->m_eActionTargetType) && hero.IsEnemy() &&
                      (hero.IsInvisible() || IsShieldedByTaunt(hero.GetIndex()));
  return Reaches(row->m_eActionTargetType, hero) && !out_of_reach;
}

MEMBERS(SkillOperationStatic, HandInput, m_Content, m_ListSkillCardDownInteractObj, m_ListSkillCard, m_CurSkillCard,
        m_PrevState, m_UsingEffect, GotoState, SetState, Show, Hide, AdjustRT, InitAll, Reset, CheckUseSkill, UseSkill,
        Used, ShowUsingEffect, ShowUsedEffect, IsConditionOk, CheckPointerDown, CheckDrag, CheckPointerUp,
        CheckTargetValid)
