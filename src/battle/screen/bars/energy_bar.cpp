/*
 * Sets the fill at once, while the trail waits half a second before it shrinks to a lower fill.
 */
#include "battle/screen/bars/energy_bar.h"

#include "engine/graphic.h"

void EnergyBar::SetValue(uint32_t value, uint32_t max) {
  value = std::min(value, max);
  if (value == valueCurrent && max == valueMax) return;
  valueCurrent = value;
  valueMax = max;
  float fill = max == 0 ? 0 : float(value) / float(max);
  m_Fill->SetFill(fill);
  if (!m_Trail) return;
  // Otherwise an older drain would keep moving the trail.
  m_drain.Stop();
  if (m_Trail->fill() > fill)
    m_drain = Tween::Fill(m_Trail, fill, 0.4f).Delay(0.5f);
  else
    m_Trail->SetFill(fill);
}

MEMBERS(EnergyBar, Component, valueCurrent, valueMax, m_Fill, m_Trail, SetValue)
