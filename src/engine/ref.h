// Reference-counted pointers to plain records (a message, a row of the player's state). Dereferencing a null Ref
// throws.
// Records live on the game thread: the count is a plain number.
#pragma once

#include <concepts>
#include <cstdint>
#include <functional>
#include <utility>

#include "engine/error.h"

// The base of everything that a Ref can share.
class Record {
 public:
  Record() = default;
  Record(const Record&) {}
  Record& operator=(const Record&) { return *this; }
  virtual ~Record() = default;
  bool IsShared() const { return m_count > 1; }

 private:
  template <class T>
  friend class Ref;
  mutable uint32_t m_count = 0;
};

// The type may be incomplete where a Ref is only held, copied or compared: headers get by with a forward declaration.
template <class T>
class Ref {
 public:
  using Type = T;

  Ref() = default;
  Ref(std::nullptr_t) {}
  explicit Ref(T* record) : m_record(record) { Hold(); }
  Ref(const Ref& other) : m_record(other.m_record) { Hold(); }
  Ref(Ref&& other) noexcept : m_record(std::exchange(other.m_record, nullptr)) {}
  template <class U>
  requires std::convertible_to<U*, T*> Ref(const Ref<U>& other) : Ref(other.get()) {}
  ~Ref() { Release(); }
  Ref& operator=(Ref other) noexcept {
    std::swap(m_record, other.m_record);
    return *this;
  }

  T* get() const { return static_cast<T*>(const_cast<Record*>(m_record)); }
  T& operator*() const { return *Checked(); }
  T* operator->() const { return Checked(); }
  explicit operator bool() const { return m_record != nullptr; }
  template <class U>
  bool operator==(const Ref<U>& other) const {
    return get() == other.get();
  }
  bool operator==(std::nullptr_t) const { return m_record == nullptr; }

 private:
  T* Checked() const {
    if (!m_record) ThrowNull(typeid(T*));
    return get();
  }
  void Hold() const {
    if (m_record) ++m_record->m_count;
  }
  void Release() {
    if (m_record && --m_record->m_count == 0) delete m_record;
  }

  const Record* m_record = nullptr;
};

template <class T, class... Arguments>
Ref<T> New(Arguments&&... arguments) {
  return Ref<T>(new T(std::forward<Arguments>(arguments)...));
}

template <class T>
struct std::hash<Ref<T>> {
  size_t operator()(const Ref<T>& ref) const { return std::hash<T*>()(ref.get()); }
};
