// Fits particle effects to where they are shown.
#pragma once

#include "engine/component.h"
#include "engine/scroll_view.h"

class ParticleSystem;

// Scales the effects below its object.
class ScaleParticles : public Component {
 public:
  void Awake() override;
  void Start() override;

  float ScaleSize = 1;

 private:
  struct Sizes {
    Live<ParticleSystem> effect;
    float start_size, length_scale, velocity_scale;
  };
  std::vector<Sizes> m_initialSizes;
};

// Lets the effects below its object show only within the scroll view around it.
class EffectAdapter : public Component {
 public:
  void SetIsShow(bool show);
  // Makes up for screens that are narrower than 16:9.
  void AutoScreenFit();
  void Start() override;

  Live<ScrollView> sRect;
  Live<Object> m_Rtf;  // the visible area
  Vector2 m_RtfPos;
  bool m_IsShow = true;
};
