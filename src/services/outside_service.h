// Fire-and-forget external services. None of them is available on this platform: each logs that, and records its last
// calls.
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

  // Events from the service: "Paid" with a product, "Deeplink" or "DeferredDeeplink" with a link.
  Event<std::string, std::string> m_told;
  // Payment only: a purchase that the game server hasn't taken yet, with the store's signature, its record of the
  // purchase, and the number of the store. "Init" tells of those that are still open.
  Event<std::string, std::string, int32_t> m_purchased;

 private:
  std::deque<std::string> m_calls;
};

enum class Outside { Analytics, Attribution, Payment };
OutsideService& ServiceOf(Outside kind);
// Installs a working service; pass nullptr to restore the default.
void ReplaceService(Outside kind, OutsideService* service);

// An operation that features call but that does nothing.
template <class... Arguments>
struct Unheard {
  void operator()(const Arguments&...) const {}
};
