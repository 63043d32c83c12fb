#include "engine/scene.h"

#include "engine/prototype.h"

Ref<Template> Scenes::Find(std::string_view name) {
  Ref<Template> scene = Template::Load("Scenes/" + std::string(name));
  if (!scene) throw Error("there is no scene " + std::string(name));
  return scene;
}

void Scenes::Load(Ref<Template> scene) { LoadOverFrames(std::move(scene))->m_at_once = true; }
Ref<SceneLoad> Scenes::LoadOverFrames(Ref<Template> scene) {
  return m_asked.emplace_back(New<SceneLoad>(std::move(scene)));
}

int Scenes::Order() const { return -100; }  // the frame begins in the new scene

void Scenes::Run(Phase phase) {
  if (phase != Phase::Input) return;
  // Changes that the new scene requests in its Awake hooks are carried out in the next frame.
  for (size_t count = m_asked.size(); count > 0; --count) {
    Ref<SceneLoad> load = m_asked.front();
    size_t all = load->m_scene->original().ChildCount();
    if (load->m_made < all) MakeNext(*load);
    while (load->m_at_once && load->m_made < all) MakeNext(*load);
    load->m_progress = float(load->m_made) / float(all + 1);
    if (load->m_made < all) return;
    m_asked.pop_front();
    Enter(*load);
  }
}

void Scenes::MakeNext(SceneLoad& load) {
  const Object& original = *load.m_scene->original().Child(load.m_made++);
  const auto once = original.Get<MadeOnce>();
  if (once && !m_made_once.insert(original.name()).second && !once->m_renewed) return;
  Object* root = Prototype::Copy(original, nullptr, original.name());
  if (once) root->KeepAcrossScenes();
  load.m_roots.emplace_back(root);
}

// The managers that the new scene has made anew.
static bool IsReplaced(const Object& old, const std::vector<Live<Object>>& made) {
  return std::ranges::any_of(made, [&old](auto& root) {
    return root && root != &old && root->name() == old.name() && root->template Get<MadeOnce>();
  });
}

void Scenes::Enter(SceneLoad& load) {
  World& world = World::Current();
  for (Object* old : std::vector(world.roots().begin(), world.roots().end()))
    if (auto once = old->Get<MadeOnce>(); once && once->m_renewed && IsReplaced(*old, load.m_roots)) Destroy(old);
  world.EmptyScene();
  world.DestroyMarked();  // the old scene's OnDestroy hooks run before the new scene's Awake hooks
  m_current = load.m_scene->name();
  std::vector<Object*> roots;
  for (auto& root : load.m_roots)
    if (root) roots.push_back(root);
  world.Release(roots);
  load.m_progress = 1;
}

MEMBERS(MadeOnce, Component, m_renewed)
