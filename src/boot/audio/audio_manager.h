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

  // Fades from the current music to the new one. Of several requests during a fade the last one wins.
  void PlayBGM(const std::string& path);
  void StopBackAudio();

  // `position` is a fraction of the clip. True when the sound exists and no source already had it.
  bool PlaySound(const std::string& path, bool fade = false, float position = 0, Action action = nullptr,
                 Ref<MixerGroup> group = nullptr);
  bool Play(const std::string& path, bool fade, float position, Action action, Ref<MixerGroup> group);
  // Stops the sound that was last started with PlayNoRepeat.
  void PlayNoRepeat(const std::string& path, bool fade = false, float position = 0, Action action = nullptr,
                    Ref<MixerGroup> group = nullptr);

  // These affect sound effects only, not the music.
  void Stop(const std::string& path);
  void StopAll();
  static void StopLast(std::string& path);  // and clears it; does nothing for none, and while the program ends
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
  // Gives the source its sound; returns whether that differs from the previous one.
  bool Change(Sound& sound, const std::string& path, Action action, Ref<MixerGroup> group);

  Ref<MixerGroup> EffectGroup() const;  // null without a mixer, and then no effects play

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

  List<std::string> m_listBGMName;  // the last entry is playing
};
