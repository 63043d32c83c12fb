/*
 * Keeps a growing set of copies beside an original object. Each copy carries a FilledRow that
 * points back to its original, and this mark, not a name or position, is how later calls find the
 * rows again.
 */
#include "ui/fill_rows.h"

#include "engine/component.h"

// Tells a row from others that stand in the same column, whatever name it takes.
class FilledRow : public Component {
 public:
  Live<Object> original;
};

namespace {

std::vector<Object*> RowsOf(const Object& original) {
  std::vector<Object*> rows;
  for (Object* child : original.parent()->children())
    if (FilledRow* row = child->Get<FilledRow>(); row && row->original == &original) rows.push_back(child);
  return rows;
}

}  // namespace

// Adds at most one row per call, so indexes must be asked for in rising order: with 2 rows, index
// 2 makes the third, which the next call then finds.
Object* RowObject(Object& original, size_t index) {
  auto rows = RowsOf(original);
  if (index < rows.size()) return rows[index];
  Object* row = Copy(original, original.parent());
  row->Add<FilledRow>()->original = &original;
  return row;
}

void HideRowsFrom(Object& original, size_t count) {
  auto rows = RowsOf(original);
  for (size_t i = count; i < rows.size(); ++i) rows[i]->SetActive(false);
}

MEMBERS(FilledRow, Component, original)
