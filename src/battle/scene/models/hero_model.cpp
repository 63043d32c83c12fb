/*
 * Changes the look of a fighter's model by writing shader values to the materials of all renderers
 * in rendererList. Scan lines, freezing, tint and selection are single writes, while fading is a
 * small state machine: SetTransparent sets its direction and duration, and Update lowers the timer
 * and derives the alpha from it. Blending has to be on for as long as the alpha may lie below 1,
 * so it is switched on before a fade and off only once the model is fully visible.
 */
#include "battle/scene/models/hero_model.h"

#include "engine/renderer.h"
#include "engine/world.h"

namespace {

constexpr int kBlendZero = 0, kBlendOne = 1, kBlendSourceAlpha = 5, kBlendOneMinusSourceAlpha = 10;

}  // namespace

void AdjustHeadScale::LateUpdate() { object()->SetLocalScale({m_fValue, m_fValue, m_fValue}); }

template <class Change>
void HeroModel::ChangeMaterials(Change change) {
  for (const Live<Renderer>& renderer : rendererList)
    if (renderer && renderer->material()) change(*renderer->material());
}

bool HeroModel::IsHero() const { return m_HeroIndex != kPetIndex; }
bool HeroModel::IsPet() const { return m_HeroIndex == kPetIndex; }
Object* HeroModel::HitPoint() const { return hitPoint ? hitPoint.get() : object(); }
// Applies the stored flag, so a value that came with the model takes effect without a call.
void HeroModel::Start() { ShowScanline(needScanLine); }

void HeroModel::CopyMat() {
  ChangeMaterials([](Material&) {});  // asking for a renderer's material makes it its own
}

void HeroModel::ShowScanline(bool flag) {
  needScanLine = flag;
  ChangeMaterials([&](Material& material) { material.SetKeyword("ScanLineEffect", flag); });
}

void HeroModel::Freeze(bool flag) {
  ChangeMaterials([&](Material& material) { material.Set("_VertexColor", flag ? freezeColor : defaultColor); });
}

void HeroModel::SetTint(Color main, Color mask) {
  ChangeMaterials([&](Material& material) {
    material.Set("_Color", main);
    material.Set("_MaskColor", mask);
  });
}

void HeroModel::OnSelected(bool bSelected) {
  // A repeated call writes nothing, so renderers that join the list later keep their power until
  // the selection really changes.
  if (std::exchange(m_bSelected, bSelected) == bSelected) return;
  const float power = bSelected ? c_fSelectedPower : c_fUnSelectedPower;
  ChangeMaterials([&](Material& material) { material.Set("_TotalPower", power); });
}

void HeroModel::SetTransparent(bool flag, float fadeTime) {
  if (std::exchange(needTransparent, flag) == flag) return;
  for (const Live<Object>& effect : m_ListBindVFX)
    if (effect) effect->SetActive(!flag);
  // A duration of zero or less means an immediate change: the timer is set to -1 and Update has
  // nothing to do.
  transparentFadeTime = transparentFadeTimer = fadeTime > 0 ? fadeTime : -1;
  transparentUpdate = fadeTime > 0;
  // Fading in needs blending as well, since the model starts from alpha 0. Only an immediate
  // return to visible switches it off here.
  SetBlending(flag || transparentUpdate);
  if (!transparentUpdate) SetAlpha(flag ? 0 : 1, !flag);
}

void HeroModel::Update() {
  if (!transparentUpdate) return;
  transparentFadeTimer -= World::Current().clock.delta;
  transparentUpdate = transparentFadeTimer >= 0;
  // With a fade of 0.5 seconds and 0.3 left this is 0.6, giving alpha 0.6 on the way out and 0.4
  // on the way in. Once the timer is below zero it counts as 0, so the alpha ends at exactly 0 or
  // 1.
  const float left = transparentUpdate ? transparentFadeTimer / transparentFadeTime : 0;
  // The renderers stay enabled during a fade in either direction and are disabled only when a
  // fade-out has ended.
  SetAlpha(needTransparent ? left : 1 - left, transparentUpdate || !needTransparent);
  if (!transparentUpdate && !needTransparent) SetBlending(false);
}

void HeroModel::SetBlending(bool blending) {
  ChangeMaterials([&](Material& material) {
    material.Set("_SrcBlend", blending ? kBlendSourceAlpha : kBlendOne);
    material.Set("_DstBlend", blending ? kBlendOneMinusSourceAlpha : kBlendZero);
    material.Set("_ZWrite", !blending);
    material.SetTag("RenderType", blending ? "Transparent" : "");
  });
}

void HeroModel::SetAlpha(float alpha, bool drawn) {
  ChangeMaterials([&](Material& material) { material.Set("_Alpha", alpha); });
  for (const Live<Renderer>& renderer : rendererList)
    if (renderer) renderer->SetEnabled(drawn);
  if (SortingGroup* group = Get<SortingGroup>()) group->m_alpha = alpha;  // its shadow, and the effects that hang on it
}

MEMBERS(AdjustHeadScale, Component, m_fValue)
MEMBERS(HeroModel, Component, guid, m_strAssetPath, m_skinType, bindObject, jobSource, bodyMeshObject, bodyVFXPoint,
        projectTile_Point, hitPoint, lookAt, rootMovePoint, rootCamera, hand_LPoint, hand_RPoint, leg_LPoint,
        leg_RPoint, head_Point, m_ahs, heroColor, m_fBodyRadius, rendererList, needScanLine, needTransparent,
        m_bSelected, m_HeroIndex, m_bFriend, m_ListBindVFX, m_fBodyScale, m_fHeadScale, freezeColor, defaultColor,
        ShowScanline, Freeze, OnSelected, SetTransparent, SetTint, CopyMat, IsHero, IsPet)
