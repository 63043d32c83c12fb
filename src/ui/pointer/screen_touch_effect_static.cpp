/*
 * When the input reports a press, places the effect there in the panel's coordinates and runs a
 * tween that lets it grow and fade. One effect object serves all presses, so a new press restarts
 * it.
 */
#include "ui/pointer/screen_touch_effect_static.h"

#include "engine/canvas.h"
#include "engine/input.h"

constexpr float kShownSeconds = 0.25f, kFirstScale = 0.4f;

void ScreenTouchEffectStatic::Awake() { SetInstance(this, false); }
void ScreenTouchEffectStatic::Start() { m_TouchEffectRT->SetActive(false); }

void ScreenTouchEffectStatic::Update() {
  if (!Input::IsPointerPressed()) return;
  std::optional<Vector2> point = ScreenToLocal(*m_TouchPanelRT, Input::PointerPosition(), m_UICamera);
  if (!point) return;
  Object* effect = m_TouchEffectRT;
  effect->SetLocalPosition(Vector3(*point, 0));
  effect->SetActive(true);

  auto spread = [effect](float share) {
    // Halfway through, the scale is 0.7 and the opacity 0.5.
    float scale = Lerp(kFirstScale, 1.0f, share);
    effect->SetLocalScale({scale, scale, 1});
    effect->GetOrAdd<CanvasGroup>()->m_alpha = 1 - share;
  };
  // Sets the first state at once instead of leaving the last one visible until the tween's first
  // step.
  spread(0);
  // The earlier tween drives the same object, and its end would hide the new mark.
  m_showing.Stop();
  m_showing = Tween::Number(effect, 0, 1, kShownSeconds, spread);
  m_showing.Unscaled().OnEnd([effect] { effect->SetActive(false); });
}

MEMBERS(ScreenTouchEffectStatic, Component, m_UICamera, m_TouchPanelRT, m_TouchEffectRT, Awake, Start, Update)
