/*
 * Keeps the calls and listeners of an event in a store that is made when first needed, so an
 * unused event holds just an empty reference. Bind and AddListener fill the store, Tell runs the
 * bound calls and then the listeners, and the removing methods all go through RemoveWhere. The
 * removed flag of a listener links the two sides: it also stops a listener that a running Tell has
 * yet to reach.
 */
#include "engine/event.h"

#include "engine/members.h"

EventBase::Store& EventBase::Made() {
  if (!m_store) m_store = New<Store>();
  return *m_store;
}

void EventBase::Bind(BoundCall call) {
  // An event with one value can't feed an operation with two arguments; fixed arguments are
  // counted instead when the call carries its own.
  if (call.operation->signature->arguments > (call.takes_new_value ? ValueCount() : call.arguments.size()))
    throw Error(std::string(call.operation->name) + " wants more values than it would get");
  Made().bound.push_back(std::move(call));
}

std::span<const BoundCall> EventBase::bound() const {
  return m_store ? std::span<const BoundCall>(m_store->bound) : std::span<const BoundCall>();
}

bool EventBase::HasListeners() const {
  return m_store && (!m_store->bound.empty() ||
                     std::ranges::any_of(m_store->listeners, [](auto& listener) { return listener->Counts(); }));
}

int EventBase::AddListener(const Entity* owner, Ref<Listener> listener) {
  auto& listeners = Made().listeners;
  // Removes the listeners whose owners are destroyed before the list grows.
  if (listeners.size() == listeners.capacity()) RemoveWhere([](auto&) { return false; });
  listener->number = ++m_store->last;
  listener->has_owner = owner != nullptr;
  listener->owner = owner;
  listeners.push_back(listener);
  return listener->number;
}

void EventBase::CopyBound(const EventBase& original, const Counterparts& counterparts) {
  for (BoundCall call : original.bound()) {
    // Points the call at the copy's counterpart of the target; the original event keeps its own.
    if (Entity* target = call.target) call.target = counterparts.Of(target);
    Bind(std::move(call));
  }
}

void EventBase::RemoveWhere(const std::function<bool(const Listener&)>& condition) {
  if (!m_store) return;
  std::erase_if(m_store->listeners, [&](auto& listener) {
    // The flag outlives the erasing, because a running Tell holds references to the same listeners
    // in its own list.
    if (!listener->Counts() || condition(*listener)) listener->removed = true;
    return listener->removed;
  });
}

void EventBase::Remove(int number) {
  RemoveWhere([&](const Listener& listener) { return listener.number == number; });
}

void EventBase::RemoveOf(const Entity* owner) {
  RemoveWhere([&](const Listener& listener) { return listener.has_owner && listener.owner.get() == owner; });
}

void EventBase::RemoveAll() {
  RemoveWhere([](auto&) { return true; });
}

void EventBase::Tell(const std::function<Values()>& values, const std::function<void(const Listener&)>& call) const {
  if (!m_store) return;
  // Both lists are copied, as a call may change them or destroy the event.
  auto bound = m_store->bound;
  auto listeners = m_store->listeners;
  for (const BoundCall& one : bound)
    if (Entity* target = one.target)
      Guard(one.operation->name, [&] {
        one.operation->signature->call(Current(one.operation->operation), target,
                                       one.takes_new_value ? values() : one.arguments);
      });
  for (auto& listener : listeners)
    if (listener->Counts()) Guard("a listener", [&] { call(*listener); });
}
