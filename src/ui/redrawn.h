// Redraws a screen at the end of each frame in which the player's state has changed, and when it shows again after
// another screen has covered it. OwnedScreen adds it.
#pragma once

#include "engine/component.h"

class Redrawn : public Component {
 public:
  void Awake() override;
  void LateUpdate() override;  // runs only while the screen shows
  void OnDisable() override;

  std::function<void()> m_redraw;

 private:
  bool m_is_stale = false;
};
