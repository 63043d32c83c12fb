/*
 * Lays rectangular covers over the window so that two places stay free. LeaveOpen can be called
 * again as the places move, since it reuses the covers of the last call.
 */
#include "features/tutorial/drag_mask.h"

#include "features/tutorial/tutorial_canvas.h"
#include "ui/fill_rows.h"

// The window is cut into strips at the left and right edges of both places, and each strip is covered around them.
bool DragMask::LeaveOpen(const std::function<Object*()>& from_place, const Object& to) {
  if (!from->Follow(from_place)) return false;
  const Vector2 half = object()->Size() / 2;
  Box open[] = {VisibleBoxIn(*object(), *from->object()->Child(0)), VisibleBoxIn(*object(), to)};
  std::ranges::sort(open, {}, [](const Box& box) { return box.min.y; });
  // A window from -50 to 50 with boxes at -30 to -10 and 10 to 30 gives five strips.
  std::vector<float> edges{-half.x, half.x};
  for (const Box& box : open) edges.insert(edges.end(), {box.min.x, box.max.x});
  std::ranges::sort(edges);

  size_t covers = 0;
  const auto cover = [&](Vector2 min, Vector2 max) {
    if (min.x >= max.x || min.y >= max.y) return;
    Object* part = RowObject(*original, covers++);
    part->SetActive(true);
    part->SetAnchoredPosition((min + max) / 2);
    part->SetSize(max - min);
  };
  for (size_t i = 0; i + 1 < edges.size(); ++i) {
    float y = -half.y;
    for (const Box& box : open) {
      // The strips end at the boxes' edges, so a box spans a strip fully or not at all.
      if (box.min.x > edges[i] || box.max.x < edges[i + 1]) continue;
      cover({edges[i], y}, {edges[i + 1], box.min.y});
      // Keeps y from dropping back when one box ends inside the other.
      y = std::max(y, box.max.y);
    }
    cover({edges[i], y}, {edges[i + 1], half.y});
  }
  // An earlier call may have needed more covers.
  HideRowsFrom(*original, covers);
  return true;
}

MEMBERS(DragMask, Component, from, original)
