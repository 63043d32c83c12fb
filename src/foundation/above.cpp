#include "foundation/above.h"

#include "engine/log.h"

Above& FloorsAbove() {
  static Above above = {
      .text = [](std::string_view id) -> std::string {
        PENDING("the language table");
        return std::string(id);
      },
      .player_created = []() -> DateTime {
        PENDING("the player's state");
        return {};
      },
      .send_time_request = [] { PENDING("MessageSend"); },
      .has_notch = [](std::string_view) -> bool {
        PENDING("the table of phones with a notch");
        return false;
      },
  };
  return above;
}
