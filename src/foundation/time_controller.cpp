/*
 * Multiplies the two factors into the World's clock at each Update, so a changed factor takes
 * effect with the next one.
 */
#include "foundation/time_controller.h"

#include "engine/world.h"

void TimeController::Awake() { SetInstance(this, false); }

void TimeController::Update() { World::Current().clock.time_scale = m_fTimeScaleMultiple * m_fTimeScale; }

void TimeController::SetMultiple(float multiple) { m_fTimeScaleMultiple = multiple; }

void TimeController::StartBulletTime(float scale, float duration) {
  m_fTimeScale = scale;
  // Without this, the Reset of an earlier slow motion would cut the new one short.
  CancelInvoke();
  Invoke(&TimeController::Reset, duration);
}

void TimeController::Reset() { m_fTimeScale = 1; }

MEMBERS(TimeController, Component, m_fTimeScaleMultiple, m_fTimeScale, SetMultiple, StartBulletTime, Reset)
