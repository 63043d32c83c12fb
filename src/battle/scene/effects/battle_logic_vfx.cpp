/*
 * Creates the objects that carry a battle's effects and works out where they should go. The Play
 * methods put a logic component on a new object and pass it all it needs through Init; targets of
 * direct effects and projectiles come from the running Presenter. Those two kinds are also kept in
 * m_reporters, so CancelReports can end them, while a show effect is handed to the caller. Hits
 * and endings come back through the OnBattleVFX methods and go on to the Presenter.
 */
#include "battle/scene/effects/battle_logic_vfx.h"

#include "battle/logic/battle_logic_static.h"
#include "battle/logic/presenters/presenter.h"
#include "battle/scene/effects/effect_logic.h"
#include "battle/scene/fighters/hero.h"
#include "battle/scene/models/battle_logic_pos.h"
#include "battle/scene/models/hero_model.h"
#include "battle/scene/preload/battle_preload_vfx.h"
#include "net/protocol/match.h"
#include "tables/heroes.h"

namespace {

// The key under which a visual in the fighter's own colour may be pooled: "Slash__R".
std::string ColoredKey(const std::string& path, const Hero& hero) {
  // A fighter without a table row gets the suffix of eColor::None.
  auto row = HeroRow(hero.m_HeroAttr->heroId);
  return path + "_" + ColorSuffix(row ? row->m_eColor : eColor::None);
}

}  // namespace

void BattleLogicVFX::Awake() { SetInstance(this, false); }

// The effect is not entered in m_reporters, so CancelReports leaves it running.
Object* BattleLogicVFX::Play_Show(const std::string& strVFXName, HeroModel* hmTarget, Object* goTarget,
                                  float fLifeTime) {
  Object* effect = Object::Make("ShowLogic_" + strVFXName);
  effect->Add<ShowLogic>()->Init(strVFXName, hmTarget, goTarget, fLifeTime);
  return effect;
}

// Entries whose object is gone are dropped first, which keeps the list from growing through a
// battle. The returned reference is to the component, not to the list's element, so later
// additions do not disturb it.
template <class Logic>
Logic& BattleLogicVFX::MakeReporter(const std::string& name) {
  std::erase_if(m_reporters, [](const Live<Object>& effect) { return !effect; });
  return *m_reporters.emplace_back(Object::Make(name))->Add<Logic>();
}

// The target is looked up now, from the action being shown at this moment, and stays fixed in the
// effect's Init arguments.
void BattleLogicVFX::Play_Direct(const std::string& strVFXName, bool bFriend, HeroModel* hmFrom) {
  Live<HeroModel> target;
  Vector3 point;
  GetDirectTarget(bFriend, target, point);
  MakeReporter<DirectLogic>("DirectLogic_" + strVFXName).Init(strVFXName, bFriend, hmFrom, target.get(), point);
}

void BattleLogicVFX::Play_Projectile(const std::string& strVFXName, HeroModel* hmFrom, Vector3 posFrom) {
  Live<HeroModel> target;
  Vector3 point;
  GetProjectileTarget(hmFrom, target, point);
  MakeReporter<ProjectileLogic>("ProjectileLogic" + strVFXName).Init(strVFXName, hmFrom, posFrom, target.get(), point);
}

void BattleLogicVFX::PlayBattleVFX_BattleStart(const Hero& hero) {
  Play_Show(EnterEffectOf(*hero.m_HeroAttr), hero.m_HeroModel.get());
}

void BattleLogicVFX::DestroyVFX(Object* go) {
  if (!go) return;
  // Detached first, so that the parent no longer counts it as a child even if the object outlasts
  // this call.
  go->SetParent(nullptr);
  Destroy(go);
}

void BattleLogicVFX::CancelReports() {
  // The exchange empties the member before the loop, so the list being walked cannot change if
  // destroying an effect leads back here.
  for (const Live<Object>& effect : std::exchange(m_reporters, {})) Destroy(effect.get());
}

// Of several targets only the first counts. Without targets the point is the centre of the side
// opposite to bFriend.
void BattleLogicVFX::GetDirectTarget(bool bFriend, Live<HeroModel>& hmTo, Vector3& posTo) const {
  const List<Ref<Hero>> targets = Presenter::Running().GetEffectTargets();
  hmTo = targets.empty() ? nullptr : targets[0]->m_HeroModel;
  posTo = targets.empty() ? BattleLogicPos::Instance()->GetHeroCenter(!bFriend) : Vector3();
}

// One target gives its model and a zero point. Several give no model but the mean of their hit
// points: x 2 and x 6 add 1 and 3, so the effect flies to x 4. With no target it aims at the other
// side's group.
void BattleLogicVFX::GetProjectileTarget(HeroModel* hmFrom, Live<HeroModel>& hmTo, Vector3& posTo) const {
  const List<Ref<Hero>> targets = Presenter::Running().GetEffectTargets();
  hmTo = targets.size() == 1 ? targets[0]->m_HeroModel : nullptr;
  posTo = {};
  if (targets.size() > 1) {
    for (const Ref<Hero>& target : targets)
      if (target->m_HeroModel) posTo += target->m_HeroModel->HitPoint()->Position() / float(targets.size());
  } else if (targets.empty() && hmFrom) {
    posTo = BattleLogicPos::Instance()->GetGroupPos(!hmFrom->m_bFriend);
    // Takes the height of the shooter's own launch point, so that the shot flies level.
    if (hmFrom->projectTile_Point) posTo.y = hmFrom->projectTile_Point->Position().y;
  }
}

// The keep time is ignored; the other values pass through unchanged.
void BattleLogicVFX::OnBattleVFXEffected(bool bFake, int32_t iHitAnimatorIndex, const std::string& strHitVFXName,
                                         float) {
  Presenter::Running().OnEffectHit(bFake, iHitAnimatorIndex, strHitVFXName);
}

void BattleLogicVFX::OnBattleVFXComplete() { Presenter::Running().OnEffectEnd(); }

// Tries the pool under the plain path, then under the key in the fighter's colour, and loads the
// resource only when both miss. Without a model the colour step is skipped.
Object* BattleLogicVFX::LoadVFXRes(const std::string& strVFXName, HeroModel* heroModel) {
  const BattlePreloadVFX& pools = *BattlePreloadVFX::Instance();
  Object* visual = pools.GetPreloadVFX(strVFXName);
  if (!visual && heroModel)
    if (Ref<Hero> hero = BattleLogicStatic::Instance()->GetHeroByIndex(heroModel->m_HeroIndex))
      visual = pools.GetPreloadVFX(ColoredKey(strVFXName, *hero));
  return visual ? visual : pools.GetResouresLoadVFX(strVFXName);
}

MEMBERS(BattleLogicVFX, Component, Play_Show, Play_Direct, Play_Projectile, DestroyVFX, CancelReports,
        OnBattleVFXEffected, OnBattleVFXComplete, LoadVFXRes, PlayBattleVFX_BattleStart, GetDirectTarget,
        GetProjectileTarget)
