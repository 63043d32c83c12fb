/*
 * Writes calls to external services down as texts, and picks the object for each kind: the
 * installed one, or else a built-in one that isn't available. Installed services are not owned
 * here and must outlive their use.
 */
#include "services/outside_service.h"

#include <array>

namespace {

std::array<OutsideService*, 3> replaced{};

}  // namespace

void OutsideService::Call(const std::string& operation, const std::vector<std::string>& values) {
  std::string call = operation + "(";
  // Comparing addresses rather than texts finds the first value, so equal values still get their
  // comma.
  for (const std::string& value : values) call += (&value == values.data() ? "" : ", ") + value;
  m_calls.push_back(call + ")");
  if (m_calls.size() > kKeptCalls) m_calls.pop_front();
}

OutsideService& ServiceOf(Outside kind) {
  static std::array<OutsideService, 3> unreachable;
  return replaced[size_t(kind)] ? *replaced[size_t(kind)] : unreachable[size_t(kind)];
}
void ReplaceService(Outside kind, OutsideService* service) { replaced[size_t(kind)] = service; }
