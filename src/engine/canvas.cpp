/*
 * Scales a root canvas so that its reference resolution fits into the window, whatever the
 * window's shape. Fit runs on enabling and can be called again; nested canvases are left alone.
 */
#include "engine/canvas.h"

#include "engine/camera.h"
#include "engine/layout.h"
#include "engine/screen.h"

void Canvas::SetSortingOrder(int order) { m_sortingOrder = order; }

bool Canvas::IsRoot() const { return !object()->parent() || !object()->parent()->FindAbove<Canvas>(); }

void Canvas::OnEnable() { World::Current().Get<Layout>(); }

void CanvasScaler::OnEnable() { Fit(); }

void CanvasScaler::Fit() {
  Canvas* canvas = Get<Canvas>();
  if (canvas && !canvas->IsRoot()) return;
  Vector2 screen{float(Screen::Width()), float(Screen::Height())};
  // The smaller ratio decides. For a reference of 1920x1080, a window of 1280x1024 matches the
  // width: the scale is 2/3 and the canvas becomes 1920x1536 units.
  m_match = screen.x * m_referenceResolution.y < screen.y * m_referenceResolution.x ? 0 : 1;
  float scale = m_match == 0 ? screen.x / m_referenceResolution.x : screen.y / m_referenceResolution.y;
  RectPlace place;
  place.size_delta = screen / scale;
  object()->SetRect(place);
  object()->SetLocalScale({scale, scale, scale});
  object()->SetPosition({0, 0, object()->Position().z});
}

MEMBERS(Canvas, Component, m_camera, m_sortingLayer, m_overrideSorting, m_sortingOrder, SortingOrder, SetSortingOrder,
        IsRoot)
MEMBERS(CanvasScaler, Component, m_referenceResolution, m_match, Fit)
MEMBERS(CanvasGroup, Component, m_alpha, m_interactable, m_blocksPointer, m_ignoreParentGroups)
