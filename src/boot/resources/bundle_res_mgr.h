// Finds every asset by its project path, such as "UI/Items/Sword.png": what the update has downloaded comes first, then
// what ships with the program.
#pragma once

#include "engine/assets.h"
#include "foundation/singleton_smart.h"

class Sprite;
class Template;

// Screens, levels and effects are asked for with this extension.
inline constexpr char kTemplateExtension[] = ".prefab";

// A downloaded asset, as the index names it.
struct SeparateData {
  std::string subPath;    // as callers ask for it
  std::string fileName;   // within its bundle
  std::string md5;        // the bundle's name
  std::string sourceMd5;  // of what the asset was made from
  bool needUpdate = false;
};

struct AssetBundleData {
  Ref<Record> abObj;
  Ref<Bundle> ab;
  std::string md5;
};

class BundleResMgr : public SingletonSmart<BundleResMgr> {
 public:
  // Reads the index of the downloaded assets. Those that have changed since are loaded again on their next use.
  void InitBundleInfo();
  // Null, with a line in the log, for an asset that is neither downloaded nor shipped.
  Ref<Record> LoadSeqarateBundleData(const std::string& path);
  // The same, spread over the next frames.
  Ref<AssetRequest> LoadSeqarateBundleDataAsync(const std::string& path);
  bool Exist(const std::string& path) const;  // only among downloaded assets
  void ClearABDict();                         // assets that are in use stay

  void Awake() override;

  // By lower-case path.
  std::map<std::string, SeparateData> localDict;
  std::map<std::string, AssetBundleData> cachedABDict;
};

// The same for one type of asset; null when the asset has another type.
template <class T>
Ref<T> LoadAsset(const std::string& path) {
  return Ref<T>(dynamic_cast<T*>(BundleResMgr::Instance()->LoadSeqarateBundleData(path).get()));
}

// The template of a screen, row or effect, a downloaded one first; null when there is none.
Ref<Template> LoadTemplate(const std::string& path);
// The same for a picture; one that is missing leaves no line in the log.
Ref<Sprite> LoadPicture(const std::string& path);
// The screen "Canvas" + name, made under the parent. Throws when there is none.
Object* MakeScreen(const std::string& name, Object* parent);
