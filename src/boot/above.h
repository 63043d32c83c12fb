// What start-up asks of the floors above it; the waiting indicator and the boxes are those of net/above.h. Each floor
// hands its part in as the program starts:
//
//   static const bool handed_in = HandIn(AboveBoot().show_hint, [](const std::string& text) { ... });
#pragma once

#include <functional>
#include <string>

#include "net/above.h"

class Sprite;

struct BootAbove {
  using Action = std::function<void()>;

  std::function<void(std::string text)> show_hint;  // for a moment
  // A box with two buttons.
  std::function<void(std::string title, std::string content, Action confirm, Action cancel)> ask;

  Action close_screens;  // all of the scene that goes
  Action close_developer_panel, clear_notices;
  // How texts with pictures in them get these; nothing when there is nobody left who finds any.
  std::function<void(std::function<Ref<Sprite>(std::string path)>)> use_sprites_in_texts;

  // The login scene.
  Action start_login;     // the splash is over
  Action start_game;      // the terms are accepted
  Action set_background;  // anew, since an update may have brought another one
  Action open_login;      // the login screen, over the scene that is there

  // The board of announcements.
  Action fill_announcements;
  std::function<bool()> leave_announcements;  // presses its start button; false where there is no board

  // The player's choices, applied.
  Action set_sound_volumes, set_anti_aliasing;

  std::function<void(std::string address, int32_t port)> set_account_server;
  Action start_services;  // sign-in and analytics
  std::function<void(bool use)> use_analytics;
  Action end_analytics;
};
BootAbove& AboveBoot();
