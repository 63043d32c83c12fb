// What the screens ask of the features above them, which hand their part in as the program starts (see
// foundation/above.h). What nobody handed in counts as not there.
#pragma once

#include <functional>
#include <vector>

#include "foundation/above.h"
#include "net/protocol/forward.h"

struct AboveUi {
  std::function<bool()> is_update_finished;  // whether the resources are up to date
  std::function<void()> player_is_in_lobby;  // tells the chat bar
  // The lobby, while its scene is loaded.
  std::function<bool()> has_lobby;
  std::function<void(bool show, bool check)> show_lobby;
  std::function<void(bool show)> show_lobby_particles;
  std::function<void()> stop_lobby_voice;
  std::function<void()> lobby_started;  // its packets may be handled, its music plays
  // For managers that outlive every scene while their screens don't.
  std::vector<std::function<void()>> closes_on_reset;
};
AboveUi& FeaturesAbove();

// For a manager that outlives the scenes: its screen closes with them.
template <class Manager>
bool CloseOnReset(void (Manager::*close)()) {
  FeaturesAbove().closes_on_reset.push_back([close] {
    if (!Manager::IsNull()) (Manager::Instance().get()->*close)();
  });
  return true;
}

// Calls what was handed in, or answers nothing, no, zero.
template <class Result, class... Arguments, class... Given>
Result Ask(const std::function<Result(Arguments...)>& part, Given&&... given) {
  return part ? part(std::forward<Given>(given)...) : Result();
}
