// Table files for a test: the loaders see these texts and no others.
#pragma once

#include "tables/text_source.h"

class TableTexts {
 public:
  TableTexts(std::initializer_list<std::pair<const std::string, std::string>> list)
      : m_before(ReplaceTextSource([files = std::map(list)](const std::string& path) -> std::optional<std::string> {
          auto file = files.find(path.substr(path.find('/') + 1));
          if (file == files.end()) return {};
          return file->second;
        })) {}
  ~TableTexts() { ReplaceTextSource(m_before); }

 private:
  TextSource m_before;
};

// A table whose rows are the first one of a table of the project, each with some cells of its own; an empty cell takes
// the column away. Ask for it before TableTexts stands in for the project's files.
using ChangedCells = std::vector<std::pair<std::string, std::string>>;
inline std::string RowsLike(const std::string& file, const std::vector<ChangedCells>& rows) {
  std::string text = ReadTableText("StaticData/" + file + ".json").value();
  size_t start = text.find('{') + 1;
  const std::string first = ", " + text.substr(start, text.find('}') - start);
  std::string made;
  for (const ChangedCells& cells : rows) {
    std::string row = first;
    for (auto& [column, value] : cells) {
      size_t from = std::min(row.find(", \"" + column + "\": "), row.size());
      size_t to = std::min(row.find(", \"", from + 1), row.size());
      row.replace(from, to - from, value.empty() ? "" : ", \"" + column + "\": " + value);
    }
    made += (made.empty() ? "{" : ",\n{") + row.substr(2) + "}";
  }
  return "[" + made + "]";
}

// What the callback throws, as text; empty when it doesn't.
template <class Callback>
std::string ErrorOf(Callback callback) {
  try {
    callback();
  } catch (const std::exception& error) {
    return error.what();
  }
  return {};
}
