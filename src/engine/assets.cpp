/*
 * Finds assets by path in a folder or a zip bundle and makes them from their bytes. AssetKind
 * objects register a maker for their extensions; Add files a path under its name in small letters,
 * without the extension. Load goes through the files of that name, gets the bytes from the store's
 * own Read and keeps the result in the File, so later calls share it until UnloadUnused or Clear
 * drops it. What a store doesn't have, it asks of the stores in m_more.
 */
#include "engine/assets.h"

#include <zip.h>

#include <filesystem>

#include "engine/files.h"
#include "engine/log.h"
#include "engine/text.h"
#include "engine/world.h"

namespace {

struct Kind {
  const std::type_info* type;
  AssetKind::Make make;
};

// Exists from the first call on, because AssetKind objects in other files may be constructed
// before this file's own statics.
std::map<std::string, Kind>& Kinds() {
  static std::map<std::string, Kind> kinds;
  return kinds;
}

// An extension that nobody registered is read as text.
const Kind& KindOf(const std::string& extension) {
  static const Kind text = {&typeid(TextAsset), [](std::string bytes, const std::string&) {
                              auto asset = New<TextAsset>();
                              // Removes the byte order mark that some editors write.
                              asset->text = bytes.starts_with("\xEF\xBB\xBF") ? bytes.substr(3) : std::move(bytes);
                              return asset;
                            }};
  const Kind* kind = Find(Kinds(), extension);
  return kind ? *kind : text;
}

// The extension with its dot, in small letters.
std::string ExtensionOf(std::string_view path) {
  // Looking for the slash as well keeps a dot in a folder's name out: "a.b/file" has no extension,
  // "a/Hero.PNG" has ".png".
  size_t dot = path.find_last_of("./");
  return dot == std::string_view::npos || path[dot] == '/' ? std::string() : LowerCase(path.substr(dot));
}

}  // namespace

AssetKind::AssetKind(const std::type_info& type, std::initializer_list<std::string> extensions, Make make) {
  for (const std::string& extension : extensions) Kinds()[extension] = {&type, make};
}

AssetRequest::AssetRequest(std::function<Ref<Record>()> load)
    : m_load(std::move(load)), m_asked_in_frame(World::Current().clock.frame) {}

bool AssetRequest::IsDone() {
  if (!m_load) return true;
  if (World::Current().clock.frame == m_asked_in_frame) return false;
  // Loads within this call, in a later frame than the request. The loader is taken out before it
  // runs, so it runs once, and the request counts as done even if it throws.
  m_asset = std::exchange(m_load, nullptr)();
  return true;
}

void AssetStore::Add(std::string path) {
  // "ui/Hero.PNG" is filed under "ui/hero" with ".png"; the path keeps its spelling, which Read
  // needs.
  std::string extension = ExtensionOf(path);
  std::string name = LowerCase(path.substr(0, path.size() - extension.size()));
  m_files[name].push_back({std::move(path), extension, nullptr});
}

void AssetStore::Clear() { m_files.clear(); }

std::vector<std::string> AssetStore::Paths() const {
  std::vector<std::string> paths;
  for (const auto& [name, files] : m_files)
    for (const File& file : files) paths.push_back(file.path);
  return paths;
}

std::vector<AssetStore::File*> AssetStore::FilesOf(std::string_view path) const {
  std::string extension = ExtensionOf(path);
  std::vector<File*> found;
  if (auto* files = Find(m_files, LowerCase(path.substr(0, path.size() - extension.size()))))
    for (const File& file : *files) found.push_back(const_cast<File*>(&file));
  // Puts files with the wanted extension first and keeps the others as substitutes: for
  // "hero.png", a hero.txt comes second. The pointers hold until the next Add or Clear.
  std::stable_partition(found.begin(), found.end(), [&](File* file) { return file->extension == extension; });
  return found;
}

Ref<Record> AssetStore::Load(std::string_view path, const std::type_info& type) {
  for (File* file : FilesOf(path)) {
    const Kind& kind = KindOf(file->extension);
    // Asking for Record accepts whatever kind comes first.
    if (type != typeid(Record) && type != *kind.type) continue;
    if (!file->made)
      Guard("loading " + file->path, [&] {
        if (auto bytes = Read(file->path)) file->made = kind.make(std::move(*bytes), file->path);
      });
    // A file that brought nothing stays unmade: the next candidate gets its turn, and a later Load
    // tries this one again.
    if (file->made) return file->made;
  }
  for (auto& store : m_more)
    if (Ref<Record> asset = store->Load(path, type)) return asset;
  return nullptr;
}

bool AssetStore::Has(std::string_view path) const {
  return !FilesOf(path).empty() || std::ranges::any_of(m_more, [&](auto& store) { return store->Has(path); });
}

void AssetStore::UnloadUnused() {
  // Repeats until no more is freed: a template holds references to its pictures.
  for (bool has_dropped = true; std::exchange(has_dropped, false);)
    for (auto& [name, files] : m_files)
      for (File& file : files)
        if (file.made && !file.made->IsShared()) {
          // The store held the last reference, so this frees the asset and may leave others
          // unshared for the next round.
          file.made = nullptr;
          has_dropped = true;
        }
  for (auto& store : m_more) store->UnloadUnused();
}

// Paths are kept relative to the folder: "content/ui/a.png" loses 7 + 1 characters and becomes
// "ui/a.png". The folder must therefore come without a slash at its end.
AssetFolder::AssetFolder(std::string folder) : m_folder(std::move(folder)) {
  std::error_code error;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(m_folder, error))
    if (entry.is_regular_file(error)) Add(entry.path().string().substr(m_folder.size() + 1));
  if (error) WriteLog(LogLevel::Error, "no assets in " + m_folder + ": " + error.message());
}

std::optional<std::string> AssetFolder::Read(const std::string& path) { return ReadFile(m_folder + "/" + path); }

AssetStore& Content() {
  static const Ref<AssetStore> store = New<AssetFolder>(ContentFolder());
  return *store;
}

// Null for a missing file, without a log, and for one that can't be opened, with a log. The Bundle
// takes over the open archive.
Ref<Bundle> Bundle::Open(const std::string& file) {
  std::error_code ignored;
  if (!std::filesystem::exists(file, ignored)) return nullptr;
  int code = 0;
  zip* archive = zip_open(file.c_str(), ZIP_RDONLY, &code);
  if (archive) return Ref<Bundle>(new Bundle(archive));
  zip_error_t error;
  zip_error_init_with_code(&error, code);
  WriteLog(LogLevel::Error, file + " is no bundle: " + zip_error_strerror(&error));
  zip_error_fini(&error);
  return nullptr;
}

Bundle::Bundle(zip* archive) : m_archive(archive) {
  // Names that end in a slash are directories and have no bytes to load.
  for (zip_int64_t i = 0; i < zip_get_num_entries(archive, 0); ++i)
    if (const char* name = zip_get_name(archive, zip_uint64_t(i), 0); name && !std::string_view(name).ends_with('/'))
      Add(name);
}

Bundle::~Bundle() { Unload(true); }

// Without its assets, it closes the archive but keeps those already made; others can no longer be
// read. The exchange keeps the destructor from closing it twice.
void Bundle::Unload(bool with_assets) {
  if (m_archive) zip_discard(std::exchange(m_archive, nullptr));
  if (with_assets) Clear();
}

std::optional<std::string> Bundle::Read(const std::string& path) {
  zip_stat_t about;
  zip_file_t* file = nullptr;
  // A missing entry or a closed archive gives an empty result; an entry that exists but can't be
  // read throws.
  if (!m_archive || zip_stat(m_archive, path.c_str(), 0, &about) != 0) return {};
  if (!(file = zip_fopen(m_archive, path.c_str(), 0))) throw FileError(zip_strerror(m_archive));
  std::string bytes(about.size, '\0');
  zip_int64_t count = zip_fread(file, bytes.data(), bytes.size());
  // Closing comes first in the test, so the entry is closed even when the count is wrong. A failed
  // read returns -1 and so differs from the size.
  if (zip_fclose(file) != 0 || count != zip_int64_t(bytes.size())) throw FileError("damaged in its bundle");
  return bytes;
}
