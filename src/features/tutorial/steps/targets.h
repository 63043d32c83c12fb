// What the tips of many steps point at and press.
#pragma once

#include "engine/button.h"
#include "features/pve/adventure/adv_level_info_panel.h"
#include "features/pve/adventure/adv_level_select_mgr.h"
#include "features/team_select/team_select_canvas.h"
#include "features/team_select/team_select_mgr.h"
#include "features/tutorial/tutorial_mgr.h"
#include "features/tutorial/tutorial_script.h"
#include "lobby/ui_lobby_event.h"
#include "ui/owned_screen.h"

// For TutorialTip::at: an object of the lobby by its name.
inline auto InLobby(const char* name) {
  return [name] { return UI_LobbyEvent::Instance()->object()->FindBelow(name).get(); };
}
// For TutorialTip::click: one of the lobby's buttons.
inline auto PressInLobby(void (UI_LobbyEvent::*operation)()) {
  return [operation] { ((*UI_LobbyEvent::Instance()).*operation)(); };
}

inline Object* ObjectOf(const Live<Object>& part) { return part; }
template <class Part>
Object* ObjectOf(const Live<Part>& part) {
  return part->object();
}

// For TutorialTip::at: a part of the screen that a manager has open, or one of several alike.
template <class Manager, class Screen, class Part>
auto PartOf(OwnedScreen<Screen> Manager::*screen, Live<Part> Screen::*part) {
  return [=] { return ObjectOf((*((*Manager::Instance()).*screen)).*part); };
}
template <class Manager, class Screen, class Part>
auto PartOf(OwnedScreen<Screen> Manager::*screen, List<Live<Part>> Screen::*parts, size_t index) {
  return [=] { return ObjectOf(((*((*Manager::Instance()).*screen)).*parts)[index]); };
}

// The script of the step that runs, for rows that call it.
template <class Script>
Script& Running() {
  return *TutorialMgr::Instance()->currentStep->template Get<Script>();
}

// The way from a level's detail into its battle.
inline const TutorialTip kToFight{
    .at = [] { return AdvLevelSelectMgr::Instance()->levelInfo->object()->FindBelow("fightButton").get(); },
    .click = [] { AdvLevelSelectMgr::Instance()->OnFightClick(); },
    .then = TutorialTip::Then::Screen};
inline const TutorialTip kEnterBattle{.at = PartOf(&UI_TeamSelectMgr::rootCanvas, &TeamSelectCanvas::m_BtnEnterBattle),
                                      .click = [] { UI_TeamSelectMgr::Instance()->OnClick_EnterBattle(); },
                                      .then = TutorialTip::Then::Finish};
