// The game as the launcher and the scene changes see it: what they start, set up and close on the floors above.
#pragma once

#include <functional>
#include <string>

#include "engine/ref.h"
#include "foundation/installable.h"

class Sprite;

class LauncherHost : public Installable<LauncherHost> {
 public:
  using SpriteSource = std::function<Ref<Sprite>(const std::string& path)>;

  // The login scene.
  virtual void StartLogin() {}     // the splash is over
  virtual void StartGame() {}      // the terms are accepted
  virtual void SetBackground() {}  // again, since an update may have brought another one
  virtual void OpenLogin() {}      // the login screen, over the current scene
  virtual void FillAnnouncements() {}
  virtual bool LeaveAnnouncements() { return false; }  // presses the board's start button; false if there is no board

  // Set-up.
  virtual void SetSoundVolumes() {}
  virtual void SetAntiAliasing() {}
  virtual void SetAccountServer(const std::string& /*address*/, int32_t /*port*/) {}
  virtual void UseSpritesInTexts(SpriteSource) {}  // null when the sprite manager is destroyed
  virtual void StartServices() {}                  // sign-in and analytics
  virtual void UseAnalytics(bool) {}
  virtual void EndAnalytics() {}

  // Scene changes.
  virtual void CloseSceneScreens() {}
  virtual void BeforeReturnToLogin() {}  // closes what would otherwise outlive the session
};
