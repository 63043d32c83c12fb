#include "engine/event.h"

#include "engine/members.h"

struct EventBase::Store {
  std::vector<BoundCall> bound;
  std::vector<std::pair<int, Listener>> listeners;
  int last = 0;
};

EventBase::EventBase() = default;
EventBase::~EventBase() = default;

void EventBase::Bind(BoundCall call) {
  if (!m_store) m_store = std::make_unique<Store>();
  m_store->bound.push_back(std::move(call));
}

std::span<const BoundCall> EventBase::bound() const {
  return m_store ? std::span<const BoundCall>(m_store->bound) : std::span<const BoundCall>();
}

int EventBase::AddListener(Listener listener) {
  if (!m_store) m_store = std::make_unique<Store>();
  m_store->listeners.emplace_back(++m_store->last, std::move(listener));
  return m_store->last;
}

void EventBase::Remove(int listener) {
  if (m_store) std::erase_if(m_store->listeners, [&](auto& entry) { return entry.first == listener; });
}

void EventBase::RemoveAll() {
  if (m_store) m_store->listeners.clear();
}

void EventBase::Tell(const Values& values, const std::function<void(const void*)>& call) const {
  // Copies, since what is called may add and remove others.
  for (const BoundCall& bound : std::vector(m_store->bound))
    if (Entity* target = bound.target)
      Guard(bound.operation->name, [&] {
        bound.operation->signature->call(Current(bound.operation->operation), target,
                                         bound.takes_new_value ? values : bound.arguments);
      });
  for (auto& [number, listener] : std::vector(m_store->listeners))
    Guard("a listener", [&, &listener = listener] { call(listener.get()); });
}
