// The lobby as the screen stack sees it: what lies beneath all screens. Without a lobby the operations do nothing.
#pragma once

#include "foundation/installable.h"

class LobbyView : public Installable<LobbyView> {
 public:
  virtual bool Exists() { return false; }
  virtual void Show(bool /*show*/, bool /*check*/) {}
  virtual void ShowParticles(bool) {}
  virtual void StopVoice() {}
  virtual void PlayerIsBack() {}  // the player returns to the lobby: updates the chat bar
};
