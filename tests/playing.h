// The whole program against its practice servers, with everything real but the display: what tests of screens derive
// from. Change the account with servers.Do("...") first, then EnterLobby().
#pragma once

#include <gtest/gtest.h>

#include "driver.h"
#include "engine/world.h"
#include "log_catcher.h"
#include "practice/file_server.h"
#include "practice/scripted_player.h"
#include "practice/server.h"
#include "ui/message_box_mgr.h"

struct Playing : testing::Test {
  Playing();

  // Steps until it holds, for at most so many seconds of the game's time; agrees to the terms on the way.
  bool Reach(const std::function<bool()>& condition, float seconds = 30);
  template <class T>
  T* Visible() {
    return FirstVisible<T>();
  }
  template <class T>
  bool ReachVisible(float seconds = 30) {
    return Reach([this] { return Visible<T>() != nullptr; }, seconds);
  }

  bool SignIn(const char* password = "practice");
  bool EnterServer();
  // The whole way, until the lobby has come to rest with nothing over it. The log is empty then.
  testing::AssertionResult EnterLobby();

  std::string BoxText();
  std::string HintText();
  // The warnings and errors that were logged since the last look into the log.
  std::string Complaints();
  // Where PICTURES names a folder, writes what is seen into it: in the four windows, and with large texts.
  void TakePictures(const std::string& name);

  LogCatcher log;
  World world;
  PracticeServer& servers = world.Get<PracticeServer>();
  FileServer& files = world.Get<FileServer>();
};
