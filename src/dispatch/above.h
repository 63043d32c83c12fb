// What answers ask of the features above them, which hand their part in as the program starts (see foundation/above.h),
// and the moments at which features fill or empty what they keep.
#pragma once

#include "engine/event.h"
#include "foundation/above.h"
#include "net/protocol/forward.h"

struct AboveAnswers {
  using Action = std::function<void()>;

  // The login screen.
  std::function<bool()> needs_identity_card;
  std::function<void(bool succeeded)> sign_in_answered;
  Action choose_server;                 // shows the chosen server and the button that enters it
  std::function<bool()> ask_reconnect;  // shows that a battle is resumed; false without a login screen
  Action reconnect_failed;
  std::function<void(std::string scene)> enter_scene;
  Action role_created;  // leaves the screen on which it was named

  // Tutorials.
  std::function<bool()> in_forced_tutorial;
  std::function<bool()> run_opening;  // runs the opening in place of the scene that would come; false when it is over
};
AboveAnswers& FeaturesAboveAnswers();

struct AnswerMoments {
  Event<const Protocol::LoginRes*> logged_in;  // the state is new and filled with what the answer brings
  Event<const Protocol::CreateRoleRes*> created;
  Event<const Protocol::DBPlayerInfoPartNotify*> part;
  Event<> role_complete;  // chats, friends and guild start anew
};
AnswerMoments& WhenAnswered();
