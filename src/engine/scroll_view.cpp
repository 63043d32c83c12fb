/*
 * Moves the content of scroll views by drags, the wheel, scroll bars and code, and lets it roll on
 * afterwards. Input handlers change the anchored position or the velocity at once; later Scroll
 * measures the speed of a drag or carries the motion on, then tells bars and listeners if
 * something has changed. Boxes are compared in the space of the viewport, where Overshoot gives
 * the way back from beyond an end. OnEnable enters a view in the list that ScrollViews goes
 * through, and OnDisable takes it out.
 */
#include "engine/scroll_view.h"

#include "engine/camera.h"
#include "engine/draw_order.h"
#include "engine/layout.h"
#include "engine/pointer.h"
#include "engine/slider.h"

// Moves the views that roll on, and tells which have changed.
class ScrollViews : public System {
 public:
  void Run(Phase phase) override {
    if (phase != Phase::Scroll) return;
    // Unscaled, so that views also roll on while the game time is slowed or stopped.
    float seconds = World::Current().clock.unscaled_delta;
    // Goes through a copy, since listeners called by Scroll may enable or disable views and so
    // change m_views; each view is checked again before its turn.
    for (auto& view : std::vector<Live<ScrollView>>(m_views.begin(), m_views.end()))
      if (view && view->IsActiveAndEnabled()) view->RunGuarded("Scroll", [&] { view->Scroll(seconds); });
  }
  std::vector<ScrollView*> m_views;
};

namespace {

constexpr float Vector2::*kAxes[] = {&Vector2::x, &Vector2::y};
constexpr float kReturnTime = 0.1f;   // of content that was pulled over its end, in seconds
constexpr float kKeptSpeed = 0.135f;  // after a second of rolling on
constexpr float kWheelStep = 80;
constexpr float kLeastHandle = 40;  // of a bar, however long the content

// The further the content is over its end, the less it follows.
float Stretch(float over, float length) {
  // The result keeps the sign of `over` and stays below `length`. In a view of 400, a pull of 100
  // over the end gives 1 - 1 / 1.1375 = 0.121, so the content follows by about 48.
  return length <= 0 ? 0 : std::copysign((1 - 1 / (std::abs(over) * 0.55f / length + 1)) * length, over);
}

// Towards the target like a damped spring, without ever passing it.
float Approach(float from, float target, float& speed, float time, float seconds) {
  float omega = 2 / time, x = omega * seconds;
  // Approximates exp(-x), which keeps the spring stable in long frames as well.
  float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
  float change = from - target;
  float push = (speed + omega * change) * seconds;
  speed = (speed - omega * push) * decay;
  float now = target + (change + push) * decay;
  // True when the step has reached or crossed the target; it then ends there, without a speed that
  // would carry it on.
  if ((target > from) == (now > target)) {
    speed = 0;
    return target;
  }
  return now;
}

}  // namespace

void ScrollView::Awake() {
  for (Object* child : Viewport()->children())
    if (!m_content && !child->Get<Scrollbar>()) m_content = child;
  Viewport()->GetOrAdd<Mask>();
  if (!m_content || !m_content->HasRect()) return;
  // Default anchors of the content: it starts at its first line and fills the view across the scroll direction.
  RectPlace place = m_content->rect();
  Vector2 lengths = m_content->Lengths();
  auto arrange = [&](float Vector2::*axis, bool scrolls, float start, float bar) {
    // Only an axis with both anchors in the middle counts as not arranged; other anchors are kept
    // as they are.
    if (place.anchor_min.*axis != 0.5f || place.anchor_max.*axis != 0.5f) return;
    place.position.*axis = 0;
    if (scrolls) {
      place.anchor_min.*axis = place.anchor_max.*axis = place.pivot.*axis = start;
    } else if (lengths.*axis == Length::kAuto) {
      place.anchor_min.*axis = place.pivot.*axis = 0;
      place.anchor_max.*axis = 1;
      place.size_delta.*axis = -bar;
      lengths.*axis = Length::kFill;
    }
  };
  arrange(&Vector2::x, m_horizontal, 0, m_verticalBar ? m_verticalBar->object()->Size().x * 2 : 0);
  arrange(&Vector2::y, m_vertical, 1, m_horizontalBar ? m_horizontalBar->object()->Size().y * 2 : 0);
  m_content->SetRect(place);
  m_content->SetLengths(lengths);
}

void ScrollView::OnEnable() {
  World::Current().Get<ScrollViews>().m_views.push_back(this);
  m_last_view = {};  // forces an update of the scroll bars and listeners
  for (bool vertical : {false, true})
    if (auto& bar = vertical ? m_verticalBar : m_horizontalBar)
      bar->m_change.Add(this, [this, vertical](float value) {
        // A value that TellBars itself sets must not scroll the content, because SetAlong would
        // also end its rolling.
        if (!m_tells_bars) vertical ? SetVerticalPosition(value) : SetHorizontalPosition(value);
      });
}

void ScrollView::OnDisable() {
  std::erase(World::Current().Get<ScrollViews>().m_views, this);
  // The listeners hold a plain pointer to this view, so they must go when it is disabled; OnEnable
  // adds them again.
  for (auto* bar : {&m_horizontalBar, &m_verticalBar})
    if (*bar) (*bar)->m_change.RemoveOf(this);
  m_dragged = false;
  m_velocity = {};
}

ScrollView::Box ScrollView::View() const {
  const Object* viewport = Viewport();
  // The pivot is the origin of the local space: a viewport of 200 by 100 with its pivot in the
  // middle reaches from (-100, -50) to (100, 50).
  Vector2 corner = viewport->HasRect() ? viewport->rect().pivot * viewport->Size() * -1 : Vector2();
  return {corner, corner + viewport->Size()};
}

ScrollView::Box ScrollView::Content() const {
  if (!m_content || !m_content->HasRect()) return {};
  Vector2 size = m_content->Size(), pivot = m_content->rect().pivot;
  auto corner = [&](Vector2 share) { return Viewport()->ToLocal(m_content->ToWorld((share - pivot) * size)).xy(); };
  Box box{corner({0, 0}), corner({1, 1})}, view = View();
  for (auto axis : kAxes) {
    // Content smaller than the view is widened to the size of the view, so that it has no room to
    // scroll. The pivot shares out the room: with a view of 300, content of 100 and pivot 1, the
    // box grows by 200 at its low end, and the content rests at the high end.
    float room = (view.max.*axis - view.min.*axis) - (box.max.*axis - box.min.*axis);
    if (room <= 0) continue;
    box.min.*axis -= room * pivot.*axis;
    box.max.*axis += room * (1 - pivot.*axis);
  }
  return box;
}

// `moved` is a shift that is planned but not yet made. If the view begins at 0 and the content
// would begin at 5, `low` is -5, which is the way back. Axes that don't scroll give 0, and so do
// differences within the rounding tolerance.
Vector2 ScrollView::Overshoot(Vector2 moved) const {
  Box view = View(), content = Content();
  Vector2 back;
  for (auto axis : kAxes) {
    if (!(axis == &Vector2::x ? m_horizontal : m_vertical)) continue;
    float low = view.min.*axis - content.min.*axis - moved.*axis;
    float high = view.max.*axis - content.max.*axis - moved.*axis;
    if (low < -0.001f)
      back.*axis = low;
    else if (high > 0.001f)
      back.*axis = high;
  }
  return back;
}

void ScrollView::MoveTo(Vector2 position) {
  Vector2 old = m_content->AnchoredPosition();
  m_content->SetAnchoredPosition({m_horizontal ? position.x : old.x, m_vertical ? position.y : old.y});
}

Vector2 ScrollView::NormalizedPosition() const {
  Box view = View(), content = Content();
  Vector2 position;
  for (auto axis : kAxes) {
    float hidden = (content.max.*axis - content.min.*axis) - (view.max.*axis - view.min.*axis);
    // With content of 500 in a view of 200, 300 are hidden; if 150 of them lie below the view, the
    // position is 0.5. When nothing is hidden, the result is the start: left and top.
    position.*axis = hidden > 0.01f ? (view.min.*axis - content.min.*axis) / hidden : float(axis == &Vector2::y);
  }
  return position;
}

void ScrollView::SetAlong(float Vector2::*axis, float position) {
  if (!m_content || !m_content->HasRect()) return;
  World::Current().Get<Layout>().Now();  // rows that were just added count
  Box view = View(), content = Content();
  float hidden = (content.max.*axis - content.min.*axis) - (view.max.*axis - view.min.*axis);
  Vector2 place = m_content->AnchoredPosition();
  // The inverse of NormalizedPosition. With the view at 0, the content at -150 and 300 hidden,
  // position 1 shifts by 0 - 300 + 150 = -150, so the content then begins at -300.
  place.*axis += view.min.*axis - position * hidden - content.min.*axis;
  m_content->SetAnchoredPosition(place);
  m_velocity.*axis = 0;
}

void ScrollView::SetHorizontalPosition(float position) { SetAlong(&Vector2::x, position); }
void ScrollView::SetVerticalPosition(float position) { SetAlong(&Vector2::y, position); }
void ScrollView::SetNormalizedPosition(Vector2 position) {
  SetHorizontalPosition(position.x);
  SetVerticalPosition(position.y);
}

void ScrollView::Reveal(const Object& part) {
  if (!m_content || !part.HasRect() || !part.IsBelow(m_content)) return;
  Box view = View();
  Vector2 size = part.Size(), pivot = part.rect().pivot;
  auto corner = [&](Vector2 share) { return Viewport()->ToLocal(part.ToWorld((share - pivot) * size)).xy(); };
  Vector2 low = corner({0, 0}), high = corner({1, 1}), move;
  for (auto axis : kAxes) {
    // The low end is tested first, so a part that sticks out on both sides is aligned at its left
    // or lower edge.
    if (low.*axis < view.min.*axis)
      move.*axis = view.min.*axis - low.*axis;
    else if (high.*axis > view.max.*axis)
      move.*axis = view.max.*axis - high.*axis;
  }
  m_velocity = {};
  MoveTo(m_content->AnchoredPosition() + move);
}

// A press alone stops content that is rolling, even if no drag follows.
void ScrollView::OnPotentialDrag(const PointerEvent&) { m_velocity = {}; }

void ScrollView::OnBeginDrag(const PointerEvent& event) {
  std::optional<Vector2> point = ScreenToLocal(*Viewport(), event.position, event.camera);
  if (!m_content || !point) return;
  m_dragged = true;
  m_seized_at = *point;
  m_content_at = m_content->AnchoredPosition();
}

void ScrollView::OnDrag(const PointerEvent& event) {
  if (!m_dragged || !m_content) return;
  std::optional<Vector2> point = ScreenToLocal(*Viewport(), event.position, event.camera);
  if (!point) return;
  // Counted from where the drag began, not from the last event, so that the stretching beyond an
  // end doesn't add up from event to event.
  Vector2 position = m_content_at + *point - m_seized_at;
  Vector2 back = Overshoot(position - m_content->AnchoredPosition());
  // Puts the content exactly at its end. Elastic ends then give back the stretched part of the
  // pull; `back` points inwards, hence the minus.
  position += back;
  Box view = View();
  if (m_ends == Ends::Elastic)
    for (auto axis : kAxes) position.*axis -= Stretch(back.*axis, view.max.*axis - view.min.*axis);
  MoveTo(position);
}

void ScrollView::OnEndDrag(const PointerEvent&) { m_dragged = false; }

void ScrollView::OnWheel(const PointerEvent& event) {
  if (!m_content) return;
  Vector2 way{-event.wheel.x, -event.wheel.y};
  // A view that doesn't scroll vertically uses the ordinary wheel for sideways movement, unless
  // the wheel has a sideways part of its own.
  if (!m_vertical && way.x == 0) way.x = -way.y;
  m_velocity = {};
  Vector2 move = way * kWheelStep;
  // The step is cut at the ends even if they are elastic.
  MoveTo(m_content->AnchoredPosition() + move + Overshoot(move));
}

void ScrollView::Scroll(float seconds) {
  if (!m_content || !m_content->HasRect()) return;
  Vector2 position = m_content->AnchoredPosition(), back = Overshoot();
  if (m_dragged) {
    // OnDrag has already moved the content, so here only its speed is measured, for rolling on
    // after the release. Blending evens out jerky frames: one of 0.05 seconds counts for half.
    if (m_inertia && seconds > 0)
      m_velocity = Lerp(m_velocity, (position - m_last_position) / seconds, std::min(seconds * 10, 1.0f));
  } else if (seconds > 0 && (back != Vector2() || m_velocity != Vector2())) {
    for (auto axis : kAxes) {
      float& speed = m_velocity.*axis;
      if (back.*axis != 0 && m_ends == Ends::Elastic) {
        // Also takes up the speed of content that rolls over its end, so it swings out a little
        // and returns.
        position.*axis = Approach(position.*axis, position.*axis + back.*axis, speed, kReturnTime, seconds);
      } else {
        // The power makes the slowing independent of the frame rate: 1000 units a second become
        // 135 after one second, however many frames that takes.
        speed = m_inertia ? speed * std::pow(kKeptSpeed, seconds) : 0;
        position.*axis += speed * seconds;
      }
      // The decay alone would never reach 0, and the view would keep moving by invisible amounts.
      if (std::abs(speed) < 1) speed = 0;
    }
    if (m_ends == Ends::Firm) position += Overshoot(position - m_content->AnchoredPosition());
    MoveTo(position);
  }

  Box view = View(), content = Content();
  position = m_content->AnchoredPosition();
  // Compares the boxes too, because a resized view or new rows change the bars even if the
  // position stays the same.
  if (view == m_last_view && content == m_last_content && position == m_last_position) return;
  m_last_view = view;
  m_last_content = content;
  m_last_position = position;
  TellBars();
  m_change(NormalizedPosition());
}

void ScrollView::TellBars() {
  Box view = View(), content = Content();
  Vector2 position = NormalizedPosition();
  m_tells_bars = true;
  for (auto axis : kAxes) {
    auto& bar = axis == &Vector2::x ? m_horizontalBar : m_verticalBar;
    if (!bar) continue;
    float length = content.max.*axis - content.min.*axis;
    // The least handle as a share of the bar: 40 of 400 is 0.1. It is at most half, so that a
    // short bar keeps room to move.
    float least = std::min(kLeastHandle / std::max(bar->object()->Size().*axis, 1.0f), 0.5f);
    float seen = view.max.*axis - view.min.*axis;
    const bool scrolls = length > seen + 0.5f;  // less is only rounding
    bar->SetHandleShare(scrolls ? std::max(seen / length, least) : 1);
    bar->SetInteractable(scrolls);
    bar->SetValue(position.*axis);
  }
  m_tells_bars = false;
}

MEMBERS(ScrollView, Component, m_content, m_viewport, m_horizontal, m_vertical, m_ends, m_inertia, m_horizontalBar,
        m_verticalBar, m_change, NormalizedPosition, SetNormalizedPosition, SetHorizontalPosition, SetVerticalPosition,
        Velocity, SetVelocity, OnBeginDrag, OnDrag, OnEndDrag)
