#include "boot/above.h"

#include "engine/log.h"

BootAbove& AboveBoot() {
  static BootAbove above = {
      .show_hint = [](const std::string&) { PENDING("HintMgr"); },
      .open_login = [] { PENDING("LoginRoot"); },
      .set_sound_volumes = [] { PENDING("ConfigMgr"); },
      .set_anti_aliasing = [] { PENDING("ConfigMgr"); },
      .end_analytics = [] { PENDING("ThirdMgr"); },
  };
  return above;
}
