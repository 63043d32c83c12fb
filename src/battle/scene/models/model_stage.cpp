/*
 * Gives each stage its own camera and floor, far below the world's origin, and stands a model
 * there for the camera to draw into the RawImage. ShowHero, ShowNpc and ShowPet turn table rows
 * into a request, and Show has HeroModelMgr make the model from it. Clear has the manager remove
 * the model again, while camera and floor stay until the component is destroyed.
 */
#include "battle/scene/models/model_stage.h"

#include "battle/scene/models/hero_model.h"
#include "battle/scene/models/hero_model_mgr.h"
#include "battle/scene/models/stand_ins.h"
#include "engine/animator.h"
#include "engine/camera.h"
#include "engine/graphic.h"
#include "tables/heroes.h"
#include "tables/npcs.h"

namespace {

constexpr float kStageDistance = 50;  // between two stages, and from the battlefield
constexpr int kStagePlaces = 64;
constexpr float kFloorShare = 0.1f;  // of the image, below the feet
constexpr int kTextureSize = 512;

}  // namespace

// Builds the set on first use and reads m_viewHeight and m_facesLeft only then, so later changes
// to them have no effect.
Object& ModelStage::Floor() {
  if (m_floor) return *m_floor;
  static int made = 0;
  m_set = Object::Make("ModelStage");
  // The first stage lies at y -50, the second at -100 and the 64th at -3200; after that the places
  // repeat.
  m_set->SetPosition({0, -kStageDistance * float(1 + made++ % kStagePlaces), 0});
  m_set->SetActive(IsActiveAndEnabled());
  m_floor = Object::Make("Floor", m_set.get());
  m_floor->SetLocalScale({m_facesLeft ? -1.0f : 1.0f, 1, 1});
  Camera* camera = Object::Make("Camera", m_set.get())->Add<Camera>();
  // For a view height of 2.9 the camera sits at y 1.16 and sees 1.45 up and down, from -0.29 to
  // 2.61.
  camera->object()->SetLocalPosition({0, m_viewHeight * (0.5f - kFloorShare), -10});
  camera->m_halfHeight = m_viewHeight / 2;
  camera->m_target = New<RenderTexture>(kTextureSize, kTextureSize);
  Get<RawImage>()->SetTexture(camera->m_target);
  return *m_floor;
}

void ModelStage::Show(const HeroModelCreateData& request) {
  Clear();
  m_model = HeroModelMgr::Instance()->CreateHeroModel(request);
  if (!m_model) return;
  Object& body = *m_model->object();
  body.SetParent(&Floor());
  body.SetLocalPosition({});
  body.SetLocalScale(Vector3(1, 1, 1) * request.fBodyScale);
  if (m_model->m_ahs) m_model->m_ahs->m_fValue = request.fHeadScale;
  body.SetActive(true);
  PlayIdle();
}

void ModelStage::ShowHero(uint32_t heroId, uint32_t skinIndex) {
  auto hero = HeroRow(heroId);
  auto request = HeroModelRequest(heroId, hero ? hero->m_uiJobIndex : 0, skinIndex);
  if (!request) return Clear();
  request->isLobby = true;
  Show(*request);
  if (m_model) HeroModelMgr::Instance()->DoLobbyBindEffect(skinIndex, heroId, m_model->object());
}

void ModelStage::ShowNpc(uint32_t npcId) {
  auto npc = NpcRow(npcId);
  auto request = NpcModelRequest(npcId, npc ? npc->m_uiJob : 0, 0);
  if (!request) return Clear();
  request->fBodyScale = 1;  // a giant wouldn't fit
  Show(*request);
}

void ModelStage::ShowPet(uint32_t petId) {
  auto request = PetModelRequest(petId);
  request ? Show(*request) : Clear();
}

void ModelStage::Clear() {
  CancelInvoke();
  if (auto& models = HeroModelMgr::Instance(); models && m_model) models->ForceRemoveHeroModel(m_model->guid);
  if (!IsDestroyed()) Floor();  // an image without a camera would show a placeholder
}

void ModelStage::Play(const std::string& controller) {
  if (!m_model) return;
  Animator* animator = m_model->object()->FirstBelow<Animator>();
  Ref<AnimatorController> loaded = LoadController(m_model->m_strAssetPath + "/Animator/" + controller);
  // Returning before CancelInvoke leaves the running animation and its pending return to idle
  // untouched.
  if (!animator || !loaded) return;
  // Otherwise the timer of an earlier clip would cut this one short.
  CancelInvoke();
  animator->SetController(loaded);
  if (const Clip& clip = *loaded->states.at(0).clip; !clip.loop) Invoke(&ModelStage::PlayIdle, clip.length);
}

void ModelStage::PlayIdle() { Play("Idle"); }
void ModelStage::OnEnable() { Floor().parent()->SetActive(true); }

void ModelStage::OnDisable() {
  if (m_set) m_set->SetActive(false);
}

void ModelStage::OnDestroy() {
  Clear();
  // The set was made without a parent, so it doesn't go with this component's object.
  Destroy(m_set.get());
}

MEMBERS(ModelStage, Component, m_viewHeight, m_facesLeft, ShowHero, ShowNpc, ShowPet, Clear, Play, PlayIdle)
