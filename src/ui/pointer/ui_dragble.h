// Elements of a row that the player drags to another place in it, or into another row.
#pragma once

#include "engine/canvas.h"

// While it is dragged it floats above its row, where a placeholder keeps its gap open.
class UIDragble : public Component {
 public:
  void Start() override;
  void OnDisable() override;
  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;

  Live<Object> m_parentToReturnTo;
  Live<Object> m_placehodlerParent;
  Live<Object> m_selfRectTR;
  Live<CanvasGroup> m_selfCanvasGroup;
  Live<Object> m_placeholder;  // only during a drag

 private:
  size_t PlaceAmongSiblings() const;

  Vector2 m_lengths;  // those that it has in a row
};

// A row that takes such elements. One that is released outside all zones goes to the zone that it entered last.
class UIDropZone : public Component {
 public:
  void Start() override;
  void OnPointerEnter(const PointerEvent& event) override;
  void OnPointerExit(const PointerEvent& event) override;
  void OnDrop(const PointerEvent& event) override;

  Live<Object> m_SelfRectTR;
};
