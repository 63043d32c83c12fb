// What the tips of many steps point at and press.
#pragma once

#include "features/tutorial/tutorial_script.h"
#include "lobby/ui_lobby_event.h"
#include "ui/owned_screen.h"

// For TutorialTip::at: an object of the lobby by its name.
inline auto InLobby(const char* name) {
  return [name] { return UI_LobbyEvent::Instance()->object()->FindBelow(name).get(); };
}
// For TutorialTip::click: one of the lobby's buttons.
inline auto PressInLobby(void (UI_LobbyEvent::*operation)()) {
  return [operation] { (UI_LobbyEvent::Instance().get()->*operation)(); };
}

inline Object* ObjectOf(const Live<Object>& part) { return part; }
template <class Part>
Object* ObjectOf(const Live<Part>& part) {
  return part->object();
}

// For TutorialTip::at: a part of the screen that a manager has open, or one of several alike.
template <class Manager, class Screen, class Part>
auto PartOf(OwnedScreen<Screen> Manager::*screen, Live<Part> Screen::*part) {
  return [=] { return ObjectOf((*(Manager::Instance().get()->*screen)).*part); };
}
template <class Manager, class Screen, class Part>
auto PartOf(OwnedScreen<Screen> Manager::*screen, List<Live<Part>> Screen::*parts, size_t index) {
  return [=] { return ObjectOf(((*(Manager::Instance().get()->*screen)).*parts)[index]); };
}
