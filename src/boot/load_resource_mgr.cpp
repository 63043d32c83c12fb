#include "boot/load_resource_mgr.h"

#include "boot/resources/bundle_res_mgr.h"
#include "engine/log.h"
#include "tables/text_source.h"

namespace {

// Tables are read like any other asset once there is somebody who finds them.
const TextSource shipped_texts = ReplaceTextSource([](const std::string& path) -> std::optional<std::string> {
  if (LoadResourceMgr::IsNull() || BundleResMgr::IsNull()) return shipped_texts(path);
  std::string name = path.substr(0, path.rfind('.'));
  auto text = LoadResourceMgr::Instance()->LoadDataFromBundle("config.ab", name, ResourceFileType::JSON);
  if (auto* asset = dynamic_cast<TextAsset*>(text.get())) return asset->text;
  return {};
});

}  // namespace

void LoadResourceMgr::Awake() { SetInstance(this, false); }

Ref<Record> LoadResourceMgr::LoadDataFromBundle(const std::string&, const std::string& fileName,
                                                ResourceFileType type) {
  m_LastJson = fileName;
  return BundleResMgr::Instance()->LoadSeqarateBundleData(fileName +
                                                          (type == ResourceFileType::TXT ? ".txt" : ".json"));
}

Ref<ResourceUnit> LoadResourceMgr::LoadImmediate(const std::string& filePathName, LoadResourceType type) {
  return New<ResourceUnit>("", Content().Load(filePathName), type);
}

void LoadResourceMgr::StartLoadGame() { PENDING("the launcher"); }
void LoadResourceMgr::ShowProgressCanvas(bool) { PENDING("the launcher"); }
void LoadResourceMgr::SetProgress(float, const std::string&, bool) { PENDING("the launcher"); }
void LoadResourceMgr::animatorSetFall() { PENDING("the launcher"); }

MEMBERS(LoadResourceMgr, Component, hasInitData, m_LastJson, LoadDataFromBundle, LoadImmediate, StartLoadGame,
        ShowProgressCanvas, SetProgress, animatorSetFall, Awake)
