// Components that take their object off the screen after a time, in seconds of game time.
#pragma once

#include "engine/component.h"

class AutoDestroySelf : public Component {
 public:
  void DestroySelf();
  void Start() override;

  float m_fDuration = 1;
};

// The time counts from the last showing.
class AutoHideSelf : public Component {
 public:
  void Hide();
  void OnEnable() override;
  void Start() override;

  float m_fDuration = 1;
};

// For an object of a pool: it hides as it is made, and once the time is up it goes back to where it was made.
class AutoRecycleSelf : public Component {
 public:
  void RecycleSelf();
  void Awake() override;

  float m_fDuration = 2;
  Live<Object> m_RecycleParentTF;
};
