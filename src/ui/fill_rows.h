// Shows `count` rows, copied from an inactive original that is their sibling, and hides the rest. Rows are created once
// and reused.
//
//   FillRows<MailRow>(*m_original, mails.size(), [&](MailRow& row, size_t i) { row.Show(*mails[i]); });
#pragma once

#include "engine/list.h"
#include "engine/template.h"

// The row at that index; created if it doesn't exist yet.
Object* RowObject(Object& original, size_t index);
void HideRowsFrom(Object& original, size_t count);

template <class Row, class Fill>
void FillRows(Object& original, size_t count, Fill fill) {
  for (size_t i = 0; i < count; ++i) {
    Object* row = RowObject(original, i);
    row->SetActive(true);
    fill(*row->Get<Row>(), i);
  }
  HideRowsFrom(original, count);
}

// The same for a screen that lists its cells. The template has at least one; further ones are copies of the first.
template <class Cell>
Cell& CellAt(List<Live<Cell>>& cells, size_t index) {
  Object& first = *cells.front()->object();
  while (cells.size() <= index) cells.push_back(Copy(first, first.parent())->Get<Cell>());
  return *cells[index];
}

template <class Cell, class Fill>
void FillCells(List<Live<Cell>>& cells, size_t count, Fill fill) {
  if (count > 0) CellAt(cells, count - 1);
  for (size_t i = 0; i < cells.size(); ++i) {
    cells[i]->object()->SetActive(i < count);
    if (i < count) fill(*cells[i], i);
  }
}
