/*
 * Writes single numbers into materials, in each frame or when asked. BlurOverTime moves its value
 * and leaves it to the subclasses to find the material, on a sprite or on a graphic. All writes go
 * through Set, which passes over a null material, so an object without a renderer or graphic is
 * simply left alone.
 */
#include "foundation/rendering/material_effects.h"

#include "engine/renderer.h"
#include "engine/world.h"

namespace {

float FrameTime() { return World::Current().clock.delta; }

Ref<Material> SpriteMaterial(const Component& effect) {
  auto renderer = effect.Get<SpriteRenderer>();
  return renderer ? renderer->material() : nullptr;
}

Ref<Material> GraphicMaterial(const Component& effect) {
  auto graphic = effect.Get<Graphic>();
  return graphic ? graphic->material() : nullptr;
}

void Set(const Ref<Material>& material, std::string_view name, float value) {
  if (material) material->Set(name, value);
}

}  // namespace

void BlurOverTime::Start() {
  m_fBlur = m_StartBlur;
  // The sign lets one formula step and stop both ways, whether the blur grows or fades.
  m_fDirection = m_StartBlur <= m_EndBlur ? 1 : -1;
  Show();
}
void BlurOverTime::Update() {
  m_fBlur += m_Speed * FrameTime() * m_fDirection;
  // Stops at the end after a step too far. Fading to 0, a value of -0.02 gives -0.02 * -1 = 0.02,
  // which is above 0, so it becomes 0.
  if ((m_fBlur - m_EndBlur) * m_fDirection > 0) m_fBlur = m_EndBlur;
  Show();
}
void BlurOverTime::Show() { Set(material(), "_Distance", m_fBlur); }
Ref<Material> SpriteBlur::material() const { return SpriteMaterial(*this); }
Ref<Material> ImageBlur::material() const { return GraphicMaterial(*this); }

void MoHu::Update() {
  // Climbs by 0.1 a second, so it starts over after about one second.
  f += FrameTime() * 0.1f;
  if (f > 0.1f) f = 0;
  Set(GraphicMaterial(*this), "_Distance", f);
}

void SpritePercent::Start() { Set(SpriteMaterial(*this), "_Percent", 0); }
void SpritePercent::Update() {
  m_fTime += FrameTime();
  // Without a positive total time the curve is asked for its end at once.
  float percent = m_AC.At(m_TotalTime > 0 ? m_fTime / m_TotalTime : 1);
  Set(SpriteMaterial(*this), "_Percent", percent);
  // The value of the curve decides about the restart, not the time, so a curve that is to loop has
  // to reach 1.
  if (m_Loop && percent >= 1) m_fTime = 0;
}

void ImagePercent::Awake() {
  if (!m_Image) m_Image = Get<Image>();
  if (!m_Image) return;
  const Ref<Material>& shared = m_Image->material();
  // The image gets a copy of its own, as filling it would otherwise show on everything that shares
  // the material.
  m_Image->SetMaterial(shared ? New<Material>(*shared) : New<Material>());
  SetValue(1);
}
void ImagePercent::SetValue(float value) {
  if (m_Image && value >= 0 && value <= 1) Set(m_Image->material(), "_Percent", value);
}

void SoftClip::UpdateSoftClipX(float x) { Set(softClipMaterial, "_ClipSoftX", x); }

MEMBERS(BlurOverTime, Component, m_StartBlur, m_EndBlur, m_Speed, m_fBlur, m_fDirection)
MEMBERS(SpriteBlur, BlurOverTime)
MEMBERS(ImageBlur, BlurOverTime)
MEMBERS(MoHu, Component, f)
MEMBERS(SpritePercent, Component, m_TotalTime, m_AC, m_Loop, m_fTime)
MEMBERS(ImagePercent, Component, m_Image, SetValue)
MEMBERS(SoftClip, Component, centerPosition, rectHalfSize, softClipMaterial, rcTransform, UpdateSoftClipX)
