// Plays one clip at a time. The playback position follows real time, whatever the time scale, with or without an audio
// device. Without a clip it is silent.
#pragma once

#include <memory>

#include "engine/component.h"
#include "engine/mixer.h"
#include "engine/sound_device.h"

class SoundSource : public Component {
 public:
  ~SoundSource() override;

  void Play(float from_seconds);
  void Stop();
  void Pause();
  void UnPause();
  bool IsPlaying() const { return m_playing && !m_paused; }
  float time() const { return m_time; }  // seconds into the clip; 0 when it has ended

  void OnEnable() override;
  void OnDisable() override;
  void Update() override;

  Ref<SoundClip> m_clip;  // heard from the next Play on
  bool m_loop = false;
  bool m_playAtOnce = false;  // each time the source becomes active
  float m_volume = 1;         // 0 to 1, within its group
  Ref<MixerGroup> m_group;
  // How a template names the group.
  Ref<Mixer> m_mixer;
  std::string m_groupName;

 private:
  void SetPaused(bool paused);
  float Loudness() const;

  float m_length = 0;              // of the clip that is heard
  std::unique_ptr<Voice> m_voice;  // only with a device
  float m_time = 0;
  bool m_playing = false, m_paused = false;
};
