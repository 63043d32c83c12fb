// Sound clips and audio output. The device mixes on its own thread; only voices are shared with that thread.
#pragma once

#include <memory>
#include <span>
#include <string>

#include "engine/ref.h"

// A sound file (Ogg Vorbis, WAV and their like), kept as it is and decoded while it plays.
class SoundClip : public Record {
 public:
  explicit SoundClip(std::string bytes);     // throws when no sound can be read from them
  float length() const { return m_length; }  // seconds

 private:
  friend class Voice;
  std::shared_ptr<const std::string> m_bytes;
  float m_length;
};

// Opens the audio device; returns false, and stays silent, when there is none.
bool OpenSoundDevice();
bool HasSoundDevice();

// One clip being played, for as long as the voice lives.
class Voice {
 public:
  // Loudness is a factor: 1 plays the clip as it was recorded.
  Voice(const SoundClip& clip, float from_seconds, bool loop, float loudness);
  ~Voice();
  void Set(bool loop, bool paused, float loudness);

 private:
  friend void MixVoices(std::span<float> stereo);
  struct Decoder;
  std::unique_ptr<Decoder> m_decoder;
  bool m_loop, m_paused = false;
  float m_loudness, m_heard_loudness;
};

// Mixes the next block of all voices: interleaved stereo samples at 48 kHz.
void MixVoices(std::span<float> stereo);
