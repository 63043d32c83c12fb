// Effects that move, turn, scale, tint and dissolve along curves.
#pragma once

#include "engine/curve.h"
#include "engine/material.h"
#include "foundation/effects/effect_base.h"

// Applies differences to the pose, so that it adds up with other motion of the object.
class EffectTweenBase : public EffectTimed {
 public:
  virtual void Tween(Vector3 new_offset, Vector3 old_offset) = 0;
  void StartTween() override;

  Vector3 offset;  // where the curve is 1
  Curve animCurve;
  Vector3 runnedOffset;

 protected:
  void Show(float t) override;
};

class EffectTweenPosition : public EffectTweenBase {
 public:
  void Tween(Vector3 new_offset, Vector3 old_offset) override;
  void Awake() override;
  void OnEnable() override;
  Vector3 startPos;
};

class EffectTweenRotation : public EffectTweenBase {
 public:
  void Tween(Vector3 new_offset, Vector3 old_offset) override;
  void Awake() override;
  void OnEnable() override;
  Vector3 startEuler;
};

class EffectTweenScale : public EffectTweenBase {
 public:
  void Tween(Vector3 new_offset, Vector3 old_offset) override;
  void Awake() override;
  void OnEnable() override;
  Vector3 startScale;
};

// Sets the tint of its renderer's material; each curve multiplies one part of the colour it began with.
class EffectTweenAlpha : public EffectTimed {
 public:
  void Awake() override;
  void OnEnable() override;
  void Update() override;

  float offset = 0;
  Curve animCurveA, animCurveR, animCurveG, animCurveB;
  Ref<Material> mat;
  Color startColor;

 protected:
  void Show(float t) override;
};

class EffectTweenDissolve : public EffectTimed {
 public:
  void Awake() override;
  void OnEnable() override;
  void Update() override;

  float offset = 0;
  Curve animCurve;
  Ref<Material> mat;
  float startDissolve = 0;

 protected:
  void Show(float t) override;
};
