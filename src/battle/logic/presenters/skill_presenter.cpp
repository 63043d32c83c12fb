/*
 * Plays the show of a skill, from an optional line of an NPC through the card, the payment and the
 * cut-in to the fighter's animation, its hits and the closing mana update. StartGroup leads
 * through awaited steps to Finish(eFinishType::Start); StartActions then puts the fighter into a
 * state, which reports hits and the end; EndGroup reads the closing message. The steps share
 * m_Ntf, m_SkillData and m_CurHero, and two of these change on the way: the first action can
 * replace the row, and the closing message replaces the record. The const getters answer questions
 * about the actions that are cached.
 */
#include "battle/logic/presenters/skill_presenter.h"

#include "battle/logic/action.h"
#include "battle/logic/battle_hooks.h"
#include "battle/logic/battle_logic_singleton.h"
#include "battle/logic/battle_logic_static.h"
#include "battle/logic/presenters/npc_talk.h"
#include "battle/scene/effects/battle_logic_vfx.h"
#include "battle/scene/effects/camera_info_static.h"
#include "battle/scene/fighters/action_states.h"
#include "battle/scene/fighters/hero.h"
#include "battle/scene/models/hero_model.h"
#include "battle/screen/cards/show_cards.h"
#include "battle/screen/cards/show_fighters.h"
#include "battle/screen/displays/battle_effects.h"
#include "battle/screen/displays/mana_info_static.h"
#include "battle/screen/hand/scroll_operation_static.h"
#include "battle/screen/hand/skill_operation_static.h"
#include "battle/screen/menus/battle_controls.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "net/protocol/packet.h"
#include "tables/skills.h"

namespace {

// How long the cut-in stays before a timer completes the drawing step.
constexpr float kCutInSeconds = 1;

SkillState* SkillStateOf(const Ref<Hero>& hero) { return hero ? hero->GetState<SkillState>() : nullptr; }

// Null unless the hero is a talking NPC whose line belongs to this very skill, so callers need
// only one check.
RowRef<NpcStaticData> NpcWithLineFor(const Ref<Hero>& hero, uint32_t skillId) {
  const RowRef<NpcStaticData> npc = hero ? TalkingNpc(*hero) : nullptr;
  return npc && uint32_t(npc->m_iSkillTalkSkillId) == skillId ? npc : nullptr;
}

}  // namespace

void MsgProcess_UseSkillNtf::StartGroup() {
  m_Ntf = Message().use_activeskill_notify;
  m_SkillData = SkillRow(m_Ntf->skillId);
  m_CurHero = Logic().GetHeroByIndex(m_Ntf->heroIndex);
  // isDead gathers kills over all actions of the group, so it must start at false.
  isDead = m_bComplete = false;
  ScrollOperationStatic::Instance()->Reset();
  CameraInfoStatic::Instance()->ShowLevelDefault();
  for (bool bFriend : {true, false}) Logic().Side(bFriend).HeroSelect(true, BattleDefine::cInvalidIndex, false);
  // Without a hero there is nobody to talk or to show, and the opening ends here. The steps up to
  // StartActions may therefore use m_CurHero unchecked.
  m_CurHero ? NpcBeginSkillTalk() : Finish(eFinishType::Start);
}

// TalkByChance decides whether the line is spoken. If it is, the show goes on after sNpcTalkTime,
// otherwise at once within this call.
void MsgProcess_UseSkillNtf::NpcBeginSkillTalk() {
  const RowRef<NpcStaticData> npc = NpcWithLineFor(m_CurHero, m_Ntf->skillId);
  if (npc && TalkByChance(*m_CurHero, npc->m_strSkillTalk_BeginId, npc->m_iSkillTalk_BeginCount,
                          npc->m_fSkillTalk_BeginChance, m_CurHero->m_iSkillTalkBeginCount))
    return Invoke(&MsgProcess_UseSkillNtf::NpcBeginSkillTalkComplete, BattleDefine::sNpcTalkTime);
  StartShow();
}

void MsgProcess_UseSkillNtf::NpcBeginSkillTalkComplete() { StartShow(); }

// Only a normal attack has a card, a payment and a cut-in. Assist, counter and confuse show a hint
// and end the opening; charge and deposit end it without one.
void MsgProcess_UseSkillNtf::StartShow() {
  auto hint = [this](const char* text) {
    BattleHintStatic::Instance()->Show(LanguageText(text));
    Finish(eFinishType::Start);
  };
  switch (m_Ntf->attackType) {
    case Protocol::Normal:
      // Started for normal attacks only, so a counter or an assist doesn't put the skill on
      // cooldown here.
      m_CurHero->StartSkillCD(m_Ntf->skillId);
      // The hand is used only by own heroes who aren't NPCs. A friendly NPC shows its card as an
      // enemy does.
      return m_CurHero->IsFriend() && !m_CurHero->IsNpc() ? StartUsedCard() : StartShowCard();
    case Protocol::Assist:
      return hint("ScriptText002");
    case Protocol::Counter:
      return hint("ScriptText003");
    case Protocol::Confuse:
      return hint("ScriptText004");
    case Protocol::Charge:
    case Protocol::Deposit:
      return Finish(eFinishType::Start);
  }
}

// Two reports can end this step: the timer and the animation's UseSkill_CompleteShowCard. The
// first one passes Arrived and the other is ignored, so mana is consumed once.
void MsgProcess_UseSkillNtf::StartShowCard() {
  Await(Step::ShowCard);
  Invoke(&MsgProcess_UseSkillNtf::CompleteShowCard, BattleLogicSingleton::Instance()->m_fShowSkillDuration);
  ShowSkillCardStatic::Instance()->Show(m_CurHero->IsFriend(), ShowSkillCardStatic::eShowType::Hero, m_Ntf->skillId);
}

void MsgProcess_UseSkillNtf::CompleteShowCard() {
  if (!Arrived(Step::ShowCard)) return;
  Consume();
  StartShowHeroDrawing();
}

// Opens the step and completes it in the same call, without waiting for the hand. A later report
// from the animation finds the step closed.
void MsgProcess_UseSkillNtf::StartUsedCard() {
  if (m_SkillData) AutoBattleStatic::Instance()->Announce(m_SkillData->m_strDisplayName);
  Await(Step::UsedCard);
  CompleteUsedCard();
}

void MsgProcess_UseSkillNtf::CompleteUsedCard() {
  if (!Arrived(Step::UsedCard)) return;
  SkillOperationStatic::Instance()->Reset();
  Consume();
  StartShowHeroDrawing();
}

// The own side has paid when the message arrived.
void MsgProcess_UseSkillNtf::Consume() {
  if (!m_CurHero->IsFriend()) ManaInfoStatic::Instance()->Consume(false, m_Ntf->consumeMp);
}

void MsgProcess_UseSkillNtf::StartShowHeroDrawing() {
  Await(Step::Drawing);
  // Only a skill of order Skill3 asks for a cut-in. If Show returns false there is nothing to wait
  // for, and the step is completed at once.
  const bool is_third = m_SkillData && m_SkillData->m_eOrder == SkillStaticData::eOrder::Skill3;
  if (is_third && ShowHeroDrawingStatic::Instance()->Show(m_CurHero))
    return Invoke(&MsgProcess_UseSkillNtf::CompleteShowHeroDrawing, kCutInSeconds);
  CompleteShowHeroDrawing();
}

void MsgProcess_UseSkillNtf::CompleteShowHeroDrawing() {
  if (!Arrived(Step::Drawing)) return;
  // Called after the card and the cut-in, just before the opening ends; attacks that only show a
  // hint never get here.
  BattleHooks::BeginUseSkill(m_Ntf->skillId);
  Finish(eFinishType::Start);
}

// The first action may name another skill than the message. If the message says 5 and m_uiParamId
// is 7, row 7 drives the animation, the targets and the camera from here on, while GetSkillId
// still returns 5.
void MsgProcess_UseSkillNtf::StartActions() {
  if (const Ref<Action> first = GetAction(0); first && first->m_uiParamId != 0)
    m_SkillData = SkillRow(first->m_uiParamId);
  StartUseSkill();
}

void MsgProcess_UseSkillNtf::StartUseSkill() {
  if (!m_CurHero) return;
  // Only a fighter who stands in front is animated.
  if (!SkillStateOf(m_CurHero) || !m_CurHero->IsFrontHero() || m_CurHero->IsDead()) return CompleteSkill();
  // Reset before the state is entered, because GetEffectTargets reads the index from it and would
  // otherwise use the one left by the previous skill.
  SkillStateOf(m_CurHero)->m_uiActionIndex = 0;
  m_CurHero->m_bStepFront = false;
  // Without a row the type counts as Skill, so the cases that read m_SkillData are reached only
  // when it exists.
  switch (m_SkillData ? m_SkillData->m_eActionType : eActionType::Skill) {
    case eActionType::Charge:
      m_CurHero->GetState<ChargeState>()->m_eChargeType = m_SkillData->m_eChargeType;
      return m_CurHero->GotoState(eHeroStateType::Charge);
    case eActionType::Defend:
      // Tells the state that the defence comes from a skill; set before GotoState so that it's
      // there on entry.
      m_CurHero->GetState<DefendState>()->m_bUseDefendSkill = true;
      return m_CurHero->GotoState(eHeroStateType::Defend);
    default:
      return m_CurHero->GotoState(eHeroStateType::Skill);
  }
}

void MsgProcess_UseSkillNtf::CompleteAttrChange(uint32_t uiActionIndex, bool bFakeHit, int32_t iHitAnimatorIndex,
                                                const std::string& strHitVFXName) {
  // The step isn't consumed by a hit, since one skill can land many; CompleteSkill ends it.
  if (!Awaits(Step::Action)) return;
  const Ref<Action> action = GetAction(uiActionIndex);
  // An index without an action can't be played, so the group calls ApplyOutstanding and ends
  // instead of waiting for more hits.
  if (!action) {
    DebugOutput::LogError("MsgProcess_UseSkillNtf CompleteAttrChange Error!");
    ApplyOutstanding();
    return Finish(eFinishType::End);
  }
  // Read before the action is applied, so kills are judged by the hero who was current when the
  // hit landed.
  const Ref<Hero> acting = Logic().GetCurHero();
  const Outcome outcome = ApplyAction(*action, {.fake = bFakeHit,
                                                .animator_index = iHitAnimatorIndex,
                                                .effect = strHitVFXName,
                                                .shows_critical = true,
                                                .spared = m_Ntf->heroIndex});
  // Only a kill on the other side from the acting hero counts. If an own hero dies in action 0 and
  // an enemy in action 1, isDead turns true at the second and stays so.
  for (const auto& hero : outcome.killed) isDead |= acting && hero->IsFriend() != acting->IsFriend();
  if (outcome.hit && m_SkillData)
    CameraInfoStatic::Instance()->StartSkillCameraShake(m_SkillData->m_uiShakeType, outcome.power);
}

// Closes the action step. The title effect comes after CompleteActions, when the deaths are
// settled, and only if an opponent was killed.
void MsgProcess_UseSkillNtf::CompleteSkill() {
  if (!Awaits(Step::Action)) return;
  m_bComplete = true;
  CompleteActions();
  if (isDead && Logic().m_CurHero) BattleHooks::ShowTitleEffect(*Logic().m_CurHero);
}

// The order matters: the insight value and the attack type belong to the opening record and are
// used before m_Ntf is replaced, while currentMp comes from the closing one. The talk at the end
// also reads its skill id from the closing record.
void MsgProcess_UseSkillNtf::EndGroup() {
  if (!m_CurHero) return Finish(eFinishType::End);
  CompleteInsight();
  // The phase ends only for the hero whose turn it is, so a hero who counters or assists out of
  // turn is left alone; a deposit doesn't end it either.
  if (m_Ntf->attackType != Protocol::Deposit && m_CurHero == Logic().m_CurHero) m_CurHero->OnPhaseEnd();
  if (SkillState* state = SkillStateOf(m_CurHero)) state->BattleCameraRecover();
  m_Ntf = Message().use_activeskill_notify;
  ManaInfoStatic::Instance()->Change(m_CurHero->IsFriend(), m_Ntf->currentMp, ManaInfoStatic::kOther);
  EnemyEndSkillTalk();
}

void MsgProcess_UseSkillNtf::CompleteInsight() {
  if (!IsInsight()) return;
  BattleHintStatic::Instance()->Show(LanguageText("ScriptText005"));
  ManaInfoStatic::Instance()->Insight(m_CurHero->IsFriend(), m_Ntf->insightChValue);
  // The effect needs a model to be attached to; hint and mana are shown without one.
  if (m_CurHero->m_HeroModel) BattleLogicVFX::Instance()->Play_Show("BattleInsight", m_CurHero->m_HeroModel);
}

void MsgProcess_UseSkillNtf::EnemyEndSkillTalk() {
  // Opened even if nobody talks, because both ways end in EnemyEndSkillTalkComplete, which asks
  // Arrived.
  Await(Step::Talk);
  // A closing line is for enemies only; the opening line has no such limit.
  const RowRef<NpcStaticData> npc = m_CurHero->IsFriend() ? nullptr : NpcWithLineFor(m_CurHero, m_Ntf->skillId);
  if (npc && TalkByChance(*m_CurHero, npc->m_strSkillTalk_EndId, npc->m_iSkillTalk_EndCount,
                          npc->m_fSkillTalk_EndChance, m_CurHero->m_iSkillTalkEndCount))
    return Invoke(&MsgProcess_UseSkillNtf::EnemyEndSkillTalkComplete, BattleDefine::sNpcTalkTime);
  EnemyEndSkillTalkComplete();
}

void MsgProcess_UseSkillNtf::EnemyEndSkillTalkComplete() {
  if (Arrived(Step::Talk)) Finish(eFinishType::End);
}

// The hands are refreshed at both ends of the group, before the base class goes on.
void MsgProcess_UseSkillNtf::Finish(eFinishType finishType) {
  RefreshHands();
  GroupPresenter::Finish(finishType);
}

UseSkillParam MsgProcess_UseSkillNtf::GetParam(uint32_t uiActionIndex) const {
  if (!GetAction(uiActionIndex)) return {};
  UseSkillParam param = ParamOfSkill(m_SkillData, m_ListAction.size());
  param.m_ListActionTarget = GetTarget(uiActionIndex);
  // Covers the whole skill: a critical change in action 2 also marks the param of action 0.
  param.m_bCritical = IsCritical();
  if (!m_CurHero) return param;
  param.m_bFriend = m_CurHero->IsFriend();
  param.m_iExtraPower = m_CurHero->GetExtraPower();
  // Extra power counts for any skill, but only if above 0. Extra attack counts for normal attacks
  // alone, and any value other than 0 will do: with power 0 and attack 3, a normal attack is
  // buffed and another skill isn't.
  param.m_bBuffed = param.m_iExtraPower > 0 ||
                    (param.m_eType == SkillStaticData::eType::NormalAttack && m_CurHero->GetExtraAttack() != 0);
  return param;
}

// Static, so a param can be built from a row without a running show. A null row gives only the
// action count.
UseSkillParam MsgProcess_UseSkillNtf::ParamOfSkill(RowRef<SkillStaticData> skill, size_t actionCount) {
  UseSkillParam param;
  param.m_uiActionCount = uint32_t(actionCount);
  if (!skill) return param;
  param.m_eType = skill->m_eType;
  param.m_uiSkillId = skill->m_uiID;
  param.m_strSkillName = skill->m_strName;
  param.m_eComboType = skill->m_eComboType;
  param.m_eActionTargetType = skill->m_eActionTargetType;
  return param;
}

List<Ref<Hero>> MsgProcess_UseSkillNtf::GetTarget(uint32_t uiActionIndex) const {
  const Ref<Action> action = GetAction(uiActionIndex);
  if (!action || !m_SkillData || !m_CurHero) return {};
  const eActionTargetType type = m_SkillData->m_eActionTargetType;
  // Self ignores the indexes in the action and the message.
  if (type == eActionTargetType::Self) return {m_CurHero};
  if (!HitsOne(type)) return GroupTargets(type, m_CurHero->IsFriend(), *action);

  List<Ref<Hero>> targets;
  // Skips unknown and dead heroes and those already listed, so a hero with several changes is
  // aimed at once.
  auto add = [&targets](uint32_t index) {
    const Ref<Hero> hero = Logic().GetHeroByIndex(index);
    if (hero && !hero->IsDead() && std::ranges::find(targets, hero) == targets.end()) targets.push_back(hero);
  };
  // The main target comes first: the action's own, or the message's if the action has none. Heroes
  // with changes follow, except the user. With user 1, target 4 and changes on 4, 1 and 5, all
  // alive, the list is 4, 5.
  add(action->m_uiTargetIndex != BattleDefine::cInvalidIndex ? action->m_uiTargetIndex : m_Ntf->targetIndex);
  for (const CachedChange& cached : action->m_listAC)
    if (cached.change->index != m_Ntf->heroIndex) add(cached.change->index);
  return targets;
}

uint32_t MsgProcess_UseSkillNtf::GetSkillId() const { return m_Ntf ? m_Ntf->skillId : 0; }
std::string MsgProcess_UseSkillNtf::GetSkillName() const { return m_SkillData ? m_SkillData->m_strName : ""; }

// Looks at all actions and all kinds of change, unlike IsUserCritical, which takes one action and
// counts damage only.
bool MsgProcess_UseSkillNtf::IsCritical() const {
  for (const auto& action : m_ListAction)
    for (const CachedChange& cached : action->m_listAC)
      if (cached.change->isCritical) return true;
  return false;
}

// Any target will do; the hero isn't compared.
bool MsgProcess_UseSkillNtf::IsUserCritical(uint32_t uiActionIndex) const {
  const Ref<Action> action = GetAction(uiActionIndex);
  return action && std::ranges::any_of(action->m_listAC, [](const CachedChange& cached) {
           return cached.change->type == Protocol::Damage && cached.change->isCritical;
         });
}

// Collects the damage one hero takes in one action, in the order of the cached changes, which the
// callers below rely on. An unknown action or hero gives an empty list.
List<Ref<Protocol::AttributeChange>> MsgProcess_UseSkillNtf::DamageTo(uint32_t uiActionIndex,
                                                                      uint32_t uiHeroIndex) const {
  List<Ref<Protocol::AttributeChange>> changes;
  const Ref<Action> action = GetAction(uiActionIndex);
  if (!action || !Logic().GetHeroByIndex(uiHeroIndex)) return changes;
  for (const CachedChange& cached : action->m_listAC)
    if (cached.change->type == Protocol::Damage && cached.change->index == uiHeroIndex)
      changes.push_back(cached.change);
  return changes;
}

bool MsgProcess_UseSkillNtf::IsTargetCritical(uint32_t uiActionIndex, uint32_t uiHeroIndex) const {
  const auto damage = DamageTo(uiActionIndex, uiHeroIndex);
  // The last damage decides: critical followed by normal gives false, normal followed by critical
  // gives true. Empty damage gives false.
  return !damage.empty() && damage.back()->isCritical;
}

bool MsgProcess_UseSkillNtf::IsTargetEndurance(uint32_t uiActionIndex, uint32_t uiHeroIndex) const {
  const auto damage = DamageTo(uiActionIndex, uiHeroIndex);
  return !damage.empty() && damage.back()->isEndurance;
}

bool MsgProcess_UseSkillNtf::IsArmorReduce(uint32_t uiActionIndex, uint32_t uiHeroIndex) const {
  // Here one blocked hit among several is enough, whichever place it has.
  return std::ranges::any_of(DamageTo(uiActionIndex, uiHeroIndex),
                             [](const auto& change) { return change->blockType == Protocol::Block_Physics; });
}

bool MsgProcess_UseSkillNtf::IsInsight() const { return m_Ntf && m_Ntf->insightChValue != 0; }

// Strictly more mana than the other side is required: 6 against 5 is true, 5 against 5 is false.
// Skills without the OverMana condition never qualify.
bool MsgProcess_UseSkillNtf::IsOverMana() const {
  if (!m_CurHero || !m_SkillData || m_SkillData->m_eSkillCondition != eSkillCondition::OverMana) return false;
  const ManaInfoStatic& mana = *ManaInfoStatic::Instance();
  return mana.Current(m_CurHero->IsFriend()) > mana.Current(!m_CurHero->IsFriend());
}

void MsgProcess_UseSkillNtf::OnEffectHit(bool bFakeHit, int32_t iHitAnimatorIndex, const std::string& strHitVFXName) {
  // Passed on to the SkillState, since the report doesn't say which action it belongs to. Once the
  // action step is closed, it is dropped.
  if (Awaits(Step::Action) && SkillStateOf(m_CurHero))
    SkillStateOf(m_CurHero)->HitTarget(bFakeHit, iHitAnimatorIndex, strHitVFXName);
}

void MsgProcess_UseSkillNtf::OnEffectEnd() {
  if (Awaits(Step::Action) && SkillStateOf(m_CurHero)) SkillStateOf(m_CurHero)->CheckComplete();
}

List<Ref<Hero>> MsgProcess_UseSkillNtf::GetEffectTargets() const {
  // Uses the action the fighter is playing, or the first one if he has no SkillState.
  return GetTarget(SkillStateOf(m_CurHero) ? SkillStateOf(m_CurHero)->m_uiActionIndex : 0);
}

MEMBERS(MsgProcess_UseSkillNtf, GroupPresenter, m_Ntf, m_bComplete, isDead, NpcBeginSkillTalk,
        NpcBeginSkillTalkComplete, StartShow, StartShowCard, CompleteShowCard, StartUsedCard, CompleteUsedCard, Consume,
        StartShowHeroDrawing, CompleteShowHeroDrawing, StartUseSkill, CompleteAttrChange, CompleteSkill,
        CompleteInsight, EnemyEndSkillTalk, EnemyEndSkillTalkComplete, GetSkillId, GetSkillName, IsCritical,
        IsUserCritical, IsTargetCritical, IsTargetEndurance, IsArmorReduce, IsInsight, IsOverMana, GetParam, GetTarget)
