/*
 * Holds what a hero does in each state other than using a scroll or a skill. OnEnter usually
 * requests an animation, whose events come back through OnAnimEventCallBack as a kind and a name.
 * The expected end event finishes the step, by going to Idle or the default state, by telling the
 * presenter, or both. OnTimeOut does the same work when the event doesn't come, so that a battle
 * isn't held up by a lacking animation. State objects are reused, so flags left from one visit are
 * still there at the next.
 */
#include "battle/scene/fighters/states.h"

#include "battle/logic/battle_logic_static.h"
#include "battle/logic/presenters/skill_presenter.h"
#include "battle/scene/effects/battle_logic_vfx.h"
#include "battle/scene/effects/camera_info_static.h"
#include "battle/scene/fighters/hero.h"
#include "boot/audio/audio_helper.h"
#include "engine/animator.h"
#include "foundation/debug_output.h"
#include "foundation/time_controller.h"

namespace {

// By IdleState::eIdleTriggerType.
constexpr const char* kIdleTriggers[] = {"Normal", "NormalToBattle", "Battle", "BattleToNormal", "DefendToNormal"};

void MoveToBornPoint(Hero& hero, eMoveType type) {
  // The model's parent marks the born point. Without a model or a parent the hero isn't moved.
  if (Object* model = hero.GetEntity(); model && model->parent()) hero.Move(type, model->parent()->Position());
}

void CompleteSkillShow() {
  if (auto& presenter = MsgProcess_UseSkillNtf::Instance()) presenter->CompleteSkill();
}

}  // namespace

void BattleStartState::OnEnter() {
  // After a reconnect the opening isn't played; the timeout path prepares the hero and goes to
  // Idle within this call.
  if (m_bReconnect) return OnTimeOut();
  m_StateMgr->Play_BattleStart();
}

void BattleStartState::OnAnimEventCallBack(eAnimEventCallBackType type, const std::string& content,
                                           const std::string&) {
  if (type == eAnimEventCallBackType::Enter && content == "BattleStart") {
    hero().OnEnterInit();
    BattleLogicVFX::Instance()->PlayBattleVFX_BattleStart(hero());
  } else if (type == eAnimEventCallBackType::Exit && content == "BattleStart") {
    hero().GotoState(eHeroStateType::Idle);
  } else if (type == eAnimEventCallBackType::KeyFrame && hero().IsBoss()) {
    if (content == "CameraStart") {
      hero().OnEnterInit();
      CameraInfoStatic::Instance()->ShowSpecialVC(true, &hero());
      BattleLogicStatic::Instance()->HideFrontHerosExcept(&hero());
    } else if (content == "CameraEnd") {
      CameraInfoStatic::Instance()->ShowSpecialVC(false, nullptr);
      BattleLogicStatic::Instance()->ShowFrontHeros();
    }
  }
}

void BattleStartState::OnTimeOut() {
  // The Enter event may never have come, so the preparation it would have done is done here.
  hero().OnEnterInit();
  hero().GotoState(eHeroStateType::Idle);
}

void EnterState::OnEnter() {
  DebugOutput::Log("进场动画");
  m_StateMgr->Play_Enter();
  if (auto& audio = AudioHelper::Instance()) audio->PlayEnter(hero().GetPieceId());
}

void EnterState::OnAnimEventCallBack(eAnimEventCallBackType type, const std::string& content, const std::string&) {
  DebugOutput::Log("动画回调:" + content);
  // Events carry the name of their animation, so those of another one are ignored.
  if (content != "Enter") return;
  if (type == eAnimEventCallBackType::Enter) hero().OnEnterInit();
  if (type == eAnimEventCallBackType::Exit) Complete();
}

void EnterState::OnTimeOut() {
  hero().OnEnterInit();
  Complete();
}

// Reached from both the Exit event and the timeout, so the presenter hears that the hero is ready
// even if nothing could be played.
void EnterState::Complete() {
  Presenter::Running().OnHeroPrepared(hero().GetIndex());
  hero().GotoState(eHeroStateType::Idle);
}

void LeaveState::OnEnter() { m_StateMgr->Play_Leave(); }

void LeaveState::OnAnimEventCallBack(eAnimEventCallBackType type, const std::string& content, const std::string&) {
  if (type == eAnimEventCallBackType::Exit && content == "Leave") Complete();
}

void LeaveState::OnTimeOut() { Complete(); }

// The presenter is told on the timeout path too, so a missing leave animation doesn't keep it
// waiting.
void LeaveState::Complete() {
  Presenter::Running().CompleteLeave();
  hero().GotoState(eHeroStateType::Idle);
}

void IdleState::OnEnter() {
  OnEnterIdleTriggerHandle();
  // The trigger is chosen first because it goes along with the controller. When Idle is entered
  // from Idle the controller is already in place, so the trigger is kept and OnUpdate sends it. As
  // the very first state, Idle requests nothing.
  if (m_StateMgr->m_PreState && !CameFrom(kType)) m_StateMgr->Play_Idle(std::exchange(m_strTrigger, ""));
}

void IdleState::OnUpdate() {
  // The exchange empties the trigger, so it fires once and not on each update.
  if (!m_strTrigger.empty() && m_Animator) m_Animator->SetTrigger(std::exchange(m_strTrigger, ""));
}

void IdleState::OnEnterIdleTriggerHandle() {
  if (!m_StateMgr->m_PreState) return;
  switch (m_StateMgr->m_PreState->m_eStateType) {
    // Entering Idle again switches the stance: the hero whose turn it is gets "NormalToBattle",
    // and the others get "BattleToNormal".
    case eHeroStateType::Idle: {
      const bool acts = hero().GetIndex() == BattleLogicStatic::Instance()->GetCurHeroIndex();
      return SetTrigger(acts ? eIdleTriggerType::NormalToBattle : eIdleTriggerType::BattleToNormal);
    }
    case eHeroStateType::Defend:
      return SetTrigger(eIdleTriggerType::DefendToNormal);
    // After a scroll the hero stays in the battle stance, whereas after a skill he returns to the
    // normal one.
    case eHeroStateType::Scroll:
      return SetTrigger(eIdleTriggerType::Battle);
    case eHeroStateType::Skill:
      return SetTrigger(eIdleTriggerType::BattleToNormal);
    default:
      return SetTrigger(eIdleTriggerType::Normal);
  }
}

void IdleState::SetTrigger(eIdleTriggerType type) {
  // A hero who is charging, defending or frozen gets no idle trigger, which would disturb the pose
  // he has to hold.
  if (!m_Animator || !m_Animator->IsInitialized() || hero().IsCharge() || hero().IsDefend() || hero().IsFreeze())
    return;
  // The type is used as a subscript, so the table and the enum must keep the same order.
  m_strTrigger = kIdleTriggers[size_t(type)];
}

// Speed 0 holds the current pose. OnTimeOut isn't overridden, so a freeze may last longer than
// m_cfMaxTime.
void FrozenState::OnEnter() { SetPace(0); }
// The pace must be restored here, because the other states in this file override OnEnter without
// calling the base version that sets it to 1.
void FrozenState::OnLeave() { SetPace(1); }

void FrozenState::OnAnimEventCallBack(eAnimEventCallBackType type, const std::string& content, const std::string&) {
  if (type == eAnimEventCallBackType::Exit && content == "End") hero().CheckGotoDefaultState();
}

void DefendState::OnEnter() {
  // A hero who is already defending plays nothing new, so no end event would follow and the skill
  // completes at once.
  if (m_StateMgr->m_PreState && !CameFrom(kType))
    m_StateMgr->Play_Defend();
  else
    CompleteDefendSkill();
}

void DefendState::OnAnimEventCallBack(eAnimEventCallBackType type, const std::string& content, const std::string&) {
  if (type == eAnimEventCallBackType::Exit && content == "Defend") CompleteDefendSkill();
}

void DefendState::OnTimeOut() { CompleteDefendSkill(); }

void DefendState::CompleteDefendSkill() {
  // The flag is cleared as it is read, so an end event and a timeout can't both complete the
  // skill. Without the flag, defending completes nothing.
  if (std::exchange(m_bUseDefendSkill, false)) CompleteSkillShow();
}

void ChargeState::OnEnter() {
  // A hero who is charging already plays no new animation, so the show completes here.
  if (!m_StateMgr->m_PreState || CameFrom(kType)) return CompleteChargeSkill();
  // Any type other than Type2 plays as "ChargeType1".
  m_StateMgr->Play_Charge(m_eChargeType == eChargeType::Type2 ? "ChargeType2" : "ChargeType1");
  // The old targets go first, which leaves this hero as the only one.
  CameraInfoStatic::Instance()->RemoveAllLookAt();
  CameraInfoStatic::Instance()->AddLookAt(&hero());
}

void ChargeState::OnAnimEventCallBack(eAnimEventCallBackType type, const std::string& content, const std::string&) {
  if (type == eAnimEventCallBackType::Exit && content == "Charge") CompleteChargeSkill();
}

void ChargeState::OnTimeOut() { CompleteChargeSkill(); }

// A buff alone can also make a fighter charge. That must not complete another fighter's skill.
void ChargeState::CompleteChargeSkill() {
  auto& presenter = MsgProcess_UseSkillNtf::Instance();
  if (presenter && presenter->m_CurHero.get() == &hero() && presenter->m_SkillData &&
      presenter->m_SkillData->m_eActionType == eActionType::Charge)
    presenter->CompleteSkill();
}

// Requests no animation. The move waits for the "Move" event, whereas StepBackState starts moving
// on entry.
void StepFrontState::OnEnter() {}

void StepFrontState::OnAnimEventCallBack(eAnimEventCallBackType type, const std::string& content, const std::string&) {
  if (content != "Move") return;
  if (type == eAnimEventCallBackType::Enter) MoveToBornPoint(hero(), eMoveType::StepFront);
  if (type == eAnimEventCallBackType::Exit) Complete();
}

void StepFrontState::Complete() { hero().GotoState(eHeroStateType::Idle); }

void StepBackState::OnEnter() {
  // A hero who hasn't stepped forward has no way to go back, so he passes straight on to Idle from
  // within OnEnter.
  if (!hero().m_bStepFront) return Complete();
  m_StateMgr->Play_Step_Back();
  MoveToBornPoint(hero(), eMoveType::StepBack);
}

void StepBackState::OnAnimEventCallBack(eAnimEventCallBackType type, const std::string& content, const std::string&) {
  if (type == eAnimEventCallBackType::Exit && content == "End") Complete();
}

void StepBackState::OnTimeOut() { Complete(); }
void StepBackState::Complete() { hero().GotoState(eHeroStateType::Idle); }

void HurtState::OnEnter() {
  // The state serves each hit in turn. A flag left true would end the new hit at its first update.
  m_bAnimComplete = false;
  // Anything other than 2 or 3 plays the first animation, so 0 and 7 both become 1. The voice uses
  // the same index.
  const int32_t index = m_iHitAnimatorIndex == 2 || m_iHitAnimatorIndex == 3 ? m_iHitAnimatorIndex : 1;
  m_StateMgr->Play_Hit(index);
  if (auto& audio = AudioHelper::Instance())
    audio->PlayHit(hero().GetPieceId(), index, BattleDefine::iMaxHitVoiceCount);
}

void HurtState::OnUpdate() {
  // The callback only sets the flag and the state changes here, so a new hit entered in between
  // resets it and still plays.
  if (m_bAnimComplete) hero().CheckGotoDefaultState();
}

void HurtState::OnLeave() { m_bCritical = false; }

void HurtState::OnAnimEventCallBack(eAnimEventCallBackType type, const std::string& content, const std::string& param) {
  if (type == eAnimEventCallBackType::KeyFrame && content == "AnimStart") PlayEffect(param);
  // While the next hit's animation is pending, an end event belongs to the previous hit and is ignored.
  if (type == eAnimEventCallBackType::Exit && content == "End" && !m_StateMgr->m_NextToPlay) m_bAnimComplete = true;
}

void HurtState::OnTimeOut() { hero().CheckGotoDefaultState(); }

void DeadState::OnEnter() {
  m_StateMgr->Play_Die();
  if (auto& audio = AudioHelper::Instance()) audio->PlayDead(hero().GetPieceId());
  if (auto& time = TimeController::Instance())
    time->StartBulletTime(BattleDefine::cDeadTimeScale, BattleDefine::cDeadTimeScaleDuration);
}

void DeadState::OnAnimEventCallBack(eAnimEventCallBackType type, const std::string& content, const std::string& param) {
  // The event's parameter is the effect's name; PlayEffect skips an empty one.
  if (type == eAnimEventCallBackType::KeyFrame && content == "AnimStart") PlayEffect(param);
  // The end event is called "DieEnd" here, not "End" as for a hit, so a die animation has to send
  // that name or the death waits for the timeout.
  if (type == eAnimEventCallBackType::Exit && content == "DieEnd") hero().OnDead(false);
}

void DeadState::OnTimeOut() { hero().OnDead(false); }

MEMBERS(BattleStartState, State, m_bReconnect)
MEMBERS(EnterState, State)
MEMBERS(LeaveState, State)
MEMBERS(IdleState, State, m_strTrigger, OnEnterIdleTriggerHandle, SetTrigger)
MEMBERS(FrozenState, State)
MEMBERS(DefendState, State, m_bUseDefendSkill)
MEMBERS(ChargeState, State, m_eChargeType)
MEMBERS(StepFrontState, State, Complete)
MEMBERS(StepBackState, State, Complete)
MEMBERS(HurtState, State, m_iHitAnimatorIndex, m_bCritical, m_bFakeHit, m_bHurtMove, m_bAnimComplete)
MEMBERS(DeadState, State, m_bCritical)
