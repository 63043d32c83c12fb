// Distinguishes a short press from a long one, on release. A press that becomes a drag is neither, and scrolls the
// list.
#pragma once

#include "engine/event.h"
#include "ui/lists/scroll_list.h"

class PressEventTrigger : public Component {
 public:
  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;
  void OnPointerExit(const PointerEvent& event) override;
  void OnPotentialDrag(const PointerEvent& event) override;
  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;
  void OnDisable() override;

  float interval = 0.1f;  // a press that lasts longer is long, in real seconds
  double lastTime = 0;    // of the press; 0 without one
  Event<> m_OnPressLong, m_OnPressShort;
  bool isPointDown = false, isDrag = false;
  Live<ScrollList> list;

 private:
  void HandToList(void (Component::*hook)(const PointerEvent&), const PointerEvent& event);
};
