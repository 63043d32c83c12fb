// The game as its connections see it: it takes what arrives, and reacts when a session begins or is lost.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/ref.h"
#include "foundation/installable.h"

namespace Protocol {
struct Packet;
}

class SessionOwner : public Installable<SessionOwner> {
 public:
  virtual void TakePacket(const Ref<Protocol::Packet>&) {}
  virtual uint32_t CountPacket() { return 0; }  // the sequence number of the next packet sent, counted from the login
  virtual void UncountPacket() {}               // the packet wasn't sent: its number must be used again

  // A value of the game's configuration; nullopt while that isn't loaded or lacks the key.
  virtual std::optional<float> ConfigValue(std::string_view /*key*/) { return {}; }
  virtual bool HasStarted() { return false; }  // the login scene has been loaded once
  virtual bool IsSceneLoading() { return false; }
  virtual bool IsLoginScreenOpen() { return false; }
  virtual bool IsAppInUse() { return false; }  // not paused, so silence of the server counts

  virtual void SetClientVersion(const std::string&) {}
  virtual void LogInToArea() {}  // finds out the client's address and asks the game server for the player

  virtual void CloseLobbyPanels() {}           // the star level-up panel and the chat, if they are open
  virtual void CloseScreens() {}               // every screen, dialogue, tutorial and battle result
  virtual bool OpenSignIn() { return false; }  // back to the choice of sign-in; false if there is no login panel
  virtual void GoToLogin() {}
  virtual void RestartLauncher() {}
};
