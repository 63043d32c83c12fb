#include "foundation/above.h"

#include "engine/log.h"
#include "engine/material.h"

Above& FloorsAbove() {
  static Above above = {
      .dialogue_canvas = []() -> const Canvas* {
        PENDING("DialogMgr");
        return nullptr;
      },
  };
  return above;
}
