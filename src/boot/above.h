// What start-up asks of the floors above it; the waiting indicator and the boxes are those of net/above.h. Each floor
// hands its part in as the program starts:
//
//   static const bool handed_in = HandIn(AboveBoot().show_hint, [](const std::string& text) { ... });
#pragma once

#include <functional>
#include <string>

#include "net/above.h"

struct BootAbove {
  using Action = std::function<void()>;

  std::function<void(std::string text)> show_hint;  // for a moment
  Action open_login;                                // the login screen, over the scene that is there

  // The player's choices, applied.
  Action set_sound_volumes, set_anti_aliasing;

  Action end_analytics;
};
BootAbove& AboveBoot();
