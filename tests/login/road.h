// The steps of a player who is on the way into the lobby.
#pragma once

#include "account/global_data.h"
#include "login/announcements.h"
#include "login/server_select.h"
#include "login/sign_in.h"
#include "playing.h"

using namespace std::string_literals;

struct Road : Playing {
  bool Confirm();  // the box that is open
  bool ReachSignIn();
  bool ReachLobby();
  // Does what the screen asks for, one thing in a second.
  void Play();
  bool IsPlaying();  // in the lobby, connected, and with nothing in the way

  const char* account = "player";  // whom Play signs in

 private:
  double m_played_at = 0;
};
