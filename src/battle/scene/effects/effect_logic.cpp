/*
 * Runs visual effects from their table rows. Each kind of Init looks up the row, has Begin play
 * the sound and hang the visual under this object, then moves the object into place and sets a
 * timer that ends it. A projectile that arrives starts a direct effect through BattleLogicVFX, and
 * a direct effect reports its hits and its end back there. Placement works on the object and not
 * on the visual, so an effect without a visual still keeps its timing.
 */
#include "battle/scene/effects/effect_logic.h"

#include "battle/scene/effects/battle_logic_vfx.h"
#include "battle/scene/models/battle_logic_pos.h"
#include "battle/scene/models/hero_model.h"
#include "boot/audio/audio_manager.h"
#include "engine/world.h"
#include "foundation/debug_output.h"
#include "foundation/folders.h"

namespace {

constexpr float kHitKeepSeconds = 0.5f;

// The tables may write "0" for no asset, so it counts the same as an empty name.
bool NamesAsset(const std::string& name) { return !name.empty() && name != "0"; }
// A range test, so it depends on the four target placements staying next to each other in the
// enum.
bool IsAtTarget(ePosType type) {
  return type >= ePosType::TargetSingle && type <= ePosType::TargetSingleHitPointAttach;
}
bool IsAtCenter(ePosType type) { return type >= ePosType::FriendCenter && type <= ePosType::Center; }

}  // namespace

// Without a model the lookup runs with eColor::None.
RowRef<VFXStaticData> EffectLogic::FindRow(const std::string& name, const HeroModel* model) {
  return VFXStaticDataSingleton::Instance()->GetStaticDataByColor(name, model ? model->heroColor : eColor::None);
}

// A row may have a sound, a visual, both or neither. m_goVisual stays null without a visual, which
// is why later steps test it first.
void EffectLogic::Begin(const VFXStaticData& row, HeroModel* model) {
  if (auto& audio = AudioManager::Instance(); audio && NamesAsset(row.m_strSound)) audio->PlaySound(row.m_strSound);
  if (!NamesAsset(row.m_strRes)) return;
  m_goVisual =
      BattleLogicVFX::Instance()->LoadVFXRes(ProjectFolderDefine::m_VFXPrefabBattleFolder + row.m_strRes, model);
  if (!m_goVisual) return;
  // Clearing the local position and rotation after the parent is set puts the visual exactly on
  // this object, so that moving or turning the object carries it along.
  m_goVisual->SetParent(object());
  m_goVisual->SetLocalPosition({});
  m_goVisual->SetLocalRotation({});
}

// An attached effect is turned whenever there is a model, whatever `turned` says. From
// TargetSingleHitPoint upwards in the enum the anchor is the hit point, below it the model's own
// object.
bool EffectLogic::PlaceAt(HeroModel* model, ePosType type, bool turned) {
  const bool attached = type == ePosType::TargetSingleAttach || type == ePosType::TargetSingleHitPointAttach;
  if (attached ? model != nullptr : turned) Turn();
  if (!model) return false;
  Object* anchor = type >= ePosType::TargetSingleHitPoint ? model->HitPoint() : model->object();
  if (attached) {
    object()->SetParent(anchor);
    object()->SetLocalPosition({});
  } else {
    object()->SetPosition(anchor->Position());
  }
  return true;
}

// "Own" is the side given by bFriend, so FriendCenter for an enemy is the enemies' centre. Center
// is halfway: with centres at x -2 and 4 it lies at x 1. Effects of the enemy side are turned
// round.
void EffectLogic::PlaceAtCenter(ePosType type, bool bFriend) {
  const BattleLogicPos& field = *BattleLogicPos::Instance();
  const Vector3 own = field.GetHeroCenter(bFriend), other = field.GetHeroCenter(!bFriend);
  object()->SetPosition(type == ePosType::FriendCenter  ? own
                        : type == ePosType::EnemyCenter ? other
                                                        : (own + other) / 2);
  if (!bFriend) Turn();
}

void EffectLogic::Turn() { object()->SetLocalAngles({0, 180, 0}); }

void EffectLogic::HideVisual() {
  if (m_goVisual) m_goVisual->SetActive(false);
}

// Also the early exit of an Init that finds no row or a row of another kind.
void EffectLogic::AutoDestroy() {
  HideVisual();
  Destroy(object());
}

void ShowLogic::Init(const std::string& strVFXName, HeroModel* hmTarget, Object* goTarget, float fLifeTime) {
  m_hmTarget = hmTarget;
  m_goTarget = goTarget ? goTarget : hmTarget ? hmTarget->object() : nullptr;
  auto row = FindRow(strVFXName, hmTarget);
  if (!row && hmTarget) DebugOutput::Log("vfxData is null strVFXName :" + strVFXName);
  DebugOutput::Log("ShowLogic Init : " + strVFXName);
  // Without a fitting row the object stays empty but still gets its timer below.
  if (row && row->m_Show) {
    Begin(*row, hmTarget);
    Place(row->m_Show->m_ePosType);
  }
  m_fLifeTime = fLifeTime;
  // A lifetime of 0 or less sets no timer, so the effect stays until something else ends it.
  if (fLifeTime > 0) Invoke(&EffectLogic::AutoDestroy, fLifeTime);
}

// A centre needs the target only for its side, and without one the object stays where it is.
// UserSingle means the target model itself here: the effect goes to its hit point and isn't
// turned.
void ShowLogic::Place(ePosType type) {
  if (IsAtCenter(type)) {
    if (m_hmTarget) PlaceAtCenter(type, m_hmTarget->m_bFriend);
  } else if (!IsAtTarget(type) && type != ePosType::UserSingle) {
    DebugOutput::LogError("ShowLogic Unknown ePosType");
  } else if (!m_hmTarget) {
    HideVisual();
  } else if (type == ePosType::UserSingle) {
    PlaceAt(m_hmTarget.get(), ePosType::TargetSingleHitPoint, false);
  } else {
    PlaceAt(m_hmTarget.get(), type, !m_hmTarget->m_bFriend);
  }
}

void DirectLogic::Init(const std::string& strVFXName, bool bFriend, HeroModel* hmFrom, HeroModel* hmTo,
                       Vector3 posTarget) {
  m_hmFrom = hmFrom;
  m_hmTo = hmTo;
  m_posTarget = posTarget;
  // The fallback position, kept by placements that find nothing better in Place.
  object()->SetPosition(posTarget);
  DebugOutput::Log("DirectLogic Init : " + strVFXName);
  auto row = FindRow(strVFXName, hmFrom);
  if (!row || !row->m_Direct) return AutoDestroy();
  Begin(*row, hmTo);
  // Place and the timers below read this copy, so it has to be filled before them.
  m_Direct = *row->m_Direct;
  Place(bFriend);
  Invoke(&EffectLogic::AutoDestroy, m_fLifeTime);
  // With a delay of 0.2, an interval of 0.1 and three hits, OnEffect runs at 0.2, 0.3 and 0.4, and
  // OnFinish follows the keep time after 0.4. With no hits OnFinish still comes, counted from the
  // delay.
  float last_hit = m_Direct.m_fEffectDelay;
  for (uint32_t i = 0; i < m_Direct.m_uiEffectCount; ++i) {
    last_hit = m_Direct.m_fEffectDelay + float(i) * m_Direct.m_fEffectInterval;
    Invoke(&DirectLogic::OnEffect, last_hit);
  }
  Invoke(&DirectLogic::OnFinish, last_hit + m_Direct.m_fEffectKeepTime);
}

// Side centres are normally seen from the caster's side. Without a caster, FriendCenter hides the
// visual and EnemyCenter takes the centre of the target's own side.
void DirectLogic::Place(bool bFriend) {
  const ePosType type = m_Direct.m_ePosType;
  if (IsAtTarget(type)) {
    if (!PlaceAt(m_hmTo.get(), type, !bFriend)) HideVisual();
  } else if (type == ePosType::UserSingle) {
    if (!PlaceAt(m_hmFrom.get(), ePosType::TargetSingle, false)) HideVisual();
    // An enemy's effect on its user is mirrored along x instead of turned.
    if (!bFriend) object()->SetLocalScale({-1, 1, 1});
  } else if (type == ePosType::Center || (IsAtCenter(type) && m_hmFrom)) {
    PlaceAtCenter(type, bFriend);
  } else if (type == ePosType::FriendCenter) {
    HideVisual();
  } else if (type == ePosType::EnemyCenter && m_hmTo) {
    object()->SetPosition(BattleLogicPos::Instance()->GetHeroCenter(m_hmTo->m_bFriend));
  }
}

// Each call takes the next entry of both lists. Beyond their ends a hit is real and uses animation
// 1: with real hits {false, true} and three hits, the first is fake and the other two are real.
void DirectLogic::OnEffect() {
  const uint32_t hit = m_uiHitIndex++;
  const bool real = hit >= m_Direct.m_ListRealHit.size() || m_Direct.m_ListRealHit[hit];
  const int32_t animation = hit < m_Direct.m_ListHitAnimatorIndex.size() ? m_Direct.m_ListHitAnimatorIndex[hit] : 1;
  BattleLogicVFX::Instance()->OnBattleVFXEffected(!real, animation, m_Direct.m_strHit, kHitKeepSeconds);
}

void DirectLogic::OnFinish() { BattleLogicVFX::Instance()->OnBattleVFXComplete(); }

void ProjectileLogic::Init(const std::string& strVFXName, HeroModel* hmFrom, Vector3 posFrom, HeroModel* hmTo,
                           Vector3 posTo) {
  m_hmFrom = hmFrom;
  m_hmTo = hmTo;
  m_posTo = posTo;
  DebugOutput::Log("ProjectileLogic Init : " + strVFXName);
  auto row = FindRow(strVFXName, hmFrom);
  if (!row || !row->m_Projectile) return AutoDestroy();
  Begin(*row, hmFrom);
  if (m_goVisual) m_goVisual->SetLocalAngles({0, 270, 0});  // its x axis points along the flight
  m_Projectile = *row->m_Projectile;
  m_fSpeed = m_Projectile.m_fSpeed;
  // The model's projectile point takes precedence over the posFrom passed in. The row's birth
  // offset is added to either.
  if (hmFrom && hmFrom->projectTile_Point) posFrom = hmFrom->projectTile_Point->Position();
  object()->SetPosition(OnItsLevel(posFrom + m_Projectile.m_vecBorn));
  // A zero vector has no direction, so a projectile born on its target keeps its rotation.
  if (Vector3 way = Aim() - object()->Position(); way != Vector3()) object()->SetRotation(Quaternion::Towards(way));
  Invoke(&EffectLogic::AutoDestroy, m_fLifeTime);
}

// With m_bKeepFloor both the start and the aim get height 0, which keeps the flight level.
Vector3 ProjectileLogic::OnItsLevel(Vector3 point) const {
  return {point.x, m_Projectile.m_bKeepFloor ? 0 : point.y, point.z};
}

// Asked again in each update before arrival, so the projectile follows a target that moves.
Vector3 ProjectileLogic::Aim() const { return OnItsLevel(m_hmTo ? m_hmTo->HitPoint()->Position() : m_posTo); }

void ProjectileLogic::Update() {
  const float seconds = World::Current().clock.delta;
  m_fSpeed += seconds * m_Projectile.m_fAcceleration;
  const Vector3 here = object()->Position();
  if (m_bArrive) return object()->SetPosition(OnItsLevel(here + object()->Rotation() * Vector3(0, 0, m_fSpeed)));
  const Vector3 way = Aim() - here;
  // At speed 10 a frame of 0.05 seconds covers 0.5: from a distance of 2 the projectile moves 0.5
  // closer, from 0.4 it lands on the aim without passing it.
  if (seconds * m_fSpeed < Length(way)) {
    object()->SetRotation(Quaternion::Towards(way));
    object()->SetPosition(here + Normalized(way) * (seconds * m_fSpeed));
  } else {
    // Set before OnArrive, so the direct effect starts only once even if the projectile lives on.
    m_bArrive = true;
    object()->SetPosition(here + way);
    OnArrive();
  }
}

void ProjectileLogic::OnArrive() {
  if (m_Projectile.m_bDestroyWhenHit) AutoDestroy();
  // Without a caster the direct effect is played as one of the enemy side.
  BattleLogicVFX::Instance()->Play_Direct(m_Projectile.m_strDirect, m_hmFrom && m_hmFrom->m_bFriend, m_hmFrom.get());
}

MEMBERS(EffectLogic, Component, m_goVisual, m_fLifeTime, AutoDestroy)
MEMBERS(ShowLogic, EffectLogic, m_hmTarget, m_goTarget, Init)
MEMBERS(DirectLogic, EffectLogic, m_hmFrom, m_hmTo, m_posTarget, m_uiHitIndex, Init, OnEffect, OnFinish)
MEMBERS(ProjectileLogic, EffectLogic, m_hmFrom, m_hmTo, m_posTo, m_fSpeed, m_bArrive, Init, OnArrive)
