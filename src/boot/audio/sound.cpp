/*
 * Drives one SoundSource and keeps its state in m_state. Init comes first, since it finds the
 * source that the other methods use, and SetSound then gives the clip without which Play and Stop
 * do nothing. A fade moves the volume and at its end plays or stops the sound, then runs its
 * action. Update notices when a clip has ended by itself.
 */
#include "boot/audio/sound.h"

#include "engine/sound_source.h"

namespace {

constexpr float kFadeSeconds = 0.5f;

void Run(const Sound::Action& action) {
  if (action) action();
}

}  // namespace

void Sound::Init(bool loop) {
  m_adSource = Get<SoundSource>();
  m_adSource->m_loop = loop;
}

void Sound::SetSound(Ref<SoundClip> clip, const std::string& name, Action action, Ref<MixerGroup> group) {
  m_source = clip;
  m_adSource->m_clip = std::move(clip);
  m_adSource->m_group = std::move(group);
  finish_Callback = std::move(action);
  AudioName = name;
  object()->SetName(name);
}

void Sound::Play(bool fade, float position) {
  if (!m_source) return;
  // FadeIn begins the clip at 0, so `position` counts only without a fade.
  if (fade) return FadeIn(nullptr);
  m_fade.Stop();
  // An earlier fade-out has left the volume at 0.
  m_adSource->m_volume = 1;
  // A position of 0.25 in a clip of 8 seconds starts at second 2.
  m_adSource->Play(m_source->length() * position);
  m_state = ESoundState::Playing;
}

void Sound::Stop(bool fade, Action action) {
  if (!m_source) return;
  if (fade) return FadeOut(std::move(action));
  m_fade.Stop();
  m_adSource->Stop();
  m_state = ESoundState::Wait;
}

void Sound::Pause(bool fade, Action action) {
  if (fade) return FadeOut(std::move(action));
  m_adSource->Pause();
  if (IsPlaying()) m_state = ESoundState::Pause;
}

void Sound::UnPause(bool fade, Action action) {
  if (fade) return FadeIn(std::move(action));
  m_adSource->UnPause();
  // IsPlaying is true for a paused sound too, and false only for a waiting one. A stopped sound
  // must not be marked as playing here, or Update would take it for one that has just ended and
  // run its callback.
  if (IsPlaying()) m_state = ESoundState::Playing;
}

void Sound::FadeIn(Action action) {
  Fade(1, [this, action = std::move(action)] {
    Play(false, 0);
    Run(action);
  });
}

void Sound::FadeOut(Action action) {
  Fade(0, [this, action = std::move(action)] {
    Stop(false, nullptr);
    Run(action);
  });
}

void Sound::StayOn() { Fade(1, nullptr); }

// Starts from the present volume, so a fade that is turned round halfway does not jump.
void Sound::Fade(float volume, Action end) {
  m_fade.Stop();
  m_fade =
      Tween::Number(this, m_adSource->m_volume, volume, kFadeSeconds, [this](float now) { m_adSource->m_volume = now; })
          .Unscaled()
          .OnEnd(std::move(end));
}

bool Sound::IsPlaying() const { return m_state != ESoundState::Wait; }
bool Sound::IsFading() const { return m_fade.IsRunning(); }
float Sound::Position() const { return m_adSource->time(); }
float Sound::Time() const { return m_source ? m_source->length() : 0; }

void Sound::Update() {
  // A paused or stopped source is silent too, but its state is not Playing, so the callback runs
  // only for a clip that ended by itself. The state changes first, so that the callback may start
  // the sound again.
  if (m_state != ESoundState::Playing || m_adSource->IsPlaying()) return;
  m_state = ESoundState::Wait;
  Run(finish_Callback);
}

MEMBERS(Sound, Component, m_source, m_adSource, finish_Callback, AudioName, m_state, Init, SetSound, Play, Stop, Pause,
        UnPause, FadeIn, FadeOut, StayOn, IsPlaying, Position, Time, Update)
