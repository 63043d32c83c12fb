/*
 * Serves the table texts through one replaceable function, which at its first use is set to read
 * from the content folder.
 */
#include "tables/text_source.h"

#include <fstream>

#include "engine/files.h"

namespace {

TextSource& Source() {
  static TextSource source = TextsInFolder(ContentFolder());
  return source;
}

}  // namespace

std::optional<std::string> ReadTableText(const std::string& path) { return Source()(path); }

TextSource ReplaceTextSource(TextSource source) { return std::exchange(Source(), std::move(source)); }

TextSource TextsInFolder(std::string folder) {
  return [folder = std::move(folder)](const std::string& path) -> std::optional<std::string> {
    // Opened at its end so that tellg gives the size, and as binary so that this equals the bytes
    // read.
    std::ifstream file(folder + "/" + path, std::ios::binary | std::ios::ate);
    if (!file) return {};
    std::string text(size_t(file.tellg()), 0);
    file.seekg(0).read(text.data(), std::streamsize(text.size()));
    return text;
  };
}
