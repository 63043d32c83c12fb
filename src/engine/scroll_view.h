// A scrollable view of content that is larger than itself.
#pragma once

#include "engine/component.h"
#include "engine/event.h"

class Scrollbar;

class ScrollView : public Component {
 public:
  enum class Ends { Elastic, Firm };

  // 0 is the left or lower end of the content, 1 the right or upper one. The value may lie outside that range while the
  // content is dragged beyond its end.
  Vector2 NormalizedPosition() const;
  void SetNormalizedPosition(Vector2 position);
  void SetHorizontalPosition(float position);
  void SetVerticalPosition(float position);
  // Scrolls just so far that a part of the content can be seen.
  void Reveal(const Object& part);
  Vector2 Velocity() const { return m_velocity; }  // units a second
  void SetVelocity(Vector2 velocity) { m_velocity = velocity; }
  Object* Viewport() const { return m_viewport ? m_viewport.get() : object(); }

  void Awake() override;
  void OnEnable() override;
  void OnDisable() override;
  // Public, so that other objects can forward their drags.
  void OnPotentialDrag(const PointerEvent& event) override;
  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;
  void OnWheel(const PointerEvent& event) override;

  Live<Object> m_content;   // null: the first child of the viewport that isn't a scroll bar
  Live<Object> m_viewport;  // null: the object itself
  bool m_horizontal = false, m_vertical = true;
  Ends m_ends = Ends::Elastic;
  bool m_inertia = true;
  Live<Scrollbar> m_horizontalBar, m_verticalBar;
  Event<Vector2> m_change;  // once in a frame in which the content has moved or changed its size

 private:
  friend class ScrollViews;
  struct Box {
    Vector2 min, max;
    bool operator==(const Box&) const = default;
  };
  Box View() const;
  Box Content() const;                          // in the space of the viewport, at least as large as that
  Vector2 Overshoot(Vector2 moved = {}) const;  // the offset that moves the content back within its bounds
  void SetAlong(float Vector2::*axis, float position);
  void MoveTo(Vector2 position);  // along the axes that may scroll
  void Scroll(float seconds);
  void TellBars();

  Vector2 m_velocity;
  Vector2 m_seized_at, m_content_at;  // at the beginning of the drag
  bool m_dragged = false;
  bool m_tells_bars = false;
  Box m_last_view, m_last_content;
  Vector2 m_last_position;
};
