#include "ui/fill_rows.h"

namespace {

// Rows are told by their name from others that stand in the same column.
std::vector<Object*> RowsOf(const Object& original) {
  std::vector<Object*> rows;
  std::string name = original.name() + "(Clone)";
  for (Object* child : original.parent()->children())
    if (child->name() == name) rows.push_back(child);
  return rows;
}

}  // namespace

Object* RowObject(Object& original, size_t index) {
  auto rows = RowsOf(original);
  if (index < rows.size()) return rows[index];
  Object* row = Copy(original, original.parent());
  row->SetName(original.name() + "(Clone)");
  return row;
}

void HideRowsFrom(Object& original, size_t count) {
  auto rows = RowsOf(original);
  for (size_t i = count; i < rows.size(); ++i) rows[i]->SetActive(false);
}
