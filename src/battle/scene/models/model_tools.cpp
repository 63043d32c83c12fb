/*
 * Works on models that already exist: Combine hands their parts over to one renderer, Lottery
 * lights a show stage and tells how long its animation runs, and the two Update methods set scales
 * and places anew each frame. The components share no state and find what they need below their
 * own object or in their public fields. Lottery needs its camera and renderer list filled before
 * Init.
 */
#include "battle/scene/models/model_tools.h"

#include "battle/scene/models/hero_model.h"
#include "engine/animator.h"
#include "engine/camera.h"
#include "engine/renderer.h"
#include "foundation/rendering/screen_effects.h"

namespace {

constexpr double kDefaultShowSeconds = 2;
constexpr std::pair<const char*, float> kStageLighting[] = {
    {"_TotalPower", 0.84f},    {"_SpecPower", 1.5f},         {"_DiffuseBodyScale", 0.08f},
    {"_DiffuseBodyOffset", 1}, {"_DiffuseHeadScale", 0.19f}, {"_DiffuseHeadOffset", 0.95f}};

// The first letter is left out so that both "Head" and "head" match; any other name containing
// these letters, such as "Thread", matches too.
bool StaysApart(const std::string& name) {
  return std::ranges::any_of(std::array{"ead", "ress", "air"},
                             [&](auto* word) { return name.find(word) != name.npos; });
}

}  // namespace

SkinnedMeshRenderer* CombineSkinnedMeshes::Combine() {
  // Collected before the merged renderer exists, so that it can't become one of its own parts.
  const std::vector<SkinnedMeshRenderer*> parts = object()->AllBelow<SkinnedMeshRenderer>(false);
  SkinnedMeshRenderer* merged = object()->Add<SkinnedMeshRenderer>();
  for (SkinnedMeshRenderer* part : parts) {
    // Parts that are already switched off stay as they are and don't join the merged renderer.
    if (StaysApart(part->name()) || !part->IsEnabled()) continue;
    if (merged->m_materials.empty() && !part->m_materials.empty() && part->m_materials[0])
      merged->SetMaterial(part->m_materials[0]);
    part->m_materials = {nullptr};
    part->m_mergedInto = merged;
    part->SetEnabled(false);
  }
  return merged;
}

void Lottery::Init() {
  bloomCustom = lotteryCamera->object()->Add<BloomCustom>();
  if (auto& shaders = ShaderMgr::Instance()) bloomCustom->bloomMaterial = shaders->GetBloomMaterial();
  for (const Live<Renderer>& renderer : rendererList) {
    if (!renderer || renderer->m_materials.empty() || !renderer->m_materials[0]) continue;
    // The values go into a copy, since other renderers may share the original material and would
    // change with it.
    auto material = New<Material>(*renderer->m_materials[0]);
    for (const auto& [name, value] : kStageLighting) material->Set(name, value);
    renderer->SetMaterial(material);
  }
}

// Takes the length of the first state's clip, or 2 seconds when the JobSource child, its animator,
// the controller or a state is missing.
double Lottery::GetDurationTime() const {
  const Object* source = object()->FindChild("JobSource");
  if (!source) return kDefaultShowSeconds;
  const Animator* animator = source->FirstBelow<Animator>();
  if (!animator || !animator->controller() || animator->controller()->states.empty()) return kDefaultShowSeconds;
  return animator->controller()->states[0].clip->length;
}

void AdjustScale::Update() {
  object()->SetLocalPosition({});
  object()->SetLocalScale({m_fBody, m_fBody, m_fBody});
  // Looked up again each frame, so a model that is swapped in later gets its head scale too.
  if (Object* head = object()->FindBelow("Bip001 Head"))
    if (AdjustHeadScale* adjuster = head->Get<AdjustHeadScale>()) adjuster->m_fValue = m_fHead;
}

void AdjustScaleLogic::Update() {
  if (!m_Container) return;
  const float count = float(std::ranges::count_if(m_Container->children(), &Object::IsActiveSelf));
  float number = 0;
  for (Object* child : m_Container->children()) {
    if (!child->IsActiveSelf()) continue;
    const Vector3 place = child->Position();
    // Three active children with a width of 2 get the world x -1, 1 and 3; y and z stay.
    child->SetPosition({(++number - count / 2) * m_fUnitWidth, place.y, place.z});
  }
}

MEMBERS(CombineSkinnedMeshes, Component, Combine)
MEMBERS(Lottery, Component, lotteryCamera, bloomCustom, rendererList, Init, GetDurationTime)
MEMBERS(AdjustScale, Component, m_fBody, m_fHead)
MEMBERS(AdjustScaleLogic, Component, m_Container, m_fUnitWidth)
