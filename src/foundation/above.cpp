#include "foundation/above.h"

#include "engine/log.h"
#include "engine/material.h"

Above& FloorsAbove() {
  static Above above = {
      .player_created = []() -> DateTime {
        PENDING("the player's state");
        return {};
      },
      .send_time_request = [] { PENDING("MessageSend"); },
      .has_notch = [](std::string_view) -> bool {
        PENDING("the table of phones with a notch");
        return false;
      },
      .has_screens = []() -> bool {
        PENDING("LoadingCanvasMgr");
        return false;
      },
      .dialogue_canvas = []() -> const Canvas* {
        PENDING("DialogMgr");
        return nullptr;
      },
      .gray_material = []() -> Ref<Material> {
        PENDING("the sprite manager");
        return nullptr;
      },
  };
  return above;
}
