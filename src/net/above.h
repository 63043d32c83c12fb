// What the connections ask of the floors above them. Each floor hands its part in as the program starts, as it does for
// the foundation:
//
//   static const bool handed_in = HandIn(AboveNet().hide_waiting, [] { WaitingResMgr::Instance()->Hide(); });
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/ref.h"
#include "foundation/above.h"
#include "net/protocol/forward.h"

struct NetAbove {
  using Action = std::function<void()>;

  // Messages: what has arrived goes to MessageHandler; MessageSend counts the packets since the login and gives the new
  // one its number.
  std::function<void(Ref<Protocol::Packet>)> take_packet;
  std::function<uint32_t()> count_packet;

  // Values of the game's configuration; nothing while it isn't loaded or lacks the key.
  std::function<std::optional<float>(std::string_view key)> config_value;

  // Screens.
  std::function<void(float delay)> show_waiting;
  Action hide_waiting;
  std::function<void(int32_t id, Action confirm, Action cancel)> show_box;  // a row of the message boxes
  std::function<void(std::string title, std::string content, Action confirm)> show_error_box;
  // The box for a value of an error enumeration.
  std::function<void(std::string enumeration, std::string value, Action confirm)> show_server_error;
  Action close_lobby_panels;  // the level-up panel and the chat, where they are open
  Action close_screens;       // every screen, dialogue, tutorial and battle result

  // Scenes and the launcher.
  std::function<bool()> is_scene_loading;
  std::function<bool()> has_started;  // the login scene has been loaded once
  Action go_to_login;
  Action restart_launcher;

  // The account.
  std::function<bool()> is_login_screen_open;
  std::function<bool()> open_sign_in;   // back to the choice of sign-in; false where there is no login panel
  std::function<bool()> is_app_in_use;  // on a player's device and not paused: silence of the server counts
  std::function<void(std::string version)> set_client_version;
  Action log_in_to_area;  // finds out the own address and asks the game server for the player
};
NetAbove& AboveNet();
