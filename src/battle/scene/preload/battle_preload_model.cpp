/*
 * Builds the models of the fighters and pets of one or both sides before a battle and holds them
 * by side until they are cleared. StartPreload fixes the expected count first, then makes each
 * side's models, moving the loading bar after each one, and finally tells BattleLogicSingleton
 * that the stage is complete. The getters read the same per-side table that CreateHero adds to
 * later. The sound stage in front of it does no work of its own.
 */
#include "battle/scene/preload/battle_preload_model.h"

#include "battle/logic/battle_define.h"
#include "battle/logic/battle_logic_singleton.h"
#include "battle/scene/models/hero_model.h"
#include "battle/scene/models/hero_model_mgr.h"
#include "boot/loading/loading_mgr.h"
#include "boot/resources/bundle_res_mgr.h"
#include "engine/template.h"
#include "foundation/debug_output.h"
#include "foundation/folders.h"
#include "net/protocol/battle.h"
#include "net/protocol/match.h"
#include "tables/visual_effects.h"

namespace {

// An empty request yields a null model without reaching the manager.
Live<HeroModel> MakeModel(const std::optional<HeroModelCreateData>& request) {
  return request ? HeroModelMgr::Instance()->CreateHeroModel(*request) : nullptr;
}

Live<HeroModel> MakeFighterModel(const Protocol::GameHeroInfo& info) {
  return MakeModel((info.isNpc ? NpcModelRequest : HeroModelRequest)(info.heroId, info.job, info.currentSkin));
}

// Null entries in selfHeros count too, because PreloadModels counts every slot whether or not a
// model came of it. Five slots and a pet give 6.
int32_t ModelCount(bool bFriend) {
  auto team = PreloadedTeam(bFriend);
  return team ? int32_t(team->selfHeros.size()) + (team->petInfo ? 1 : 0) : 0;
}

void ShowModelProgress(float progress) {
  if (auto& loading = LoadingMgr::Instance()) loading->PreloadModelSetProgress(progress);
}

}  // namespace

Ref<Protocol::GameTeamInfo> PreloadedTeam(bool bFriend) {
  auto info = BattleLogicSingleton::Instance()->GetBattleInfo();
  return !info ? nullptr : bFriend ? info->ownTeam : info->enemyTeam;
}

void BattlePreloadSound::Awake() { SetInstance(this, false); }
void BattlePreloadSound::StartPreload() { PreloadSkillStartAndHitSound(); }
void BattlePreloadSound::PreloadSkillStartAndHitSound() {}
void BattlePreloadSound::PreloadSound(Ref<Protocol::GameHeroInfo>, bool) {}
void BattlePreloadSound::PreloadVFXSound(const std::string&) {}

void BattlePreloadModel::Awake() { SetInstance(this, false); }
bool BattlePreloadModel::IsPreloadFinish() const { return !m_bPreloadStart; }
const BattlePreloadModel::SideModels& BattlePreloadModel::Side(bool bFriend) const { return m_sides[bFriend]; }

// The total must be set before the first model, as CountLoaded divides by it. If it is 0, no
// requested side has a slot or a pet, so CountLoaded never runs and nothing is divided by zero.
void BattlePreloadModel::StartPreload(bool bFriend, bool bEnemy) {
  if (m_bPreloadStart) return DebugOutput::LogError("BattlePreloadModel Already Start Preload ");
  m_bPreloadStart = true;
  m_iCurPreloadCount = 0;
  m_iTotalPreloadCount = (bFriend ? ModelCount(true) : 0) + (bEnemy ? ModelCount(false) : 0);
  RunGuarded("StartPreload", [&] {
    if (bFriend) PreloadModels(true);
    if (bEnemy) PreloadModels(false);
  });
  // Cleared before the battle logic is told, so that IsPreloadFinish is already true there and a
  // new StartPreload isn't refused.
  m_bPreloadStart = false;
  ShowModelProgress(1);
  BattleLogicSingleton::Instance()->CompletePreloadModel();
}

void BattlePreloadModel::PreloadModels(bool bFriend) {
  // Comes before the team check, so a side without a team still loses its old models. Fighters
  // left in place would also make the duplicate check below skip the new ones.
  ClearModels(bFriend);
  auto team = PreloadedTeam(bFriend);
  if (!team) return;
  SideModels& side = m_sides[bFriend];
  for (const auto& info : team->selfHeros) {
    // The first fighter with a given heroIndex wins. One whose model can't be made leaves no
    // entry, so GetModel later reports it as missing.
    if (info && !side.fighters.contains(info->heroIndex))
      if (Live<HeroModel> model = MakeFighterModel(*info)) {
        side.fighters[info->heroIndex] = model;
        DoBodyBindEffect(info->job, *model);
      }
    // Outside the condition, so that skipped and failed slots still move the bar and the count
    // ends at the total.
    CountLoaded();
  }
  if (!team->petInfo) return;
  side.pet = MakeModel(PetModelRequest(team->petInfo->fariyId));
  CountLoaded();
}

void BattlePreloadModel::CountLoaded() { ShowModelProgress(float(++m_iCurPreloadCount) / float(m_iTotalPreloadCount)); }

void BattlePreloadModel::CreateHero(Ref<Protocol::GameHeroInfo> info, bool isEnemy) {
  // The table is indexed by bFriend, hence the negation: an enemy goes to m_sides[0].
  auto& fighters = m_sides[!isEnemy].fighters;
  if (!info || fighters.contains(info->heroIndex)) return;
  if (Live<HeroModel> model = MakeFighterModel(*info)) fighters[info->heroIndex] = model;
}

// Each slot of the row pairs a bone name with an effect. A slot whose bone or template isn't found
// is skipped and the rest still load. The effects are appended to the model's own list, so a
// second call for one model would add a second set.
void BattlePreloadModel::DoBodyBindEffect(uint32_t uiJobId, HeroModel& hm) {
  auto row = VFXStaticDataSingleton::Instance()->GetStaticDataBodyBind(uiJobId, hm.m_skinType);
  if (!row) return;
  for (size_t slot = 0; slot < BattleDefine::cMaxBodyBindEffectCount; ++slot) {
    Object* bone = HeroModelMgr::GetChildByName(hm.object(), row->m_ListBoneName[slot]);
    if (!bone) continue;
    auto effect = LoadTemplate(ProjectFolderDefine::m_VFXPrefabBindFolder + row->m_ListRes[slot] + kTemplateExtension);
    if (effect) hm.m_ListBindVFX.emplace_back(effect->Make(bone))->SetLocalPosition({});
  }
}

Live<HeroModel> BattlePreloadModel::GetModel(bool bFriend, uint32_t index) const {
  const Live<HeroModel>* model = Find(m_sides[bFriend].fighters, index);
  // An entry with an empty handle is treated like a missing one.
  if (model && *model) return *model;
  DebugOutput::LogError("BattleLogicSingleton getHeroModel Error!!!");
  return nullptr;
}

Live<HeroModel> BattlePreloadModel::GetPetModel(bool bFriend) const {
  if (!m_sides[bFriend].pet)
    DebugOutput::LogError(Format("BattleLogicSingleton Get{0}PetModel Error!!!", bFriend ? "Friend" : "Enemy"));
  return m_sides[bFriend].pet;
}

Live<HeroModel> BattlePreloadModel::GetFriendModel(uint32_t index) const { return GetModel(true, index); }
Live<HeroModel> BattlePreloadModel::GetEnemyModel(uint32_t index) const { return GetModel(false, index); }
Live<HeroModel> BattlePreloadModel::GetFriendPetModel() const { return GetPetModel(true); }
Live<HeroModel> BattlePreloadModel::GetEnemyPetModel() const { return GetPetModel(false); }

void BattlePreloadModel::ClearModels(bool bFriend) {
  // The side is emptied before the removals start, so a lookup made meanwhile can't find a model
  // that is about to go. The local copy keeps the guids at hand for the loop.
  const SideModels side = std::exchange(m_sides[bFriend], {});
  for (const auto& [index, model] : side.fighters)
    if (model) HeroModelMgr::Instance()->ForceRemoveHeroModel(model->guid);
  if (side.pet) HeroModelMgr::Instance()->ForceRemoveHeroModel(side.pet->guid);
}

void BattlePreloadModel::ClearFriendModels() { ClearModels(true); }
void BattlePreloadModel::ClearEnemyModels() { ClearModels(false); }

void BattlePreloadModel::Clear() {
  ClearFriendModels();
  ClearEnemyModels();
}

MEMBERS(BattlePreloadSound, Component, StartPreload, PreloadSkillStartAndHitSound, PreloadSound, PreloadVFXSound)
MEMBERS(BattlePreloadModel, Component, m_bPreloadStart, m_iCurPreloadCount, m_iTotalPreloadCount, StartPreload,
        IsPreloadFinish, CreateHero, GetFriendModel, GetEnemyModel, GetFriendPetModel, GetEnemyPetModel, Clear,
        ClearFriendModels, ClearEnemyModels, DoBodyBindEffect)
