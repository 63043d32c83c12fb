// A system that steps components in the motion phase of each frame; they register themselves when they are enabled.
#pragma once

#include "engine/world.h"

// Calls Step of each in the order in which they were enabled. Several kinds run by their `kOrder`.
template <class T, int kOrder>
class Stepper : public System {
 public:
  void Add(T* component) { m_components.push_back(component); }
  void Remove(T* component) { std::ranges::replace(m_components, component, nullptr); }
  const std::vector<T*>& components() const { return m_components; }  // may contain nulls
  int Order() const override { return kOrder; }

  void Run(Phase phase) override {
    if (phase != Phase::Motion) return;
    for (size_t i = 0, count = m_components.size(); i < count; ++i)
      if (T* component = m_components[i]; component && !component->IsDestroyed())
        Guard(component->name(), [&] { component->Step(); });
    std::erase(m_components, nullptr);
  }

 private:
  std::vector<T*> m_components;
};
