// The World owns the clock, the scene's objects, timed calls, routines, and the systems for motion, layout and drawing.
// Only one exists at a time; a test creates its own and steps it.
#pragma once

#include <map>
#include <memory>
#include <span>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "engine/clock.h"
#include "engine/component.h"

// The parts of a frame, in order. Systems take part in the ones that they name; hooks, timed calls and routines have
// their fixed places: starts and updates after Input, timed calls and routines before Motion, late updates, routines
// that wait for the end of the frame and destruction after Layout.
enum class Phase { Input, Motion, Scroll, Layout, End };

// A service of the platform that works once or more in each frame (tweens, pointer, layout).
class System {
 public:
  virtual ~System() = default;
  virtual void Run(Phase phase) = 0;
  // Within one phase lower numbers run first.
  virtual int Order() const { return 0; }
};

class World {
 public:
  World();
  ~World();
  World(const World&) = delete;
  static World& Current();  // throws when there is none
  static bool Exists();

  Clock clock;

  // One frame after `seconds` of real time.
  void Step(float seconds);
  // Steps of 1/60 second until the time has passed.
  void Run(float seconds);

  std::span<Object* const> roots() const { return m_roots; }
  // The first active object with that name or path ("A/B"), searched depth first through the roots; or null.
  Object* Find(std::string_view path) const;
  Object* FindWithTag(std::string_view tag) const;
  // Destroys all roots that neither outlive a scene nor are held.
  void EmptyScene();
  void DestroyMarked();  // finishes destruction now instead of at the end of the frame

  // Builds a tree without waking it: between the two calls nothing below `root` runs a hook.
  void Hold(Object& root);
  void Release(Object& root);
  void Release(std::span<Object* const> roots);  // all together, as one tree

  RoutineHandle StartRoutine(Routine routine, Entity* owner = nullptr);

  // The system of that class, made on first use.
  template <class T>
  T& Get() {
    auto& place = m_systems[typeid(T)];
    if (!place) {
      place = std::make_unique<T>();
      ListSystem(place.get());
    }
    return static_cast<T&>(*place);
  }

  // Objects whose place, size, children or state changed since the last call, each once.
  std::vector<Live<Object>> TakeChangedObjects();

 private:
  friend class Object;
  friend class Component;
  friend void Destroy(Object*);
  friend void Destroy(Component*);

  struct TimedCall {
    Live<Component> owner;
    OperationBits operation;
    const Signature* signature;
    float repeat_every;
    uint64_t asked_in_frame;
  };
  // The components that override one hook, in order; a slot is set to null as soon as its component leaves.
  struct HookList {
    int Component::*place;
    std::vector<Component*> components{};
    bool sorted = true;
    void Add(Component* component);
    void Remove(Component* component);
    void Run(const char* name, void (Component::*hook)());
  };

  void ListSystem(System* system);
  void RunSystems(Phase phase);
  void RunStarts();
  void RunTimedCalls();
  void RunRoutines(bool at_end_of_frame);
  void Advance(const Ref<RoutineState>& routine);
  void StopRoutinesOf(const Entity* owner);
  static void Refresh(std::vector<Component*> components);

  World* m_previous;
  std::vector<Object*> m_roots;
  std::vector<Object*> m_destroyed_objects;
  std::vector<Component*> m_destroyed_components;
  std::vector<Live<Object>> m_changed;
  std::vector<Live<Component>> m_to_start;
  HookList m_updates{&Component::m_update_place}, m_late_updates{&Component::m_late_update_place};
  std::map<std::pair<double, uint64_t>, TimedCall> m_timed_calls;  // by time, equal times in the order asked
  std::vector<Ref<RoutineState>> m_routines;
  std::unordered_map<std::type_index, std::unique_ptr<System>> m_systems;
  std::vector<System*> m_system_order;
  uint64_t m_numbers = 0;
};
