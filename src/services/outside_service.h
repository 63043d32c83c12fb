// Services beyond this program that are told what happens here and give no answer to wait for. None of them can be
// reached from this device yet: each says so, and keeps the last calls that it was given.
#pragma once

#include <deque>
#include <string>
#include <vector>

#include "engine/event.h"

class OutsideService {
 public:
  static constexpr size_t kKeptCalls = 100;

  virtual ~OutsideService() = default;
  virtual bool IsAvailable() const { return false; }
  virtual void Call(const std::string& operation, const std::vector<std::string>& values = {});
  // The last calls as texts: "operation(value, value)".
  std::deque<std::string> TakeCalls() { return std::exchange(m_calls, {}); }

  // What the service tells by itself: "Paid" with a product, "Deeplink" or "DeferredDeeplink" with a link.
  Event<std::string, std::string> m_told;

 private:
  std::deque<std::string> m_calls;
};

enum class Outside { Analytics, Attribution, Payment };
OutsideService& ServiceOf(Outside kind);
// A service that can be reached; nothing brings the first one back.
void ReplaceService(Outside kind, OutsideService* service);

// An operation that features call at its moment and that reaches no service.
template <class... Arguments>
struct Unheard {
  void operator()(const Arguments&...) const {}
};
