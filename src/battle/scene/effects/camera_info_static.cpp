/*
 * Controls what the battle cameras look at and the shake and blur laid over them. The default
 * camera frames a target group whose entries are filled and cleared through InitDefaultInfo, while
 * ShowSpecialVC switches on a second camera that follows a single fighter. Shakes are read from a
 * table by id, and blurs are chosen from the skill's targets. ShowLevelDefault leaves the special
 * camera and frames the living front fighters of both sides again.
 */
#include "battle/scene/effects/camera_info_static.h"

#include "battle/logic/battle_logic_static.h"
#include "battle/scene/fighters/battle_records.h"
#include "battle/scene/fighters/hero.h"
#include "battle/scene/models/battle_logic_pos.h"
#include "battle/scene/models/hero_model.h"
#include "battle/screen/displays/battle_effects.h"
#include "engine/camera_effects.h"
#include "engine/camera_rig.h"
#include "features/settings/config_mgr.h"
#include "tables/visual_effects.h"

namespace {

constexpr int32_t kSideSlots = BattleDefine::cMaxTeamFrontHeroCount;
constexpr int32_t kWholeFieldEntry = 8;
constexpr float kBlurPerPower = -0.1f;

// -1 for a fighter in reserve.
int32_t SlotOf(const Hero& hero) {
  // Friends take the first kSideSlots entries and enemies the next: position 1 is entry 1 for a
  // friend and kSideSlots + 1 for an enemy.
  return hero.GetPosition() < kSideSlots ? int32_t(hero.GetPosition()) + (hero.IsFriend() ? 0 : kSideSlots) : -1;
}

// Does nothing without a blur helper, without targets, or for a target type other than the three
// named here. The side is read from the first target and not from the type, so a skill aimed at
// "enemies" can still blur the friends' half.
void BlurTargets(const UseSkillParam& param, float distance) {
  using enum eActionTargetType;
  const eActionTargetType type = param.m_eActionTargetType;
  const HeroList& targets = param.m_ListActionTarget;
  auto& blur = RadialBlurMaskHelper::Instance();
  if (!blur || targets.empty() || (type != EnemySingle && type != EnemySingleRandom && type != EnemyGroup)) return;
  const bool own = targets[0]->IsFriend();
  if (targets.size() > 1) return own ? blur->ShowFriendGroup(distance) : blur->ShowEnemyGroup(distance);
  // Position 0 uses the Up variant, every other position the Down variant.
  if (targets[0]->GetPosition() == 0) return own ? blur->ShowFriendUp(distance) : blur->ShowEnemyUp(distance);
  own ? blur->ShowFriendDown(distance) : blur->ShowEnemyDown(distance);
}

}  // namespace

void BattleVCUnit::Switch(const List<int32_t>& listHeroIndex, const List<int32_t>& listTargetIndex) {
  ShowHero(listHeroIndex);
  ShowTarget(listTargetIndex);
}

// Objects whose index is not listed are switched off, so an empty list hides them all.
void BattleVCUnit::ShowHero(const List<int32_t>& listHeroIndex) {
  for (size_t i = 0; i < m_ListHeroTransform.size(); ++i)
    m_ListHeroTransform[i]->SetActive(std::ranges::count(listHeroIndex, int32_t(i)) > 0);
}

// Unlisted entries get weight 0 and so no longer pull the camera. For the list {0, 8}, entry 0
// gets weight 1 and radius 0.5, entry 8 gets 3 and 3, and the rest get 0. The group needs at least
// as many entries as m_ListTargetTransform.
void BattleVCUnit::ShowTarget(const List<int32_t>& listTargetIndex) {
  for (size_t i = 0; i < m_ListTargetTransform.size(); ++i) {
    TargetGroup::Entry& entry = m_VCTargetGroup->At(i);
    const bool listed = std::ranges::count(listTargetIndex, int32_t(i)) > 0;
    entry.weight = !listed ? 0 : i == kWholeFieldEntry ? 3 : 1;
    entry.radius = !listed ? 0 : i == kWholeFieldEntry ? 3 : 0.5f;
  }
}

void CameraInfoStatic::Awake() { SetInstance(this, false); }
void CameraInfoStatic::Start() { ControlBeautify(); }

// Out-of-range slots are ignored, which is how the -1 of a reserve fighter passes through
// harmlessly. A null `tf` empties the entry; its weight is not touched.
void CameraInfoStatic::InitDefaultInfo(int32_t iIndex, Object* tf, float fRadius) {
  if (iIndex < 0 || iIndex >= 2 * kSideSlots) return;
  TargetGroup::Entry& entry = m_Default->m_VCTargetGroup->At(size_t(iIndex));
  entry.target = tf;
  entry.radius = fRadius;
}

// The look-at point follows from the fighter's own side and position, while the entry is chosen by
// the caller. A fighter without a model leaves the entry as it is.
void CameraInfoStatic::Frame(const Hero& hero, int32_t slot) {
  if (hero.m_HeroModel)
    InitDefaultInfo(slot, BattleLogicPos::Instance()->Side(hero.IsFriend()).GetLookAt(hero.GetPosition()),
                    hero.m_HeroModel->m_fBodyRadius);
}

void CameraInfoStatic::InitAllLookAt() {
  // Cleared first, because only living front fighters are added below and a fallen one would
  // otherwise stay framed.
  RemoveAllLookAt();
  for (bool side : {true, false})
    for (const Ref<Hero>& hero : BattleLogicStatic::Instance()->Side(side).LivingFrontHeros()) AddLookAt(hero.get());
  SetGroupFramingSize(1);
}

// Either team fills the entries from 0 on, so an enemy at position 1 sits in entry 1 here, but in
// kSideSlots + 1 after InitAllLookAt.
void CameraInfoStatic::InitTeamLookAt(bool bFriend) {
  RemoveAllLookAt();
  for (const Ref<Hero>& hero : BattleLogicStatic::Instance()->Side(bFriend).LivingFrontHeros())
    Frame(*hero, int32_t(hero->GetPosition()));
  SetGroupFramingSize(1);
}

void CameraInfoStatic::InitFriendTeamLookAt() { InitTeamLookAt(true); }
void CameraInfoStatic::InitEnemyTeamLookAt() { InitTeamLookAt(false); }

void CameraInfoStatic::RemoveAllLookAt() {
  for (int32_t slot = 0; slot < 2 * kSideSlots; ++slot) InitDefaultInfo(slot, nullptr, BattleDefine::HeroBodyRadius);
}

void CameraInfoStatic::AddLookAt(const Hero* hero) {
  if (hero) Frame(*hero, SlotOf(*hero));
}

void CameraInfoStatic::RemoveLookAt(const Hero* hero) {
  if (hero) InitDefaultInfo(SlotOf(*hero), nullptr, BattleDefine::HeroBodyRadius);
}

void CameraInfoStatic::SetGroupFramingSize(float fValue) {
  if (m_Default && m_Default->m_VC) m_Default->m_VC->m_framingSize = fValue;
}

void CameraInfoStatic::ShowLevelDefault() {
  ShowSpecialVC(false, nullptr);
  InitAllLookAt();
}

// A request without a fighter or its model counts as hiding. On hiding, m_Special and the camera's
// targets keep their last values, since the method returns before them.
void CameraInfoStatic::ShowSpecialVC(bool bShow, const Hero* hero) {
  bShow = bShow && hero && hero->m_HeroModel;
  m_SpecialContainer->SetActive(bShow);
  if (!bShow) return;
  m_SpecialVC->m_lookAt = m_SpecialVC->m_follow = hero->m_HeroModel->rootCamera;
  m_Special = hero->GetEntity();
}

// The level is 1 plus one for each threshold that the power exceeds; a power equal to a threshold
// does not exceed it. Type 3 with a power above the first two thresholds only gives level 3 and so
// row 33.
void CameraInfoStatic::StartSkillCameraShake(uint32_t uiShakeType, uint32_t uiPower) {
  const uint32_t level = 1 + (uiPower > BattleDefine::m_uiCameraShakePower1) +
                         (uiPower > BattleDefine::m_uiCameraShakePower2) +
                         (uiPower > BattleDefine::m_uiCameraShakePower3);
  StartScrollCameraShake(uiShakeType * 10 + level);
}

// An id without a table row causes no shake.
void CameraInfoStatic::StartScrollCameraShake(uint32_t uiId) {
  auto row = CameraShakeStaticDataSingleton::Instance()->GetStaticData(uiId);
  if (!row) return;
  m_Shake->Start({.magnitude = row->m_fMagnitude,
                  .roughness = row->m_fRoughness,
                  .fade_in = row->m_fFadeIn,
                  .fade_out = row->m_fFadeOut,
                  .position = {row->m_fPositionX, row->m_fPositionY, row->m_fPositionZ},
                  .rotation = {row->m_fRotationX, row->m_fRotationY, row->m_fRotationZ}});
}

// Not clamped: power 5 gives -0.5 and power 20 gives -2.
void CameraInfoStatic::StartSkillRadialBlur(const UseSkillParam& param, uint32_t uiPower) {
  BlurTargets(param, float(uiPower) * kBlurPerPower);
}

// Keeps the distance between -1 and -0.3: power 1 gives -0.1 and is moved to -0.3, power 5 stays
// at -0.5, and power 20 gives -2 and is cut to -1.
void CameraInfoStatic::StartScrollRadialBlur(const UseSkillParam& param, uint32_t uiPower) {
  BlurTargets(param, std::clamp(float(uiPower) * kBlurPerPower, -1.0f, -0.3f));
}

// Off when there is no ConfigMgr. The setting is read only during this call, so a later change
// takes effect after the next one.
void CameraInfoStatic::ControlBeautify() {
  if (m_Beautify) m_Beautify->SetActive(!ConfigMgr::IsNull() && ConfigMgr::Instance()->GetUseBeautify());
}

// Starts a shake from the component's own fields, without a table row. The values are positional
// and must keep the order used in StartScrollCameraShake: magnitude, roughness, fade in, fade out,
// position, rotation.
void CameraShakeTest::Shake() {
  CameraInfoStatic::Instance()->m_Shake->Start({m_fMagn, m_fRough, m_fFadeIn, m_fFadeOut, m_Pos, m_Rot});
}

MEMBERS(BattleVCUnit, Component, m_Container, m_VC, m_VCTargetGroup, m_ListHeroTransform, m_ListTargetTransform, Switch,
        ShowHero, ShowTarget)
MEMBERS(CameraInfoStatic, Component, m_Default, m_SpecialContainer, m_Special, m_SpecialVC, m_Beautify, m_Shake,
        InitAllLookAt, InitFriendTeamLookAt, InitEnemyTeamLookAt, RemoveAllLookAt, InitDefaultInfo, SetGroupFramingSize,
        ShowLevelDefault, StartSkillCameraShake, StartScrollCameraShake, ControlBeautify, AddLookAt, RemoveLookAt,
        ShowSpecialVC, StartSkillRadialBlur, StartScrollRadialBlur)
MEMBERS(CameraShakeTest, Component, m_fMagn, m_fRough, m_fFadeIn, m_fFadeOut, m_Pos, m_Rot, Shake)
