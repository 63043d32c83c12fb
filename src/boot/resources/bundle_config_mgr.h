// Whole bundles by the name of their file, as the update left them on this device.
#pragma once

#include "engine/assets.h"
#include "foundation/singleton_smart.h"

enum class ResourceFileType { JSON = 1, TEXTURE, TXT, WAV };

class BundleConfigMgr : public SingletonSmart<BundleConfigMgr> {
 public:
  // Where the update puts a file of that name.
  static std::string DownloadedFile(std::string_view name);

  // The bundle, opened at the first call; null when there is no such file.
  Ref<Bundle> GetBundle(const std::string& bundleName);
  void RemoveBundles();  // with all that was made from them
  // Loads from the configuration bundle, else from what ships with the program. `bundleName` is ignored.
  Ref<Record> LoadDataFromBundle(const std::string& bundleName, const std::string& fileName, ResourceFileType type);

  void Awake() override;

  std::map<std::string, Ref<Bundle>> _loadedBundleDict;
};
