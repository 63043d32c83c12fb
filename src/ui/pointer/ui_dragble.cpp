/*
 * A drag swaps the element for a placeholder in its row and lifts it to the row's parent; each
 * step moves the element and sorts the placeholder anew, and the end puts the element where the
 * placeholder stands. Zones steer this through two fields of the element: m_placehodlerParent
 * decides where the gap opens, m_parentToReturnTo where the element lands. A set m_placeholder
 * means that a drag is under way.
 */
#include "ui/pointer/ui_dragble.h"

#include "engine/camera.h"
#include "engine/layout.h"
#include "engine/pointer.h"

namespace {

UIDragble* DraggedIn(const PointerEvent& event) { return event.dragged ? event.dragged->Get<UIDragble>() : nullptr; }

}  // namespace

void UIDragble::Start() {
  m_selfRectTR = object();
  m_selfCanvasGroup = object()->GetOrAdd<CanvasGroup>();
}

void UIDragble::OnBeginDrag(const PointerEvent&) {
  Object* row = object()->parent();
  // The element is lifted to the parent of its row, so a row without one can't start a drag.
  if (m_placeholder || !row || !row->parent()) return;
  m_parentToReturnTo = m_placehodlerParent = row;
  m_placeholder = Object::Make("placeholder", row);
  m_placeholder->SetRect(m_selfRectTR->rect());
  // Read while the element is still in the row; after SetParent its index would belong to another
  // parent.
  m_placeholder->SetSiblingIndex(object()->SiblingIndex());

  // No layout above the row may place it or change its size.
  m_lengths = m_selfRectTR->Lengths();
  m_selfRectTR->SetLengths(m_selfRectTR->Size());
  object()->GetOrAdd<LayoutItem>()->SetIgnored(true);
  object()->SetParent(row->parent(), true);
  // Otherwise the element under the pointer would keep the zones below it from hearing of the
  // pointer and the drop.
  m_selfCanvasGroup->m_blocksPointer = false;
}

void UIDragble::OnDrag(const PointerEvent& event) {
  if (!m_placeholder) return;
  // Converts both ends of the movement, since a step in screen pixels needn't have the same length
  // in the parent's units. The element keeps its offset from the pointer.
  auto from = ScreenToLocal(*object()->parent(), event.position - event.movement, event.camera);
  auto to = ScreenToLocal(*object()->parent(), event.position, event.camera);
  if (from && to) object()->SetLocalPosition(object()->LocalPosition() + Vector3(*to - *from, 0));
  if (m_placehodlerParent) m_placeholder->SetParent(m_placehodlerParent, true);
  m_placeholder->SetSiblingIndex(PlaceAmongSiblings());
}

// Inserts the element before the first one that stands further to the right.
size_t UIDragble::PlaceAmongSiblings() const {
  auto siblings = m_placeholder->parent()->children();
  float x = object()->Position().x;
  // The placeholder is itself one of the siblings, and taking it out moves those behind it down by
  // one: if it stands at 1 and the first element further right at 3, the result is 2. Hidden
  // siblings don't count.
  for (size_t i = 0; i < siblings.size(); ++i)
    if (siblings[i]->IsActiveSelf() && siblings[i] != m_placeholder.get() && siblings[i]->Position().x > x)
      return m_placeholder->SiblingIndex() < i ? i - 1 : i;
  return siblings.size();
}

void UIDragble::OnEndDrag(const PointerEvent&) {
  // Emptied first, so that a second call, such as OnDisable after the end of the drag, does
  // nothing.
  Live<Object> placeholder = std::exchange(m_placeholder, nullptr);
  if (!placeholder) return;
  size_t place = placeholder->SiblingIndex();
  // Without a row to return to, the one that holds the placeholder is taken. Both the index and
  // this row must be read before the placeholder is destroyed.
  Object* row = m_parentToReturnTo ? m_parentToReturnTo.get() : placeholder->parent();
  Destroy(placeholder);
  // For an element that is itself destroyed, removing the placeholder is all that is left to do.
  if (IsDestroyed()) return;
  object()->SetParent(row, true);
  // Comes after SetParent, because the index refers to the new row.
  object()->SetSiblingIndex(place);
  object()->SetLengths(m_lengths);
  Get<LayoutItem>()->SetIgnored(false);
  m_selfCanvasGroup->m_blocksPointer = true;
}

// Ends the drag, so that no placeholder stays in the row.
void UIDragble::OnDisable() { OnEndDrag({}); }

void UIDropZone::Start() { m_SelfRectTR = object(); }

void UIDropZone::OnPointerEnter(const PointerEvent& event) {
  // The gap opens here at once, and a release without a drop also lands here.
  if (UIDragble* element = DraggedIn(event)) element->m_parentToReturnTo = element->m_placehodlerParent = m_SelfRectTR;
}

void UIDropZone::OnPointerExit(const PointerEvent& event) {
  if (UIDragble* element = DraggedIn(event)) element->m_placehodlerParent = m_SelfRectTR;
}

void UIDropZone::OnDrop(const PointerEvent& event) {
  // Takes effect only if the drop arrives before OnEndDrag reads the row.
  if (UIDragble* element = DraggedIn(event)) element->m_parentToReturnTo = m_SelfRectTR;
}

MEMBERS(UIDragble, Component, m_parentToReturnTo, m_placehodlerParent, m_selfRectTR, m_selfCanvasGroup, m_placeholder,
        Start, OnDisable, OnBeginDrag, OnDrag, OnEndDrag)
MEMBERS(UIDropZone, Component, m_SelfRectTR, Start, OnPointerEnter, OnPointerExit, OnDrop)
