/*
 * Ties the button on the same object to the event's screen: Awake() adds the handler, and a click
 * shows RebackMgr.
 */
#include "lobby/reback_button.h"

#include "engine/button.h"
#include "features/activities/returning/reback_mgr.h"

void RebackButton::ShowRebackCanvas() { RebackMgr::Instance()->Show(); }

void RebackButton::Awake() {
  button = Get<Button>();
  button->m_click.Add(this, [this] { ShowRebackCanvas(); });
}

MEMBERS(RebackButton, Component, button, ShowRebackCanvas)
