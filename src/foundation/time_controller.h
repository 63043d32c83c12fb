// Owns the speed of the game's time: what the battle controls chose, times a slow motion that passes.
#pragma once

#include "foundation/singleton_smart.h"

class TimeController : public SingletonSmart<TimeController> {
 public:
  void SetMultiple(float multiple);                   // 0 pauses
  void StartBulletTime(float scale, float duration);  // in seconds of the slowed time
  void Reset();                                       // ends the slow motion

  void Awake() override;
  void Update() override;

  float m_fTimeScaleMultiple = 1;
  float m_fTimeScale = 1;
};
