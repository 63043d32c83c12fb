// The whole program in its lobby, signed in to the practice servers and with a home of its own.
#pragma once

#include "engine/world.h"

class InLobby {
 public:
  InLobby();
  void Frame() { m_world.Step(1.0f / 60); }

 private:
  const bool m_has_own_home;  // before the world, which reads the settings
  World m_world;
};
