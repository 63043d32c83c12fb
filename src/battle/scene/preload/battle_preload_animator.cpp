/*
 * Lists the controller paths of the models that BattlePreloadModel holds, loads over several
 * frames those that aren't cached yet, and then reports to BattleLogicSingleton. A run goes from
 * StartPreload through CollectPaths and StartLoadAC to EndRun, with m_bPreloadStart set all the
 * while. Each side has its own path list, which lasts for one run, and its own cache, which
 * outlives it. Fighters get their controllers from GetRunAC, as copies.
 */
#include "battle/scene/preload/battle_preload_animator.h"

#include "battle/logic/battle_logic_singleton.h"
#include "battle/scene/fighters/state_mgr.h"
#include "battle/scene/models/hero_model.h"
#include "battle/scene/models/stand_ins.h"
#include "battle/scene/preload/battle_preload_model.h"
#include "battle/scene/preload/preload_pace.h"
#include "boot/loading/loading_mgr.h"
#include "boot/resources/bundle_res_mgr.h"
#include "engine/animator.h"
#include "engine/routine_value.h"
#include "foundation/debug_output.h"
#include "net/protocol/match.h"
#include "tables/skills.h"

namespace {

constexpr const char* kStateControllers[] = {"BattleStart", "Charge", "Defend", "Die",   "Enter",     "Hit_01",
                                             "Hit_02",      "Hit_03", "Idle",   "Leave", "Step_Back", "UseScroll"};

// Pads the index to two digits: 3 gives "/Animator/Skill_03".
std::string SkillController(int32_t index) { return Format("/Animator/Skill_{0:D2}", index); }

void ShowAnimatorProgress(float progress) {
  if (auto& loading = LoadingMgr::Instance()) loading->PreloadAnimatorSetProgress(progress);
}

}  // namespace

void BattlePreloadAnimator::Awake() { SetInstance(this, false); }
bool BattlePreloadAnimator::IsPreloadFinish() const { return !m_bPreloadStart; }

const BattlePreloadAnimator::Controllers& BattlePreloadAnimator::Cached(bool bFriend) const {
  return m_sides[bFriend].cache;
}

void BattlePreloadAnimator::StartPreload(bool bFriend, bool bEnemy) {
  // A skipped preload must still report completion, since the battle logic is told of it nowhere
  // else.
  if (SkipsPreload("BattlePreloadAnimator StartPreload"))
    return BattleLogicSingleton::Instance()->CompletePreloadAnimator();
  if (m_bPreloadStart) return DebugOutput::LogError("BattlePreloadAnimator Already Start Preload ");
  m_bPreloadStart = true;
  if (bFriend) CollectPaths(true);
  if (bEnemy) CollectPaths(false);
  StartRoutine(StartLoadAC());
}

// The models must have been made before this, as the paths come from their asset folders. A pet
// gets skill controllers only.
void BattlePreloadAnimator::CollectPaths(bool bFriend) {
  const auto& models = BattlePreloadModel::Instance()->Side(bFriend);
  for (const auto& [index, model] : models.fighters)
    if (model) AddPath(bFriend, model->m_strAssetPath, true);
  if (models.pet) AddPetPath(bFriend, models.pet->m_strAssetPath);
  Side& side = m_sides[bFriend];
  // Drops what this run doesn't need. What remains is not loaded again, because CheckLoadAC finds
  // it in the cache.
  std::erase_if(side.cache, [&](const auto& entry) { return std::ranges::count(side.paths, entry.first) == 0; });
}

// Without bAll only the state controllers are listed, and AddSkillPath can add the skills one by
// one.
void BattlePreloadAnimator::AddPath(bool bFriend, const std::string& strAssetPath, bool bAll) {
  for (const char* name : kStateControllers) AddFixedPath(bFriend, strAssetPath, std::string("/Animator/") + name);
  if (bAll) AddPetPath(bFriend, strAssetPath);
}

void BattlePreloadAnimator::AddPetPath(bool bFriend, const std::string& strAssetPath) {
  for (int32_t i = 1; i <= StateMgr::kSkillCount; ++i) AddFixedPath(bFriend, strAssetPath, SkillController(i));
}

void BattlePreloadAnimator::AddFixedPath(bool bFriend, const std::string& strAssetPath, const std::string& strACName) {
  m_sides[bFriend].paths.push_back(strAssetPath + strACName);
}

void BattlePreloadAnimator::AddSkillPath(bool bFriend, const std::string& strAssetPath, uint32_t uiSkillId) {
  if (auto skill = SkillRow(uiSkillId))
    for (int32_t index : skill->m_ListAnimatorIndex) AddFixedPath(bFriend, strAssetPath, SkillController(index));
}

// Loads the friends' side first, since index 1 is bFriend. Two fighters with the same model list
// the same paths twice; the second time LoadAC finds them cached, but they still count as
// progress.
Routine BattlePreloadAnimator::StartLoadAC() {
  // Waiting first means that completion is never reported from inside StartPreload, even when
  // there is nothing to load.
  co_await EndOfFrame{};
  PreloadPace pace(m_sides[0].paths.size() + m_sides[1].paths.size());
  for (int side = 1; side >= 0; --side)
    for (size_t i = 0; i < m_sides[side].paths.size(); ++i) {
      LoadAC(side, m_sides[side].paths[i]);
      if (!pace.Step()) continue;
      ShowAnimatorProgress(pace.Progress());
      co_await EndOfFrame{};
    }
  ShowAnimatorProgress(1);
  EndRun();
}

// Does the work of StartLoadAC with bundle requests, one after the other, and shows no progress.
Routine BattlePreloadAnimator::StartLoadACAsync() {
  co_await EndOfFrame{};
  for (int side = 1; side >= 0; --side)
    for (size_t i = 0; i < m_sides[side].paths.size(); ++i) {
      Routine load = LoadACAsync(side, m_sides[side].paths[i]);
      co_await std::move(load);
    }
  co_await EndOfFrame{};
  EndRun();
}

// Takes the path by value, because the coroutine still uses it after waiting, when a reference
// into the list might no longer hold.
Routine BattlePreloadAnimator::LoadACAsync(bool bFriend, std::string strPath) {
  if (!CheckLoadAC(bFriend, strPath)) co_return;
  Ref<AssetRequest> request = BundleResMgr::Instance()->LoadSeqarateBundleDataAsync(strPath + kControllerExtension);
  while (!request->IsDone()) co_await EndOfFrame{};
  Ref<AnimatorController> loaded(dynamic_cast<AnimatorController*>(request->asset().get()));
  AddAC(bFriend, strPath, loaded ? loaded : LoadController(strPath));
}

void BattlePreloadAnimator::EndRun() {
  // CollectPaths appends to these lists and prunes the cache by them, so leftovers would keep old
  // controllers alive.
  for (Side& side : m_sides) side.paths.clear();
  // Reset before the report, so that whoever is told already sees the preload as finished and can
  // start another.
  m_bPreloadStart = false;
  BattleLogicSingleton::Instance()->CompletePreloadAnimator();
}

bool BattlePreloadAnimator::CheckLoadAC(bool bFriend, const std::string& strPath) const {
  return !Cached(bFriend).contains(strPath);
}

void BattlePreloadAnimator::LoadAC(bool bFriend, const std::string& strPath) {
  if (CheckLoadAC(bFriend, strPath)) AddAC(bFriend, strPath, LoadController(strPath));
}

void BattlePreloadAnimator::AddAC(bool bFriend, const std::string& strPath, Ref<AnimatorController> controller) {
  // Null isn't cached, so a later request tries again; an entry that exists already is kept.
  if (controller) m_sides[bFriend].cache.emplace(strPath, std::move(controller));
}

// The copy keeps one fighter's changes out of the cache and away from other fighters. A controller
// loaded here on a miss is not added to the cache.
Ref<AnimatorController> BattlePreloadAnimator::GetRunAC(bool bFriend, const std::string& strPath) {
  const Ref<AnimatorController>* cached = Find(Cached(bFriend), strPath);
  Ref<AnimatorController> controller = cached ? *cached : LoadController(strPath);
  return controller ? New<AnimatorController>(*controller) : nullptr;
}

void BattlePreloadAnimator::Clear() {}

void BattlePreloadAnimator::ClearFriend() {
  // The cache has to let go of its references first, or the controllers would still count as used.
  m_sides[true].cache.clear();
  Content().UnloadUnused();
}

void BattlePreloadAnimator::ClearEnemy() {
  m_sides[false].cache.clear();
  Content().UnloadUnused();
}

MEMBERS(BattlePreloadAnimator, Component, m_bPreloadStart, StartPreload, IsPreloadFinish, GetRunAC, AddPath, AddPetPath,
        AddFixedPath, AddSkillPath, LoadAC, CheckLoadAC, AddAC, Clear, ClearFriend, ClearEnemy, StartLoadAC,
        StartLoadACAsync, LoadACAsync)
