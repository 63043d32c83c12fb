// Puts the player into a step of the tutorials that only notes the events it is sent.
#pragma once

#include "features/tutorial/tutorial_mgr.h"
#include "features/tutorial/tutorial_script.h"

struct ListeningStep : TutorialFuncBase {
  void OnStart() override {}
  void OnEvent(int index) override { events += std::to_string(index) + " "; }
  void LateUpdate() override {}
  std::string events;
};

inline ListeningStep& BeginListening(TutorialMgr& tutorials, eTutorialStep step) {
  tutorials.skipTutorial = false;
  tutorials.isOnNormalTutorial = true;
  tutorials.curTutorialStep = step;
  Object* made = Object::Make("step", tutorials.object());
  auto* script = made->Add<ListeningStep>();
  tutorials.currentStep = made->Add<TutorialStep>();
  tutorials.currentStep->tutorialFunc = script;
  return *script;
}
