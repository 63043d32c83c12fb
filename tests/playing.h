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
  // Fails the test for a request that nothing answered and for an error in the server's scripts. A failed test prints
  // the complaints of the whole log, taken or not.
  ~Playing() override;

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

  bool SignIn(const char* password = "practice", const char* account = "player");
  bool EnterServer();
  // The whole way, until the lobby has come to rest with nothing over it. The log is empty then.
  // The account is "player", "developer" or "new", whose role gets the name "Robin".
  testing::AssertionResult EnterLobby(const char* account = "player");
  // Back to the login screen, and the whole way from there. Look at Complaints() first.
  testing::AssertionResult LogInAgain(const char* account = "player");

  // Marks the lessons of the two editors as offered, so that no box covers their first opening.
  void SkipLessons();

  // Steps until nothing has been under way between client and server for half a second; false after 10 seconds.
  bool Settle();
  // Runs a typed command or Lua on the server, settles, and returns what the line printed.
  std::string Command(const std::string& line);

  // `what` is the whole text of a label without its tags, an object's name, or the end of its path ("row/claim"). Of
  // those that the pointer can reach, the n-th in the order of the tree is meant. These wait up to 3 seconds for it to
  // appear and stand still, scroll a list to it, and settle afterwards. A failure tells what can be reached instead.
  testing::AssertionResult Push(std::string_view what, size_t nth = 0);
  testing::AssertionResult Push(const Object& object);
  testing::AssertionResult TypeInto(std::string_view what, std::string_view text);  // in the place of what it holds
  // The same search without a wait or a press; null for what is absent, covered or grey.
  Object* Pressable(std::string_view what, size_t nth = 0);

  // Whether a text that shows contains these words. A failure lists all that show.
  testing::AssertionResult Sees(std::string_view words);
  // Settles, then compares the client's state with the server's (practice/state_check.h).
  testing::AssertionResult MatchesFreshLogin();

  std::string BoxText();
  std::string HintText();
  // The warnings and errors that were logged since the last look into the log.
  std::string Complaints();
  // Where PICTURES names a folder, writes what is seen into it: in the four windows, and with large texts.
  void TakePictures(const std::string& name);

  bool with_tutorials = false;   // false: no tutorial begins, also for a beginner
  bool with_promotions = false;  // whether promotions pop up at the next login

  LogCatcher log;
  World world;
  PracticeServer& servers = world.Get<PracticeServer>();
  FileServer& files = world.Get<FileServer>();
};
