// A bar for hit points or a shield. What it loses stays visible for a moment and then drains away.
#pragma once

#include "engine/component.h"
#include "engine/tween.h"

class Image;

class EnergyBar : public Component {
 public:
  void SetValue(uint32_t value, uint32_t max);

  uint32_t valueCurrent = 0, valueMax = 0;
  Live<Image> m_Fill, m_Trail;

 private:
  Tween m_drain;
};
