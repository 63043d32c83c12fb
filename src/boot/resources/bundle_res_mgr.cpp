/*
 * Turns a project path into an asset, from a downloaded bundle if the index names one, else from
 * the shipped content. InitBundleInfo must have read the index before downloaded assets can be
 * found; until then everything comes from the shipped ones. Keys are lower-case paths throughout,
 * both in the index and in the cache of loaded assets. The functions at the end are the entrances
 * for templates, pictures and screens.
 */
#include "boot/resources/bundle_res_mgr.h"

#include <simdjson.h>

#include "boot/resources/bundle_config_mgr.h"
#include "engine/empty_fields.h"
#include "engine/log.h"
#include "engine/sprite.h"
#include "engine/template.h"
#include "engine/text.h"
#include "foundation/debug_output.h"
#include "foundation/developer/read_outs.h"

namespace {

constexpr auto kSlowLoad = std::chrono::milliseconds(20);

// Only pictures are asked for by their exact type; for the rest the base type Record is enough.
// The endings are compared in lower case, which fits the keys.
const std::type_info& KindWantedFor(const std::string& key) {
  return key.ends_with(".png") || key.ends_with(".jpg") ? typeid(Sprite) : typeid(Record);
}

// Shipped files are found by their name up to the first dot; the extension only chooses among files of that name.
std::string ShippedPath(const std::string& key) {
  // "ui/a.b.png" becomes "ui/a" + ".png". A key without a dot is returned whole.
  size_t dot = key.rfind('.');
  return key.substr(0, key.find('.')) + (dot == key.npos ? "" : key.substr(dot));
}

// Where the program later misses such an element, its failure names no file.
void WarnOfMissingElements(const std::string& key, const std::string& path, const Template& changed) {
  Ref<Template> shipped = Content().Load<Template>(ShippedPath(key));
  if (!shipped) return;
  // Fields that are empty in the shipped template too are meant to be so; only those that became
  // empty with the download are reported.
  const std::set<std::string> empty = EmptyFields(shipped->original());
  std::string missing;
  for (const std::string& field : EmptyFields(changed.original()))
    if (!empty.contains(field)) missing += (missing.empty() ? "" : ", ") + field;
  if (!missing.empty()) WriteLog(LogLevel::Warning, "the downloaded " + path + " has no element for " + missing);
}

AssetBundleData LoadDownloaded(const std::string& key, const SeparateData& data) {
  AssetBundleData loaded = {.md5 = data.md5};
  // An empty hash stands for an asset that isn't in the index, as LoadSeqarateBundleDataAsync
  // passes it.
  if (data.md5.empty()) return loaded;
  loaded.ab = Bundle::Open(BundleConfigMgr::DownloadedFile(data.md5 + ".ab"));
  if (!loaded.ab) return loaded;
  loaded.abObj = loaded.ab->Load(data.fileName, KindWantedFor(key));
  if (auto* changed = dynamic_cast<Template*>(loaded.abObj.get())) WarnOfMissingElements(key, data.subPath, *changed);
  // With false the loaded asset outlives its bundle, unlike in RemoveBundles, which passes true.
  loaded.ab->Unload(false);  // closes the file: there may be more bundles than the system allows open files
  return loaded;
}

Ref<Record> LoadShipped(const std::string& key) {
  auto start = std::chrono::steady_clock::now();
  Ref<Record> asset = Content().Load(ShippedPath(key), KindWantedFor(key));
  auto time = std::chrono::steady_clock::now() - start;
  // Records only slow loads of assets other than pictures, as the name and the milliseconds, such
  // as "ui/main 35".
  if (time > kSlowLoad && KindWantedFor(key) != typeid(Sprite) && !LoadTestMgr::IsNull())
    LoadTestMgr::Instance()->Add(key.substr(0, key.find('.')) + " " +
                                 std::to_string(std::chrono::duration_cast<std::chrono::milliseconds>(time).count()));
  return asset;
}

SeparateData ReadEntry(simdjson::dom::element entry) {
  // The conversion throws when a field is missing or isn't a string, which gives up this entry.
  auto text = [&](const char* name) { return std::string(std::string_view(entry[name])); };
  SeparateData data = {text("SubPath"), text("FileName"), text("MD5"), text("SourceMD5")};
  // The hash becomes a file name directly in the download folder, and a "/" would make it point
  // into another one.
  if (data.md5.find('/') != std::string::npos) throw Error(data.md5 + " is no bundle's name");
  return data;
}

}  // namespace

void BundleResMgr::Awake() { SetInstance(this, false); }

void BundleResMgr::InitBundleInfo() {
  // Cleared first, so that without a readable index all assets come from the shipped ones and the
  // cache below is emptied as well.
  localDict.clear();
  if (Ref<Bundle> bundle = BundleConfigMgr::Instance()->GetBundle("bundledata.ab"))
    if (auto index = bundle->Load<TextAsset>("BundleData.json"); index && !index->text.empty())
      Guard("reading BundleData.json", [&] {
        simdjson::dom::parser parser;
        // Each entry has its own Guard within the one for the whole file, so that a bad entry
        // doesn't cost those after it.
        for (simdjson::dom::element entry : simdjson::dom::array(parser.parse(index->text)))
          Guard("an entry of BundleData.json", [&] {
            SeparateData data = ReadEntry(entry);
            // The key is made before data is moved from, since std::move is only a cast and the
            // assignment runs last. Of two entries whose paths differ only in case, the later one
            // wins.
            localDict[LowerCase(data.subPath)] = std::move(data);
          });
      });
  // Drops what the index no longer names or names with another hash. Unchanged assets stay cached
  // and needn't be loaded again.
  std::erase_if(cachedABDict, [&](const auto& cached) {
    const SeparateData* data = Find(localDict, cached.first);
    return !data || data->md5 != cached.second.md5;
  });
}

Ref<Record> BundleResMgr::LoadSeqarateBundleData(const std::string& path) {
  std::string key = LowerCase(path);
  if (const SeparateData* data = Find(localDict, key)) {
    if (auto* cached = Find(cachedABDict, key)) return cached->abObj;
    // Only a successful load is cached. After a failure the shipped asset is used, and the next
    // call tries the bundle again.
    if (AssetBundleData loaded = LoadDownloaded(key, *data); loaded.abObj)
      return (cachedABDict[key] = std::move(loaded)).abObj;
  }
  Ref<Record> asset = LoadShipped(key);
  if (!asset) DebugOutput::Log("Object in the current path ( " + path + " ) is null ");
  return asset;
}

Ref<AssetRequest> BundleResMgr::LoadSeqarateBundleDataAsync(const std::string& path) {
  std::string key = LowerCase(path);
  SeparateData* data = Find(localDict, key);
  // The entry is copied into the request, because InitBundleInfo may clear localDict before the
  // request runs and a pointer into it would then dangle. The result doesn't enter cachedABDict.
  return New<AssetRequest>([key, data = data ? *data : SeparateData()] {
    Ref<Record> asset = LoadDownloaded(key, data).abObj;
    return asset ? asset : Content().Load(ShippedPath(key), KindWantedFor(key));
  });
}

bool BundleResMgr::Exist(const std::string& path) const { return localDict.contains(LowerCase(path)); }

// Gives up only the references held here.
void BundleResMgr::ClearABDict() { cachedABDict.clear(); }

Ref<Template> LoadTemplate(const std::string& path) {
  // Without a BundleResMgr, as before its Awake, the template is loaded directly, since LoadAsset
  // needs the instance.
  return BundleResMgr::IsNull() ? Template::Load(path) : LoadAsset<Template>(path);
}

Ref<Sprite> LoadPicture(const std::string& path) {
  // Asking the index first keeps a picture that isn't downloaded away from LoadSeqarateBundleData,
  // which would log a missing one.
  const bool is_downloaded = !BundleResMgr::IsNull() && BundleResMgr::Instance()->Exist(path);
  return is_downloaded ? LoadAsset<Sprite>(path) : Content().Load<Sprite>(path);
}

Object* MakeScreen(const std::string& name, Object* parent) {
  // The name "Loading" gives "_Prefabs/UI/Canvas/CanvasLoading.prefab".
  return LoadTemplate("_Prefabs/UI/Canvas/Canvas" + name + kTemplateExtension)->Make(parent);
}

MEMBERS(BundleResMgr, Component, localDict, cachedABDict, InitBundleInfo, LoadSeqarateBundleData,
        LoadSeqarateBundleDataAsync, Exist, ClearABDict, Awake)
MEMBERS(SeparateData, void, subPath, fileName, md5, sourceMd5, needUpdate)
