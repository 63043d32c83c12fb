#include "net/above.h"

#include "engine/log.h"
#include "net/protocol/packet.h"

NetAbove& AboveNet() {
  static NetAbove above = {
      .take_packet = [](const Ref<Protocol::Packet>&) { PENDING("MessageHandler"); },
      .count_packet = []() -> uint32_t {
        PENDING("MessageSend");
        return 0;
      },
      .show_waiting = [](float) { PENDING("WaitingResMgr"); },
      .hide_waiting = [] { PENDING("WaitingResMgr"); },
      .show_box = [](int32_t, const auto&, const auto&) { PENDING("MessageBoxMgr"); },
      .show_error_box = [](const auto&, const auto&, const auto&) { PENDING("MessageBoxMgr"); },
      .show_server_error = [](const auto&, const auto&, const auto&) { PENDING("MessageBoxMgr"); },
      .close_lobby_panels = [] { PENDING("the level-up panel and ChatMgr"); },
      .close_screens = [] { PENDING("LoadingCanvasMgr, DialogMgr, TutorialMgr and BattleResultMgr"); },
      .has_started = []() -> bool {
        PENDING("StartUp");
        return false;
      },
      .restart_launcher = [] { PENDING("LoadResourceMgr"); },
      .is_login_screen_open = []() -> bool {
        PENDING("LoginMgr");
        return false;
      },
      .open_sign_in = []() -> bool {
        PENDING("LoginPanelControl and SDKSingleton");
        return false;
      },
      .is_app_in_use = []() -> bool {
        PENDING("GlobalData");
        return false;
      },
      .set_client_version = [](const std::string&) { PENDING("GlobalData"); },
      .log_in_to_area = [] { PENDING("GetIPToolMgr"); },
  };
  return above;
}
