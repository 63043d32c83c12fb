// What ships with the program or comes in a bundle, found by a project path such as "UI/Items/Sword.png". Letter case
// doesn't count, and neither does the extension when a file of another one holds the wanted kind: a sprite asked for as
// .jpg may be a .png. What a path doesn't hold is nothing, not an error.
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

// Makes files with certain extensions into one kind of asset. One object of it, in the file of that kind, is enough:
//
//   const AssetKind kind(typeid(SoundClip), {".ogg", ".wav"}, [](std::string bytes, const std::string& path) { ... });
//
// An error in the function is logged with the path, and there is no asset.
struct AssetKind {
  using Make = std::function<Ref<Record>(std::string bytes, const std::string& path)>;
  AssetKind(const std::type_info& type, std::initializer_list<std::string> extensions, Make make);
};

// An asset that is made in a later frame than the one that asked, when IsDone is called there.
class AssetRequest : public Record {
 public:
  explicit AssetRequest(std::function<Ref<Record>()> load);
  bool IsDone();
  const Ref<Record>& asset() const { return m_asset; }  // nothing before it is done, or when there is none

 private:
  std::function<Ref<Record>()> m_load;
  uint64_t m_asked_in_frame;
  Ref<Record> m_asset;
};

// A set of files by path. Each is made into an asset once, as long as the store keeps it.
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
  // Forgets the assets that nobody else holds.
  void UnloadUnused();
  // From now on `more` answers for what isn't here, before those that were given earlier.
  void Extend(Ref<AssetStore> more) { m_more.insert(m_more.begin(), std::move(more)); }

 protected:
  void Add(std::string path);
  virtual std::optional<std::string> Read(const std::string& path) = 0;
  void Clear();

 private:
  struct File {
    std::string path;  // as the store writes it
    std::string extension;
    Ref<Record> made;
  };
  std::vector<File*> FilesOf(std::string_view path) const;  // the one with the very extension first

  std::map<std::string, std::vector<File>, std::less<>> m_files;  // by path without extension, in small letters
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

// What ships with the program.
AssetStore& Content();

// An archive of assets, as tools/make_bundle makes it.
class Bundle : public AssetStore {
 public:
  // Nothing when the file is missing or is no bundle; the latter is logged.
  static Ref<Bundle> Open(const std::string& file);
  ~Bundle() override;
  // Lets go of the file. What was made from it can still be asked for, unless it goes too; whoever holds an asset keeps
  // it.
  void Unload(bool with_assets);

 protected:
  std::optional<std::string> Read(const std::string& path) override;

 private:
  explicit Bundle(struct zip* archive);
  struct zip* m_archive;
};
