/*
 * Holds the running world and carries out its frames. Step advances the clock, runs systems,
 * starts, updates, timed calls and routines in a fixed order, and destroys what was marked at the
 * very end. Hooks may add, remove or destroy while a loop is calling them, so loops walk copies,
 * stop at a count taken beforehand or hold Live handles. Ordering among components is by m_order,
 * then by m_number.
 */
#include "engine/world.h"

#include "engine/log.h"

namespace {

World* current = nullptr;

}  // namespace

// Worlds nest: the newest is current and remembers the one before, so they must be destroyed in
// the reverse order of their creation.
World::World() : m_previous(std::exchange(current, this)) {}

World::~World() {
  // Destroy only marks; the hooks run in DestroyMarked. `current` still names this world then, so
  // they can use it.
  for (Object* root : std::vector(m_roots)) Destroy(root);
  DestroyMarked();
  // Empties the member before the routines die, because destroying one may search m_routines.
  std::exchange(m_routines, {}).clear();
  // Holds bare pointers to the systems, so it is cleared before them.
  m_system_order.clear();
  m_systems.clear();
  current = m_previous;
}

World& World::Current() {
  if (!current) throw Error("no world is running");
  return *current;
}

bool World::Exists() { return current != nullptr; }

void World::HookList::Add(Component* component) {
  // `place` names the component's field that keeps its index in this list, so that Remove needs no
  // search.
  component->*place = int(components.size());
  components.push_back(component);
  sorted = false;
}

void World::HookList::Remove(Component* component) {
  int& index = component->*place;
  if (index < 0) return;
  // Empties the slot instead of erasing it, which keeps the other indexes and a loop in progress
  // valid. An index of -1 means not listed, so removing twice does nothing.
  components[size_t(index)] = nullptr;
  index = -1;
}

void World::HookList::Run(const char* name, void (Component::*hook)()) {
  if (!sorted) {
    // Only components that override the hook are in the lists.
    std::erase_if(components, [&](Component* component) {
      if (!component) return true;
      bool has_none = !component->HasHook(hook);
      // Unlisted here, so a later Remove must not empty a slot that now belongs to another
      // component.
      if (has_none) component->*place = -1;
      return has_none;
    });
    std::ranges::sort(components, {}, [](Component* c) { return std::pair(c->m_order, c->m_number); });
    // Erasing and sorting have moved the components, so their stored indexes are written anew.
    for (size_t i = 0; i < components.size(); ++i) components[i]->*place = int(i);
    sorted = true;
  }
  // Components that become active during the loop are called from the next frame on.
  for (size_t i = 0, count = components.size(); i < count; ++i)
    if (Component* component = components[i]) component->RunHook(name, hook);
}

void World::Refresh(std::vector<Component*> components) {
  // The keys are copied and the components held as Live, since refreshing one may destroy another
  // that is still to come.
  std::vector<std::pair<Live<Component>, std::pair<int, uint64_t>>> order;
  for (Component* component : components)
    order.emplace_back(component, std::pair(component->m_order, component->m_number));
  std::ranges::sort(order, {}, [](auto& entry) { return entry.second; });
  for (auto& [component, key] : order)
    if (component) component->Refresh();
}

// A held root is also spared by EmptyScene.
void World::Hold(Object& root) {
  root.m_held = true;
  root.UpdateActive();
}

void World::Release(Object& root) {
  Object* only = &root;
  Release({&only, 1});
}

void World::Release(std::span<Object* const> roots) {
  // Clears the flag on the whole group before any root is updated, so hooks that run then find the
  // others released already.
  for (Object* root : roots) root->m_held = false;
  Object::UpdateActive(roots);
}

void World::Step(float seconds) {
  ++clock.frame;
  clock.unscaled_delta = seconds;
  // With a time scale of 0.5, a step of 0.02 seconds moves the game's time by 0.01; unscaled_time
  // still gains 0.02.
  clock.delta = seconds * clock.time_scale;
  clock.unscaled_time += clock.unscaled_delta;
  clock.time += clock.delta;

  RunSystems(Phase::Input);
  // Comes before the updates, so that a component's Start precedes its first Update.
  RunStarts();
  m_updates.Run("Update", &Component::Update);
  RunTimedCalls();
  RunRoutines(false);
  RunSystems(Phase::Motion);
  RunSystems(Phase::Scroll);
  RunSystems(Phase::Layout);
  m_late_updates.Run("LateUpdate", &Component::LateUpdate);
  RunRoutines(true);
  RunSystems(Phase::End);
  // Comes last, so objects marked during the frame stay valid until here.
  DestroyMarked();
}

void World::Run(float seconds) {
  // Goes by unscaled time, so it also ends when the time scale is 0. The small margin keeps
  // rounding from adding a step: Run(1) makes 60.
  for (double end = clock.unscaled_time + seconds - 1e-6; clock.unscaled_time < end;) Step(1.0f / 60);
}

void World::RunStarts() {
  // Start hooks may activate other components, whose Start must run before their first Update as well.
  while (!m_to_start.empty()) {
    std::vector<Component*> due;
    for (auto& component : std::exchange(m_to_start, {}))
      if (component && component->m_live && !component->m_started) due.push_back(component);
    std::ranges::sort(due, {}, [](Component* c) { return std::pair(c->m_order, c->m_number); });
    // An earlier Start may destroy or deactivate a later component, so the loop tests each one
    // again.
    std::vector<Live<Component>> alive(due.begin(), due.end());
    for (auto& component : alive) {
      if (!component || !component->m_live || component->m_started) continue;
      // Set before the hook, so that being listed again during Start doesn't start it twice.
      component->m_started = true;
      component->RunHook("Start", &Component::Start);
    }
  }
}

void World::RunTimedCalls() {
  std::vector<std::pair<std::pair<double, uint64_t>, TimedCall>> too_new;
  // Calls are sorted by due time, then by a running number that separates those due at the same
  // moment.
  while (!m_timed_calls.empty() && m_timed_calls.begin()->first.first <= clock.time) {
    // Taken out of the map first, so the operation may change the map while it runs.
    auto entry = m_timed_calls.extract(m_timed_calls.begin());
    TimedCall& call = entry.mapped();
    if (!call.owner) continue;
    // A call asked for in this frame waits for the next one even if due. It is put back only after
    // the loop, which would otherwise find it again without end.
    if (call.asked_in_frame == clock.frame) {
      too_new.emplace_back(entry.key(), std::move(call));
      continue;
    }
    // Counts from the time it was due, not from now, so it doesn't drift: due at 1.0 and run at
    // 1.02 with a period of 0.5, it comes next at 1.5. After a long frame it may run several
    // times.
    if (call.repeat_every > 0)
      m_timed_calls.emplace(std::pair(entry.key().first + call.repeat_every, ++m_numbers), call);
    try {
      call.signature->call(::Current(call.operation), call.owner.get(), {});
    } catch (...) {
      const ClassInfo* info = call.owner ? ClassOf(*call.owner) : nullptr;
      ReportFailure(std::string("a timed call of ") + (info ? info->name() : "a component"));
    }
  }
  for (auto& [key, call] : too_new) m_timed_calls.emplace(key, std::move(call));
}

RoutineHandle World::StartRoutine(Routine routine, Entity* owner) {
  Ref<RoutineState> state = std::move(routine.m_state);
  state->owner = owner;
  // Tells a routine without an owner from one whose owner is gone, as `owner` is null in both
  // cases.
  state->has_owner = owner != nullptr;
  m_routines.push_back(state);
  // Runs at once up to the first wait, not only from the next frame.
  if (!state->done) Advance(state);
  return RoutineHandle(state);
}

void World::Advance(const Ref<RoutineState>& routine) {
  // Keeps the state alive while its own code runs.
  Ref<RoutineState> held = routine;
  // The old wait is cleared before resuming, because the routine sets up its next one during
  // resume().
  held->ready = nullptr;
  held->at_end_of_frame = false;
  held->step.resume();
  if (!held->step.done()) return;
  held->done = true;
  Ref<RoutineState> waiter = std::move(held->waiter);
  // Reported only if nobody waits; otherwise the failure stays in the state of the ended routine.
  if (held->failure && !waiter) {
    try {
      std::rethrow_exception(std::exchange(held->failure, nullptr));
    } catch (...) {
      ReportFailure("a routine");
    }
  }
  // Resumes the awaiting routine in the same frame, unless it is the one that has just started this routine.
  if (waiter && !waiter->done && waiter->waits_for == held) Advance(waiter);
}

void World::RunRoutines(bool at_end_of_frame) {
  // Routines started during the loop lie beyond `count`. Going by index stays valid when the list
  // grows.
  for (size_t i = 0, count = m_routines.size(); i < count; ++i) {
    Ref<RoutineState> routine = m_routines[i];
    if (routine->has_owner && !routine->owner) routine->done = true;
    if (routine->done || routine->at_end_of_frame != at_end_of_frame) continue;
    // A wait that began in this frame is first looked at in the next.
    if (!at_end_of_frame && routine->waits_since == clock.frame) continue;
    bool ready = true;
    if (routine->ready && !Guard("what a routine waits for", [&] { ready = routine->ready(); })) routine->done = true;
    if (ready && !routine->done) Advance(routine);
  }
  // The routines are destroyed last: destroying one may stop others, which searches the whole list.
  std::vector<Ref<RoutineState>> ended;
  std::erase_if(m_routines, [&](auto& routine) {
    if (routine->done) ended.push_back(routine);
    return routine->done;
  });
}

// Only marks them, so it may be called while RunRoutines walks the list, which later removes them.
void World::StopRoutinesOf(const Entity* owner) {
  for (auto& routine : m_routines)
    if (routine->has_owner && routine->owner.get() == owner) routine->done = true;
}

void World::ListSystem(System* system) {
  m_system_order.push_back(system);
  // Stable, so systems of equal order keep the order in which they were listed.
  std::ranges::stable_sort(m_system_order, {}, &System::Order);
}

void World::RunSystems(Phase phase) {
  // Walks a copy, so a system listed meanwhile joins from the next phase on.
  for (System* system : std::vector(m_system_order)) Guard("a system", [&] { system->Run(phase); });
}

Object* World::Find(std::string_view path) const {
  size_t slash = path.find('/');
  std::string_view first = path.substr(0, slash);
  auto search = [&](auto& self, std::span<Object* const> objects) -> Object* {
    for (Object* object : objects) {
      if (!object->IsActive()) continue;
      if (object->name() == first) {
        // For "Menu/Title" any active object named Menu will do, at any depth, and FindChild looks
        // for Title under it. If that fails, the search goes on through its children and the
        // objects after it.
        Object* found = slash == path.npos ? object : object->FindChild(path.substr(slash + 1));
        if (found && found->IsActive()) return found;
      }
      if (Object* found = self(self, object->children())) return found;
    }
    return nullptr;
  };
  return search(search, m_roots);
}

// Goes depth first, a parent before its children, and skips whatever lies under an inactive
// object.
Object* World::FindWithTag(std::string_view tag) const {
  auto search = [&](auto& self, std::span<Object* const> objects) -> Object* {
    for (Object* object : objects) {
      if (!object->IsActive()) continue;
      if (object->tag() == tag) return object;
      if (Object* found = self(self, object->children())) return found;
    }
    return nullptr;
  };
  return search(search, m_roots);
}

void World::EmptyScene() {
  for (Object* root : std::vector(m_roots))
    if (!root->m_kept && !root->m_held) Destroy(root);
}

void World::DestroyMarked() {
  // Clearing each flag as it is tested makes each hook run at most once, even if a component is
  // marked both by itself and through its object.
  auto end = [](Component* component) {
    if (std::exchange(component->m_live, false)) component->RunHook("OnDisable", &Component::OnDisable);
    if (std::exchange(component->m_awake, false)) component->RunHook("OnDestroy", &Component::OnDestroy);
  };
  auto end_tree = [&](auto& self, Object& object) -> void {
    for (Component* component : std::vector(object.m_components)) end(component);
    for (Object* child : std::vector(object.m_children)) self(self, *child);
  };
  // Repeats, since OnDestroy hooks may destroy further objects.
  while (!m_destroyed_objects.empty() || !m_destroyed_components.empty()) {
    // Takes the lists out, so that what the hooks mark now is left for the next round.
    auto components = std::exchange(m_destroyed_components, {});
    auto objects = std::exchange(m_destroyed_objects, {});
    for (Component* component : components) end(component);
    for (Object* object : objects) end_tree(end_tree, *object);
    // Deleting starts only after the hooks of this round, which may still reach the other marked
    // objects.
    for (Component* component : components) delete component;
    for (Object* object : objects) delete object;
  }
}

std::vector<Live<Object>> World::TakeChangedObjects() {
  // Clears the flags along with the list, so that a later change can list the object again.
  for (auto& object : m_changed)
    if (object) object->m_changed = false;
  return std::exchange(m_changed, {});
}
