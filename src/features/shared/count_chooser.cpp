/*
 * Keeps a count, its slider and its text in step. Range, step and slider changes all end in
 * SetCount, which clamps, redraws and then raises m_change.
 */
#include "features/shared/count_chooser.h"

#include <algorithm>

#include "engine/slider.h"
#include "ui/fill.h"

void CountChooser::SetRange(uint32_t least, uint32_t most, uint32_t count) {
  m_least = std::min(least, most);
  m_most = most;
  SetCount(count);
}

void CountChooser::SetCount(int64_t count) {
  m_count = uint32_t(std::clamp<int64_t>(count, m_least, m_most));
  // Keeps slider events raised by the two calls below from re-entering SetCount.
  m_movesSlider = true;
  m_slider->SetMax(float(m_most));
  m_slider->SetValue(float(m_count));
  m_movesSlider = false;
  SetText(m_countText, std::to_string(m_count));
  m_change();
}

void CountChooser::Step(int32_t by) { SetCount(int64_t(m_count) + by); }

void CountChooser::OnSliderMoved(float value) {
  if (!m_movesSlider) SetCount(int64_t(value));
}

MEMBERS(CountChooser, Component, m_slider, m_countText, m_change, SetRange, SetCount, Step, OnSliderMoved)
