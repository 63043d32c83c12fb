// Keeps the frame rate at the player's choice, whatever else sets it.
#pragma once

#include "foundation/singleton_smart.h"

class FpsLock : public SingletonSmart<FpsLock> {
 public:
  const List<int32_t>& FpsArray() const;

  // Lifts the cap until SetDefault puts it back: while a battle loads, frames are only in the way.
  void SetNoLimit();
  void SetDefault();
  void SetCustomLimit(int32_t fps);  // remembered on this device

  void Awake() override;
  void Update() override;

  int32_t m_iFps = 30;
  List<int32_t> m_aFps{30, 60};

 private:
  void Apply() const;
  bool m_lifted = false;
};
