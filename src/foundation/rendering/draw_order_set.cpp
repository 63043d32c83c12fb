/*
 * Works out a drawing order and a layer once, at the start, and writes them to the object's own
 * canvas or, if it has none, to its renderer. One component counts from its own canvas or one
 * above it, the other from the dialogue canvas. Without a screen stack or a dialogue canvas,
 * respectively, nothing changes.
 */
#include "foundation/rendering/draw_order_set.h"

#include "engine/canvas.h"
#include "engine/renderer.h"
#include "foundation/game_context.h"

namespace {

void Place(const Component& effect, int order, const std::string& layer) {
  auto renderer = effect.Get<Renderer>();
  if (!renderer) return;
  renderer->m_sortingOrder = order;
  renderer->m_sortingLayer = layer;
}

}  // namespace

void SortingOrderSet::Start() {
  if (!GameContext::Current().HasScreenStack()) return;
  if (auto canvas = Get<Canvas>()) {
    // This adds to the order the canvas already has: 10 and an offset of 1 give 11, and another
    // run would make it 12.
    canvas->SetSortingOrder(canvas->SortingOrder() + m_uiCanvasInternalSortingOrder);
    canvas->m_sortingLayer = m_strSortingLayerName;
    return;
  }
  auto around = object()->FindAbove<Canvas>();
  Place(*this, (around ? around->SortingOrder() : 0) + m_uiCanvasInternalSortingOrder, m_strSortingLayerName);
}

void SortingOrderSet_Dialog::Start() {
  const Canvas* dialogue = GameContext::Current().DialogueCanvas();
  if (!dialogue) return;
  int order = dialogue->SortingOrder() + m_iAddOrder;
  auto canvas = Get<Canvas>();
  if (!canvas) return Place(*this, order, dialogue->m_sortingLayer);
  canvas->m_camera = dialogue->m_camera;
  canvas->m_overrideSorting = true;
  canvas->SetSortingOrder(order);
  canvas->m_sortingLayer = dialogue->m_sortingLayer;
}

MEMBERS(SortingOrderSet, Component, m_strSortingLayerName, m_uiCanvasInternalSortingOrder)
MEMBERS(SortingOrderSet_Dialog, Component, m_iAddOrder)
