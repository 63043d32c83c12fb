// What a player does on the way into the game, for runs that nobody watches: tests, pictures and measurements. Each
// operation acts on what is seen in this frame, and does nothing where its screen isn't.
#pragma once

#include "engine/object.h"
#include "engine/world.h"

// Starts the practice servers within this process and leads the client to them.
void UsePracticeServers(World& world);

template <class T>
T* FirstVisible() {
  for (Object* root : World::Current().roots())
    if (T* found = root->FirstBelow<T>(false)) return found;
  return nullptr;
}

struct ScriptedPlayer {
  static void AgreeToTerms();
  static void ConfirmBox();
  static void CloseNews();
  static void SignIn(std::string_view account, std::string_view password = "practice");
  static void SignInThroughService();  // does nothing when the client signs in by itself
  static void EnterServer();
};
