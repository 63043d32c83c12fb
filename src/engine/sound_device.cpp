/*
 * Decodes sound files from memory and mixes the voices being played into the blocks that SDL asks
 * for. A Voice enters a shared list when it is built and leaves it when destroyed; in between, the
 * device's callback runs MixVoices, which pulls samples through each unpaused voice's Decoder. The
 * list, the voices' settings and their decoders are used by two threads, so voices_lock is held
 * around mixing and around changes.
 */
#include "engine/sound_device.h"

#include <SDL.h>
#include <sndfile.h>

#include <mutex>

#include "engine/assets.h"
#include "engine/log.h"

namespace {

constexpr int kRate = 48'000;

const AssetKind clip_kind(typeid(SoundClip), {".ogg", ".wav"},
                          [](std::string bytes, const std::string&) { return New<SoundClip>(std::move(bytes)); });

// A sound file that lies in memory.
struct SoundFile {
  explicit SoundFile(std::shared_ptr<const std::string> from) : bytes(std::move(from)) {
    static SF_VIRTUAL_IO reading = {
        [](void* self) { return sf_count_t(static_cast<SoundFile*>(self)->bytes->size()); },
        [](sf_count_t offset, int whence, void* self) { return static_cast<SoundFile*>(self)->Seek(offset, whence); },
        [](void* target, sf_count_t count, void* self) { return static_cast<SoundFile*>(self)->Read(target, count); },
        [](const void*, sf_count_t, void*) -> sf_count_t { return 0; },
        [](void* self) { return static_cast<SoundFile*>(self)->place; }};
    handle = sf_open_virtual(&reading, SFM_READ, &about, this);
    // For a null handle, sf_strerror tells why the last opening failed.
    if (!handle || about.samplerate <= 0) throw Error(std::string("not a sound: ") + sf_strerror(handle));
  }
  ~SoundFile() { sf_close(handle); }
  // libsndfile holds the address of this object for its callbacks, and the destructor closes the
  // handle, so a copy would read through the wrong object and close twice.
  SoundFile(const SoundFile&) = delete;

  sf_count_t Seek(sf_count_t offset, int whence) {
    sf_count_t size = sf_count_t(bytes->size());
    return place = std::clamp<sf_count_t>(offset + (whence == SEEK_CUR   ? place
                                                    : whence == SEEK_END ? size
                                                                         : 0),
                                          0, size);
  }
  sf_count_t Read(void* target, sf_count_t count) {
    // At the end of the bytes this becomes 0, which tells libsndfile that there is no more.
    count = std::min(count, sf_count_t(bytes->size()) - place);
    std::memcpy(target, bytes->data() + place, size_t(count));
    place += count;
    return count;
  }

  std::shared_ptr<const std::string> bytes;
  sf_count_t place = 0;
  SF_INFO about{};
  SNDFILE* handle;
};

std::mutex voices_lock;
std::vector<Voice*>& voices = *new std::vector<Voice*>;  // the device may ask until the very end
bool device_open = false;

}  // namespace

SoundClip::SoundClip(std::string bytes) : m_bytes(std::make_shared<std::string>(std::move(bytes))) {
  SoundFile file(m_bytes);
  m_length = float(double(file.about.frames) / file.about.samplerate);
}

bool OpenSoundDevice() {
  if (device_open) return true;
  SDL_AudioSpec wanted{};
  wanted.freq = kRate;
  wanted.format = AUDIO_F32SYS;
  wanted.channels = 2;
  wanted.samples = 1024;
  wanted.callback = [](void*, Uint8* bytes, int size) {
    // The size comes in bytes: 1024 stereo frames are 8192 bytes, or 2048 floats.
    MixVoices({reinterpret_cast<float*>(bytes), size_t(size) / sizeof(float)});
  };
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) {
    // No deviations from the wanted format are allowed, so SDL converts if need be and the
    // callback can rely on stereo floats at kRate.
    if (SDL_AudioDeviceID device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0)) {
      // SDL opens a device paused; without this the callback would not run.
      SDL_PauseAudioDevice(device, 0);
      return device_open = true;
    }
  }
  WriteLog(LogLevel::Log, std::string("no sound device: ") + SDL_GetError());
  return false;
}

bool HasSoundDevice() { return device_open; }

// Decodes a piece at a time and brings it to the device's rate.
struct Voice::Decoder {
  Decoder(std::shared_ptr<const std::string> bytes, float from_seconds)
      : file(std::move(bytes)),
        stream(SDL_NewAudioStream(AUDIO_F32SYS, Uint8(file.about.channels), file.about.samplerate, AUDIO_F32SYS, 2,
                                  kRate)) {
    if (!stream) throw Error(std::string("can't play: ") + SDL_GetError());
    // Seconds become a frame number: 0.5 at 44100 Hz is frame 22050.
    sf_seek(file.handle, sf_count_t(double(from_seconds) * file.about.samplerate), SEEK_SET);
  }
  ~Decoder() { SDL_FreeAudioStream(stream); }

  // How many numbers were written; fewer than asked for at the end of the clip.
  size_t Read(std::span<float> stereo, bool loop) {
    float piece[4096];
    // Decodes until the stream holds enough converted output. A piece is 4096 frames of a mono
    // clip or 2048 of a stereo one.
    while (!ended && SDL_AudioStreamAvailable(stream) < int(stereo.size_bytes())) {
      auto read = [&] {
        return sf_readf_float(file.handle, piece, sf_count_t(std::size(piece)) / file.about.channels);
      };
      sf_count_t count = read();
      // Rewinds once per round, so a clip without frames ends instead of looping here forever.
      if (count <= 0 && loop && sf_seek(file.handle, 0, SEEK_SET) == 0) count = read();
      // The flush releases samples that the converter still holds back; without it the clip's tail
      // would be lost.
      ended = count <= 0;
      if (ended)
        SDL_AudioStreamFlush(stream);
      else
        SDL_AudioStreamPut(stream, piece, int(count * file.about.channels * sf_count_t(sizeof(float))));
    }
    int bytes = SDL_AudioStreamGet(stream, stereo.data(), int(stereo.size_bytes()));
    return size_t(std::max(bytes, 0)) / sizeof(float);
  }

  // Has to stay before the stream, whose initializer reads the channels and rate from it.
  SoundFile file;
  SDL_AudioStream* stream;
  bool ended = false;
};

Voice::Voice(const SoundClip& clip, float from_seconds, bool loop, float loudness)
    : m_decoder(std::make_unique<Decoder>(clip.m_bytes, from_seconds)),
      m_loop(loop),
      m_loudness(loudness),
      m_heard_loudness(loudness) {
  // Listed last, when the decoder is complete, since the device's thread may use the voice from
  // here on. If the decoder throws, the voice was not listed.
  std::lock_guard lock(voices_lock);
  voices.push_back(this);
}

Voice::~Voice() {
  // Waits for a block being mixed; the decoder is freed after this body, when the mixer can no
  // longer find it.
  std::lock_guard lock(voices_lock);
  std::erase(voices, this);
}

void Voice::Set(bool loop, bool paused, float loudness) {
  std::lock_guard lock(voices_lock);
  m_loop = loop;
  m_paused = paused;
  m_loudness = loudness;
}

void MixVoices(std::span<float> stereo) {
  std::fill(stereo.begin(), stereo.end(), 0.f);
  std::vector<float> piece(stereo.size());
  std::lock_guard lock(voices_lock);
  for (Voice* voice : voices) {
    // A paused voice isn't read, so it later goes on from the same place.
    if (voice->m_paused) continue;
    size_t count = voice->m_decoder->Read(piece, voice->m_loop);
    // Changes of loudness are smoothed, since a step would be heard as a click.
    float loudness = voice->m_heard_loudness, step = (voice->m_loudness - loudness) / float(stereo.size());
    for (size_t i = 0; i < count; ++i) stereo[i] += piece[i] * (loudness += step);
    voice->m_heard_loudness = voice->m_loudness;
  }
  // Voices add up: 0.8 and 0.7 make 1.5, which is cut to 1.
  for (float& value : stereo) value = std::clamp(value, -1.f, 1.f);
}
