#include "foundation/singleton_smart.h"

#include "engine/log.h"

void LogSecondInstance(const std::type_info& type) {
  WriteLog(LogLevel::Log, "SetInstance of " + TypeName(type) + " count > 1");
}
