#include "foundation/singleton_smart.h"

#include "foundation/debug_output.h"

void LogSecondInstance(const std::type_info& type) {
  DebugOutput::Log("SetInstance of " + TypeName(type) + " count > 1");
}
