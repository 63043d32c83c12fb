/*
 * Turns type information and failed lookups into readable messages for the exceptions.
 */
#include "engine/error.h"

#include <cxxabi.h>

#include <memory>

std::string TypeName(const std::type_info& type) {
  int status = 0;
  // The demangled name is allocated with malloc, hence free as its deleter.
  std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), std::free);
  // Falls back to the raw name if demangling fails.
  return status == 0 ? name.get() : type.name();
}

std::string PointeeName(const std::type_info& pointer) {
  std::string name = TypeName(pointer);
  // Takes off one star: "Text*" becomes "Text", "Text**" becomes "Text*".
  if (name.ends_with('*')) name.pop_back();
  return name;
}

void ThrowNull(const std::type_info& pointer) {
  throw NothingThere("a reference to " + PointeeName(pointer) + " is null");
}

OutOfRange::OutOfRange(size_t index, size_t size)
    : Error("index " + std::to_string(index) + " in a list of " + std::to_string(size)) {}

KeyMissing::KeyMissing(std::string_view key) : Error("no entry for the key " + std::string(key)) {}
