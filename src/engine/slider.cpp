/*
 * Turns presses, drags, arrow keys and calls from code into a value between m_min and m_max, and
 * shows it through the anchors of the fill and the handle. Pointer and keys end in SetValue, which
 * limits the value, redraws and raises m_change if it differs. A press on the handle stores a grip
 * that later drags subtract.
 */
#include "engine/slider.h"

#include "engine/camera.h"
#include "engine/input.h"
#include "engine/pointer.h"

void Slider::Awake() {
  m_value = Kept(m_value);
  ShowValue();
}

float Slider::Kept(float value) const {
  if (m_wholeNumbers) value = std::round(value);
  // Should m_min exceed m_max, m_min wins, where std::clamp would be undefined.
  return std::max(m_min, std::min(value, m_max));
}

float Slider::Share() const { return m_max > m_min ? (m_value - m_min) / (m_max - m_min) : 0; }

void Slider::ShowValue() {
  float Vector2::*along = m_vertical ? &Vector2::y : &Vector2::x;
  auto stretch = [&](Object* part, float from, float to) {
    if (!part || !part->HasRect()) return;
    RectPlace place = part->rect();
    place.anchor_min.*along = from;
    place.anchor_max.*along = to;
    place.position.*along = 0;
    // With equal ends, as for a handle share of 0, the part keeps its own length.
    if (from != to) place.size_delta.*along = 0;
    part->SetRect(place);
  };
  // At half the range, a handle share of 0.2 gives a start of 0.4: the handle spans 0.4 to 0.6 and
  // the fill ends at its middle, 0.5.
  float start = Share() * (1 - m_handleShare);
  stretch(m_fill, 0, start + m_handleShare / 2);
  stretch(m_handle, start, start + m_handleShare);
  if (m_handle) m_handle->SetActive(m_handleShare < 1);  // with nothing to scroll it would only be in the way
}

void Slider::SetValue(float value) {
  value = Kept(value);
  if (value == m_value) return;
  m_value = value;
  ShowValue();
  m_change(value);
}

void Slider::SetMin(float min) {
  m_min = min;
  SetValue(m_value);
  // SetValue returns early when the value still fits, though its share of the range has changed.
  ShowValue();
}

void Slider::SetMax(float max) {
  m_max = max;
  SetValue(m_value);
  ShowValue();
}

void Slider::SetHandleShare(float share) {
  m_handleShare = std::clamp(share, 0.0f, 1.0f);
  ShowValue();
}

void Slider::PullTo(const PointerEvent& event) {
  std::optional<Vector2> point = ScreenToLocal(*object(), event.position, event.camera);
  float Vector2::*along = m_vertical ? &Vector2::y : &Vector2::x;
  float length = object()->Size().*along;
  if (!point || length <= 0 || m_handleShare >= 1) return;
  float middle = (*point).*along / length + object()->rect().pivot.*along - m_grip;
  // Undoes the placing in ShowValue: for 0 to 10, a handle share of 0.2 and a middle of 0.5, this
  // is 10 * 0.4 / 0.8 = 5. A share of 1 would divide by zero, hence the return above.
  SetValue(m_min + (m_max - m_min) * (middle - m_handleShare / 2) / (1 - m_handleShare));
}

void Slider::OnPointerDown(const PointerEvent& event) {
  Control::OnPointerDown(event);
  if (!IsUsable()) return;
  m_grip = 0;
  if (m_handle && ContainsScreenPoint(*m_handle, event.position, event.camera)) {
    // Remembers where the handle was grabbed, so that it doesn't jump to the pointer.
    float Vector2::*along = m_vertical ? &Vector2::y : &Vector2::x;
    if (std::optional<Vector2> point = ScreenToLocal(*m_handle, event.position, event.camera))
      m_grip = ((*point).*along + (m_handle->rect().pivot.*along - 0.5f) * m_handle->Size().*along) /
               std::max(object()->Size().*along, 1.0f);
  } else {
    PullTo(event);
  }
}

void Slider::OnPotentialDrag(const PointerEvent& event) { event.drags_at_once = true; }

void Slider::OnDrag(const PointerEvent& event) {
  if (IsUsable()) PullTo(event);
}

bool Slider::OnKey(Key key) {
  bool more = key == (m_vertical ? Key::Up : Key::Right), less = key == (m_vertical ? Key::Down : Key::Left);
  if (!more && !less) return false;
  // A whole step is at least 1, or rounding would undo it: 0 to 5 gives 0.25, which rounds to 0.
  float step = m_wholeNumbers ? std::max(1.0f, std::round((m_max - m_min) / 20)) : (m_max - m_min) / 20;
  SetValue(m_value + (more ? step : -step));
  return true;
}

Scrollbar::Scrollbar() { m_vertical = true; }

MEMBERS(Slider, Control, m_value, m_min, m_max, m_wholeNumbers, m_vertical, m_handleShare, m_fill, m_handle, m_change,
        Value, SetValue, SetMin, SetMax, SetHandleShare)
MEMBERS(Scrollbar, Slider)
