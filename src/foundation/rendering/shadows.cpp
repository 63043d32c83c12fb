/*
 * Tells the shaders, frame by frame, where light, ground and cameras are. PlaneShadow adds a
 * shadow material to each skinned mesh below it and keeps that up to date. ShadowMgr prepares the
 * light's camera, and ShadowReceiver passes that camera's matrix and depth picture to the material
 * of its own renderer. ProjectionUV does alike with a projecting camera and also steps through the
 * pictures of a texture.
 */
#include "foundation/rendering/shadows.h"

#include "engine/world.h"

namespace {

Color FourNumbers(Vector3 place) { return {place.x, place.y, place.z, 0}; }

}  // namespace

void PlaneShadow::Init(Object* light) {
  targetObject = object();
  currentLightObject = light;
  // A later call may change the light, but must not add the materials again, or each mesh would
  // carry another shadow.
  if (std::exchange(isInited, true)) return;
  for (auto* renderer : object()->AllBelow<SkinnedMeshRenderer>()) {
    // Each mesh gets its own copy, since the ground position differs from model to model. Update
    // finds it as the last in the list, so nothing may be added behind it.
    renderer->m_materials.push_back(New<Material>(*planeShadowMatSource));
    buildShadowRendererList.emplace_back(renderer);
  }
}

void PlaneShadow::Update() {
  if (!isInited || !currentLightObject) return;
  // The light shines along its own z axis; unrotated, that is (0, 0, 1).
  Vector3 direction = currentLightObject->Rotation() * Vector3(0, 0, 1);
  for (const Live<SkinnedMeshRenderer>& renderer : buildShadowRendererList) {
    if (!renderer) continue;
    Material& shadow = *renderer->m_materials.back();
    shadow.Set("_LightDir", FourNumbers(direction));
    shadow.Set("_GroundPosition", FourNumbers(targetObject->Position()));
  }
}

void ShadowMgr::Awake() {
  if (lightCamera) {
    lightCamera->m_background = Color();
    lightCamera->m_replacementShader = depthMapShader;
    lightCamera->m_replacementTag = "RenderType";
  }
  SetInstance(this, false);
}
void ShadowMgr::Update() { Material::Global().Set("_cPower", cPower); }

void ShadowReceiver::Start() {
  currentRender = Get<SkinnedMeshRenderer>();
  if (!currentRender) currentRender = Get<MeshRenderer>();
  // The camera is fetched only here, so ShadowMgr has to be awake before a receiver starts.
  if (!ShadowMgr::IsNull()) _lightCamera = ShadowMgr::Instance()->lightCamera;
}

void ShadowReceiver::LateUpdate() {
  if (!currentRender || !_lightCamera || !currentRender->material()) return;
  Material& material = *currentRender->material();
  // Read from right to left: from the world into the view of the light, then into its picture.
  material.Set("_ViewProjectionMat", _lightCamera->Projection() * _lightCamera->View());
  const Ref<RenderTexture>& depths = _lightCamera->m_target;
  if (!depths) return;
  material.Set("_DepthMap", Ref<Texture>(depths));
  // The size of one pixel as a part of the whole: 1/1024 for a width of 1024.
  material.Set("_DepthMapSizeX", 1 / float(depths->width));
  material.Set("_DepthMapSizeY", 1 / float(depths->height));
}

void ProjectionUV::Start() {
  frameTimer = frameInterval;
  obj_renderer->material()->Set("_Frame_TexCount", float(frameCount));
}

void ProjectionUV::Update() {
  Material& material = *obj_renderer->material();
  // With the object's own matrix at the right end, the shader can start from the untransformed
  // points of the model.
  material.Set("_ProjectionMatrix",
               obj_camera->Projection() * obj_camera->View() * obj_renderer->object()->LocalToWorld());
  frameTimer -= World::Current().clock.delta;
  if (frameTimer >= 0) return;
  // The timer starts over with the full interval; what the frame took beyond it is dropped.
  frameTimer = frameInterval;
  // With 4 pictures the index runs 0, 1, 2, 3 and back to 0. With none it stays 0.
  currentFrame = currentFrame + 1 < frameCount ? currentFrame + 1 : 0;
  material.Set("_Frame_TexIndex", float(currentFrame));
}

MEMBERS(PlaneShadow, Component, planeShadowMatSource, buildShadowRendererList, isInited, targetObject,
        currentLightObject, Init)
MEMBERS(ShadowMgr, Component, shadowRenderTexture, lightCamera, depthMapShader, cPower)
MEMBERS(ShadowReceiver, Component, currentRender, _lightCamera)
MEMBERS(ProjectionUV, Component, obj_renderer, obj_camera, frameCount, frameInterval, frameTimer, currentFrame)
