// Where the texts of the tables come from: a path such as "StaticData/ItemInfo.json" gives the file's text, or nullopt.
#pragma once

#include <functional>
#include <optional>
#include <string>

using TextSource = std::function<std::optional<std::string>(const std::string& path)>;

std::optional<std::string> ReadTableText(const std::string& path);

// Returns the source that was there. The first one reads what ships with the program.
TextSource ReplaceTextSource(TextSource source);
TextSource TextsInFolder(std::string folder);

// While one lives, all files are read with the same working memory. Without one, each file gets and frees its own.
class ManyTablesLoad {
 public:
  ManyTablesLoad();
  ~ManyTablesLoad();
  ManyTablesLoad(const ManyTablesLoad&) = delete;
};
