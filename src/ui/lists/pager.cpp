/*
 * Does the page arithmetic and updates the pager's controls.
 */
#include "ui/lists/pager.h"

#include "engine/format.h"
#include "ui/fill.h"

int32_t PageCount(size_t entries, size_t page_size) {
  // Rounds up: 13 entries by 6 give 18 / 6 = 3.
  return page_size == 0 ? 0 : int32_t((entries + page_size - 1) / page_size);
}

// Zero pages give page 0, not -1.
int32_t ClampPage(int32_t page, int32_t pages) { return std::max(0, std::min(page, pages - 1)); }

void ShowPager(int32_t page, int32_t pages, Object* previous, Object* next, Text* label) {
  SetShown(previous, page > 0);
  SetShown(next, page < pages - 1);
  SetText(label, Format("{0}/{1}", page + 1, pages));
}
