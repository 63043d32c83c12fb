/*
 * Keeps a component's life cycle in step with its object and schedules its delayed calls. Refresh
 * compares the flags with what has already been run, calls the hooks that are due and enters the
 * component in the World's update lists or removes it. Timed calls and routines are stored in the
 * World with the component as their owner, so cancelling and querying mean searching there for
 * that owner. The hooks here do nothing, which lets HasHook detect an override by comparing with a
 * plain Component.
 */
#include "engine/component.h"

#include "engine/log.h"
#include "engine/pointer.h"
#include "engine/world.h"

namespace {

// Throws for an unknown name and for a member without a signature, so CancelInvoke and IsInvoking
// by name also throw on a misspelt operation instead of finding nothing.
const MemberInfo& OperationWithoutArguments(const Component& component, std::string_view name) {
  const ClassInfo* info = ClassOf(component);
  const MemberInfo* member = info ? info->Find(name) : nullptr;
  if (!member || !member->signature)
    throw Error("no operation " + std::string(name) + " in " + (info ? info->name() : typeid(component).name()));
  return *member;
}

}  // namespace

void Component::Awake() {}
void Component::OnEnable() {}
void Component::Start() {}
void Component::Update() {}
void Component::LateUpdate() {}
void Component::OnDisable() {}
void Component::OnDestroy() {}
int Component::Order() const { return 0; }
void Component::OnPointerEnter(const PointerEvent&) {}
void Component::OnPointerExit(const PointerEvent&) {}
void Component::OnPointerDown(const PointerEvent&) {}
void Component::OnPointerUp(const PointerEvent&) {}
void Component::OnPointerClick(const PointerEvent&) {}
void Component::OnPotentialDrag(const PointerEvent&) {}
void Component::OnBeginDrag(const PointerEvent&) {}
void Component::OnDrag(const PointerEvent&) {}
void Component::OnEndDrag(const PointerEvent&) {}
void Component::OnDrop(const PointerEvent&) {}
void Component::OnWheel(const PointerEvent&) {}
void Component::OnSelect() {}
void Component::OnUpdateSelected() {}
void Component::OnDeselect() {}

// Relies on the C++ ABI in which a pointer to a virtual method holds its offset in the virtual
// table plus 1, and an object begins with the pointer to that table. The hook must therefore be
// virtual. An override inherited from a class in between counts too.
bool Component::HasHook(OperationBits hook) const {
  static const Component plain;
  auto address = [&](const Component& component) {
    return *reinterpret_cast<void**>(*reinterpret_cast<char* const*>(&component) + hook.address - 1);
  };
  return address(*this) != address(plain);
}

void Component::SetEnabled(bool enabled) {
  m_enabled = enabled;
  // Without an object only the flag is stored, as Refresh needs the object.
  if (m_object) Refresh();
}

void Component::RunHook(const char* name, void (Component::*hook)()) {
  RunGuarded(name, [&] { (this->*hook)(); });
}

void Component::ReportFailureOf(const char* operation) const {
  const ClassInfo* info = ClassOf(*this);
  ReportFailure(std::string(info ? info->name() : typeid(*this).name()) + "." + operation + " on " + m_object->name());
}

// Can be called at any time: if nothing has changed, it does nothing. Awake depends only on the
// object being active, so a disabled component still gets it, but not OnEnable.
void Component::Refresh() {
  if (m_asleep) return;
  auto counts = [this] { return m_object->IsActive() && !IsDestroyed(); };
  if (counts() && !m_awake) {
    // Set before the hook runs, so that a Refresh caused by Awake itself doesn't call it again. An
    // exception in Awake doesn't bring a second try either.
    m_awake = true;
    RunHook("Awake", &Component::Awake);
  }
  // Asked anew, because Awake may have deactivated or destroyed the object.
  bool live = counts() && m_enabled;
  if (live == m_live) return;
  m_live = live;
  World& world = World::Current();
  if (live) {
    world.m_updates.Add(this);
    world.m_late_updates.Add(this);
    if (!m_started) world.m_to_start.push_back(this);
    RunHook("OnEnable", &Component::OnEnable);
  } else {
    world.m_updates.Remove(this);
    world.m_late_updates.Remove(this);
    RunHook("OnDisable", &Component::OnDisable);
  }
}

void Component::AddTimedCall(OperationBits operation, const Signature& signature, float seconds, float repeat_every) {
  World& world = World::Current();
  // The key is the due time and a growing number, which keeps calls due at the same moment apart
  // and in order of scheduling. Negative delays count as 0.
  world.m_timed_calls.emplace(std::pair(world.clock.time + std::max(seconds, 0.0f), ++world.m_numbers),
                              World::TimedCall{this, Original(operation), &signature, repeat_every, world.clock.frame});
}

void Component::CancelTimedCalls(OperationBits operation) {
  // Stored operations went through Original, so the one sought must too. Removes every matching
  // entry, however often it was scheduled.
  std::erase_if(World::Current().m_timed_calls, [&, original = Original(operation)](auto& entry) {
    return entry.second.owner.get() == this && entry.second.operation == original;
  });
}

bool Component::HasTimedCall(OperationBits operation) const {
  return std::ranges::any_of(World::Current().m_timed_calls, [&, original = Original(operation)](auto& entry) {
    return entry.second.owner.get() == this && entry.second.operation == original;
  });
}

void Component::Invoke(std::string_view operation, float seconds, float repeat_every) {
  const MemberInfo& member = OperationWithoutArguments(*this, operation);
  AddTimedCall(member.operation, *member.signature, seconds, repeat_every);
}

void Component::CancelInvoke(std::string_view operation) {
  CancelTimedCalls(OperationWithoutArguments(*this, operation).operation);
}

void Component::CancelInvoke() {
  std::erase_if(World::Current().m_timed_calls, [&](auto& entry) { return entry.second.owner.get() == this; });
}

bool Component::IsInvoking(std::string_view operation) const {
  return HasTimedCall(OperationWithoutArguments(*this, operation).operation);
}

bool Component::IsInvoking() const {
  return std::ranges::any_of(World::Current().m_timed_calls,
                             [&](auto& entry) { return entry.second.owner.get() == this; });
}

RoutineHandle Component::StartRoutine(Routine routine) {
  return World::Current().StartRoutine(std::move(routine), this);
}

void Component::StopRoutines() { World::Current().StopRoutinesOf(this); }

MEMBERS(Component, void, SetEnabled, IsEnabled, IsActiveAndEnabled, object, Awake, OnEnable, Start, Update, LateUpdate,
        OnDisable, OnDestroy, OnPointerEnter, OnPointerExit, OnPointerDown, OnPointerUp, OnPointerClick,
        OnPotentialDrag, OnBeginDrag, OnDrag, OnEndDrag, OnDrop, OnWheel, OnSelect, OnUpdateSelected, OnDeselect)
