// Components that keep their object turning or swinging. Angles are degrees, speeds degrees a second.
#pragma once

#include "engine/component.h"

// Turns evenly about the object's own axes.
class AutoRotate : public Component {
 public:
  void Update() override;

  Vector3 roateDegreesPerSecond;
};

// Turns in jerks, like the hand of a clock.
class AutoRotateFixDegree : public Component {
 public:
  void OnEnable() override;
  void Update() override;

  float m_fDuration = 0;  // between two jerks
  Vector3 m_vDegree;
  double m_fStartTime = 0;
};

// Swings between two angles about one of its axes, measured from how the object is turned when it is enabled.
class Auto3DSwing : public Component {
 public:
  enum class Axis { X, Y, Z };
  float GetNextTargetAngle(bool rising) const;  // where to go when the way up, or down, is at its end
  void OnEnable() override;
  void Update() override;

  Axis m_axis = Axis::Y;
  float m_fBeginAngle = -30, m_fEndAngle = 30;
  float m_fSpeed = 30;
  bool m_bStart = false;
  float m_fCurAngle = 0, m_fTargetAngle = 0;

 private:
  void TurnTo(float angle);
};

// A pendulum in the plane of the screen, as far to one side as to the other.
class AutoSwing : public Component {
 public:
  void OnEnable() override;
  void Update() override;

  float m_fInitAngle = 60;
  float m_fSpeed = 180;
  bool m_bStart = false;
  float m_fCurAngle = 0;
  bool m_bAdd = false;  // the angle is rising
};
