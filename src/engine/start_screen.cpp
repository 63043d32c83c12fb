/*
 * Fills in the title and version on waking and answers presses with a count, such as "It works, 2
 * times now."
 */
#include "engine/start_screen.h"

#include "engine/graphic.h"
#include "engine/version.h"

void StartScreen::Awake() {
  titleText->SetText(ProgramTitle());
  versionText->SetText(std::string("Version ") + ProgramVersion());
}

void StartScreen::OnPress() {
  ++m_presses;
  answerText->SetText(m_presses == 1 ? "It works." : "It works, " + std::to_string(m_presses) + " times now.");
}

MEMBERS(StartScreen, Component, titleText, versionText, answerText, OnPress)
