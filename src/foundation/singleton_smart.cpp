#include "foundation/singleton_smart.h"

#include "foundation/debug_output.h"

void LogSecondInstance(const std::type_info& type) {
  DebugOutput::Log("SetInstance of " + TypeName(type) + " count > 1");
}

void KeepForGood(const void* object) {
  // Never destroyed, so that the order of destruction at exit doesn't matter.
  static auto* objects = new std::vector<const void*>;
  static std::mutex lock;
  std::lock_guard guard(lock);
  objects->push_back(object);
}
