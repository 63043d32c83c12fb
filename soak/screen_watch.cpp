/*
 * Walks the tree of active objects at the end of a frame and gathers the names of the screens it
 * meets. Visit fills three stores: the names seen so far, those that TakeNewScreens hasn't fetched
 * yet, and the classes found directly below a screen. ScreensNeverSeen holds the templates' file
 * names and classes against these, so its answer means something once frames have run.
 */
#include "soak/screen_watch.h"

#include <filesystem>

#include "engine/assets.h"
#include "engine/canvas.h"
#include "engine/template.h"
#include "engine/text.h"
#include "soak/choices.h"

namespace {

constexpr std::string_view kScreen = "Canvas";

std::string StemOf(const std::string& path) { return std::filesystem::path(path).stem(); }

}  // namespace

void ScreenWatch::Run(Phase phase) {
  if (phase != Phase::End) return;
  for (const Object* root : World::Current().roots()) Visit(*root, false);
}

void ScreenWatch::Visit(const Object& object, bool is_below_screen) {
  if (!object.IsActiveSelf()) return;
  const bool is_screen = object.name().starts_with(kScreen) || object.Get<Canvas>();
  if (is_screen) {
    // A template that a scene includes keeps only its class, not its name.
    const bool is_copy = object.name().ends_with("(Clone)");
    const std::string name = is_copy ? Replace(object.name(), "(Clone)", "") : GameClassOf(object);
    if (!name.empty() && m_screens.insert(name).second) m_new_screens.push_back(name);
  }
  // This covers direct children alone, since the recursion hands down is_screen and not the flag
  // it was given.
  if (is_below_screen) m_included.insert(GameClassOf(object));
  for (const Object* child : object.children()) Visit(*child, is_screen);
}

List<std::string> ScreenWatch::AllScreens() {
  List<std::string> paths;
  for (const std::string& path : Content().Paths())
    if (path.starts_with("_Prefabs/") && path.ends_with(".xml") && StemOf(path).starts_with(kScreen))
      paths.push_back(path);
  return paths;
}

List<std::string> ScreenWatch::ScreensNeverSeen() const {
  List<std::string> names;
  for (const std::string& path : AllScreens()) {
    if (m_screens.contains(StemOf(path))) continue;
    const Ref<Template> screen = Template::Load(path);
    const std::string game_class = screen ? GameClassOf(screen->original()) : "";
    // A template that doesn't load has no class to look for and counts as unseen.
    // "_Prefabs/CanvasShop.xml" is listed as "Shop".
    if (game_class.empty() || !(m_screens.contains(game_class) || m_included.contains(game_class)))
      names.push_back(StemOf(path).substr(kScreen.size()));
  }
  return names;
}
