/*
 * Plays a group of messages as one show. The opening puts the group's state on the battle logic's
 * list and empties the action list, the first action message starts the animation of all listed
 * actions, and the closing takes the state off again. AddAction fills the list and
 * CompleteAddAction must follow it, before that first action message. Hits apply changes through
 * ApplyAction; CompleteActions and Settle apply what the hits left over, so an animation that is
 * cut short still changes the fighters.
 */
#include "battle/logic/presenters/group_presenter.h"

#include "battle/logic/action.h"
#include "battle/logic/battle_logic_static.h"
#include "battle/scene/effects/battle_logic_vfx.h"
#include "battle/scene/fighters/hero.h"
#include "battle/scene/fighters/states.h"
#include "battle/scene/models/hero_model.h"

namespace {

constexpr float kSecondsPerChange = 0.75f;

}  // namespace

void GroupPresenter::ProcessStart() {
  BeginShow();
  Logic().m_ListMsgProcessState.push_back(State());
  ClearAction();
  m_bOpened = true;
  StartGroup();
}

void GroupPresenter::ProcessAction() {
  BeginShow();
  OnEachAction();
  // The first action message finds the index invalid and plays everything; a later one finds a
  // valid index and only finishes, since its action was part of that show.
  if (m_uiCurActionIndex != BattleDefine::cInvalidIndex) return Finish(eFinishType::Action);
  m_uiCurActionIndex = 0;
  // The step is set before StartActions because a start may complete at once, and CompleteActions
  // ignores a step that is not awaited.
  Await(Step::Action);
  StartActions();
}

void GroupPresenter::ProcessEnd() {
  BeginShow();
  if (!Logic().m_ListMsgProcessState.empty()) Logic().m_ListMsgProcessState.pop_back();
  // Without an opening a subclass has set up nothing that its EndGroup could undo, so the closing
  // just finishes.
  m_bOpened ? EndGroup() : Finish(eFinishType::End);
}

void GroupPresenter::OnEachAction() {}
void GroupPresenter::EndGroup() { Finish(eFinishType::End); }

void GroupPresenter::Finish() { Finish(eFinishType::End); }
void GroupPresenter::Finish(eFinishType finishType) {
  constexpr const char* kNames[] = {"Finish Start", "Finish Action", "Finish End"};
  Log(kNames[size_t(finishType)]);
  Await(Step::None);
  Logic().MsgShowEnd();
}

void GroupPresenter::ClearAction() {
  m_CurAttrChange = nullptr;
  m_ListAction.clear();
  CompleteAddAction();
}

void GroupPresenter::AddAction(uint32_t uiCurBattleActionIndex) {
  if (uiCurBattleActionIndex >= Logic().m_ListAction.size()) return;
  const Ref<Action> action = Logic().m_ListAction[uiCurBattleActionIndex];
  // While the list is filled, m_uiCurActionIndex serves as its counter: from all bits set, the
  // first increment wraps to 0, the next gives 1, matching the positions in m_ListAction.
  // CompleteAddAction must reset it, or ProcessAction would take the show for started.
  action->m_uiActionIndex = ++m_uiCurActionIndex;
  m_ListAction.push_back(action);
}

void GroupPresenter::CompleteAddAction() { m_uiCurActionIndex = BattleDefine::cInvalidIndex; }

Ref<Action> GroupPresenter::GetAction(uint32_t uiActionIndex) const {
  return uiActionIndex < m_ListAction.size() ? m_ListAction[uiActionIndex] : nullptr;
}

CachedChange* GroupPresenter::GetCurAttrChange() { return m_CurAttrChange; }

GroupPresenter::Outcome GroupPresenter::ApplyAction(Action& action, const Hit& hit) {
  Outcome outcome;
  for (CachedChange& cached : action.m_listAC) {
    const Ref<Hero> hero = Logic().GetHeroByIndex(cached.change->index);
    if (!hero || cached.applied) continue;
    // Applying comes before React, which asks whether the hero is dead by now. A fake hit leaves
    // the change for a later real hit or for ApplyOutstanding.
    if (!hit.fake) Logic().ApplyChange(cached);
    React(*hero, *cached.change, hit, outcome);
  }
  return outcome;
}

void GroupPresenter::React(Hero& hero, const Protocol::AttributeChange& change, const Hit& hit, Outcome& outcome) {
  // A living hero reacts only to damage, and not when he is spared; a dead one passes whatever the
  // change was, so that his death is shown.
  if (!hero.IsDead() && (change.type != Protocol::Damage || change.index == hit.spared)) return;
  outcome.hit = true;
  if (!hit.effect.empty() && hero.m_HeroModel)
    BattleLogicVFX::Instance()->Play_Show(hit.effect, hero.m_HeroModel, hero.m_HeroModel->hitPoint);
  hero.OnHurtVFX(hit.shows_critical && change.isCritical, hit.fake);
  if (hero.IsDead()) {
    outcome.killed.push_back(Ref<Hero>(&hero));
    return BattleLogicStatic::ShowDeath(hero, change.isCritical);
  }
  // Widening before abs keeps -2147483648 from overflowing. Changes of -120 and -80 on two
  // survivors give a power of 120.
  outcome.power = std::max(outcome.power, uint32_t(std::abs(int64_t(change.chvalue))));
  if (HurtState* hurt = hero.GetState<HurtState>()) {
    hurt->m_bHurtMove = false;
    hurt->m_iHitAnimatorIndex = hit.animator_index;
    hurt->m_bCritical = change.isCritical;
    hurt->m_bFakeHit = hit.fake;
  }
  if (hero.IsFrontHero()) hero.CheckGotoHurtState();
}

void GroupPresenter::ApplyOutstanding() {
  for (const auto& action : m_ListAction) ApplyAction(*action, {});
}

void GroupPresenter::CompleteActions() {
  if (!Arrived(Step::Action)) return;
  ApplyOutstanding();
  Finish(eFinishType::Action);
}

// Before the first action there are no outstanding changes to apply.
void GroupPresenter::Settle() {
  if (m_uiCurActionIndex != BattleDefine::cInvalidIndex) ApplyOutstanding();
}

// Three changes take 3 * 0.75 = 2.25 seconds, as the wait also follows the last one.
// m_CurAttrChange is set only during the call that shows the change and is cleared before the
// routine suspends.
Routine GroupPresenter::AttrChange() {
  for (const Ref<Action>& action : m_ListAction)
    for (size_t i = 0; i < action->m_listAC.size(); ++i) {
      m_CurAttrChange = &action->m_listAC[i];
      Logic().CommonAttrChange_Complete();
      m_CurAttrChange = nullptr;
      co_await Seconds{kSecondsPerChange};
    }
  CompleteActions();
}

// Friend and enemy are relative to `bFriend`, the user's side: for an enemy user, EnemyGroup gives
// the player's fighters. Group instead takes the side that the action's target stands on.
List<Ref<Hero>> GroupPresenter::GroupTargets(eActionTargetType type, bool bFriend, const Action& action) {
  switch (type) {
    case eActionTargetType::FriendGroup:
      return Logic().Side(bFriend).LivingFrontHeros();
    case eActionTargetType::EnemyGroup:
      return Logic().Side(!bFriend).LivingFrontHeros();
    case eActionTargetType::Group:
      return Logic().Side(Logic().IsHeroFriend(action.m_uiTargetIndex)).LivingFrontHeros();
    default:
      return {};
  }
}

uint32_t GroupPresenter::TargetIndex(const Action& action, uint32_t otherwise) {
  if (action.m_uiTargetIndex != BattleDefine::cInvalidIndex) return action.m_uiTargetIndex;
  return action.m_listAC.empty() ? otherwise : action.m_listAC.back().change->index;
}

MEMBERS(GroupPresenter, Presenter, m_uiCurActionIndex, ProcessStart, ProcessAction, ProcessEnd, ClearAction, AddAction,
        CompleteAddAction)
