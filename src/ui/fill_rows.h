// Shows `count` rows, copied from an inactive original that is their sibling, and hides the rest. Rows are created once
// and reused.
//
//   FillRows<MailRow>(*m_original, mails.size(), [&](MailRow& row, size_t i) { row.Show(*mails[i]); });
#pragma once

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
