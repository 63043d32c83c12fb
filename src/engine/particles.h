// Particle effects: when they run, not how they look.
#pragma once

#include "engine/renderer.h"

// Restarts each time its object becomes active. Times are game time.
class ParticleSystem : public Component {
 public:
  // These also apply to the effects on descendants.
  void Play();
  void Stop();

  bool IsPlaying() const;
  float PlayTime() const;  // seconds since it was started; 0 when it doesn't run
  void OnEnable() override;
  void OnDisable() override;

  float m_length = 5;
  bool m_loop = false;
  bool m_playOnEnable = true;
  float m_startSize = 1;
  Color m_startColor;

 private:
  double m_started_at = -1;  // below 0: stopped
};

class ParticleRenderer : public Renderer {
 public:
  float m_lengthScale = 1, m_velocityScale = 0;
};
