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
