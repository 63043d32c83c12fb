/*
 * Turns pointer events into the play of a skill card. A press picks m_CurSkillCard and shows it, a
 * drag moves it and aims, and a release either plays it or puts it back. When the card enters Use
 * it calls CheckUseSkill here, which works out the target from the skill's row and hands it to the
 * battle logic. The card stays current until Used or Reset deals with it, so both rely on
 * m_CurSkillCard surviving the release. Show and Hide open and close the hand and take or give up
 * the pointer with it.
 */
#include "battle/screen/hand/skill_operation_static.h"

#include "battle/screen/battle_view.h"
#include "battle/screen/cards/skill_card_base.h"
#include "battle/screen/displays/mana_info_static.h"
#include "battle/screen/hand/operation_static.h"
#include "battle/screen/hand/skill_card.h"
#include "battle/screen/hand/target_picking.h"
#include "engine/pointer.h"
#include "engine/state_machine.h"
#include "tables/skills.h"

namespace {

constexpr size_t kPressableSkills = 4;  // the fifth slot holds what can't be used by hand

// Reads the light's own switch, not that of its parents, so a light inside a hidden container
// still counts as lit.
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

// Any state other than Show hides the hand.
void SkillOperationStatic::GotoState(State state) { state == State::Show ? Show() : Hide(); }

void SkillOperationStatic::Show() {
  if (m_CurState == State::Show) return;
  // Has to come before AdjustRT, whose InitAll does nothing unless the state is already Show.
  SetState(State::Show);
  HideCancelZone();
  TakePointer(true);
  // The content must be active before AdjustRT, which puts back only cards that are active.
  SetShown(m_Content, true);
  AdjustRT();
  m_Fsm->SendEvent("Show");
}

void SkillOperationStatic::Hide() {
  if (m_CurState == State::Hide) return;
  HideCancelZone();
  TakePointer(false);
  // A card still held when the hand closes goes back to its place, and the mana preview is cleared
  // with it.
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

// Drops the target and the held card. The card is sent to Idle first, which also makes a face
// hidden by Used visible again if the hero has the skill.
void SkillOperationStatic::Reset() {
  m_uiTargetIndex = kNoTarget;
  if (m_CurSkillCard) m_CurSkillCard->GotoState(SkillCard::State::Idle);
  m_CurSkillCard = nullptr;
}

// Sends the held card's skill with a target that fits its type. Self takes the acting hero's
// index, whatever the pointer is over. Single targets and Group take the hero that was aimed at,
// and the rest, such as EnemyGroup, send kNoTarget.
void SkillOperationStatic::CheckUseSkill() {
  auto row = m_CurSkillCard ? SkillRow(m_CurSkillCard->GetSkillId()) : nullptr;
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
  // One effect object serves all cards, so it is switched off first and then moved under the
  // current card, as its first child.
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

void SkillOperationStatic::OnPointerDown(const PointerEvent& event) {
  // A played card must stay current until it is dealt with: Reset below would send it back to Idle
  // and leave Used without a card.
  if (!view::Logic().IsShowEnd() || (m_CurSkillCard && m_CurSkillCard->IsPlayed())) return;
  BeginGesture();
  Reset();
  CheckPointerDown(event.position);
  // Only after a card was picked, as its skill decides which heroes' boxes are changed for aiming.
  if (m_CurSkillCard) HeroDetailInfoStatic::Instance()->AdjustBoxColliderBySkill(m_CurSkillCard->GetSkillId());
}

void SkillOperationStatic::OnDrag(const PointerEvent& event) {
  if (view::Logic().IsShowEnd() && m_bOperationStart) CheckDrag(event.position);
}

// Ends a gesture without playing the card. If none is under way, nothing is touched, so a card
// already played is not pulled back to Idle by Hide.
void SkillOperationStatic::LetGo() {
  if (!BreakOffGesture()) return;
  Reset();
  ManaInfoStatic::Instance()->FriendPreConsume(0);
}

void SkillOperationStatic::OnPointerUp(const PointerEvent& event) {
  // If the logic has become busy during the drag, the release cancels instead of playing.
  if (!view::Logic().IsShowEnd()) return LetGo();
  EndGesture();
  CheckPointerUp(event.position);
}

// The areas and the cards are parallel lists, so index i must mean the same slot in both. The
// first area under the touch decides, and an empty slot there ends the search without a card.
void SkillOperationStatic::CheckPointerDown(Vector2 touchPos) {
  if (!view::OwnCurHero()) return;
  for (size_t i = 0; i < std::min(kPressableSkills, m_ListSkillCardDownInteractObj.size()); ++i) {
    const Live<Object>& area = m_ListSkillCardDownInteractObj[i];
    if (!area || !area->IsActive() || !Contains(area, touchPos)) continue;
    if (m_ListSkillCard[i]->GetSkillId() == 0) return;
    m_CurSkillCard = m_ListSkillCard[i];
    m_CurSkillCard->GotoState(SkillCard::State::Show);
    // An unusable card can still be read, but previews no mana. The light was set by the card's
    // last Update.
    if (IsLit(m_CurSkillCard->m_SkillCardBase->m_LightEffectContainer))
      ManaInfoStatic::Instance()->FriendPreConsume(m_CurSkillCard->GetMana());
    return;
  }
}

HandCard* SkillOperationStatic::HeldCard() const { return m_CurSkillCard.get(); }
void SkillOperationStatic::CheckDrag(Vector2 touchPos) { DragCard(touchPos); }

void SkillOperationStatic::CheckPointerUp(Vector2 touchPos) {
  if (ReleaseCard(touchPos)) ManaInfoStatic::Instance()->FriendPreConsume(0);
}

eOperationErrorType SkillOperationStatic::CheckTargetValid(bool isPointUp, Vector2 touchPos) {
  if (!m_CurSkillCard) return eOperationErrorType::NoCurSkillCard;
  auto row = SkillRow(m_CurSkillCard->GetSkillId());
  return row ? Aim(row->m_eActionTargetType, isPointUp, touchPos) : eOperationErrorType::NoSkillData;
}

eOperationErrorType SkillOperationStatic::CheckProtection(eActionTargetType, const Hero& target, bool isPointUp) const {
  using enum eOperationErrorType;
  // Protection counts only on release, so a drag may pass over a protected enemy without an error.
  // Friends are exempt.
  if (!isPointUp || target.IsFriend()) return NoError;
  // Taunt goes first: if enemy A taunts and B is invisible, aiming at B gives Taunt. A itself
  // passes this line but can still fail as invisible.
  if (view::Logic().IsAnyEnemyTaunt() && !view::Logic().IsHeroTaunt(target.GetIndex())) return Taunt;
  return target.IsInvisible() ? Invisible : NoError;
}

MEMBERS(SkillOperationStatic, HandInput, m_Content, m_ListSkillCardDownInteractObj, m_ListSkillCard, m_CurSkillCard,
        m_PrevState, m_UsingEffect, GotoState, SetState, Show, Hide, AdjustRT, InitAll, Reset, CheckUseSkill, UseSkill,
        Used, ShowUsingEffect, ShowUsedEffect, IsConditionOk, CheckPointerDown, CheckDrag, CheckPointerUp,
        CheckTargetValid)
