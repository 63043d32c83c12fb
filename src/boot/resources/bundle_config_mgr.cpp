/*
 * Opens downloaded bundles by file name and keeps them open for later calls, until RemoveBundles
 * unloads them all. Configuration files are looked up in one such bundle first and then among the
 * shipped assets.
 */
#include "boot/resources/bundle_config_mgr.h"

#include "engine/files.h"

std::string BundleConfigMgr::DownloadedFile(std::string_view name) {
  return DataFolder() + "/hotupdate/" + std::string(name);
}

void BundleConfigMgr::Awake() { SetInstance(this, false); }

Ref<Bundle> BundleConfigMgr::GetBundle(const std::string& bundleName) {
  if (auto* loaded = Find(_loadedBundleDict, bundleName)) return *loaded;
  Ref<Bundle> bundle = Bundle::Open(DownloadedFile(bundleName));
  // A failed opening isn't remembered, so a file that arrives later is found by the next call.
  if (bundle) _loadedBundleDict[bundleName] = bundle;
  return bundle;
}

void BundleConfigMgr::RemoveBundles() {
  for (auto& [name, bundle] : _loadedBundleDict) bundle->Unload(true);
  _loadedBundleDict.clear();
}

Ref<Record> BundleConfigMgr::LoadDataFromBundle(const std::string&, const std::string& fileName,
                                                ResourceFileType type) {
  // Indexed by ResourceFileType, which starts at 1, hence the empty first place. "a/b" as TXT
  // becomes "Assets/_BundlesRaw/a/b.txt", while the shipped fallback gets plain "a/b".
  static constexpr const char* kExtensions[] = {"", ".json", ".png", ".txt", ".ogg"};
  size_t number = size_t(type);
  std::string path = "Assets/_BundlesRaw/" + fileName + (number < std::size(kExtensions) ? kExtensions[number] : "");
  Ref<Bundle> bundle = GetBundle("config.ab");
  return bundle && bundle->Has(path) ? bundle->Load(path) : Content().Load(fileName);
}

MEMBERS(BundleConfigMgr, Component, _loadedBundleDict, DownloadedFile, GetBundle, RemoveBundles, LoadDataFromBundle,
        Awake)
