/*
 * Keeps the playback clock of one clip and, where there is a sound device, a Voice that makes it
 * heard. Play starts both from the same position; Update then advances the clock by unscaled time
 * and hands the current loudness to the voice.
 */
#include "engine/sound_source.h"

#include "engine/world.h"

SoundSource::~SoundSource() = default;

void SoundSource::Play(float from_seconds) {
  // Also clears an earlier pause and frees the old voice, even if nothing can be played now.
  Stop();
  if (!m_clip || !IsActiveAndEnabled()) return;
  if (!m_group && m_mixer)
    if (auto groups = m_mixer->FindGroups(m_groupName); !groups.empty()) m_group = groups[0];
  m_length = m_clip->length();
  m_time = std::clamp(from_seconds, 0.f, m_length);
  m_playing = true;
  if (HasSoundDevice()) m_voice = std::make_unique<Voice>(*m_clip, m_time, m_loop, Loudness());
}

void SoundSource::Stop() {
  m_voice = nullptr;
  m_playing = m_paused = false;
  m_time = 0;
}

void SoundSource::Pause() { SetPaused(true); }
void SoundSource::UnPause() { SetPaused(false); }

void SoundSource::SetPaused(bool paused) {
  m_paused = paused && m_playing;
  if (m_voice) m_voice->Set(m_loop, m_paused, Loudness());
}

void SoundSource::OnEnable() {
  if (m_playAtOnce) Play(0);
}

void SoundSource::OnDisable() { Stop(); }

void SoundSource::Update() {
  if (!IsPlaying()) return;
  m_time += World::Current().clock.unscaled_delta;
  if (m_time >= m_length && (!m_loop || m_length <= 0)) return Stop();
  // Keeps the overshoot: 2.1 seconds into a clip of 2 becomes 0.1.
  if (m_time >= m_length) m_time = std::fmod(m_time, m_length);
  if (m_voice) m_voice->Set(m_loop, false, Loudness());
}

float SoundSource::Loudness() const { return m_volume * (m_group ? m_group->Loudness() : 1); }

MEMBERS(SoundSource, Component, m_clip, m_loop, m_playAtOnce, m_volume, m_group, m_mixer, m_groupName, Play, Stop,
        Pause, UnPause)
