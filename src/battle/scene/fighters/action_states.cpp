/*
 * Shows skills, cards and pet skills by reacting to animation events. Key frames start effects
 * through BattleLogicVFX, and HitTarget passes each hit to the presenter for the action at
 * m_uiActionIndex. A fake hit leaves that index alone, a real one moves it on, and CheckComplete
 * ends the show once it reaches the action count. OnTimeOut steps in when an animation hasn't
 * started its effect. A skill also counts its animations separately, since one animation needn't
 * match one action.
 */
#include "battle/scene/fighters/action_states.h"

#include "battle/logic/battle_logic_static.h"
#include "battle/logic/presenters/passive_presenters.h"
#include "battle/logic/presenters/scroll_presenters.h"
#include "battle/logic/presenters/skill_presenter.h"
#include "battle/scene/effects/battle_logic_vfx.h"
#include "battle/scene/effects/camera_info_static.h"
#include "battle/scene/fighters/fighter_history.h"
#include "battle/scene/fighters/hero.h"
#include "battle/scene/fighters/pet.h"
#include "battle/scene/models/battle_logic_pos.h"
#include "battle/scene/models/hero_model.h"
#include "battle/screen/bars/hero_common_info.h"
#include "boot/audio/audio_helper.h"
#include "engine/animator.h"
#include "foundation/debug_output.h"
#include "tables/visual_effects.h"

namespace {

constexpr float kRootTravel = 4;  // of the root-move point, for the whole way to the target
constexpr std::string_view kHitKeyFrames[] = {"Hit",      "Hit_Beat",     "Hit_Pierce",     "Hit_Slash",
                                              "Hit_Fake", "Hit_FakeBeat", "Hit_FakePierce", "Hit_FakeSlash"};

// Stand-in clips are shared by all skills, so their key frames name no effect; it comes from the skill's row.
std::string EffectOfKeyFrame(const std::string& param, RowRef<SkillStaticData> skill) {
  return param.empty() && skill ? skill->m_strVFXName : param;
}

// Starts a direct effect or a projectile, whichever the row is.
void CastEffect(const Fighter& caster, const std::string& name, eColor color) {
  auto row = VFXStaticDataSingleton::Instance()->GetStaticDataByColor(name, color);
  if (!row) return;
  if (row->m_eType == VFXStaticData::eType::Direct)
    BattleLogicVFX::Instance()->Play_Direct(name, caster.IsFriend(), caster.m_HeroModel.get());
  else if (row->m_eType == VFXStaticData::eType::Projectile)
    BattleLogicVFX::Instance()->Play_Projectile(name, caster.m_HeroModel.get(), {});
}

// Null for an empty list, so callers needn't test it first.
Ref<Hero> FirstOf(const HeroList& targets) { return targets.empty() ? nullptr : targets[0]; }

// The user himself for None and Self, the first target for a single target or a group, and null
// for other types or an empty list.
Ref<Hero> MainTarget(Hero& user, eActionTargetType type, const HeroList& targets) {
  if (type == eActionTargetType::None || type == eActionTargetType::Self) return Ref<Hero>(&user);
  return HitsOne(type) || type == eActionTargetType::Group ? FirstOf(targets) : nullptr;
}

}  // namespace

// Everything is reset here because the flags and counters of an earlier skill may still be set.
// The parameters and the row must be read before OnAction and the camera, which depend on them.
void SkillState::OnEnter() {
  hero().m_eMeleeMoveType = eMeleeMoveType::Far;
  m_uiActionIndex = m_uiAnimatorPlayIndex = 0;
  m_fMoveMutiple = 1;
  m_bSkillMove = m_bStaySkillMove = m_bAnimationStart = m_completed = false;
  m_UseSkillParam = MsgProcess_UseSkillNtf::Instance()->GetParam(0);
  m_SkillData = MsgProcess_UseSkillNtf::Instance()->m_SkillData;
  // Without a row the history and the voice are skipped, and the animation is looked up with skill
  // id 0.
  if (m_SkillData) {
    FighterHistory::BeginUseSkill(SkillId(), m_SkillData->m_eActionTargetType,
                                  FirstOf(m_UseSkillParam.m_ListActionTarget).get());
    if (auto& audio = AudioHelper::Instance())
      audio->PlaySkillVoice(hero().GetPieceId(), int32_t(m_SkillData->m_eOrder), BattleDefine::iMaxSkillVoiceCount);
  }
  OnAction(SkillStaticDataSingleton::Instance()->GetAnimatorIndex(SkillId(), 0));
  BattleCameraProcess();
}

void SkillState::OnLeave() {
  hero().m_eMeleeMoveType = eMeleeMoveType::Far;
  m_fMoveMutiple = 1;
}

uint32_t SkillState::SkillId() const { return m_SkillData ? m_SkillData->m_uiID : 0; }

// Without actions the count is 0 and the subtraction wraps around, so that all animations play.
bool SkillState::HasMoreActions() const { return m_uiAnimatorPlayIndex < m_UseSkillParam.m_uiActionCount - 1; }

// Runs for each animation of the skill, so m_sentEffect tells OnTimeOut about the current one
// only.
void SkillState::OnAction(int32_t iAnimatorIndex) {
  m_sentEffect = m_bSkillMove = false;  // the new controller puts the root-move point back
  m_StateMgr->Play_Skill(iAnimatorIndex);
}

void SkillState::OnAnimEventCallBack(eAnimEventCallBackType type, const std::string& content,
                                     const std::string& param) {
  if (type == eAnimEventCallBackType::Enter) AnimEnterHandle(content);
  if (type == eAnimEventCallBackType::KeyFrame) AnimKeyFrameHandle(content, param);
  if (type == eAnimEventCallBackType::Exit) AnimExitHandle(content);
}

// Makes up for what the animation failed to deliver: first the hit, if no effect was started, then
// the end of the animation.
void SkillState::OnTimeOut() {
  if (!m_sentEffect) {
    HitTarget(false, 1, "");
    CheckComplete();
  }
  if (!m_StateMgr->IsInState(kType)) return;  // the fighter has been killed by his own skill
  // AnimExitHandle ignores an exit without a start, so the start is set by hand, even if the Enter
  // event never came.
  m_bAnimationStart = true;
  AnimExitHandle("Skill");
}

void SkillState::AnimEnterHandle(const std::string& strContent) {
  if (strContent == "Skill") m_bAnimationStart = true;
}

void SkillState::AnimKeyFrameHandle(const std::string& strContent, const std::string& strVFXParam) {
  const bool hits = std::ranges::count(kHitKeyFrames, strContent) > 0;
  // The hit frames play a direct effect whatever the row's type. Cast and Cast_Fake let the row
  // decide between a direct effect and a projectile.
  if (hits || strContent == "Cast" || strContent == "Cast_Fake") {
    const std::string effect = EffectOfKeyFrame(strVFXParam, m_SkillData);
    DebugOutput::Log(strContent + " : " + effect);
    m_sentEffect = true;
    if (hits)
      BattleLogicVFX::Instance()->Play_Direct(effect, hero().IsFriend(), hero().m_HeroModel.get());
    else
      CastEffect(hero(), effect, hero().GetColor());
  } else if (strContent == "CameraStart") {
    CameraInfoStatic::Instance()->ShowSpecialVC(true, &hero());
  } else if (strContent == "CameraEnd") {
    CameraInfoStatic::Instance()->ShowSpecialVC(false, nullptr);
  } else if (strContent == "AnimStart") {
    PlayEffect(strVFXParam);
  } else if (strContent == "Move") {
    StartMove(strVFXParam);
  } else if (strContent == "StayMoveStart") {
    StartStayMove();
  } else if (strContent == "StayMoveStop") {
    m_bStaySkillMove = false;
  } else if (strContent == "Atk") {
    FollowRootMove();  // the stretch since the last update, which is long in a slow frame
    // Has to follow FollowRootMove, which moves the model only while this flag is set.
    m_bSkillMove = false;
    PlayEffect(strVFXParam);
  } else if (strContent == "Cancel" && HasMoreActions()) {
    // Cleared so that a late Exit event of the animation being cut short isn't taken for the end
    // of the next one.
    m_bAnimationStart = false;
    PlayNextAction();
  }
}

// The exchange lets one exit through for each start. A second Exit without a new Enter finds the
// flag false and doesn't skip an animation.
void SkillState::AnimExitHandle(const std::string& strContent) {
  if (strContent != "Skill") return;
  m_bStaySkillMove = false;
  if (!std::exchange(m_bAnimationStart, false)) return;
  // With three actions, exits at animation index 0 and 1 go on to the next animation, and the exit
  // at index 2 ends the skill.
  if (HasMoreActions())
    PlayNextAction();
  else
    EndLastAnimation();
}

// After an escape skill the fighter is hidden and treated as dead instead of going through
// OnActionEnd, so the skill has to be reported complete here.
void SkillState::EndLastAnimation() {
  if (!SkillStaticDataSingleton::Instance()->IsEscapeSkill(SkillId())) return hero().OnActionEnd();
  hero().Show(false);
  hero().SetHp(0);
  hero().OnDead(true);
  CompleteOnce();
}

// The skill also ends when its list of animations runs out, even if actions are left: with two
// animations and index 1, 1 + 1 reaches the count.
void SkillState::PlayNextAction() {
  auto* skills = SkillStaticDataSingleton::Instance();
  if (m_uiAnimatorPlayIndex + 1 >= skills->GetAnimatorCount(SkillId())) return hero().OnActionEnd();
  OnAction(skills->GetAnimatorIndex(SkillId(), ++m_uiAnimatorPlayIndex));
}

// Prepares a move driven by the root-move point. For a way of length 6 the multiplier is 6 / 4 =
// 1.5, so that 4 units of the point carry the model the whole way.
void SkillState::StartMove(const std::string& effect) {
  hero().m_bStepFront = true;
  PlayEffect(effect);
  hero().m_eMeleeMoveType = eMeleeMoveType::Far;
  const Vector3 way =
      BattleLogicPos::Instance()->GetMoveTargetPos(hero(), eMeleeMoveType::Far, m_UseSkillParam.m_ListActionTarget) -
      hero().GetEntity()->Position();
  // A fighter already in place doesn't move. The zero way is kept from Normalized, as it has no
  // direction.
  m_bSkillMove = way != Vector3();
  m_MoveDirection = m_bSkillMove ? Normalized(way) : Vector3(1, 1, 1);
  m_fMoveMutiple = Length(way) / kRootTravel;
  m_fLastRootMoveX = 0;
}

// Unlike StartMove, this leaves m_fLastRootMoveX alone, because a stay move is worked out from the
// point's full offset and not from its change.
void SkillState::StartStayMove() {
  m_bStaySkillMove = true;
  hero().m_eMeleeMoveType = eMeleeMoveType::Far;
  const Vector3 way = BattleLogicPos::Instance()->GetStayMoveTargetPos(hero(), eMeleeMoveType::Far,
                                                                       m_UseSkillParam.m_ListActionTarget) -
                      hero().GetEntity()->Position();
  if (way == Vector3()) return;
  m_MoveDirection = Normalized(way);
  m_fMoveMutiple = Length(way) / kRootTravel;
}

void SkillState::OnUpdate() { FollowRootMove(); }

// Called on each update and once more at the Atk key frame. Without a model or a root-move point
// it does nothing.
void SkillState::FollowRootMove() {
  const Live<HeroModel>& model = hero().m_HeroModel;
  if (!model || !model->rootMovePoint) return;
  Object& body = *model->object();
  const float x = model->rootMovePoint->LocalPosition().x;
  if (m_bSkillMove) {
    // Adds only the change since the last call. With a multiplier of 1.5, x going from 0 to -2
    // gives a step of -3, and subtracting it moves the model 3 along the direction. Height is left
    // out, so the model stays on its level.
    const Vector3 step = m_MoveDirection * ((x - std::exchange(m_fLastRootMoveX, x)) * m_fMoveMutiple);
    body.SetPosition(body.Position() - Vector3(step.x, 0, step.z));
  }
  if (m_bStaySkillMove) {
    // Sets the whole offset from the local origin each time, so nothing adds up between frames.
    // The x part is mirrored for an enemy.
    const Vector3 offset = m_MoveDirection * (x * m_fMoveMutiple);
    body.SetLocalPosition({hero().IsFriend() ? offset.x : -offset.x, 0, offset.z});
  }
}

// Hits beyond the last action are ignored. With two actions, the series fake, real, real leaves
// the index at 0, then 1, then 2.
void SkillState::HitTarget(bool bFake, int32_t iHitAnimatorIndex, const std::string& strHitVFXName) {
  if (m_uiActionIndex >= m_UseSkillParam.m_uiActionCount) return;
  MsgProcess_UseSkillNtf& presenter = *MsgProcess_UseSkillNtf::Instance();
  presenter.CompleteAttrChange(m_uiActionIndex, bFake, iHitAnimatorIndex, strHitVFXName);
  if (bFake) return;
  // The next action's parameters are loaded before the camera turns to its targets. After the last
  // action the old ones stay, since CheckComplete still needs the count.
  if (++m_uiActionIndex < m_UseSkillParam.m_uiActionCount) m_UseSkillParam = presenter.GetParam(m_uiActionIndex);
  BattleCameraProcess();
}

// A show without actions counts as complete at once, as 0 reaches 0.
void SkillState::CheckComplete() {
  if (m_uiActionIndex >= m_UseSkillParam.m_uiActionCount) CompleteOnce();
}

// Both CheckComplete and the end of an escape skill can get here, and the presenter must hear of
// the end only once.
void SkillState::CompleteOnce() {
  if (!std::exchange(m_completed, true)) MsgProcess_UseSkillNtf::Instance()->CompleteSkill();
}

// Frames the user and the targets of the current action, or everyone if there are no targets. It
// runs again after each real hit, so it starts by clearing the anchors of the action before.
void SkillState::BattleCameraProcess() {
  CameraInfoStatic& camera = *CameraInfoStatic::Instance();
  const HeroList& targets = m_UseSkillParam.m_ListActionTarget;
  camera.RemoveAllLookAt();
  camera.AddLookAt(&hero());
  if (targets.empty()) camera.InitAllLookAt();
  auto& bars = HeroCommonInfoStatic::Instance();
  if (bars) bars->ShowAll(false);
  for (const Ref<Hero>& target : targets) {
    camera.AddLookAt(target.get());
    // An earlier action may have hidden this fighter as a bystander.
    target->SetVisible(true);
    if (bars) bars->Show(target, true);
  }
  // Hides the living front fighters on the side facing the user who aren't targets. Without
  // targets nobody is hidden.
  if (!targets.empty())
    for (const Ref<Hero>& other : BattleLogicStatic::Instance()->Side(hero().IsEnemy()).LivingFrontHeros())
      if (std::ranges::count(targets, other) == 0) other->SetVisible(false);
  camera.SetGroupFramingSize(CameraInfoStatic::kCloseUpFraming);
}

// Undoes the hiding by BattleCameraProcess. It goes through all front fighters and not just the
// living, so one who fell while hidden is shown again too.
void SkillState::BattleCameraRecover() {
  for (bool side : {true, false})
    for (const Ref<Hero>& fighter : BattleLogicStatic::Instance()->Side(side).FrontHeros()) fighter->SetVisible(true);
  if (auto& bars = HeroCommonInfoStatic::Instance()) bars->ShowAll(true);
  CameraInfoStatic::Instance()->ShowLevelDefault();
}

Ref<Hero> SkillState::GetTarget() const {
  return MainTarget(hero(), m_UseSkillParam.m_eActionTargetType, m_UseSkillParam.m_ListActionTarget);
}

void ScrollState::OnEnter() {
  DebugOutput::Log("ScrollState OnEnter");
  m_uiActionIndex = 0;
  m_sentFor.reset();
  m_UseScrollParam = MsgProcess_UseScrollNtf::Instance()->GetParam(0);
  BattleCameraProcess();
  // With the pace at 0 no Cast key frame would come, so a frozen user sends the effect directly
  // and plays no animation.
  if (hero().IsFreeze()) {
    SetPace(0);  // leaving the Frozen state has set the pace back to 1
    return PlayVFX();
  }
  m_StateMgr->Play_UseScroll();
  PlayEffect(m_UseScrollParam.m_strUseVFXName);
}

// Gives a frozen user the normal pace back; for others it changes nothing that OnEnter did.
void ScrollState::OnLeave() { SetPace(1); }

void ScrollState::OnAnimEventCallBack(eAnimEventCallBackType type, const std::string& content, const std::string&) {
  if (type == eAnimEventCallBackType::KeyFrame && content == "Cast") {
    DebugOutput::Log("ScrollState Cast");
    PlayVFX();
  } else if (type == eAnimEventCallBackType::Exit && content == "Scroll") {
    hero().GotoState(eHeroStateType::Idle);
  }
}

// Sends the effect if the Cast key frame never came, then lets the hero leave the state.
void ScrollState::OnTimeOut() {
  if (!m_sentFor) PlayVFX();
  hero().CheckGotoDefaultState();
}

// Notes the action before the effect starts, so that CheckComplete can tell whether a real hit has
// moved the index since.
void ScrollState::PlayVFX() {
  m_sentFor = m_uiActionIndex;
  BattleLogicVFX::Instance()->Play_Direct(m_UseScrollParam.m_strVFXName, hero().IsFriend(), hero().m_HeroModel.get());
}

// The camera shakes for fake hits as well as real ones. The parameters of the first action are
// kept throughout, as only their count is needed here.
void ScrollState::HitTarget(bool bFake, int32_t iHitAnimatorIndex, const std::string& strHitVFXName) {
  if (m_uiActionIndex >= m_UseScrollParam.m_uiActionCount) return;
  MsgProcess_UseScrollNtf& presenter = *MsgProcess_UseScrollNtf::Instance();
  if (presenter.m_ScrollData) CameraInfoStatic::Instance()->StartScrollCameraShake(presenter.m_ScrollData->m_ShakeId);
  presenter.CompleteAttrChange(m_uiActionIndex, bFake, iHitAnimatorIndex, strHitVFXName);
  if (!bFake) ++m_uiActionIndex;
}

// Sends one effect after another until all actions are done. With two actions, the hit of the
// first moves the index to 1, which differs from m_sentFor at 0, so the effect is sent again for
// action 1. Its hit moves the index to 2, and the show ends.
void ScrollState::CheckComplete() {
  // Forces the hit for an effect that reported none; otherwise the same effect would be sent for ever.
  if (m_sentFor == m_uiActionIndex) HitTarget(false, 1, "");
  if (m_uiActionIndex < m_UseScrollParam.m_uiActionCount)
    PlayVFX();
  else
    MsgProcess_UseScrollNtf::Instance()->CompleteAll();
}

void ScrollState::BattleCameraProcess() {
  CameraInfoStatic::Instance()->SetGroupFramingSize(CameraInfoStatic::kCloseUpFraming);
}

void ScrollState::BattleCameraRecover() { CameraInfoStatic::Instance()->ShowLevelDefault(); }

Ref<Hero> ScrollState::GetTarget() const {
  return MainTarget(hero(), m_UseScrollParam.m_eActionTargetType, m_UseScrollParam.m_ListActionTarget);
}

void PetSkillState::OnEnter() {
  m_StateMgr->m_Pet->m_eMeleeMoveType = eMeleeMoveType::Far;
  m_uiActionIndex = 0;
  m_sentEffect = false;
  m_UseSkillParam = MsgProcess_PetSkillNtf::Instance()->GetParam(0);
  m_SkillData = MsgProcess_PetSkillNtf::Instance()->m_SkillData;
  m_StateMgr->m_Pet->FadeIn();
  // A skill without a row falls back to animation 0.
  OnAction(m_SkillData ? SkillStaticDataSingleton::Instance()->GetAnimatorIndex(m_SkillData->m_uiID, 0) : 0);
  BattleCameraProcess();
}

void PetSkillState::OnLeave() { m_StateMgr->m_Pet->m_eMeleeMoveType = eMeleeMoveType::Far; }
void PetSkillState::OnAction(int32_t iAnimatorIndex) { m_StateMgr->Play_Skill(iAnimatorIndex); }

void PetSkillState::BattleCameraProcess() {
  CameraInfoStatic::Instance()->SetGroupFramingSize(CameraInfoStatic::kCloseUpFraming);
}

// Enter and Exit events are ignored, because a pet plays a single animation for its skill.
void PetSkillState::OnAnimEventCallBack(eAnimEventCallBackType type, const std::string& content,
                                        const std::string& param) {
  if (type == eAnimEventCallBackType::KeyFrame) AnimKeyFrameHandle(content, param);
}

// The presenter must still be showing this very pet; otherwise the forced hit would count for
// another pet's skill.
void PetSkillState::OnTimeOut() {
  if (m_sentEffect || MsgProcess_PetSkillNtf::Instance()->m_CurPet.get() != m_StateMgr->m_Pet) return;
  HitTarget(false, 1, "");
  CheckComplete();
}

void PetSkillState::AnimKeyFrameHandle(const std::string& strContent, const std::string& strVFXParam) {
  if (strContent == "AnimStart") {
    PlayEffect(strVFXParam);
  } else if (strContent == "Cast") {
    const std::string effect = EffectOfKeyFrame(strVFXParam, m_SkillData);
    DebugOutput::Log(strContent + " : " + effect);
    m_sentEffect = true;
    // A pet's effect is looked up without a colour, unlike a hero's.
    CastEffect(*m_StateMgr->m_Pet, effect, eColor::None);
  } else if (strContent == "FadeOut") {
    m_StateMgr->m_Pet->FadeOut();
  }
}

// The name of the hit effect isn't passed on, as the pet presenter's call takes none.
void PetSkillState::HitTarget(bool bFake, int32_t iHitAnimatorIndex, const std::string&) {
  if (m_uiActionIndex >= m_UseSkillParam.m_uiActionCount) return;
  MsgProcess_PetSkillNtf::Instance()->CompleteAttrChange(m_uiActionIndex, bFake, iHitAnimatorIndex);
  if (!bFake) ++m_uiActionIndex;
}

// Called again after completion it would report the end again, since no flag guards it as in
// SkillState.
void PetSkillState::CheckComplete() {
  if (m_uiActionIndex >= m_UseSkillParam.m_uiActionCount) MsgProcess_PetSkillNtf::Instance()->CompleteAll();
}

// Narrower than MainTarget: a group gives null here, and the pet is never its own target.
Ref<Hero> PetSkillState::GetTarget() const {
  return HitsOne(m_UseSkillParam.m_eActionTargetType) ? FirstOf(m_UseSkillParam.m_ListActionTarget) : nullptr;
}

MEMBERS(SkillState, State, m_uiActionIndex, m_uiAnimatorPlayIndex, m_SkillData, m_UseSkillParam, m_MoveDirection,
        m_fMoveMutiple, m_fLastRootMoveX, m_bSkillMove, m_bStaySkillMove, m_bAnimationStart, OnAction, AnimEnterHandle,
        AnimKeyFrameHandle, AnimExitHandle, PlayNextAction, BattleCameraProcess, BattleCameraRecover, HitTarget,
        CheckComplete, GetTarget)
MEMBERS(ScrollState, State, m_uiActionIndex, m_UseScrollParam, BattleCameraProcess, BattleCameraRecover, PlayVFX,
        HitTarget, CheckComplete, GetTarget)
MEMBERS(PetSkillState, State, m_uiActionIndex, m_SkillData, m_UseSkillParam, OnAction, BattleCameraProcess,
        AnimKeyFrameHandle, HitTarget, CheckComplete, GetTarget)
