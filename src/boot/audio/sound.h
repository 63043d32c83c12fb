// One source of sound: its clip, its fades, and who wants to know when the clip has ended.
#pragma once

#include "engine/component.h"
#include "engine/mixer.h"
#include "engine/sound_device.h"
#include "engine/tween.h"

class SoundSource;

enum class ESoundState { Wait, Playing, Pause };

class Sound : public Component {
 public:
  using Action = std::function<void()>;

  void Init(bool loop);
  // The action runs each time the clip has been heard to its end.
  void SetSound(Ref<SoundClip> clip, const std::string& name, Action action, Ref<MixerGroup> group);

  // The position is a fraction of the clip. With a fade the volume rises first, and then the clip begins.
  void Play(bool fade, float position);
  void Stop(bool fade, Action action);
  void Pause(bool fade, Action action);
  void UnPause(bool fade, Action action);
  // A new fade, and whatever plays or stops the sound at once, ends the one before with its action.
  void FadeIn(Action action);
  void FadeOut(Action action);
  void StayOn();  // cancels a fade-out

  bool IsPlaying() const;
  bool IsFading() const;
  float Position() const;  // in seconds
  float Time() const;      // the length of the clip; 0 without one

  void Update() override;

  Ref<SoundClip> m_source;
  Live<SoundSource> m_adSource;
  Action finish_Callback;
  std::string AudioName;
  ESoundState m_state = ESoundState::Wait;

 private:
  void Fade(float volume, Action end);
  Tween m_fade;
};
