// Sliders and scroll bars.
#pragma once

#include "engine/control.h"
#include "engine/event.h"

class Slider : public Control {
 public:
  float Value() const { return m_value; }
  void SetValue(float value);  // clamped; raises m_change
  void SetMin(float min);
  void SetMax(float max);
  void SetHandleShare(float share);

  void Awake() override;
  void OnPointerDown(const PointerEvent& event) override;
  void OnPotentialDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  bool OnKey(Key key) override;

  float m_value = 0, m_min = 0, m_max = 1;
  bool m_wholeNumbers = false;
  bool m_vertical = false;  // upwards
  float m_handleShare = 0;  // of the whole length; 0: the handle keeps its own
  Live<Object> m_fill;      // reaches from the lower end to the value
  Live<Object> m_handle;
  Event<float> m_change;  // raised for changes by code too

 private:
  float Kept(float value) const;
  float Share() const;  // the value, normalized from 0 to 1
  void ShowValue();
  void PullTo(const PointerEvent& event);

  float m_grip = 0;  // where the handle was grabbed, from its middle, as a share of the whole length
};

// Its value is 0 to 1; upright ones have 0 at the lower end.
class Scrollbar : public Slider {
 public:
  Scrollbar();
};
