/*
 * Runs one skill card as a state machine: entering a state places the card, sends its motion event
 * and switches tips and effects, while m_CurState records where it stands. The hand drives it
 * through Goto, and entering Use calls back into the hand, which passes the skill on to the battle
 * logic; Used then hides the face. Separately, Update refreshes the lights and the cooldown from
 * the acting hero. The skill id is not stored but looked up from m_Type on request, so a change of
 * acting hero shows at once in the getters, while the face waits for Init.
 */
#include "battle/screen/hand/skill_card.h"

#include "battle/logic/battle_hooks.h"
#include "battle/logic/presenters/skill_presenter.h"
#include "battle/screen/battle_view.h"
#include "battle/screen/cards/skill_card_base.h"
#include "battle/screen/cards/skill_card_tips.h"
#include "battle/screen/cards/skill_descriptions.h"
#include "battle/screen/displays/mana_info_static.h"
#include "battle/screen/hand/operation_static.h"
#include "battle/screen/hand/skill_operation_static.h"
#include "engine/state_machine.h"
#include "tables/skills.h"

namespace {

// Tells whether the skill's bonus condition holds right now. The meaning of the limit depends on
// the condition: an HP ceiling, a count of scrolls, a sum of attributes or a job. For some
// conditions a buff on the hero stands in for the condition itself.
bool IsSkillConditionMet(const SkillStaticData& skill, uint32_t upgrade_level, const Hero& hero) {
  using Buff = BuffStaticData::eStateType;
  BattleLogicStatic& logic = view::Logic();
  uint32_t hero_id = hero.m_HeroAttr->heroId;
  const SkillChances own = SkillStaticDataSingleton::Instance()->GetSkillInfo(skill.m_uiID, upgrade_level);
  int64_t limit = skill.m_iConditionParam1;
  switch (skill.m_eSkillCondition) {
    case eSkillCondition::FuryX:
      return hero.GetHp() <= limit || hero.IsInBuffState(Buff::MustFury, 0);
    case eSkillCondition::ComboX:
      return logic.m_uiPhaseUseScrollCount >= limit || hero.IsInBuffState(Buff::DoubleHit, 0);
    case eSkillCondition::OverMana: {
      ManaInfoStatic& mana = *ManaInfoStatic::Instance();
      return mana.m_uiFriendCur > mana.m_uiEnemyCur || hero.IsInBuffState(Buff::ManaOver, 0);
    }
    case eSkillCondition::CriticalX:
      // The skill's own chance and the hero's add up, so 20 and 15 meet a limit of 35. The sum is
      // made in 64 bits so that it can't wrap.
      return int64_t(own.uiCritical) + hero.GetCritical() >= limit;
    case eSkillCondition::InsightX:
      return int64_t(own.uiInsight) + hero.GetInsight() >= limit;
    case eSkillCondition::Perfect:
      // Here the limit is the HP that may be missing: with 30 at most and a limit of 2, the
      // condition holds from 28 up. Widening first keeps the difference signed.
      return int64_t(hero.GetMaxHp()) - hero.GetHp() <= limit;
    case eSkillCondition::FriendTaunt:
      return logic.IsAnyFriendFrontHeroTauntExcept(hero_id);
    case eSkillCondition::FriendJob:
      return logic.IsAnyFriendFrontHeroIsJobExcept(eHeroJob(limit), hero_id);
    case eSkillCondition::SameColor:
      return logic.IsAnyFriendFrontHeroIsColorExcept(hero);
    default:
      // A skill without one of these conditions is never "met", so its card gets the common light.
      return false;
  }
}

// The table is indexed by the value of the step, so its order must follow HandCard::Step. None and
// Used have no step and are reached only through GotoState or SetState.
SkillCard::State SkillStateOf(HandCard::Step step) {
  using enum SkillCard::State;
  constexpr SkillCard::State kStates[] = {Idle, Show, BeginDrag, Drag, Use};
  return kStates[size_t(step)];
}

}  // namespace

void SkillCard::Awake() {
  HandCard::Awake();
  SetShown(m_Bg, false);
  SetShown(m_CD, false);
}

void SkillCard::OnEnable() { ResetPos(); }

void SkillCard::Update() { UpdateLightEffectContainer(); }

SkillCard::State SkillCard::GetState() const { return m_CurState; }

// Only records the state and runs no entry action. Setting the same state again leaves m_PrevState
// alone, so that it keeps the last different one.
void SkillCard::SetState(State state) {
  if (state != m_CurState) m_PrevState = std::exchange(m_CurState, state);
}

bool SkillCard::HasSkill() const {
  Ref<Hero> hero = view::CurHero();
  return hero && m_Type <= Type::Fifth && hero->HasSkill(m_Type);
}

uint32_t SkillCard::GetSkillId() const { return SkillSlot{m_Type}.Id(); }
uint32_t SkillCard::GetSkillLevel() const { return SkillSlot{m_Type}.Level(); }
uint32_t SkillCard::GetSkillUpgradeLevel() const { return SkillSlot{m_Type}.UpgradeLevel(); }
uint32_t SkillCard::GetSkillIndex() const { return SkillSlot{m_Type}.Index(); }
// Read from the face, so it needs m_SkillCardBase and is only as fresh as what was last drawn
// there.
uint32_t SkillCard::GetMana() const { return m_SkillCardBase->m_uiManaCost; }

// Without an acting hero this reports NoError, so a caller that needs a real answer has to check
// for the hero first, as UpdateLightEffectContainer does.
eOperationErrorType SkillCard::CheckUseAction() const {
  return view::CurHero() ? view::Logic().CheckUseSkillCondition_Skill(GetSkillId()) : eOperationErrorType::NoError;
}

void SkillCard::Goto(Step step) { GotoState(SkillStateOf(step)); }
bool SkillCard::IsIn(Step step) const { return m_CurState == SkillStateOf(step); }
// Covers both the wait after release and the time after the face is gone. The hand ignores new
// presses during either.
bool SkillCard::IsPlayed() const { return m_CurState == State::Use || m_CurState == State::Used; }

eOperationErrorType SkillCard::CheckPlayable() const { return CheckUseAction(); }

eActionTargetType SkillCard::GetTargetType() const {
  auto row = SkillRow(GetSkillId());
  return row ? row->m_eActionTargetType : eActionTargetType::None;
}

// Redraws the card for the acting hero. An empty slot shows m_Bg instead of the face and keeps its
// old state, as it returns before GotoState.
void SkillCard::Init() {
  if (!m_SkillCardBase) return;
  bool has_skill = HasSkill();
  SetShown(m_Bg, !has_skill);
  SetVisible(has_skill);
  if (!has_skill) return;
  GotoState(State::Idle);
  ShowSkillFace(*m_SkillCardBase, GetSkillId(), *view::CurHero());
  HideExtraTips();
}

void SkillCard::ResetPos() {
  StopMotion();
  Place(m_InitLocalPos, m_InitLocalScale);
}

void SkillCard::SetVisible(bool bVisible) { SetShown(m_SkillCardBase, bVisible); }

// Entering the current state again does nothing, except for Drag, which has to move the card on
// every call.
void SkillCard::GotoState(State state) {
  if (state == m_CurState && state != State::Drag) return;
  switch (state) {
    case State::None:
      return SetState(state);
    case State::Show:
      // Returns at once, because the common end of this method would hide the tips that EnterShow
      // has just opened.
      return EnterShow();
    case State::Idle:
      EnterIdle();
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
      // If the card could not follow the pointer, both its state and its tips stay as they were.
      if (!FollowPointer(SkillInitPosStatic::m_fDragScale)) return;
      SetState(state);
      break;
  }
  HideExtraTips();
}

void SkillCard::EnterIdle() {
  if (!HasSkill()) return;
  ResetPos();
  SetVisible(true);
  SkillOperationStatic::Instance()->ShowUsingEffect(false);
  // A card coming from None simply appears in place. From any other state it is put 80 above its
  // place and the motion is told to move by -80, which ends at the starting position. The test
  // needs the old state, so SetState has to come last.
  if (m_CurState != State::None) {
    object()->SetLocalPosition(m_InitLocalPos + Vector3{0, SkillInitPosStatic::m_fUpY, 0});
    m_Fsm->Set("m_fIdleMoveDownY", -SkillInitPosStatic::m_fUpY);
    m_Fsm->SendEvent("Idle");
  }
  SetState(State::Idle);
}

void SkillCard::EnterShow() {
  // The move up is relative, so it has to start from the resting place, or repeated shows would
  // climb higher.
  ResetPos();
  SkillOperationStatic::Instance()->ShowUsingEffect(false);
  m_Fsm->Set("m_fShowMoveUpY", SkillInitPosStatic::m_fUpY);
  m_Fsm->SendEvent("Show");
  ShowExtraTips();
  SetState(State::Show);
}

void SkillCard::EnterBeginDrag() {
  OperationStatic::Instance()->ShowInvalidRT(true, false);
  StopMotion();
  // The hand attaches the effect to its current card, so m_CurSkillCard must already be this card.
  SkillOperationStatic::Instance()->ShowUsingEffect(true);
  constexpr float scale = SkillInitPosStatic::m_fDragScale;
  Place(m_InitLocalPos, {scale, scale, scale});
  m_Fsm->SendEvent("BeginDrag");
  SetState(State::BeginDrag);
}

void SkillCard::EnterUse() {
  StopMotion();
  // Set before the hand is called: if the logic answers within CheckUseSkill, the move to Used
  // comes after Use and is not overwritten by it.
  SetState(State::Use);
  SkillOperationStatic& hand = *SkillOperationStatic::Instance();
  hand.ShowUsingEffect(false);
  hand.ShowUsedEffect();
  hand.CheckUseSkill();
}

void SkillCard::EnterUsed() {
  StopMotion();
  SetVisible(false);
  SetState(State::Used);
  // Comes last, so that whatever it sets off already finds the card hidden and in Used.
  MsgProcess_UseSkillNtf::Instance()->CompleteUsedCard();
}

void SkillCard::ShowExtraTips() {
  if (!m_SkillCardTips) return;
  SkillSlot{m_Type}.ShowTips(*m_SkillCardTips);
  BattleTutorialHooks::OnCardTips(true);
}

void SkillCard::HideExtraTips() {
  if (!m_SkillCardTips) return;
  m_SkillCardTips->Show(false);
  BattleTutorialHooks::OnCardTips(false);
}

// Works out three looks: usable (lit), cooling down (covered, with the number) and unusable for
// another reason (neither). A cooldown of 2 on an unusable card shows "2"; a cooldown of 0 leaves
// the cover and the number hidden.
void SkillCard::UpdateLightEffectContainer() {
  Ref<Hero> hero = view::CurHero();
  if (!hero || !m_SkillCardBase || !m_SkillCardBase->m_LightEffectContainer) return;
  uint32_t id = GetSkillId();
  if (!SkillRow(id)) return;
  bool usable = CheckUseAction() == eOperationErrorType::NoError;
  uint32_t cooldown = usable ? 0 : hero->GetSkillCD(id);
  SetShown(m_SkillCardBase->m_LightEffectContainer, usable);
  SetShown(m_SkillCardBase->m_InvalidContainer, cooldown != 0);
  SetShown(m_CD, cooldown != 0);
  if (cooldown != 0) SetText(m_TextCD, std::to_string(cooldown));
  // The two lights are chosen only while the card is usable. Otherwise they keep their last
  // setting, which is also what SkillOperationStatic::IsConditionOk reads.
  if (usable) CheckLightEffect(id, GetSkillUpgradeLevel());
}

// Exactly one of the two lights is on afterwards; a missing hero counts as an unmet condition. An
// unknown skill leaves both unchanged.
void SkillCard::CheckLightEffect(uint32_t uiSkillId, uint32_t uiSkillUpgradeLevel) {
  auto row = SkillRow(uiSkillId);
  if (!row) return;
  Ref<Hero> hero = view::CurHero();
  bool met = hero && IsSkillConditionMet(*row, uiSkillUpgradeLevel, *hero);
  SetShown(m_SkillCardBase->m_CommonLightEffect, !met);
  SetShown(m_SkillCardBase->m_ConditionLightEffect, met);
}

MEMBERS(SkillCard, HandCard, m_Bg, m_Type, m_SkillCardBase, m_SkillCardTips, m_CurState, m_PrevState, m_CD, m_TextCD,
        Init, GotoState, SetState, GetState, ResetPos, SetVisible, GetSkillId, GetSkillLevel, GetSkillUpgradeLevel,
        GetSkillIndex, GetMana, CheckUseAction, ShowExtraTips, HideExtraTips, UpdateLightEffectContainer,
        CheckLightEffect)
