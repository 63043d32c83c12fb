/*
 * Switches a fighter between states and plays their animations. GotoState leaves the old state and
 * enters the new one, whose OnEnter usually calls a Play_ method. That only records a controller
 * and a trigger; the next OnUpdate hands them to the animator, updates the current state and
 * counts down its time limit. If the limit runs out, OnTimeOut lets the state finish without the
 * animation's end event. Controllers are loaded on first use and kept by name until Dispose.
 */
#include "battle/scene/fighters/state_mgr.h"

#include "battle/scene/effects/battle_logic_vfx.h"
#include "battle/scene/fighters/action_states.h"
#include "battle/scene/fighters/hero.h"
#include "battle/scene/fighters/pet.h"
#include "battle/scene/models/hero_model.h"
#include "battle/scene/preload/battle_preload_animator.h"
#include "engine/animator.h"
#include "engine/format.h"
#include "engine/world.h"

State::State(StateMgr& machine, eHeroStateType type)
    : m_StateMgr(&machine), m_Animator(machine.m_Animator), m_eStateType(type) {}

void State::OnEnter() { SetPace(1); }

void State::OnUpdate() {}
void State::OnLeave() {}
void State::OnAnimEventCallBack(eAnimEventCallBackType, const std::string&, const std::string&) {}
void State::OnTimeOut() {}

Hero& State::hero() const { return *m_StateMgr->m_Hero; }
bool State::CameFrom(eHeroStateType type) const { return m_StateMgr->m_PreState == m_StateMgr->GetState(type); }

void State::SetPace(float speed) const {
  if (!m_Animator) return;
  for (Animator* part : m_Animator->object()->AllBelow<Animator>()) part->m_speed = speed;
}

void State::PlayEffect(const std::string& name) const {
  if (!name.empty()) BattleLogicVFX::Instance()->Play_Show(name, m_StateMgr->owner().m_HeroModel.get());
}

StateMgr::StateMgr(Hero* hero, Pet* pet, Animator* animator) : m_Hero(hero), m_Pet(pet), m_Animator(animator) {}
StateMgr::~StateMgr() = default;

Fighter& StateMgr::owner() const { return m_Hero ? static_cast<Fighter&>(*m_Hero) : *m_Pet; }

void StateMgr::InitHero() {
  // The fold expression creates and adds the listed states from left to right. The call operator
  // has to be named below because the state types can't be deduced from arguments.
  auto add = [this]<class... States>() { (AddNewState(New<States>(*this)), ...); };
  add.operator()<BattleStartState, EnterState, LeaveState, IdleState, FrozenState, DefendState, ChargeState,
                 StepFrontState, StepBackState, ScrollState, SkillState, HurtState, DeadState>();
}

void StateMgr::InitPet() { AddNewState(New<PetSkillState>(*this)); }

void StateMgr::AddNewState(Ref<State> state) {
  // A type outside the array has no state, so it gets as far as at(), which throws.
  if (!HasState(state->m_eStateType)) m_mapStates.at(size_t(state->m_eStateType)) = state;
}

bool StateMgr::HasState(eHeroStateType type) const { return GetState(type) != nullptr; }
bool StateMgr::IsInState(eHeroStateType type) const { return m_CurState && m_CurState->m_eStateType == type; }

State* StateMgr::GetState(eHeroStateType type) const {
  return size_t(type) < m_mapStates.size() ? m_mapStates[size_t(type)].get() : nullptr;
}

void StateMgr::GotoState(eHeroStateType type) {
  State* next = GetState(type);
  // A type that was never added changes nothing, so a pet, which has only its skill state, ignores
  // requests for the others.
  if (!next) return;
  // The pointers and the time limit are set before the callbacks, because OnEnter may change them
  // again: it can move on to another state, or PreparePlay can cut the time to 0.
  m_PreState = std::exchange(m_CurState, next);
  m_timeLeft = State::m_cfMaxTime;
  if (m_PreState) m_PreState->OnLeave();
  next->OnEnter();
}

void StateMgr::OnUpdate() {
  // Runs before the state's own update, so that a trigger set there reaches the new controller and
  // not the one being replaced.
  PlayWhenUpdate();
  if (m_CurState) m_CurState->OnUpdate();
  if (!m_CurState || !m_timeLeft) return;
  *m_timeLeft -= World::Current().clock.delta;
  // A limit of 0 runs out on the first update with a positive delta. While the delta is 0 it stays
  // and waits.
  if (*m_timeLeft >= 0) return;
  // Cleared before the call, because OnTimeOut often enters another state, which sets a new limit
  // that must survive.
  m_timeLeft.reset();
  m_CurState->OnTimeOut();
}

void StateMgr::Clear() {
  // Both are plain pointers into m_mapStates, so they must not outlive its contents. OnLeave isn't
  // called here.
  m_CurState = m_PreState = nullptr;
  m_mapStates = {};
}

void StateMgr::Dispose() {
  m_controllers.clear();
  m_NextToPlay = nullptr;
}

Ref<AnimatorController> StateMgr::LoadAnimatorByName(const std::string& name) {
  // A reference into the map, so the controller loaded below is kept for the next request. If
  // loading gives null, a later request tries again.
  Ref<AnimatorController>& slot = m_controllers[name];
  if (const Live<HeroModel>& model = owner().m_HeroModel; !slot && model)
    slot = BattlePreloadAnimator::Instance()->GetRunAC(owner().IsFriend(), model->m_strAssetPath + "/Animator/" + name);
  return slot;
}

// Without an animation no end event will come, so the state times out at once.
void StateMgr::PreparePlay(Ref<AnimatorController> controller, const std::string& trigger) {
  // The limit starts afresh with each request, so a second hit during the hurt state gets the full
  // time again.
  m_timeLeft = controller && m_Animator ? State::m_cfMaxTime : 0;
  m_NextToPlay = std::move(controller);
  m_strTrigger = trigger;
}

void StateMgr::PlayWhenUpdate() {
  if (!m_NextToPlay || !m_Animator) return;
  // The exchange empties the request, so the controller is set once and not on each update. The
  // trigger comes second because it is meant for the new controller.
  m_Animator->SetController(std::exchange(m_NextToPlay, nullptr));
  m_Animator->SetTrigger(std::exchange(m_strTrigger, ""));
}

void StateMgr::Play(const std::string& name, const std::string& trigger) {
  PreparePlay(LoadAnimatorByName(name), trigger);
}

void StateMgr::Play_BattleStart() { Play("BattleStart"); }
void StateMgr::Play_Step_Back() { Play("Step_Back"); }
// The number is padded to two digits: index 2 plays "Hit_02".
void StateMgr::Play_Hit(int32_t index) { Play(Format("Hit_{0:D2}", index)); }
void StateMgr::Play_Die() { Play("Die"); }

void StateMgr::Play_Enter() {
  Play("Enter");
  m_Hero->m_bPlayingDefend = false;
}

void StateMgr::Play_Leave() {
  Play("Leave");
  m_Hero->m_bPlayingDefend = false;
}

void StateMgr::Play_Idle(const std::string& strTrigger) {
  Play("Idle", strTrigger);
  m_Hero->m_bPlayingDefend = false;
}

// m_bPlayingDefend is set here and cleared by the enter, leave, idle and scroll animations. The
// other Play_ methods leave it as it is.
void StateMgr::Play_Defend() {
  Play("Defend");
  m_Hero->m_bPlayingDefend = true;
}

void StateMgr::Play_Charge(const std::string& strChargeType) {
  Play("Charge", strChargeType);
  m_Hero->m_bPlayingCharge = true;
}

void StateMgr::Play_UseScroll() {
  Play("UseScroll");
  m_Hero->m_bPlayingDefend = false;
}

void StateMgr::Play_Skill(int32_t iAnimatorIndex) {
  // 10 plays "Skill_10", while 0 or 11 requests nothing and sets the limit to 0, so the state
  // times out instead of waiting for an end event.
  if (iAnimatorIndex >= 1 && iAnimatorIndex <= kSkillCount)
    Play(Format("Skill_{0:D2}", iAnimatorIndex));
  else
    m_timeLeft = 0;
}

MEMBERS(State, void, m_StateMgr, m_Animator, m_eStateType, OnEnter, OnUpdate, OnLeave, OnAnimEventCallBack, OnTimeOut)
MEMBERS(StateMgr, void, m_Hero, m_Pet, m_Animator, m_CurState, m_PreState, m_strTrigger, InitHero, InitPet, AddNewState,
        HasState, GetState, IsInState, GotoState, OnUpdate, Clear, Dispose, Play_BattleStart, Play_Enter, Play_Leave,
        Play_Idle, Play_Defend, Play_Charge, Play_UseScroll, Play_Step_Back, Play_Hit, Play_Die, Play_Skill, owner)
