// The base of components that animate a visual effect. Each effect runs on game time at a speed of its own and starts
// anew when its object is enabled.
#pragma once

#include "engine/component.h"

class EffectBase : public Component {
 public:
  float GetDeltaTime() const;  // of this frame, at the effect's speed
  float GetPlaySpeed() const;
  void SetPlaySpeed(float speed);
  void Start() override;

  float play_speed_ = 1;

 protected:
  // The game time that the effect takes for so many seconds of its own; standing still counts as a hundredth.
  float GameSeconds(float seconds) const;
};

// A change that runs along a curve: after a delay, for a lifetime, once or again and again.
class EffectTimed : public EffectBase {
 public:
  virtual void StartTween();
  void OnEnable() override;
  void Update() override;

  float delayTime = 0, lifeTime = 1;  // seconds
  bool loop = false;
  float runned = 0;

 protected:
  // The place on the curve, from 0 to 1. The last call without a loop is for 1, however long the frame was.
  virtual void Show(float t) = 0;
};
