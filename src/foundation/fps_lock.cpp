/*
 * Writes the chosen frame rate, or no limit, to the world's clock. Each change applies at once,
 * and Update repeats it, so a rate set elsewhere lasts only until the next Update.
 */
#include "foundation/fps_lock.h"

#include "engine/preferences.h"
#include "engine/world.h"

const List<int32_t>& FpsLock::FpsArray() const { return m_aFps; }

void FpsLock::Awake() {
  SetInstance(this, false);
  m_iFps = int32_t(Preferences().GetInt("fps", m_iFps));
  Apply();
}

void FpsLock::Update() { Apply(); }

void FpsLock::SetNoLimit() {
  m_lifted = true;
  Apply();
}

void FpsLock::SetDefault() {
  m_lifted = false;
  Apply();
}

void FpsLock::SetCustomLimit(int32_t fps) {
  m_iFps = fps;
  // Choosing a rate also ends a lifted cap.
  SetDefault();
  Preferences().SetInt("fps", fps);
  Preferences().Save();
}

void FpsLock::Apply() const {
  constexpr int unlimited = -1;
  World::Current().clock.target_frame_rate = m_lifted ? unlimited : m_iFps;
}

MEMBERS(FpsLock, Component, m_iFps, m_aFps, FpsArray, SetNoLimit, SetDefault, SetCustomLimit)
