// Lets its object jump up from nothing each time it is shown: a little beyond its size, then back.
#pragma once

#include "engine/component.h"
#include "engine/tween.h"

class PopUpEffect : public Component {
 public:
  void OnEnable() override;

  float m_fDuration = 0.35f;

 private:
  Tween m_growth;
};
