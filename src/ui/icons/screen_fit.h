// Fits parts of a screen to the device: clear of a notch, or as wide as a wide screen wants them.
#pragma once

#include "engine/component.h"

// Moves what is anchored to the left or right edge inwards.
class UI_ElementAdapter : public Component {
 public:
  void Awake() override;
  Live<Object> m_RT;
};

// Narrows what lies between the edges.
class UI_ElementAdapterMiddle : public Component {
 public:
  void Start() override;
  Live<Object> m_RT;
};

class AutoWidthScaleByScreen : public Component {
 public:
  void Awake() override;
  float standard_width = 1920, standard_height = 1080;
  float endScale = 1;
};
