/*
 * Shows the skills that fire without a player's command, each as a group of messages. The opening
 * stores the notification and looks up the skill's row, which may be null; the later steps and the
 * getters for animations rely on both. A hero's skill plays its trigger effects and then its
 * changes one by one on a timer, a level's skill is driven by the hits and the end of a visual
 * effect, and a pet's by the pet's own skill state after a card was shown. Hits count only while
 * the action step is awaited.
 */
#include "battle/logic/presenters/passive_presenters.h"

#include "battle/logic/action.h"
#include "battle/logic/battle_hooks.h"
#include "battle/logic/battle_logic_singleton.h"
#include "battle/logic/battle_logic_static.h"
#include "battle/logic/presenters/skill_presenter.h"
#include "battle/scene/effects/battle_logic_vfx.h"
#include "battle/scene/fighters/action_states.h"
#include "battle/scene/fighters/hero.h"
#include "battle/scene/fighters/pet.h"
#include "battle/scene/models/battle_logic_pos.h"
#include "battle/scene/models/hero_model.h"
#include "battle/screen/bars/hero_common_info.h"
#include "battle/screen/cards/show_cards.h"
#include "battle/screen/displays/battle_effects.h"
#include "foundation/debug_output.h"
#include "net/protocol/packet.h"
#include "tables/skills.h"
#include "tables/visual_effects.h"
#include "ui/hint_mgr.h"

namespace {

constexpr float kSecondsPerTriggerEffect = 0.5f;

PetSkillState* PetStateOf(const Ref<Pet>& pet) { return pet ? pet->GetState<PetSkillState>() : nullptr; }

}  // namespace

void PassivePresenter::ReadOpening() {
  m_Ntf = Message().passive_skill_notify;
  m_SkillData = SkillRow(m_Ntf->skillId);
}

void PassivePresenter::ShowHint() {
  if (m_SkillData) BattleHintStatic::Instance()->Show(m_SkillData->m_strHintDes);
}

uint32_t PassivePresenter::GetSkillId() const { return m_Ntf ? m_Ntf->skillId : 0; }
std::string PassivePresenter::GetSkillName() const { return m_SkillData ? m_SkillData->m_strName : ""; }

void PassivePresenter::Finish(eFinishType finishType) {
  // The hands are refreshed before the base reports the end of the show, for each of the three
  // parts of a group.
  RefreshHands();
  GroupPresenter::Finish(finishType);
}

// Falls back from the action's target to the hero of its last change and then to the
// notification's hero. ReadOpening sets m_Ntf before the skill row, so checking the row covers
// m_Ntf too.
Ref<Hero> PassivePresenter::AimedAt(uint32_t uiActionIndex) const {
  const Ref<Action> action = GetAction(uiActionIndex);
  return action && m_SkillData ? Logic().GetHeroByIndex(TargetIndex(*action, m_Ntf->heroIndex)) : nullptr;
}

Ref<Action> PassivePresenter::ActionToHit(uint32_t uiActionIndex) {
  if (!Awaits(Step::Action)) return nullptr;
  if (Ref<Action> action = GetAction(uiActionIndex)) return action;
  // A hit for an action that is not in the list can't be matched, so the remaining changes are
  // applied and the show ends here. Finish clears the step, so further hits return null above.
  DebugOutput::LogError(Format("{0} CompleteAttrChange Error!", ClassOf(*this)->name()));
  ApplyOutstanding();
  Finish(eFinishType::End);
  return nullptr;
}

template <class Param>
Param PassivePresenter::MakeParam(uint32_t uiActionIndex) const {
  Param param;
  if (!GetAction(uiActionIndex) || !m_SkillData) return param;
  // Assigning through the base reference fills only the SkillParam part; the fields that belong to
  // Param itself are left for the calling GetParam. Without an action or a skill row the caller
  // gets a default Param.
  static_cast<SkillParam&>(param) = MsgProcess_UseSkillNtf::ParamOfSkill(m_SkillData, m_ListAction.size());
  param.m_bFriend = Logic().IsHeroFriend(m_Ntf->heroIndex);
  return param;
}

void MsgProcess_TriggerSkillNtf::StartGroup() {
  ReadOpening();
  m_CurHero = Logic().GetHeroByIndex(m_Ntf->heroIndex);
  if (m_CurHero) BattleHooks::BeginTriggerSkill(*m_CurHero, m_Ntf->skillId);
  ShowHint();
  Finish(eFinishType::Start);
}

void MsgProcess_TriggerSkillNtf::StartActions() { HandleTriggerEffect(); }
void MsgProcess_TriggerSkillNtf::HandleTriggerEffect() { StartRoutine(TriggerEffect()); }

// Two effects and three changes take 2 * 0.5 + 3 * 0.75 = 3.25 seconds in all. Without a skill
// row, a hero or his model the changes start at once.
Routine MsgProcess_TriggerSkillNtf::TriggerEffect() {
  if (m_SkillData && m_CurHero && m_CurHero->m_HeroModel)
    for (int32_t effect : m_SkillData->m_ListTriggerEffectType) {
      // An effect type of 3 plays "Pass_3".
      BattleLogicVFX::Instance()->Play_Show("Pass_" + std::to_string(effect), m_CurHero->m_HeroModel);
      co_await Seconds{kSecondsPerTriggerEffect};
    }
  CompleteAllAttrChange();
}

void MsgProcess_TriggerSkillNtf::CompleteAllAttrChange() { StartRoutine(AttrChange()); }

TriggerSkillParam MsgProcess_TriggerSkillNtf::GetParam(uint32_t uiActionIndex) const {
  auto param = MakeParam<TriggerSkillParam>(uiActionIndex);
  param.m_ActionTarget = GetTarget(uiActionIndex);
  return param;
}

Object* MsgProcess_TriggerSkillNtf::GetTarget(uint32_t uiActionIndex) const {
  const Ref<Hero> hero = AimedAt(uiActionIndex);
  return hero && hero->GetEntity() ? hero->GetEntity()->parent() : nullptr;
}

void MsgProcess_LevelSkillNtf::StartGroup() {
  ReadOpening();
  ShowHint();
  Finish(eFinishType::Start);
}

void MsgProcess_LevelSkillNtf::StartActions() { HandleLevelSkillEffect(); }

void MsgProcess_LevelSkillNtf::HandleLevelSkillEffect() {
  const RowRef<VFXStaticData> effect =
      m_SkillData ? VFXStaticDataSingleton::Instance()->GetStaticData(m_SkillData->m_strVFXName) : nullptr;
  // Without an effect there is no OnEffectHit or OnEffectEnd to wait for, so the changes are
  // applied and the action finishes right away.
  if (!effect) return CompleteAll();
  BattleLogicVFX& effects = *BattleLogicVFX::Instance();
  if (effect->m_eType == VFXStaticData::eType::Projectile)
    effects.Play_Projectile(effect->m_strName, nullptr, BattleLogicPos::Instance()->m_LevelSkillStartPos->Position());
  else
    effects.Play_Direct(effect->m_strName, false, nullptr);
}

void MsgProcess_LevelSkillNtf::CompleteAllAttrChange(uint32_t uiActionIndex, int32_t iHitAnimatorIndex) {
  if (const Ref<Action> action = ActionToHit(uiActionIndex))
    ApplyAction(*action, {.animator_index = iHitAnimatorIndex, .spared = m_Ntf->heroIndex});
}

void MsgProcess_LevelSkillNtf::CompleteAll() { CompleteActions(); }

LevelSkillParam MsgProcess_LevelSkillNtf::GetParam(uint32_t uiActionIndex) const {
  auto param = MakeParam<LevelSkillParam>(uiActionIndex);
  param.m_ListActionTarget = GetTarget(uiActionIndex);
  return param;
}

List<Ref<Hero>> MsgProcess_LevelSkillNtf::GetTarget(uint32_t uiActionIndex) const {
  List<Ref<Hero>> targets;
  const Ref<Action> action = GetAction(uiActionIndex);
  if (!action || !m_SkillData) return targets;
  // There is one entry for each change with a valid hero, so a hero with two changes is listed
  // twice.
  for (const CachedChange& cached : action->m_listAC)
    if (Logic().IsHeroValidByIndex(cached.change->index))
      targets.push_back(Logic().GetHeroByIndex(cached.change->index));
  return targets;
}

HeroModel* MsgProcess_LevelSkillNtf::GetTargetHeroModel(uint32_t uiActionIndex) const {
  const Ref<Hero> hero = AimedAt(uiActionIndex);
  return hero ? hero->m_HeroModel.get() : nullptr;
}

void MsgProcess_LevelSkillNtf::OnEffectHit(bool, int32_t iHitAnimatorIndex, const std::string&) {
  // An effect's hits always count for the first action, and the fake flag is ignored, so the first
  // hit already applies its changes. Those of further actions wait for OnEffectEnd.
  CompleteAllAttrChange(0, iHitAnimatorIndex);
}
void MsgProcess_LevelSkillNtf::OnEffectEnd() { CompleteAll(); }
List<Ref<Hero>> MsgProcess_LevelSkillNtf::GetEffectTargets() const { return GetTarget(0); }

void MsgProcess_PetSkillNtf::StartGroup() {
  ReadOpening();
  m_bFriend = Logic().IsFriendTeam(m_Ntf->heroIndex);
  const BattleSide& side = Logic().Side(m_bFriend);
  m_CurPet = side.m_Pet;
  // The side's pet id identifies the pet to the hooks, because the notification carries only its
  // team. EndGroup makes the matching end call.
  BattleHooks::BeginPetTriggerSkill(side.GetTeamType(), side.GetPetId(), m_Ntf->skillId);
  StartShowCard();
}

void MsgProcess_PetSkillNtf::StartShowCard() {
  // The step is awaited before the timer is set. CompleteShowCard can also be called from
  // elsewhere, and whichever call comes first finishes the opening; the other finds the step gone.
  Await(Step::ShowCard);
  Invoke(&MsgProcess_PetSkillNtf::CompleteShowCard, BattleLogicSingleton::Instance()->m_fShowSkillDuration);
  ShowSkillCardStatic::Instance()->Show(m_bFriend, ShowSkillCardStatic::eShowType::Pet, m_Ntf->skillId);
}

void MsgProcess_PetSkillNtf::CompleteShowCard() {
  if (Arrived(Step::ShowCard)) Finish(eFinishType::Start);
}

void MsgProcess_PetSkillNtf::ShowPet(bool bShow) {
  if (m_CurPet) m_CurPet->Show(bShow);
  HeroCommonInfoStatic& bars = *HeroCommonInfoStatic::Instance();
  // The bars of the pet's own side are hidden while the pet is visible and return when it leaves;
  // the other side's bars stay as they are.
  m_bFriend ? bars.ShowAllFriend(!bShow) : bars.ShowAllEnemy(!bShow);
}

// This runs for every action message, also for those that finish at once, and EndGroup reverses
// it.
void MsgProcess_PetSkillNtf::OnEachAction() { ShowPet(true); }
void MsgProcess_PetSkillNtf::StartActions() { StartUseSkill(); }

void MsgProcess_PetSkillNtf::StartUseSkill() {
  if (!m_CurPet) return;
  // Without a skill state no animation could report hits, and without a row there is no skill to
  // play, so the changes are applied directly.
  if (!PetStateOf(m_CurPet) || !m_SkillData) return CompleteAll();
  // Set before GotoState, so that the value is already in place when the state is entered.
  m_CurPet->m_bStepFront = false;
  m_CurPet->GotoState(eHeroStateType::PetSkill);
}

void MsgProcess_PetSkillNtf::CompleteAttrChange(uint32_t uiActionIndex, bool bFakeHit, int32_t iHitAnimatorIndex) {
  // Only pet hits ask for the critical display; level skills and leftover changes keep it off. A
  // fake hit animates the targets and leaves their changes for a real hit or CompleteAll.
  if (const Ref<Action> action = ActionToHit(uiActionIndex))
    ApplyAction(*action, {.fake = bFakeHit, .animator_index = iHitAnimatorIndex, .shows_critical = true});
}

void MsgProcess_PetSkillNtf::CompleteAll() { CompleteActions(); }

void MsgProcess_PetSkillNtf::EndGroup() {
  ShowPet(false);
  Finish(eFinishType::End);
  // The hook is told last, after Finish has reported the end of the show. ProcessEnd skips
  // EndGroup when no opening was read, so this call has a matching begin.
  BattleHooks::EndPetTriggerSkill();
}

UseSkillParam MsgProcess_PetSkillNtf::GetParam(uint32_t uiActionIndex) const {
  if (!GetAction(uiActionIndex)) return {};
  UseSkillParam param = MsgProcess_UseSkillNtf::ParamOfSkill(m_SkillData, m_ListAction.size());
  // The side comes from m_bFriend, since `heroIndex` is a team here and can't be looked up as a
  // hero.
  param.m_bFriend = m_bFriend;
  param.m_ListActionTarget = GetTarget(uiActionIndex);
  return param;
}

List<Ref<Hero>> MsgProcess_PetSkillNtf::GetTarget(uint32_t uiActionIndex) const {
  const Ref<Action> action = GetAction(uiActionIndex);
  if (!action || !m_SkillData) return {};
  const eActionTargetType type = m_SkillData->m_eActionTargetType;
  if (type == eActionTargetType::FriendEnermySingle || type == eActionTargetType::Group) return {};
  if (!HitsOne(type) && type != eActionTargetType::Self) return GroupTargets(type, m_bFriend, *action);
  // A skill with one target, or with Self, takes the action's target or else the hero of its last
  // change. There is no hero to fall back on, so an invalid index ends in an empty list.
  const uint32_t index = TargetIndex(*action, BattleDefine::cInvalidIndex);
  if (!Logic().IsHeroValidByIndex(index)) return {};
  return {Logic().GetHeroByIndex(index)};
}

void MsgProcess_PetSkillNtf::OnEffectHit(bool bFakeHit, int32_t iHitAnimatorIndex, const std::string& strHitVFXName) {
  // The state gets the hit first and an effect that outlives the action is ignored, unlike a level
  // skill, whose hits go straight to the changes.
  if (Awaits(Step::Action) && PetStateOf(m_CurPet))
    PetStateOf(m_CurPet)->HitTarget(bFakeHit, iHitAnimatorIndex, strHitVFXName);
}

void MsgProcess_PetSkillNtf::OnEffectEnd() {
  if (Awaits(Step::Action) && PetStateOf(m_CurPet)) PetStateOf(m_CurPet)->CheckComplete();
}

List<Ref<Hero>> MsgProcess_PetSkillNtf::GetEffectTargets() const { return GetTarget(0); }

MEMBERS(PassivePresenter, GroupPresenter, m_Ntf, GetSkillId, GetSkillName)
MEMBERS(MsgProcess_TriggerSkillNtf, PassivePresenter, HandleTriggerEffect, CompleteAllAttrChange, GetTarget, GetParam)
MEMBERS(MsgProcess_LevelSkillNtf, PassivePresenter, HandleLevelSkillEffect, CompleteAllAttrChange, CompleteAll,
        GetTargetHeroModel, GetParam, GetTarget)
MEMBERS(MsgProcess_PetSkillNtf, PassivePresenter, m_bFriend, StartShowCard, CompleteShowCard, StartUseSkill,
        CompleteAttrChange, CompleteAll, GetParam, GetTarget)
