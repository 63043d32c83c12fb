// Sound files and the way to the loudspeaker. The device asks for sound on a thread of its own; only voices cross to
// it.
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

// Opens the device; without one nothing is heard and false is returned.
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

// The next piece of all voices together, in pairs for left and right, 48,000 a second: what the device plays.
void MixVoices(std::span<float> stereo);
