#include "lobby/reback_button.h"

#include "engine/button.h"
#include "features/feature.h"

void RebackButton::ShowRebackCanvas() { Feature("RebackMgr").Open("Show"); }

void RebackButton::Awake() {
  button = Get<Button>();
  button->m_click.Add(this, [this] { ShowRebackCanvas(); });
}

MEMBERS(RebackButton, Component, button, ShowRebackCanvas)
