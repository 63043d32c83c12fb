// Passes clicks, drags and drops through its object to the next one behind it that handles them. A drag that was
// handled ends without a click.
#pragma once

#include "engine/pointer.h"

class EventPenetrate : public Component {
 public:
  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerClick(const PointerEvent& event) override;
  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;
  void OnDrop(const PointerEvent& event) override;
  void OnDisable() override;

  List<PointerHit> results;  // at the last click or beginning of a drag, from the front to the back
  Live<Object> current;      // what was pressed

 private:
  // Both return the object that handled the event.
  Object* PassEvent(const PointerEvent& event, PointerHook hook);
  Object* TransmintFunction(size_t from, const PointerEvent& event, PointerHook hook);

  Live<Object> m_dragTaker;  // of the drag that is under way
};
