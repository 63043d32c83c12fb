// Effects that show, hide, place and grow their objects at told times.
#pragma once

#include "foundation/effects/effect_base.h"

// Hides its object as it is enabled and shows it after the delay.
class EffectDelay : public EffectBase {
 public:
  void OnEnable() override;
  void Show();
  void ResetDelayed();

  float delayTime = 1;
  bool is_delayed = false;  // the next OnEnable comes from the delayed show
};

class EffectDelayedDeactive : public EffectBase {
 public:
  void OnEnable() override;
  void Hide();

  float delayTime = 2.5f;
};

// Hides its object and the children once, as it starts, and shows them after the delay.
class DelayTime : public Component {
 public:
  void Start() override;
  void Show();

  float delayTime = 1;

 private:
  void SetShown(bool shown);
};

// Jumps from place to place.
class EffectPosSet : public EffectBase {
 public:
  struct PosTime {
    Vector3 vect;
    float time = 0;  // since it was enabled
  };
  void OnEnable() override;
  void Update() override;

  bool UseLocalPos = true;
  List<PosTime> PosTimeList;
  bool is_start = false;
  int32_t cur_index = 0;
  float cur_time = 0;
};
template <>
struct Convert<EffectPosSet::PosTime> : ConvertNumbers<EffectPosSet::PosTime, 4> {};

// A marker whose child "min" grows to the size of its child "max".
class PreEffect : public EffectBase {
 public:
  void StartEffect(float x, float y, float z, float time);  // the scale of the whole, and how long it grows; 0: not
  void Awake() override;
  void Update() override;

  Live<Object> min_trans;
  Vector3 min_scale, max_scale;
  float cur_time = 0, lerp_time = 0;
  bool is_started = false;
};

// The parts of an effect's life, for whoever plays them.
class EffectLife : public Component {
 public:
  Live<Object> birth, normal, destroy;
  float birth_time = 0, destroy_time = 0;
};
