// Weak references to scene objects and components. A Live becomes null the moment its target is destroyed;
// dereferencing a null Live throws.
#pragma once

#include <cstdint>
#include <functional>
#include <type_traits>
#include <utility>

#include "engine/error.h"

// The base class of scene objects and components, which a Live can point at.
class Entity {
 public:
  Entity();
  Entity(const Entity&) = delete;
  Entity& operator=(const Entity&) = delete;
  virtual ~Entity();

  bool IsDestroyed() const { return m_mark->gone; }

 protected:
  // Makes every Live that points here null.
  void MarkDestroyed() { m_mark->gone = true; }

 private:
  friend class LiveBase;
  struct Mark {
    uint32_t count = 1;
    bool gone = false;
    bool deleted = false;
  };
  Mark* m_mark;
};

class LiveBase {
 protected:
  LiveBase() = default;
  explicit LiveBase(const Entity* target) : m_mark(target ? target->m_mark : nullptr) { Hold(); }
  LiveBase(const LiveBase& other) : m_mark(other.m_mark) { Hold(); }
  LiveBase(LiveBase&& other) noexcept : m_mark(std::exchange(other.m_mark, nullptr)) {}
  ~LiveBase() { Release(); }
  void Swap(LiveBase& other) { std::swap(m_mark, other.m_mark); }
  bool Holds() const { return m_mark && !m_mark->gone; }
  bool IsInMemory() const { return m_mark && !m_mark->deleted; }

 private:
  friend class Entity;
  void Hold() const {
    if (m_mark) ++m_mark->count;
  }
  void Release() {
    if (m_mark && --m_mark->count == 0) delete m_mark;
  }
  Entity::Mark* m_mark = nullptr;
};

template <class T>
class Found;

template <class T>
class Live : private LiveBase {
 public:
  using Type = T;

  Live() = default;
  Live(std::nullptr_t) {}
  template <class U>
  requires std::is_convertible_v<U*, T*> Live(U* target) : LiveBase(target), m_target(target) {}
  template <class U>
  requires(!std::is_same_v<U, T> && std::is_convertible_v<U*, T*>) Live(const Live<U>& other) : Live(other.get()) {}
  template <class U>
  requires std::is_convertible_v<U*, T*> Live(const Found<U>& found) : Live(found.get()) {}
  Live(const Live&) = default;
  Live(Live&& other) noexcept : LiveBase(std::move(other)), m_target(std::exchange(other.m_target, nullptr)) {}
  Live& operator=(Live other) noexcept {
    Swap(other);
    std::swap(m_target, other.m_target);
    return *this;
  }

  T* get() const { return Holds() ? m_target : nullptr; }
  // Also finds a destroyed target while its last hooks run.
  T* GetUntilDeleted() const { return IsInMemory() ? m_target : nullptr; }
  T& operator*() const { return *Checked(); }
  T* operator->() const { return Checked(); }
  operator T*() const { return get(); }
  explicit operator bool() const { return Holds(); }

 private:
  T* Checked() const {
    if (!Holds()) ThrowNull(typeid(T*));
    return m_target;
  }
  T* m_target = nullptr;
};
