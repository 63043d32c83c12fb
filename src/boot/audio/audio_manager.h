// Plays every sound: one source for the music and as many for effects as are heard at once, through one mixer. Sounds
// are named by their path without extension.
#pragma once

#include "boot/audio/sound.h"
#include "foundation/singleton_smart.h"

enum class EMixerGroup { Master, BGM, SE };

class AudioManager : public SingletonSmart<AudioManager> {
 public:
  using Action = Sound::Action;

  void Init();  // finds the mixer

  // Fades over from one music to the next; of several asked for meanwhile the last one counts.
  void PlayBGM(const std::string& path);
  void StopBackAudio();

  // The position is a fraction of the clip. True when the sound is there and no source had it yet.
  bool PlaySound(const std::string& path, bool fade = false, float position = 0, Action action = nullptr,
                 Ref<MixerGroup> group = nullptr);
  bool Play(const std::string& path, bool fade, float position, Action action, Ref<MixerGroup> group);
  // Ends the sound that was played this way before.
  void PlayNoRepeat(const std::string& path, bool fade = false, float position = 0, Action action = nullptr,
                    Ref<MixerGroup> group = nullptr);

  // Of the effects alone.
  void Stop(const std::string& path);
  void StopAll();
  void Pause(const std::string& path);
  void UnPause(const std::string& path);
  Live<Sound> Get(const std::string& path) const;
  bool BeganEffectSince(uint64_t frame) const;  // in that frame or a later one

  float GetMixerVolume(EMixerGroup group) const;  // in decibels
  void SetMixerVolume(EMixerGroup group, float decibels);

  Live<Sound> CreateSound(const std::string& type);  // counts among the effects when the type is empty
  Ref<SoundClip> GetAudioClip(const std::string& path) const;

  void Awake() override;
  void Start() override;

  List<Ref<MixerGroup>> m_tolvekMixerGroup;  // by EMixerGroup
  List<Live<Sound>> sounds;
  Live<Sound> m_backSound;
  std::string m_tempAudioName;

 private:
  Live<Sound> Find(const std::string& path) const;
  Sound& SourceFor(const std::string& path);
  // Whether the source has another sound now than before.
  bool Change(Sound& sound, const std::string& path, Action action, Ref<MixerGroup> group);

  Ref<MixerGroup> EffectGroup() const;  // nothing without a mixer: there are no effects then

  Ref<Mixer> m_mixer;
  std::string m_nextMusic;  // the one asked for last
  std::optional<uint64_t> m_effectFrame;
};

// Remembers which music gives way to which, so that an event can give the one before back.
class BGMManager : public SingletonSmart<BGMManager> {
 public:
  void PlayNewBaseBGM(const std::string& path);
  void PlayBaseBGM();
  void PlayNewEventBGM(const std::string& path, bool isNew);  // an old event's music is replaced
  void PlayLastBGM();

  void Awake() override;

  List<std::string> m_listBGMName;  // the last one plays
};
