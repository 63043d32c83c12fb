// What the tips of many steps point at.
#pragma once

#include "features/tutorial/tutorial_script.h"
#include "lobby/ui_lobby_event.h"

// For TutorialTip::at: an object of the lobby by its name.
inline auto InLobby(const char* name) {
  return [name] { return UI_LobbyEvent::Instance()->object()->FindBelow(name).get(); };
}
// For TutorialTip::click: one of the lobby's buttons.
inline auto PressInLobby(void (UI_LobbyEvent::*operation)()) {
  return [operation] { (UI_LobbyEvent::Instance().get()->*operation)(); };
}
