/*
 * Sizes particle effects and confines them to a scroll view. ScaleParticles notes the sizes in
 * Awake and scales from those notes in Start. EffectAdapter finds the scroll view around it in
 * Start, works out the visible rectangle and gives it to the materials of the effects together
 * with another shader. SetIsShow and AutoScreenFit work on the same effects, but run only when
 * called.
 */
#include "foundation/rendering/particle_fit.h"

#include "engine/canvas.h"
#include "engine/particles.h"
#include "engine/screen.h"

namespace {

// A screen that opens with a jump is still growing when its effects start.
const Object* GrowingScreenAround(const Object* object) {
  // The search begins with the object itself. Comparing the class name as text spares this file
  // the header of that class.
  for (; object; object = object->parent())
    for (const Component* component : object->components())
      if (const ClassInfo* info = ClassOf(*component); info && info->name() == std::string_view("PopUpEffect"))
        return object;
  return nullptr;
}

// Each canvas on the way up replaces the scale found before, so the outermost one decides. Without
// a canvas it is 1.
float OuterScale(const Object* object) {
  float scale = 1;
  for (; object; object = object->parent())
    if (object->Get<Canvas>()) scale = object->LocalScale().x;
  return scale;
}

}  // namespace

void ScaleParticles::Awake() {
  for (auto* effect : object()->AllBelow<ParticleSystem>()) {
    auto renderer = effect->Get<ParticleRenderer>();
    m_initialSizes.push_back({effect, effect->m_startSize, renderer ? renderer->m_lengthScale : 0,
                              renderer ? renderer->m_velocityScale : 0});
  }
}

void ScaleParticles::Start() {
  object()->SetLocalScale(Vector3(ScaleSize, ScaleSize, ScaleSize));
  float factor = Length(object()->LocalScale());
  for (const Sizes& sizes : m_initialSizes) {
    if (!sizes.effect) continue;
    // Starts from the noted size, not the present one, so that the factor is never applied on top
    // of itself.
    sizes.effect->m_startSize = sizes.start_size * factor;
    auto renderer = sizes.effect->Get<ParticleRenderer>();
    if (!renderer) continue;
    renderer->m_lengthScale = sizes.length_scale * factor;
    renderer->m_velocityScale = sizes.velocity_scale * factor;
  }
}

void EffectAdapter::Start() {
  sRect = object()->FindAbove<ScrollView>();
  if (!sRect) return;
  m_Rtf = sRect->Viewport();
  m_RtfPos = m_Rtf->Position().xy();
  if (const Object* growing = GrowingScreenAround(object())) {
    Vector2 center = growing->Position().xy(), scale = growing->LocalScale().xy();
    // Works back to where the view will be at full size. With the centre at 100 and a scale of
    // 0.5, a view now at 60 belongs at (60 - 100) / 0.5 + 100 = 20. A scale of 0 can't be divided
    // out, so the place stays.
    if (scale.x != 0) m_RtfPos.x = (m_RtfPos.x - center.x) / scale.x + center.x;
    if (scale.y != 0) m_RtfPos.y = (m_RtfPos.y - center.y) / scale.y + center.y;
  }
  Vector2 size = m_Rtf->Size() * OuterScale(object()), pivot = m_Rtf->rect().pivot;
  // The pivot says which part of the size lies before the position: a width of 200 with pivot 0.5
  // at 300 reaches from 200 to 400.
  Vector2 low = m_RtfPos - size * pivot, high = low + size;
  for (auto* effect : object()->AllBelow<ParticleSystem>()) {
    auto renderer = effect->Get<ParticleRenderer>();
    if (!renderer || !renderer->material()) continue;
    renderer->material()->m_shader = "Shader/EffectAdd_ScrollView.prefab";
    // The colour only serves as four numbers: the low corner, then the high one.
    renderer->material()->Set("_Area", Color{low.x, low.y, high.x, high.y});
  }
}

void EffectAdapter::SetIsShow(bool show) {
  m_IsShow = show;
  for (auto* effect : object()->AllBelow<ParticleSystem>())
    if (auto renderer = effect->Get<ParticleRenderer>()) renderer->SetEnabled(show);
}

void EffectAdapter::AutoScreenFit() {
  constexpr float usual = 16.0f / 9;
  float ratio = float(Screen::Width()) / float(Screen::Height());
  for (auto* effect : object()->AllBelow<ParticleSystem>()) {
    Object* shown = effect->object();
    // A 4:3 screen gives 1.333 / 1.778 = 0.75; wider screens change nothing here. The factor
    // multiplies the present scale, so a second call would shrink the effects again.
    if (ratio < usual) shown->SetLocalScale(shown->LocalScale() * (ratio / usual));
    if (shown->parent()) effect->m_startSize *= shown->parent()->LocalScale().x;
  }
}

MEMBERS(ScaleParticles, Component, ScaleSize)
MEMBERS(EffectAdapter, Component, sRect, m_Rtf, m_RtfPos, m_IsShow, SetIsShow, AutoScreenFit)
