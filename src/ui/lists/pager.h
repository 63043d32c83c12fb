// Lists that are shown a page at a time. Pages count from 0; templates write the controls as <pager>.
#pragma once

#include <algorithm>
#include <span>

#include "engine/list.h"

class Object;
class Text;

int32_t PageCount(size_t entries, size_t page_size);  // 0 for an empty list
int32_t ClampPage(int32_t page, int32_t pages);
// Shows the buttons that lead to a page, and "2/7". Each part may be null.
void ShowPager(int32_t page, int32_t pages, Object* previous, Object* next, Text* label);

template <class T>
std::span<const T> PageOf(const List<T>& entries, int32_t page, size_t page_size) {
  const size_t first = std::min(size_t(page) * page_size, entries.size());
  return {entries.data() + first, std::min(page_size, entries.size() - first)};
}
