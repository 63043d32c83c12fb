// Chooses a count with a slider and a minus and a plus button. Templates write it as <countChooser change="...">.
#pragma once

#include "engine/component.h"
#include "engine/event.h"

class Slider;
class Text;

class CountChooser : public Component {
 public:
  // `least` and `count` are lowered to `most` where they exceed it.
  void SetRange(uint32_t least, uint32_t most, uint32_t count);
  void SetCount(int64_t count);  // clamped to the range
  void Step(int32_t by);
  void OnSliderMoved(float value);
  uint32_t count() const { return m_count; }
  uint32_t most() const { return m_most; }

  Live<Slider> m_slider;
  Live<Text> m_countText;
  Event<> m_change;  // raised by all of the above

 private:
  uint32_t m_least = 0, m_most = 0, m_count = 0;
  bool m_movesSlider = false;
};
