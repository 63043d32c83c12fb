/*
 * Turns table rows into requests for models, and requests into model objects that it registers and
 * parks. The request functions collect job, skin and scales; GetFilePath makes a template path
 * from them, and Instantiate copies that template and fits out the copy. CreateHeroModel does this
 * at once, while CreateHeroModelAsync queues the request for Update, which makes one model per
 * call and hands it to the callback. Both ways lead through CreateHeroModelInternal, which gives
 * the model a guid and leaves it inactive below the manager. That guid is the key for finding,
 * hiding and removing it.
 */
#include "battle/scene/models/hero_model_mgr.h"

#include "battle/logic/battle_define.h"
#include "battle/scene/models/hero_model.h"
#include "battle/scene/models/model_tools.h"
#include "battle/scene/models/stand_ins.h"
#include "battle/screen/bars/hero_common_info.h"
#include "boot/resources/bundle_res_mgr.h"
#include "engine/particles.h"
#include "engine/random.h"
#include "engine/template.h"
#include "foundation/debug_output.h"
#include "foundation/folders.h"
#include "foundation/scene_tools.h"
#include "tables/hero_skins.h"
#include "tables/heroes.h"
#include "tables/jobs.h"
#include "tables/npcs.h"
#include "tables/pets.h"
#include "tables/visual_effects.h"

namespace {

// A new copy waits here until it is parked, so it isn't seen at the scene's centre while it is
// being fitted out.
const Vector3 kOutOfSight{10000, 0, 0};
constexpr uint32_t kScaleSteps = 1000;

HeroModelCreateData RequestOfJob(const JobStaticData& job) {
  HeroModelCreateData request;
  request.jobId = job.m_uiID;
  request.jobName = job.m_strName;
  request.jobColor = job.GetColorName();
  return request;
}

HeroModelCreateData HumanRequest(const JobStaticData& job, uint32_t pieceId, uint32_t skinIndex) {
  HeroModelCreateData request = RequestOfJob(job);
  request.jobSex = job.GetSex();
  request.jobRace = job.GetRace();
  auto skin = HeroSkinStaticDataSingleton::Instance()->GetSkinInfo(pieceId, skinIndex);
  if (skin) request.jobSkin = skin->m_strSkinName;
  // Skin index 0 supplies a name but no scales: those come from the job, as they do when there is
  // no skin row at all.
  const bool has_own_scales = skin && skin->m_uiSkinIndex != 0;
  request.fBodyScale = has_own_scales ? skin->m_fBodyScale : job.m_fBodyScale;
  request.fHeadScale = has_own_scales ? skin->m_fHeadScale : job.m_fHeadScale;
  return request;
}

eColor ColorNamed(const std::string& name) {
  static const std::map<std::string, eColor> colors = {{"Red", eColor::Red},
                                                       {"Green", eColor::Green},
                                                       {"Blue", eColor::Blue},
                                                       {"White", eColor::White},
                                                       {"Dark", eColor::Dark}};
  const eColor* color = Find(colors, name);
  return color ? *color : eColor::None;
}

// Adds renderers that are enabled, not yet listed, and whose name doesn't contain the given text.
// The check for duplicates matters after a combine, when the list already holds the combined
// renderer.
template <class Kind>
void CollectRenderers(HeroModel& model, const char* but) {
  for (Kind* renderer : model.object()->AllBelow<Kind>())
    if (renderer->name().find(but) == std::string::npos && renderer->IsEnabled() &&
        std::ranges::count(model.rendererList, Live<Renderer>(renderer)) == 0)
      model.rendererList.push_back(renderer);
}

void AddDarkAura(HeroModel& model) {
  // Looked up before the aura is hung below the model, so the search can't find a renderer that
  // belongs to the aura.
  SkinnedMeshRenderer* body = model.object()->FirstBelow<SkinnedMeshRenderer>();
  Ref<Template> aura = LoadTemplate(ProjectFolderDefine::m_VFXPrefabBindFolder + "Darken" + kTemplateExtension);
  if (!body || !aura) return;
  if (Object* smoke = HeroModelMgr::GetChildByName(aura->Make(model.object()), "Aura_Black"))
    if (ParticleSystem* particles = smoke->Get<ParticleSystem>()) particles->m_shape = body->object();
}

}  // namespace

std::optional<HeroModelCreateData> HeroModelRequest(uint32_t heroId, uint32_t jobId, uint32_t skinIndex) {
  auto job = JobRow(jobId);
  // The hero's row is only tested for existence; the values in the request come from the job and
  // the skin.
  if (!job || !HeroRow(heroId)) return {};
  return HumanRequest(*job, heroId, skinIndex);
}

std::optional<HeroModelCreateData> NpcModelRequest(uint32_t npcId, uint32_t jobId, uint32_t skinIndex) {
  auto npc = NpcRow(npcId);
  auto job = JobRow(jobId);
  if (!npc || !job) return {};
  // A human looks up his skin by the piece id of the NPC's row, not by the NPC's own id. Other
  // jobs have no skin, and their head scale keeps the request's default.
  HeroModelCreateData request = job->IsHuman() ? HumanRequest(*job, npc->m_uiPieceId, skinIndex) : RequestOfJob(*job);
  if (!job->IsHuman()) {
    request.isMonster = true;
    request.jobSex = job->GetSex();
    // For monsters this field carries the job's monster value, which becomes the last folder
    // before Prefabs in the path.
    request.jobRace = job->m_sMonsterValue;
    request.fBodyScale = job->m_fBodyScale;
  }
  request.isDark = npc->m_bDark;
  // Multiplies the job's or skin's scale by a random factor within the NPC's limits, so two
  // requests for one NPC can differ in size. With limits 0.9 and 1.1, a roll of 500 out of 1000
  // gives 1.0. The added 1 lets the upper limit be reached.
  request.fBodyScale *=
      Lerp(npc->m_fMinBodyScale, npc->m_fMaxBodyScale, float(RandomBelow(kScaleSteps + 1)) / kScaleSteps);
  return request;
}

std::optional<HeroModelCreateData> PetModelRequest(uint32_t petId) {
  auto pet = PetRow(petId);
  auto job = pet ? JobRow(pet->m_uiJob) : nullptr;
  // One test covers both failures, since a missing pet row also leaves the job null.
  if (!job) return {};
  HeroModelCreateData request = RequestOfJob(*job);
  request.isMonster = true;
  request.jobRace = "Var001";
  return request;
}

void HeroModelMgr::Awake() { SetInstance(this, false); }

// Sex and skin play no part in a monster's path: a red one with race Var001 lies in Monsters/Jobs,
// then its job's name, then Red/Var001/Prefabs. Other models use all five values.
std::string HeroModelMgr::GetJobNewPath(const HeroModelCreateData& hcd) {
  if (hcd.isMonster) return Format("Monsters/Jobs/{0}/{1}/{2}/Prefabs/", hcd.jobName, hcd.jobColor, hcd.jobRace);
  return Format("Heros/Jobs/{0}/{1}/{2}/{3}/{4}/Prefabs/", hcd.jobRace, hcd.jobSex, hcd.jobName, hcd.jobColor,
                hcd.jobSkin);
}

std::string HeroModelMgr::GetFilePath(const HeroModelCreateData& hcd) {
  return GetJobNewPath(hcd) + (hcd.isLobby ? "JobLobby" : "JobNew");
}

Object* HeroModelMgr::GetChildByName(Object* root, const std::string& name) {
  if (!root || name.empty()) return nullptr;
  return root->FindBelow(name);
}

Live<HeroModel> HeroModelMgr::CreateHeroModel(const HeroModelCreateData& hcd) {
  DebugOutput::Log(
      Format("CreateHeroModel  {0} {1} {2} {3} {4}", hcd.jobColor, hcd.jobName, hcd.jobRace, hcd.jobSex, hcd.jobSkin));
  return Instantiate(hcd);
}

Live<HeroModel> HeroModelMgr::Instantiate(const HeroModelCreateData& hcd) {
  Ref<Template> asset = LoadTemplateOrStandIn(GetFilePath(hcd));
  // Tested on the template, so a failure leaves no half-made copy in the scene. Callers get null.
  if (!asset || !asset->original().Get<HeroModel>()) return nullptr;
  Object* copy = asset->Make();
  copy->SetPosition(kOutOfSight);
  copy->SetRotation({});
  HeroModel* model = copy->Get<HeroModel>();
  CreateHeroModelInternal(*model, hcd);
  return model;
}

void HeroModelMgr::CreateHeroModelInternal(HeroModel& model, const HeroModelCreateData& hcd) {
  if (model.m_strAssetPath.empty()) DressStandIn(model, GetFilePath(hcd));
  model.m_skinType = hcd.isMonster ? hcd.jobRace : hcd.jobSkin;
  model.m_fBodyScale = hcd.fBodyScale;
  model.m_fHeadScale = hcd.fHeadScale;
  model.heroColor = ColorNamed(hcd.jobColor);
  if (HeroCommonInfo* info = model.Get<HeroCommonInfo>()) {
    // The job's row sets the height of the mount point and the body radius. Without a row the
    // height falls back to the general one and the radius keeps its value, as it does for a model
    // without HeroCommonInfo.
    auto job = JobRow(hcd.jobId);
    Vector3 mount = info->m_MountPoint->LocalPosition();
    mount.y = job ? job->m_fHudHeight : BattleDefine::HeroHudHeight;
    info->m_MountPoint->SetLocalPosition(mount);
    if (job) model.m_fBodyRadius = job->m_fBodyRadius;
  }
  // Replaces the list, so it has to run before the search below, which only adds to it.
  if (hcd.combineModel) model.rendererList = {model.object()->Add<CombineSkinnedMeshes>()->Combine()};
  if (hcd.searchMat) {
    CollectRenderers<SkinnedMeshRenderer>(model, "Pudding_Face");
    CollectRenderers<MeshRenderer>(model, "Shadow");
  }
  // Comes after the search for renderers, so the aura's own don't enter the list and aren't tinted
  // or faded with the body.
  if (hcd.isDark) AddDarkAura(model);
  model.guid = GUIDMgr::Instance()->GenerateGUID();
  _heroModelDict[model.guid] = &model;
  model.object()->SetParent(object());
  // The model is handed over inactive, so whoever asked for it has to show it.
  model.object()->SetActive(false);
  if (hcd.isLobby) model.ShowScanline(true);
}

void HeroModelMgr::CreateHeroModelAsync(const HeroModelCreateData& hcd, OnCreateHeroModelAsyncFinished finishedEvent) {
  heroModelTaskList.push_back({hcd, std::move(finishedEvent)});
}

// The flag covers the time when a task has left the queue but is still running, so a callback that
// asks gets true even if its task was the last.
bool HeroModelMgr::IsOnModelAsyncLoading() const { return onModelTaskCoroutine || !heroModelTaskList.empty(); }

void HeroModelMgr::Update() {
  if (heroModelTaskList.empty()) return;
  const HeroModelTask task = std::move(heroModelTaskList.front());
  // Removed before it runs, so a callback can queue further models without disturbing the current
  // task; they wait for later updates.
  heroModelTaskList.pop_front();
  onModelTaskCoroutine = true;
  RunGuarded("CreateModelAsyncInternal", [&] {
    DebugOutput::Log("CreateModelAsyncInternal : " + GetFilePath(task.hcd));
    Live<HeroModel> model = Instantiate(task.hcd);
    // The callback also runs when no model could be made, and then receives null.
    if (task.finishedEvent) task.finishedEvent(task.hcd, model.get());
  });
  onModelTaskCoroutine = false;
}

Live<HeroModel> HeroModelMgr::GetHeroModel(uint32_t guid) const {
  const Live<HeroModel>* model = Find(_heroModelDict, guid);
  return model ? *model : nullptr;
}

void HeroModelMgr::Park(HeroModel& model) {
  model.object()->SetParent(object());
  model.object()->SetLocalPosition({});
  model.object()->SetRotation({});
}

// The entry stays in the dictionary, so the same guid still finds the model afterwards.
bool HeroModelMgr::HideHeroModel(uint32_t guid) {
  Live<HeroModel> model = GetHeroModel(guid);
  if (!model) return false;
  model->object()->SetActive(false);
  Park(*model);
  return true;
}

// Switches off jobSource and leaves the root object's own active state alone, unlike
// HideHeroModel. Models without a jobSource are passed over and not parked.
void HeroModelMgr::HideAllHeroModel() {
  for (const auto& [guid, model] : _heroModelDict)
    if (model && model->jobSource) {
      Park(*model);
      model->jobSource->SetActive(false);
    }
}

// Erases the entry even when its model is already gone. The guid is taken by value, which matters
// to RemoveAllHeroModelOnScene: it passes the key of the very entry that is erased here.
void HeroModelMgr::ForceRemoveHeroModel(uint32_t guid) {
  if (Live<HeroModel> model = GetHeroModel(guid)) Destroy(model->object());
  _heroModelDict.erase(guid);
}

void HeroModelMgr::RemoveAllHeroModelOnScene() {
  while (!_heroModelDict.empty()) ForceRemoveHeroModel(_heroModelDict.begin()->first);
}

// The effect is optional: a missing row, an empty resource name or a template that can't be loaded
// leaves the model as it is.
void HeroModelMgr::DoLobbyBindEffect(uint32_t uiSkinIndex, uint32_t uiHeroId, Object* heromodel) {
  auto row = VFXLobbyShowStaticDataSingleton::Instance()->GetStaticDataBySkinIndex(uiSkinIndex, uiHeroId);
  if (!row || row->m_strRes.empty()) return;
  if (auto effect = LoadTemplate("VFX/Prefabs/LotteryShow/" + row->m_strRes + kTemplateExtension))
    effect->Make(heromodel);
}

MEMBERS(HeroModelMgr, Component, onModelTaskCoroutine, IsOnModelAsyncLoading, GetHeroModel, HideHeroModel,
        HideAllHeroModel, ForceRemoveHeroModel, RemoveAllHeroModelOnScene, DoLobbyBindEffect, GetChildByName,
        CreateHeroModel, CreateHeroModelAsync, GetFilePath, GetJobNewPath)
