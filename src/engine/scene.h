// Scenes are templates under content/Scenes/ whose elements become the roots of the world. A scene change is deferred
// to the start of the next frame, so it is safe to request one from any hook.
#pragma once

#include <deque>
#include <set>
#include <string>
#include <vector>

#include "engine/template.h"
#include "engine/world.h"

// Marks a root that is created once in a run and survives scene changes; reloading the scene doesn't create it again,
// unless it is `renewed`: then what it remembers ends there.
class MadeOnce : public Component {
 public:
  bool m_renewed = false;
};

class SceneLoad : public Record {
 public:
  explicit SceneLoad(Ref<Template> scene) : m_scene(std::move(scene)) {}
  float progress() const { return m_progress; }  // 1 when the scene is loaded
  bool IsDone() const { return m_progress >= 1; }

 private:
  friend class Scenes;
  Ref<Template> m_scene;
  bool m_at_once = false;
  float m_progress = 0;
  size_t m_made = 0;  // elements
  std::vector<Live<Object>> m_roots;
};

class Scenes : public System {
 public:
  // The scene file of that name; throws when there is none.
  static Ref<Template> Find(std::string_view name);
  // Several changes are carried out in the order in which they were requested.
  void Load(Ref<Template> scene);
  void Load(std::string_view name) { Load(Find(name)); }
  Ref<SceneLoad> LoadOverFrames(Ref<Template> scene);
  Ref<SceneLoad> LoadOverFrames(std::string_view name) { return LoadOverFrames(Find(name)); }
  const std::string& current() const { return m_current; }  // empty before the first

  void Run(Phase phase) override;
  int Order() const override;

 private:
  void MakeNext(SceneLoad& load);
  void Enter(SceneLoad& load);

  std::string m_current;
  std::deque<Ref<SceneLoad>> m_asked;
  std::set<std::string, std::less<>> m_made_once;
};
