#include "boot/above.h"

#include "engine/log.h"

BootAbove& AboveBoot() {
  static BootAbove above = {
      .show_hint = [](const std::string&) { PENDING("HintMgr"); },
      .ask = [](const auto&, const auto&, const auto&, const auto&) { PENDING("MessageBoxMgr"); },
      .start_login = [] { PENDING("LoginRoot"); },
      .start_game = [] { PENDING("LoginRoot"); },
      .set_background = [] { PENDING("LoginRoot"); },
      .open_login = [] { PENDING("LoginRoot"); },
      .fill_announcements = [] { PENDING("LoginAnnouncePanel"); },
      .leave_announcements = []() -> bool {
        PENDING("LoginAnnouncePanel");
        return false;
      },
      .set_sound_volumes = [] { PENDING("ConfigMgr"); },
      .set_anti_aliasing = [] { PENDING("ConfigMgr"); },
      .set_account_server = [](const auto&, int32_t) { PENDING("GlobalData"); },
  };
  return above;
}
