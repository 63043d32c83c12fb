/*
 * Gathers the paths of the effects a battle will need, then turns each path into one pooled
 * instance under this object. The paths come from a fixed list, the events in the cached
 * animations, the fighters' enter effects and the scroll card. Since they are read from
 * BattlePreloadAnimator's cache and from the team, both must be filled before StartPreload. The
 * routine loads the two sides over several frames, while common effects wait for
 * StartLoadVFXCommon and scrolls load at once. GetPreloadVFX then serves copies from whichever
 * pool has the path.
 */
#include "battle/scene/preload/battle_preload_vfx.h"

#include "battle/logic/battle_logic_singleton.h"
#include "battle/scene/models/stand_ins.h"
#include "battle/scene/preload/battle_preload_animator.h"
#include "battle/scene/preload/battle_preload_model.h"
#include "battle/scene/preload/preload_pace.h"
#include "boot/audio/audio_manager.h"
#include "boot/loading/loading_mgr.h"
#include "engine/animator.h"
#include "engine/routine_value.h"
#include "engine/template.h"
#include "foundation/debug_output.h"
#include "foundation/folders.h"
#include "net/protocol/match.h"
#include "tables/heroes.h"
#include "tables/npcs.h"
#include "tables/scrolls.h"
#include "tables/visual_effects.h"

namespace {

using PoolType = BattlePreloadVFX::ePreloadVFXType;

constexpr float kSilentDecibels = -80;
// The order must match eColor, because ColorInPath and ColorSuffix convert between position and
// value: position 0 is value 1.
constexpr const char* kColorWords[] = {"Red", "Green", "Blue", "White", "Dark"};  // from eColor::Red on
constexpr const char* kCommonEffects[] = {
    "Hit_Critical",     "Defend_Hit",        "Card_None_Tier01",  "Card_Dark_Tier01",  "Card_Red_Tier01",
    "Card_Blue_Tier01", "Card_White_Tier01", "Card_Green_Tier01", "Card_None_Tier02",  "Card_Dark_Tier02",
    "Card_Red_Tier02",  "Card_Blue_Tier02",  "Card_White_Tier02", "Card_Green_Tier02", "Buff_Frozen_Loop",
    "Buff_Frozen_End",  "Buff_Divine_Start", "Buff_Divine_Loop",  "Buff_Divine_End",   "Buff_Immortal_Loop",
    "Buff_Charge_Loop", "Dead_Friend",       "Dead_Enemy"};

PoolType PoolOfSide(bool bFriend) { return bFriend ? PoolType::Friend : PoolType::Enemy; }
bool Mentions(const std::string& text, const char* word) { return text.find(word) != text.npos; }

// The order of the table decides, not that of the path: a path with both "Blue" and "Red" in it
// gives Red. The match is case-sensitive and also finds a word inside a longer one.
eColor ColorInPath(const std::string& path) {
  for (size_t i = 0; i < std::size(kColorWords); ++i)
    if (Mentions(path, kColorWords[i])) return eColor(i + 1);
  return eColor::None;
}

// A missing row, the text "0" and a blank text all mean that there is nothing to load. A path
// already listed isn't added again, so the lists keep the order of first mention.
void ListVisual(List<std::string>& paths, RowRef<VFXStaticData> row) {
  if (!row || row->m_strRes == "0" || row->m_strRes.find_first_not_of(" \t") == std::string::npos) return;
  std::string path = ProjectFolderDefine::m_VFXPrefabBattleFolder + row->m_strRes;
  if (std::ranges::count(paths, path) == 0) paths.push_back(std::move(path));
}

// Mutes the sound effects while new instances are active for a moment.
class EffectsMuted {
 public:
  // m_audio is set by its initializer before this body runs. Without an audio manager both ends do
  // nothing.
  EffectsMuted() {
    if (!m_audio) return;
    m_volume = m_audio->GetMixerVolume(EMixerGroup::SE);
    m_audio->SetMixerVolume(EMixerGroup::SE, kSilentDecibels);
  }
  // In the loading routine this object lives across the pauses, so the volume comes back only when
  // the routine leaves the inner block.
  ~EffectsMuted() {
    if (m_audio) m_audio->SetMixerVolume(EMixerGroup::SE, m_volume);
  }

 private:
  Live<AudioManager> m_audio = AudioManager::Instance();
  float m_volume = 0;
};

void ShowEffectProgress(float progress) {
  if (auto& loading = LoadingMgr::Instance()) loading->PreloadVFXSetProgress(progress);
}

}  // namespace

std::string ColorSuffix(eColor color) {
  // A colour of value 0 wraps round to the largest size_t, fails the bound check and gives an
  // empty suffix. Blue is 3, so its place is 2 and the result "_B".
  const size_t place = size_t(color) - 1;
  return place < std::size(kColorWords) ? std::string{'_', kColorWords[place][0]} : "";
}

std::string EnterEffectOf(const Protocol::GameHeroInfo& info) {
  // Generic because NPC and hero rows are different types that share only this field.
  auto effect = [](auto row) { return row ? row->m_strEnterVFX : ""; };
  return info.isNpc ? effect(NpcRow(info.heroId)) : effect(HeroRow(info.heroId));
}

void BattlePreloadVFX::Awake() { SetInstance(this, false); }
bool BattlePreloadVFX::IsPreloadFinish() const { return !m_bPreloadStart; }
// The enum value is the index, so a new pool type needs a larger m_pools; otherwise at() throws.
BattlePreloadVFX::Pool& BattlePreloadVFX::At(PoolType type) { return m_pools.at(size_t(type)); }

void BattlePreloadVFX::StartPreload(bool bCommon, bool bFriend, bool bEnemy) {
  // Completion is reported even when nothing is loaded, so that the battle doesn't wait for this
  // stage. A call during a running preload only logs an error, as the first run will report.
  if (SkipsPreload("BattlePreloadVFX StartPreload")) return BattleLogicSingleton::Instance()->CompletePreloadVFX();
  if (m_bPreloadStart) return DebugOutput::LogError("BattlePreloadVFX Already Start Preload ");
  m_bPreloadStart = true;
  if (bCommon) {
    Pool& common = At(PoolType::Common);
    common.paths.clear();
    PreloadCommonVFX();
    // Common instances whose path is listed again stay pooled, and Load won't make them twice.
    std::erase_if(common.instances, [&](auto& entry) { return std::ranges::count(common.paths, entry.first) == 0; });
  }
  // Only the enemy pool is emptied here. Friend instances from before stay, and Load passes over
  // their paths.
  if (bEnemy) ClearEnemy();
  for (bool side : {true, false}) {
    if (!(side ? bFriend : bEnemy)) continue;
    At(PoolOfSide(side)).paths.clear();
    PreloadSkillVFX(side);
    PreloadEnterVFX(side);
  }
  StartRoutine(StartLoadVFXAsync());
}

void BattlePreloadVFX::PreloadCommonVFX() {
  for (const char* name : kCommonEffects) AddPreloadPathVFX(PoolType::Common, name);
}

// Only controllers named after skills, hits or deaths are searched. The text of each of their clip
// events is tried as an effect name, and the controller's path supplies the colour.
void BattlePreloadVFX::PreloadSkillVFX(bool bFriend) {
  for (const auto& [path, controller] : BattlePreloadAnimator::Instance()->Cached(bFriend)) {
    const std::string& name = controller->name();
    if (!Mentions(name, "Skill_") && !Mentions(name, "Hit") && !Mentions(name, "Die")) continue;
    for (const AnimatorController::State& state : controller->states)
      for (const Clip::Event& event : state.clip->events) AddWithFollowUp(PoolOfSide(bFriend), event.text, path);
  }
}

// Follows the chain one step: a projectile brings the effect it leads to, a direct effect brings
// its hit. The row that holds these links is looked up by name alone, while the added effects are
// chosen by colour.
void BattlePreloadVFX::AddWithFollowUp(PoolType type, const std::string& name, const std::string& animatorPath) {
  AddPreloadAnimatorVFX(type, name, animatorPath);
  auto row = VFXStaticDataSingleton::Instance()->GetStaticData(name);
  if (row && row->m_Projectile) AddPreloadAnimatorVFX(type, row->m_Projectile->m_strDirect, animatorPath);
  if (row && row->m_Direct) AddPreloadAnimatorVFX(type, row->m_Direct->m_strHit, animatorPath);
}

void BattlePreloadVFX::PreloadEnterVFX(bool bFriend) {
  if (auto team = PreloadedTeam(bFriend))
    for (const auto& info : team->selfHeros)
      if (info) AddPreloadPathVFX(PoolOfSide(bFriend), EnterEffectOf(*info));
}

void BattlePreloadVFX::AddPreloadPathVFX(PoolType type, const std::string& strVFXName) {
  ListVisual(At(type).paths, VFXStaticDataSingleton::Instance()->GetStaticData(strVFXName));
}

void BattlePreloadVFX::AddPreloadAnimatorVFX(PoolType type, const std::string& strVFXName,
                                             const std::string& strAnimatorPath) {
  if (strVFXName.empty()) return;
  ListVisual(At(type).paths,
             VFXStaticDataSingleton::Instance()->GetStaticDataByColor(strVFXName, ColorInPath(strAnimatorPath)));
}

void BattlePreloadVFX::AddPreloadVFX(PoolType type, const std::string& strPath, Object* go) {
  // Being a child of this object is what lets the loading routine find the instance and switch it
  // off.
  go->SetParent(object());
  // emplace keeps an existing entry, so the caller must check first that the path isn't pooled, as
  // Load does.
  At(type).instances.emplace(strPath, go);
}

// Null when the path is pooled already or has no asset.
Object* BattlePreloadVFX::Load(PoolType type, const std::string& path) {
  Object* instance = At(type).instances.contains(path) ? nullptr : GetResouresLoadVFX(path);
  if (instance) AddPreloadVFX(type, path, instance);
  return instance;
}

Routine BattlePreloadVFX::StartLoadVFXAsync() {
  co_await EndOfFrame{};
  {
    const EffectsMuted muted;
    // Counts the paths that are pooled already too, since each passes through Step as well. With
    // both lists empty, Progress is never called and can't divide by zero.
    PreloadPace pace(At(PoolType::Friend).paths.size() + At(PoolType::Enemy).paths.size());
    for (int side = 1; side >= 0; --side)
      for (size_t i = 0; i < At(PoolOfSide(side)).paths.size(); ++i) {
        // The list is fetched anew by index each round, because the routine may pause in between
        // and an iterator might not survive a change to the list.
        Load(PoolOfSide(side), At(PoolOfSide(side)).paths[i]);
        if (!pace.Step()) continue;
        ShowEffectProgress(pace.Progress());
        co_await EndOfFrame{};
      }
    ShowEffectProgress(1);
    // One more frame passes with the last instances still active before they are switched off and
    // the sound returns.
    co_await EndOfFrame{};
    for (Object* instance : object()->children()) instance->SetActive(false);
  }
  // Cleared before the report, so that a new preload can start from within it.
  m_bPreloadStart = false;
  BattleLogicSingleton::Instance()->CompletePreloadVFX();
}

void BattlePreloadVFX::StartPreloadScroll(bool, uint32_t uiScrollId) {
  if (SkipsPreload("BattlePreloadVFX StartPreloadScroll"))
    return BattleLogicSingleton::Instance()->CompletePreloadVFXScroll();
  m_bPreloadStart = true;
  At(PoolType::Scroll).paths.clear();
  // An unknown card leaves the list empty, and completion is still reported.
  if (auto card = CardRow(uiScrollId)) AddPreloadPathVFX(PoolType::Scroll, card->m_strVFXName);
  StartLoadVFXScroll();
}

void BattlePreloadVFX::StartLoadVFXScroll() {
  for (const std::string& path : At(PoolType::Scroll).paths)
    if (Object* instance = Load(PoolType::Scroll, path)) instance->SetActive(false);
  m_bPreloadStart = false;
  BattleLogicSingleton::Instance()->CompletePreloadVFXScroll();
}

void BattlePreloadVFX::StartLoadVFXCommon() {
  if (SkipsPreload("BattlePreloadVFX StartLoadVFXCommon")) return;
  const EffectsMuted muted;
  // Takes the list away, so a second call loads nothing until the common paths are gathered again.
  for (const std::string& path : std::exchange(At(PoolType::Common).paths, {})) Load(PoolType::Common, path);
}

// Searches the pools in enum order, common first. An entry whose object is gone is passed over and
// the search goes on. The pooled instance stays where it is; the copy has no parent and takes over
// its name.
Object* BattlePreloadVFX::GetPreloadVFX(const std::string& strPath) const {
  for (const Pool& pool : m_pools)
    if (const Live<Object>* instance = Find(pool.instances, strPath); instance && *instance) {
      Object* copy = Copy(**instance, nullptr);
      copy->SetName((*instance)->name());
      copy->SetActive(true);
      return copy;
    }
  return nullptr;
}

Object* BattlePreloadVFX::GetResouresLoadVFX(const std::string& strPath) const {
  Ref<Template> effect = LoadTemplateOrStandIn(strPath);
  if (!effect) return nullptr;
  Object* instance = effect->Make();
  instance->SetName(effect->name());
  instance->SetActive(true);
  return instance;
}

// Drops the instances but leaves the list of paths as it is.
void BattlePreloadVFX::ClearPool(PoolType type) {
  for (const auto& [path, instance] : std::exchange(At(type).instances, {})) Destroy(instance.get());
}

void BattlePreloadVFX::ClearFriend() { ClearPool(PoolType::Friend); }
void BattlePreloadVFX::ClearEnemy() { ClearPool(PoolType::Enemy); }
void BattlePreloadVFX::ClearScroll() { ClearPool(PoolType::Scroll); }
void BattlePreloadVFX::ClearCommon() { ClearPool(PoolType::Common); }

void BattlePreloadVFX::Clear() {
  ClearFriend();
  ClearEnemy();
  ClearScroll();
}

MEMBERS(BattlePreloadVFX, Component, m_bPreloadStart, StartPreload, IsPreloadFinish, StartPreloadScroll, GetPreloadVFX,
        GetResouresLoadVFX, PreloadCommonVFX, PreloadSkillVFX, PreloadEnterVFX, AddPreloadPathVFX,
        AddPreloadAnimatorVFX, AddPreloadVFX, StartLoadVFXScroll, StartLoadVFXCommon, Clear, ClearFriend, ClearEnemy,
        ClearScroll, ClearCommon, StartLoadVFXAsync)
