// Scales its object up from zero each time it is shown, with a small overshoot.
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
