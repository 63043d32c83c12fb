// The exceptions for programming errors. Every callback runs in a guard that catches and logs them.
#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <typeinfo>
#include <utility>

struct Error : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// A null reference was dereferenced.
struct NothingThere : Error {
  using Error::Error;
};
// Throws NothingThere for a null reference. It takes the type of the pointer, since the class may be incomplete.
[[noreturn]] void ThrowNull(const std::type_info& pointer);

// The name of a type as it is written in code, namespace included.
std::string TypeName(const std::type_info& type);
std::string PointeeName(const std::type_info& pointer);

// An index lies outside its list.
struct OutOfRange : Error {
  OutOfRange(size_t index, size_t size);
};

// A key is not in its map.
struct KeyMissing : Error {
  explicit KeyMissing(std::string_view key);
};

// Logs the exception that is being handled, with the place where it happened.
void ReportFailure(std::string_view where);

// Runs a callback. If it throws, logs the exception with `where` and returns false.
template <class Callback>
bool Guard(std::string_view where, Callback&& callback) {
  try {
    std::forward<Callback>(callback)();
    return true;
  } catch (...) {
    ReportFailure(where);
    return false;
  }
}
