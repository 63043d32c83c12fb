/*
 * Turns a curve's value into a change of position, rotation, scale, tint or dissolve. Awake keeps
 * the starting value, and OnEnable restarts the timing and puts that value back, so that each run
 * begins from the same state. The three pose effects go through EffectTweenBase::Show, which hands
 * Tween the new and the previous offset. The two material effects override Show and write the
 * whole value.
 */
#include "foundation/effects/effect_tweens.h"

#include "engine/renderer.h"

namespace {

Ref<Material> MaterialOf(const Component& effect) {
  auto renderer = effect.Get<Renderer>();
  return renderer ? renderer->material() : nullptr;
}

}  // namespace

// OnEnable puts the pose back to its start as well, so no offset has been applied yet. One left
// over from the last run would be taken off in the first step.
void EffectTweenBase::StartTween() {
  EffectTimed::StartTween();
  runnedOffset = {};
}

void EffectTweenBase::Show(float t) {
  Vector3 now = offset * animCurve.At(t);
  // std::exchange stores the new offset and returns the one before. With an offset of 10 and a
  // curve at 0.3 and then 0.5, the second call passes 5 and 3, and the object moves by 2.
  Tween(now, std::exchange(runnedOffset, now));
}

void EffectTweenPosition::Awake() { startPos = object()->LocalPosition(); }
void EffectTweenPosition::OnEnable() {
  StartTween();
  object()->SetLocalPosition(startPos);
}
void EffectTweenPosition::Tween(Vector3 new_offset, Vector3 old_offset) {
  object()->SetLocalPosition(object()->LocalPosition() + new_offset - old_offset);
}

void EffectTweenRotation::Awake() { startEuler = object()->LocalAngles(); }
void EffectTweenRotation::OnEnable() {
  StartTween();
  object()->SetLocalAngles(startEuler);
}
// Angles read back from an object jump at a right angle, so the difference is taken as a turn.
void EffectTweenRotation::Tween(Vector3 new_offset, Vector3 old_offset) {
  Quaternion before = Quaternion::FromAngles(startEuler + old_offset);
  Quaternion after = Quaternion::FromAngles(startEuler + new_offset);
  // The product of the first two is the turn from the old offset to the new one. Applied to the
  // current rotation, it keeps turns that others have made.
  object()->SetLocalRotation(after * before.Inverse() * object()->LocalRotation());
}

void EffectTweenScale::Awake() { startScale = object()->LocalScale(); }
void EffectTweenScale::OnEnable() {
  StartTween();
  object()->SetLocalScale(startScale);
}
void EffectTweenScale::Tween(Vector3 new_offset, Vector3 old_offset) {
  object()->SetLocalScale(object()->LocalScale() + new_offset - old_offset);
}

void EffectTweenAlpha::Awake() {
  mat = MaterialOf(*this);
  if (mat)
    startColor = mat->Get<Color>("_TintColor");
  else
    Destroy(this);
}
void EffectTweenAlpha::OnEnable() {
  StartTween();
  if (mat) mat->Set("_TintColor", startColor);
}
// Show uses the material unchecked, so the timing may only run on while there is one.
void EffectTweenAlpha::Update() {
  if (mat)
    EffectTimed::Update();
  else
    Destroy(this);
}
// A part that began at 0.8, with an offset of 0.5 and its curve at 1, becomes 0.4.
void EffectTweenAlpha::Show(float t) {
  mat->Set("_TintColor", Color{offset * animCurveR.At(t) * startColor.r, offset * animCurveG.At(t) * startColor.g,
                               offset * animCurveB.At(t) * startColor.b, offset * animCurveA.At(t) * startColor.a});
}

void EffectTweenDissolve::Awake() {
  mat = MaterialOf(*this);
  if (mat) startDissolve = mat->Get<float>("_Dissolve");
}
void EffectTweenDissolve::OnEnable() {
  StartTween();
  if (mat) mat->Set("_Dissolve", startDissolve);
}
void EffectTweenDissolve::Update() {
  if (mat) EffectTimed::Update();
}
// This adds to the starting value: 0.2 with an offset of 0.8 and the curve at 0.5 gives 0.6.
void EffectTweenDissolve::Show(float t) { mat->Set("_Dissolve", startDissolve + offset * animCurve.At(t)); }

MEMBERS(EffectTweenBase, EffectTimed, offset, animCurve, runnedOffset, Tween)
MEMBERS(EffectTweenPosition, EffectTweenBase, startPos)
MEMBERS(EffectTweenRotation, EffectTweenBase, startEuler)
MEMBERS(EffectTweenScale, EffectTweenBase, startScale)
MEMBERS(EffectTweenAlpha, EffectTimed, offset, animCurveA, animCurveR, animCurveG, animCurveB, mat, startColor)
MEMBERS(EffectTweenDissolve, EffectTimed, offset, animCurve, mat, startDissolve)
