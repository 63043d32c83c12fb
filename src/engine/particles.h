// Particle effects. Where a particle is follows from the time alone, so nothing is simulated. An effect without a
// picture is drawn as rings that spread.
#pragma once

#include "engine/renderer.h"

// In the plane of its effect: units from the origin, degrees counterclockwise.
struct Particle {
  Vector2 place;
  float size, angle, alpha;
};

// Restarts each time its object becomes active. Times are game time.
class ParticleSystem : public Component {
 public:
  // These also apply to the effects on descendants.
  void Play();
  void Stop();

  bool IsPlaying() const;
  float PlayTime() const;                        // seconds since it was started; 0 when it doesn't run
  std::optional<Particle> At(int number) const;  // empty before it is born and after its life
  void OnEnable() override;
  void OnDisable() override;

  float m_length = 5;
  bool m_loop = false;
  bool m_playOnEnable = true;
  float m_startSize = 1;
  Color m_startColor;

  // How the particles look and move; content/BATTLE.md explains each.
  Ref<Sprite> m_sprite;
  int m_count = 1;
  float m_delay = 0, m_emitSeconds = 0, m_lifetime = 0.5f;
  Vector2 m_area;
  float m_radius = 0;
  float m_direction = 90, m_spread = 0, m_speed = 0, m_gravity = 0;
  float m_growth = 1;
  Vector2 m_stretch{1, 1};
  float m_angle = 0, m_spin = 0;
  bool m_aligned = false;
  float m_fadeIn = 0.1f, m_fadeOut = 0.4f;
  int m_sortingOrder = 10;
  Live<Object> m_shape;  // particles start around this object instead of the effect's own

 private:
  double m_started_at = -1;  // below 0: stopped
};

class ParticleRenderer : public Renderer {
 public:
  float m_lengthScale = 1, m_velocityScale = 0;
};
