#include "ui/back_button_state_mgr.h"

#include "engine/world.h"

// The routine has no owner: the tap may hide the screen, and the button must work when it shows again.
static Routine SwitchOnLater(Live<Button> button) {
  co_await EndOfFrame{};
  if (button) button->SetInteractable(true);
}

void BackButtonStateMgr::OnPointerClick(const PointerEvent&) {
  if (!backButton || !backButton->IsInteractable()) return;
  backButton->SetInteractable(false);
  World::Current().StartRoutine(SwitchOnLater(backButton));
}

MEMBERS(BackButtonStateMgr, Component, backButton)
