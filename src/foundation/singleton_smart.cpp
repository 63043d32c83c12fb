#include "foundation/singleton_smart.h"

#include "foundation/debug_output.h"

void LogSecondInstance(const std::type_info& type) {
  DebugOutput::Log("SetInstance of " + TypeName(type) + " count > 1");
}

void KeepForGood(const void* object) {
  // Never emptied, so that no order of clearing up at the end of the program matters.
  static auto* objects = new std::vector<const void*>;
  static std::mutex lock;
  std::lock_guard guard(lock);
  objects->push_back(object);
}
