// Assets that ship with the program or come in a bundle, found by a path such as "UI/Items/Sword.png". Paths are
// case-insensitive, and the extension is only a preference: a sprite requested as .jpg may be a .png. A missing asset
// is null, not an error.
#pragma once

#include <functional>
#include <initializer_list>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/ref.h"

// A text, or the bytes of any file that no other kind claims.
struct TextAsset : Record {
  std::string text;
};

// Registers the loader for files with certain extensions. Define one object of it in the asset type's source file:
//
//   const AssetKind kind(typeid(SoundClip), {".ogg", ".wav"}, [](std::string bytes, const std::string& path) { ... });
//
// An error in the loader is logged with the path, and the asset is null.
struct AssetKind {
  using Make = std::function<Ref<Record>(std::string bytes, const std::string& path)>;
  AssetKind(const std::type_info& type, std::initializer_list<std::string> extensions, Make make);
};

// An asynchronous load: the asset is created by the first IsDone in a later frame.
class AssetRequest : public Record {
 public:
  explicit AssetRequest(std::function<Ref<Record>()> load);
  bool IsDone();
  const Ref<Record>& asset() const { return m_asset; }  // null until it is done, and for a missing asset

 private:
  std::function<Ref<Record>()> m_load;
  uint64_t m_asked_in_frame;
  Ref<Record> m_asset;
};

// A set of files by path, with a cache of the assets loaded from them.
class AssetStore : public Record {
 public:
  template <class T = Record>
  Ref<T> Load(std::string_view path) {
    return Ref<T>(dynamic_cast<T*>(Load(path, typeid(T)).get()));
  }
  Ref<Record> Load(std::string_view path, const std::type_info& type);
  template <class T = Record>
  Ref<AssetRequest> LoadLater(std::string path) {
    return New<AssetRequest>([store = Ref<AssetStore>(this), path] { return Ref<Record>(store->Load<T>(path)); });
  }
  bool Has(std::string_view path) const;
  std::vector<std::string> Paths() const;
  // Drops the cached assets that nobody else references.
  void UnloadUnused();
  // Adds `more` as a fallback for missing paths; it is asked before fallbacks added earlier.
  void Extend(Ref<AssetStore> more) { m_more.insert(m_more.begin(), std::move(more)); }

 protected:
  void Add(std::string path);
  virtual std::optional<std::string> Read(const std::string& path) = 0;
  void Clear();

 private:
  struct File {
    std::string path;  // in the store's own spelling
    std::string extension;
    Ref<Record> made;
  };
  std::vector<File*> FilesOf(std::string_view path) const;  // the exact extension first

  std::map<std::string, std::vector<File>, std::less<>> m_files;  // by lower-case path without extension
  std::vector<Ref<AssetStore>> m_more;
};

class AssetFolder : public AssetStore {
 public:
  explicit AssetFolder(std::string folder);

 protected:
  std::optional<std::string> Read(const std::string& path) override;

 private:
  std::string m_folder;
};

// The assets that ship with the program.
AssetStore& Content();

// An archive of assets, as tools/make_bundle makes it.
class Bundle : public AssetStore {
 public:
  // Null when the file is missing or is not a bundle; the latter is logged.
  static Ref<Bundle> Open(const std::string& file);
  ~Bundle() override;
  // Closes the file. Assets already loaded stay available unless they are unloaded too; existing references stay valid.
  void Unload(bool with_assets);

 protected:
  std::optional<std::string> Read(const std::string& path) override;

 private:
  explicit Bundle(struct zip* archive);
  struct zip* m_archive;
};
