#include "battle/scene/models/stand_ins.h"

#include "battle/scene/models/hero_model.h"
#include "boot/resources/bundle_res_mgr.h"
#include "engine/animator.h"
#include "engine/renderer.h"
#include "engine/sprite.h"
#include "engine/template.h"

namespace {

// Matched against the start of the path, so paths must be relative and begin with these folders.
constexpr std::pair<std::string_view, const char*> kStandInTemplates[] = {
    {"Heros/Jobs/", "StandIns/Hero"},
    {"Monsters/Jobs/", "StandIns/Monster"},
    {"Levels/", "StandIns/Level"},
    {"VFX/Prefabs/Battle/", "StandIns/Effect"},
};

// Pets are monsters of the first variant.
bool IsOfPet(const std::string& path) { return path.find("/Var001/") != path.npos; }

// Asks Exist first, since a miss is normal here and LoadAsset would log it.
template <class T>
Ref<T> LoadIfThere(const std::string& path) {
  auto& bundles = BundleResMgr::Instance();
  return bundles && bundles->Exist(path) ? LoadAsset<T>(path) : Content().Load<T>(path);
}

}  // namespace

Ref<Template> LoadTemplateOrStandIn(const std::string& path) {
  if (Ref<Template> own = LoadIfThere<Template>(path + kTemplateExtension)) return own;
  // A missing "Levels/Forest", for example, becomes "StandIns/Level"; the extension is added only
  // here.
  for (const auto& [prefix, stand_in] : kStandInTemplates)
    if (path.starts_with(prefix)) return LoadIfThere<Template>(stand_in + std::string(kTemplateExtension));
  return nullptr;
}

Ref<AnimatorController> LoadController(const std::string& path) {
  if (auto own = LoadIfThere<AnimatorController>(path + kControllerExtension)) return own;
  return AnimatorController::StandIn(IsOfPet(path) ? "Pet" : "Fighter", path);
}

void DressStandIn(HeroModel& model, const std::string& path) {
  // "Heros/Jobs/A/Red/Prefabs/B" gives "Heros/Jobs/A/Red". It is stored even when no sheet is
  // found, because the controllers still need it.
  const std::string& folder = model.m_strAssetPath = path.substr(0, path.rfind("/Prefabs/"));
  Ref<Sprite> sheet = LoadPicture(folder + "/Figure.png");
  // Replaces the skin's folder: "Heros/Jobs/A/Red" becomes "Heros/Jobs/A/Default".
  if (!sheet && path.starts_with("Heros/"))
    sheet = LoadPicture(folder.substr(0, folder.rfind('/')) + "/Default/Figure.png");
  if (!sheet) return;
  for (SkinnedMeshRenderer* part : model.object()->AllBelow<SkinnedMeshRenderer>()) part->m_sprite = sheet;
}
