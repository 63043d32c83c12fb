// The base of the few interfaces through which a lower floor calls a higher one. The lower floor declares the interface
// and calls `Interface::Current()`; src/wiring.cpp installs the program's implementations. The wide interfaces
// have empty default operations, so a test overrides only those that it watches:
//
//   struct LauncherTest : testing::Test, Prompts {
//     LauncherTest() { Prompts::Install(); }
//     void ShowHint(const std::string& text) override { hint = text; }
#pragma once

#include <typeinfo>

[[noreturn]] void ThrowNotInstalled(const std::type_info& role);

template <class Interface>
class Installable {
 public:
  Installable() = default;
  Installable(const Installable&) = delete;
  virtual ~Installable() {
    if (s_current == this) s_current = m_previous;
  }

  // Throws if no implementation is installed.
  static Interface& Current() {
    if (!s_current) ThrowNotInstalled(typeid(Interface));
    return static_cast<Interface&>(*s_current);
  }
  // Makes this the current implementation until it is destroyed.
  void Install() {
    if (s_current == this) return;
    m_previous = s_current;
    s_current = this;
  }

 private:
  static inline Installable* s_current = nullptr;
  Installable* m_previous = nullptr;
};
