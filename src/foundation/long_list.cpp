/*
 * Shows only those grid entries that are in or near the view. In each Update the manager numbers
 * the entries if their count has changed, works out from the scroll position which rows are in
 * sight, and tells each item whether its row is among them.
 */
#include "foundation/long_list.h"

#include "engine/layout.h"
#include "engine/scroll_view.h"

namespace {

// How far the rectangle's upper edge lies above that of the other one, in the other one's units.
float TopWithin(const Object& rectangle, const Object& other) {
  // The upper edge in the object's own units, from its pivot: a pivot at 0.5 and a height of 200
  // give 100.
  auto top = [](const Object& object) { return (1 - object.rect().pivot.y) * object.Size().y; };
  return other.ToLocal(rectangle.ToWorld({0, top(rectangle)})).y - top(other);
}

// Counts the leading entries at the same height as the first, so the layout must have placed them
// already.
int ColumnsOf(std::span<Object* const> entries) {
  int columns = 1;
  while (size_t(columns) < entries.size() &&
         entries[size_t(columns)]->LocalPosition().y == entries[0]->LocalPosition().y)
    ++columns;
  return columns;
}

}  // namespace

void ScrollViewItem::SetItemState(bool shown) {
  // Only the child is switched, and only on a change; the entry itself stays active and keeps its
  // place in the grid.
  if (std::exchange(ItemState, shown) != shown && object()->ChildCount() > 0) object()->Child(0)->SetActive(shown);
}

void ScrollViewMamage::Update() {
  std::span<Object* const> entries = group->object()->children();
  if (entries.empty()) return;
  if (entries.size() != itemList.size()) {
    itemList.clear();
    for (Object* entry : entries) {
      auto* item = entry->GetOrAdd<ScrollViewItem>();
      item->subindex = int32_t(itemList.size());
      itemList.emplace_back(item);
    }
  }
  const Object& view = *scroRect->Viewport();
  float scrolled = TopWithin(*group->object(), view) - group->m_padding.top;
  float line_spacing = group->m_lineSpacing < 0 ? group->m_spacing : group->m_lineSpacing;
  float row_height = Prefab_item->Size().y + line_spacing;
  // Pulled down beyond the top, the list keeps the states it has.
  if (scrolled < 0 || row_height <= 0) return;
  constexpr float spare = 2;  // rows on both sides, so that a quick pull shows no gap
  // With rows of 100, a view of 300 and 500 scrolled, rows 3 to 10 are shown.
  float first = scrolled / row_height - spare, last = (scrolled + view.Size().y) / row_height + spare;
  int columns = ColumnsOf(entries);
  for (const Live<ScrollViewItem>& item : itemList) {
    if (!item) continue;
    float row = float(item->subindex / columns);
    item->SetItemState(first <= row && row <= last);
  }
}

MEMBERS(ScrollViewItem, Component, ItemState, subindex, SetItemState)
MEMBERS(ScrollViewMamage, Component, scroRect, Prefab_item, group, itemList)
