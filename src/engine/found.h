// The result of a search among objects and components: a pointer that may be null. It converts to T* and can be tested
// in an `if`; dereferencing a null one throws an error that names the class wanted and the object searched.
//
//   Get<Text>()->SetText("Hi");                      // throws when the template has no Text here
//   if (auto text = Get<Text>()) text->SetText("Hi");
//
// It does not notice when its target is destroyed: to keep the result, store it in a Live<T>.
#pragma once

#include <string>
#include <string_view>
#include <typeinfo>

#include "engine/live.h"

class Object;

// `searched` is an Object or null; `name` is empty for a search by class.
[[noreturn]] void ThrowNotFound(const std::type_info& wanted_pointer, std::string_view name, const Entity* searched);

template <class T>
class Found {
 public:
  Found() = default;
  Found(std::nullptr_t) {}
  Found(T* target, const Entity* searched) : m_target(target), m_searched(target ? nullptr : searched) {}
  Found(T* target, const Entity* searched, std::string_view name) : Found(target, searched) {
    if (!target) m_name = name;
  }
  template <class U>
  Found& operator=(U* target) {
    return *this = Found(target, nullptr);
  }

  T* get() const { return m_target; }
  T& operator*() const { return *Checked(); }
  T* operator->() const { return Checked(); }
  operator T*() const { return m_target; }

 private:
  struct NoName {
    operator std::string_view() const { return {}; }
  };

  T* Checked() const {
    if (!m_target) ThrowNotFound(typeid(T*), m_name, m_searched);
    return m_target;
  }

  T* m_target = nullptr;
  Live<const Entity> m_searched;  // only where nothing was found
  // Only objects are searched by name.
  [[no_unique_address]] std::conditional_t<std::is_same_v<T, Object>, std::string, NoName> m_name;
};
