/*
 * Holds the parts of row storage that don't depend on the row's type: errors, memory, key index
 * and sorting. RowStore grows by adding blocks and doesn't move old ones, so references to rows
 * stay valid while a table loads.
 */
#include "tables/rows.h"

RowMissing::RowMissing(const std::type_info& row) : Error("there is no such row of " + TypeName(row)) {}

RowMissing::RowMissing(const std::type_info& row, std::string_view key)
    : Error("there is no row " + std::string(key) + " of " + TypeName(row)) {}

RowStore::~RowStore() {
  for (char* block : m_blocks) ::operator delete(block);
}

void* RowStore::Reserve(size_t position, size_t size) {
  // Block n holds kFirst << n rows. Position kFirst gives bit_width(2) = 2, so a second block is
  // needed; position 3 * kFirst gives 3. At most one block is added, so positions must be reserved
  // in order.
  if (std::bit_width(position / kFirst + 1) > m_blocks.size())
    m_blocks.push_back(static_cast<char*>(::operator new((kFirst << m_blocks.size()) * size)));
  char* place = static_cast<char*>(Place(position, size));
  // Prefetches the next row's memory while this one is filled.
  for (size_t line = 0; line < size; line += 64) __builtin_prefetch(place + size + line, 1);
  // Fields without an initializer start at 0.
  return std::memset(place, 0, size);
}

Value RowStore::ToValue(size_t count, size_t size, const std::type_info& row) const {
  Values rows;
  for (size_t i = 0; i < count; ++i) rows.push_back(Pointer{Place(i, size), &row, true});
  return rows;
}

std::string NumberText(int64_t number) { return std::to_string(number); }

void KeyIndex::Grow() {
  // Sizes run 64, 256, 1024 and so on.
  std::vector<Place> old(std::max<size_t>(64, m_places.size() * 4));
  old.swap(m_places);
  // The keys are already distinct, so the comparison answers false and just a free place is
  // sought.
  for (const Place& place : old)
    if (place.next) m_places[PlaceOf(place.hash, [](size_t) { return false; })] = place;
}

// Stable, so rows with equal keys keep their order.
void SortKeyed(std::vector<KeyedRow>& rows) { std::ranges::stable_sort(rows, {}, &KeyedRow::first); }
