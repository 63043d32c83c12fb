#include "battle/scene/models/stand_ins.h"

#include "boot/resources/bundle_res_mgr.h"
#include "engine/animator.h"
#include "engine/template.h"

namespace {

constexpr std::pair<std::string_view, const char*> kStandInTemplates[] = {
    {"Heros/Jobs/", "StandIns/Hero"},
    {"Monsters/Jobs/", "StandIns/Monster"},
    {"Levels/", "StandIns/Level"},
    {"VFX/Prefabs/Battle/", "StandIns/Effect"},
};

// Pets are monsters of the first variant.
bool IsOfPet(const std::string& path) { return path.find("/Var001/") != path.npos; }

// Asking first keeps the misses, which are the rule here, out of the log.
template <class T>
Ref<T> LoadIfThere(const std::string& path) {
  auto& bundles = BundleResMgr::Instance();
  return bundles && bundles->Exist(path) ? LoadAsset<T>(path) : Content().Load<T>(path);
}

}  // namespace

Ref<Template> LoadTemplateOrStandIn(const std::string& path) {
  if (Ref<Template> own = LoadIfThere<Template>(path + kTemplateExtension)) return own;
  for (const auto& [prefix, stand_in] : kStandInTemplates)
    if (path.starts_with(prefix)) return LoadIfThere<Template>(stand_in + std::string(kTemplateExtension));
  return nullptr;
}

Ref<AnimatorController> LoadController(const std::string& path) {
  if (auto own = LoadIfThere<AnimatorController>(path + kControllerExtension)) return own;
  return AnimatorController::StandIn(IsOfPet(path) ? "Pet" : "Fighter", path);
}
