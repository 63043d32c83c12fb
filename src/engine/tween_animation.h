// A tween that is declared in a template.
#pragma once

#include "engine/component.h"
#include "engine/tween.h"

class TweenAnimation : public Component {
 public:
  enum class What { Move, Scale, Rotate, Fade };

  void Play();           // from where the object stands
  void PlayBackwards();  // back to where it stood
  void OnEnable() override;
  void OnDisable() override;

  What m_what = What::Move;
  Vector3 m_to;  // for Fade the first number alone
  float m_seconds = 1, m_delay = 0;
  Ease m_ease = Ease::OutQuad;
  int m_loops = 1;  // below 0: without end
  bool m_swing = false;
  bool m_relative = false;
  bool m_playOnEnable = true;

 private:
  Tween m_tween;
};
