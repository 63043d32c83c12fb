/*
 * Turns objects from Update by the game clock. AutoRotate, AutoRotateFixDegree and Auto3DSwing add
 * a turn to the rotation the object already has, through TurnBy, whereas AutoSwing writes its
 * angle outright and so replaces the object's other two angles with zero. Both swings set their
 * first angle in OnEnable; Update then moves it and reverses the direction at the limits.
 */
#include "ui/motion/turns.h"

#include "engine/world.h"

namespace {

const Clock& Time() { return World::Current().clock; }

void TurnBy(Object& object, Vector3 degrees) {
  Quaternion turn = object.LocalRotation() * Quaternion::FromAngles(degrees);
  // Normalizes the rotation: rounding errors add up from frame to frame and would distort the object within an hour.
  float length = std::sqrt(turn.x * turn.x + turn.y * turn.y + turn.z * turn.z + turn.w * turn.w);
  object.SetLocalRotation({turn.x / length, turn.y / length, turn.z / length, turn.w / length});
}

}  // namespace

void AutoRotate::Update() { TurnBy(*object(), roateDegreesPerSecond * Time().delta); }

void AutoRotateFixDegree::OnEnable() { m_fStartTime = Time().time; }
void AutoRotateFixDegree::Update() {
  if (Time().time - m_fStartTime <= m_fDuration) return;
  TurnBy(*object(), m_vDegree);
  // Counts from now, so a late frame lengthens the wait and isn't made up for by a second jerk.
  m_fStartTime = Time().time;
}

float Auto3DSwing::GetNextTargetAngle(bool rising) const {
  return rising ? std::min(m_fBeginAngle, m_fEndAngle) : std::max(m_fBeginAngle, m_fEndAngle);
}

void Auto3DSwing::OnEnable() {
  m_bStart = true;
  // TurnTo turns by the difference from this value, so zero makes the begin angle count from the
  // present rotation.
  m_fCurAngle = 0;
  m_fTargetAngle = m_fEndAngle;
  TurnTo(m_fBeginAngle);
}

void Auto3DSwing::Update() {
  if (!m_bStart) return;
  bool rising = m_fTargetAngle > m_fCurAngle;
  float angle = m_fCurAngle + Time().delta * (rising ? m_fSpeed : -m_fSpeed);
  // Rising from 29.8 by 0.6 gives 30.4, past a target of 30: the target becomes -30 and the clamp
  // below holds the angle at 30.
  if (rising ? angle >= m_fTargetAngle : angle <= m_fTargetAngle) m_fTargetAngle = GetNextTargetAngle(rising);
  TurnTo(std::clamp(angle, std::min(m_fBeginAngle, m_fEndAngle), std::max(m_fBeginAngle, m_fEndAngle)));
}

void Auto3DSwing::TurnTo(float angle) {
  Vector3 axis(m_axis == Axis::X, m_axis == Axis::Y, m_axis == Axis::Z);
  TurnBy(*object(), axis * (angle - std::exchange(m_fCurAngle, angle)));
}

void AutoSwing::OnEnable() {
  if (m_fInitAngle == 0) return;
  m_bStart = true;
  m_bAdd = m_fInitAngle < 0;
  m_fCurAngle = m_fInitAngle;
  object()->SetLocalAngles({0, 0, m_fCurAngle});
}

void AutoSwing::Update() {
  if (!m_bStart) return;
  float reach = std::abs(m_fInitAngle);
  m_fCurAngle = std::clamp(m_fCurAngle + Time().delta * (m_bAdd ? m_fSpeed : -m_fSpeed), -reach, reach);
  // An exact comparison is enough, because the clamp returns the limit itself once the angle
  // passes it.
  if (m_fCurAngle == (m_bAdd ? reach : -reach)) m_bAdd = !m_bAdd;
  object()->SetLocalAngles({0, 0, m_fCurAngle});
}

MEMBERS(AutoRotate, Component, roateDegreesPerSecond, Update)
MEMBERS(AutoRotateFixDegree, Component, m_fDuration, m_vDegree, m_fStartTime, OnEnable, Update)
MEMBERS(Auto3DSwing, Component, m_axis, m_fBeginAngle, m_fEndAngle, m_fSpeed, m_bStart, m_fCurAngle, m_fTargetAngle,
        GetNextTargetAngle, OnEnable, Update)
MEMBERS(AutoSwing, Component, m_fInitAngle, m_fSpeed, m_bStart, m_fCurAngle, m_bAdd, OnEnable, Update)
