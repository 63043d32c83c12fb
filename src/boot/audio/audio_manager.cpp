/*
 * Plays music and effects through Sound components that it makes as they are needed. Music has one
 * source of its own, whose clip changes only after the old one has faded out. An effect takes the
 * source that already holds its path, else an idle one, else a new one. Init has to find the
 * mixer's groups first, because without them neither music nor effects are given a clip.
 * BGMManager keeps a stack of music paths on top of this and asks for the one that is due.
 */
#include "boot/audio/audio_manager.h"

#include "boot/resources/bundle_res_mgr.h"
#include "engine/sound_source.h"
#include "engine/world.h"
#include "foundation/debug_output.h"
#include "foundation/folders.h"

namespace {

// The names stand in the order of EMixerGroup, whose value is the index. With "Volume" appended
// they also name the mixer's volume settings, such as BGMVolume.
const char* NameOf(EMixerGroup group) {
  static constexpr const char* kNames[] = {"Master", "BGM", "SE"};
  return kNames[size_t(group)];
}

}  // namespace

void AudioManager::Awake() { SetInstance(this, false); }
void AudioManager::Start() { Init(); }

void AudioManager::Init() {
  m_mixer = LoadAsset<Mixer>(ProjectFolderDefine::m_Audio + "TolvekAudioMixer.mixer");
  // Cleared first, so that a mixer that fails to load leaves no old groups behind. The list is
  // later indexed by EMixerGroup, so the groups must come in that order.
  m_tolvekMixerGroup.clear();
  if (m_mixer) m_tolvekMixerGroup = m_mixer->FindGroups(NameOf(EMixerGroup::Master));
}

void AudioManager::PlayBGM(const std::string& path) {
  if (!m_backSound) {
    // A type that is not empty keeps this source out of `sounds`, so StopAll and the search for an
    // idle source pass it by. CreateSound turns looping off, hence the second Init.
    m_backSound = CreateSound("我是BGM");
    m_backSound->Init(true);
  }
  // An empty path starts the present clip again from its beginning and leaves m_nextMusic alone.
  if (path.empty()) return m_backSound->Play(false, 0);
  // Notes the latest request and compares it with the one before. Asking for the same music again
  // during its fade must not start that fade anew.
  bool is_wanted = path == std::exchange(m_nextMusic, path);
  if (is_wanted && (m_backSound->IsPlaying() || m_backSound->IsFading())) return;
  // AudioName changes only when the fade-out is over. If A plays, B is asked for and then A again
  // before the fade ends, A is still the name here, and StayOn brings its volume back up.
  if (path == m_backSound->AudioName)
    return m_backSound->IsPlaying() ? m_backSound->StayOn() : m_backSound->Play(true, 0);
  // May run long after this call has returned, so it holds its own copy of the path.
  auto change = [this, path] {
    if (m_tolvekMixerGroup.size() > size_t(EMixerGroup::BGM))
      m_backSound->SetSound(GetAudioClip(path), path, nullptr, m_tolvekMixerGroup[size_t(EMixerGroup::BGM)]);
    m_backSound->Play(true, 0);
  };
  // A new fade-out replaces the one before together with its change. If B and then C are asked for
  // while A fades, only C starts.
  if (m_backSound->IsPlaying())
    m_backSound->FadeOut(change);
  else
    change();
}

void AudioManager::StopBackAudio() {
  // Forgetting the request lets the same music be asked for again during this fade-out. It then
  // counts as new, gets past the early return in PlayBGM and is kept on by StayOn.
  m_nextMusic.clear();
  if (m_backSound) m_backSound->Stop(true, nullptr);
}

bool AudioManager::PlaySound(const std::string& path, bool fade, float position, Action action, Ref<MixerGroup> group) {
  return Play(path, fade, position, std::move(action), std::move(group));
}

bool AudioManager::Play(const std::string& path, bool fade, float position, Action action, Ref<MixerGroup> group) {
  if (!group) group = EffectGroup();
  if (!group) return false;
  Sound& sound = SourceFor(path);
  // If the source already holds this path, its clip, action and group stay as they are, and the
  // sound merely starts again at `position`. The result is then false.
  bool is_new = Change(sound, path, std::move(action), std::move(group));
  sound.Play(fade, position);
  m_effectFrame = World::Current().clock.frame;
  return is_new;
}

void AudioManager::PlayNoRepeat(const std::string& path, bool fade, float position, Action action, Ref<MixerGroup>) {
  if (!EffectGroup()) return;
  // Looks for the source under the name of the previous call, so that Change cuts that sound off
  // and puts the new one in its place. After "a", a call with "b" takes over the source of "a".
  Sound& sound = SourceFor(m_tempAudioName.empty() ? path : m_tempAudioName);
  m_tempAudioName = path;
  Change(sound, path, std::move(action), EffectGroup());
  sound.Play(fade, position);
  m_effectFrame = World::Current().clock.frame;
}

// Before the first effect m_effectFrame is empty, which compares as less than any frame, so the
// answer is false. After an effect in frame 120, asking for 118 gives true and for 121 false.
bool AudioManager::BeganEffectSince(uint64_t frame) const { return m_effectFrame >= frame; }

Ref<MixerGroup> AudioManager::EffectGroup() const {
  size_t place = size_t(EMixerGroup::SE);
  return place < m_tolvekMixerGroup.size() ? m_tolvekMixerGroup[place] : nullptr;
}

bool AudioManager::Change(Sound& sound, const std::string& path, Action action, Ref<MixerGroup> group) {
  if (sound.AudioName == path) return false;
  // Ends a running fade as well, whose end would otherwise start or stop the new clip.
  sound.Stop(false, nullptr);
  sound.SetSound(GetAudioClip(path), path, std::move(action), std::move(group));
  return sound.m_source != nullptr;
}

// A source with this path is taken even while it plays, so a sound starts over instead of
// overlapping itself. Fading has to be checked besides playing, because a sound that fades in from
// rest counts as waiting until its clip begins.
Sound& AudioManager::SourceFor(const std::string& path) {
  if (Live<Sound> sound = Find(path)) return *sound;
  for (const auto& sound : sounds)
    if (!sound->IsPlaying() && !sound->IsFading()) return *sound;
  return *CreateSound("");
}

Live<Sound> AudioManager::Find(const std::string& path) const {
  for (const auto& sound : sounds)
    if (sound->AudioName == path) return sound;
  return nullptr;
}

void AudioManager::Stop(const std::string& path) {
  if (Live<Sound> sound = Get(path)) sound->Stop(false, nullptr);
}

void AudioManager::StopLast(std::string& path) {
  // The caller's variable is emptied before anything else, so a second call finds nothing to stop.
  const std::string last = std::exchange(path, "");
  if (!last.empty() && !IsNull()) Instance()->Stop(last);
}

void AudioManager::StopAll() {
  for (const auto& sound : sounds) sound->Stop(false, nullptr);
}

void AudioManager::Pause(const std::string& path) {
  if (Live<Sound> sound = Find(path))
    sound->Pause(false, nullptr);
  else
    DebugOutput::LogError("该音效不存在,暂停无效 audioName:" + path);
}

void AudioManager::UnPause(const std::string& path) {
  if (Live<Sound> sound = Find(path))
    sound->UnPause(false, nullptr);
  else
    DebugOutput::LogError("该音效不存在,恢复暂停无效 audioName:" + path);
}

Live<Sound> AudioManager::Get(const std::string& path) const {
  Live<Sound> sound = Find(path);
  if (!sound) DebugOutput::Log("没有正在队列中的音频文件,请检查... audioName:" + path);
  return sound;
}

float AudioManager::GetMixerVolume(EMixerGroup group) const {
  return m_mixer ? m_mixer->GetVolume(std::string(NameOf(group)) + "Volume") : 0;
}

void AudioManager::SetMixerVolume(EMixerGroup group, float decibels) {
  if (m_mixer) m_mixer->SetVolume(std::string(NameOf(group)) + "Volume", decibels);
}

Live<Sound> AudioManager::CreateSound(const std::string& type) {
  Object* made = Object::Make(type, object());
  // The SoundSource must be there before Init, which looks it up on the same object.
  made->Add<SoundSource>();
  Live<Sound> sound = made->Add<Sound>();
  sound->Init(false);
  if (type.empty()) sounds.push_back(sound);
  return sound;
}

Ref<SoundClip> AudioManager::GetAudioClip(const std::string& path) const { return LoadAsset<SoundClip>(path + ".ogg"); }

void BGMManager::Awake() { SetInstance(this, false); }

void BGMManager::PlayNewBaseBGM(const std::string& path) {
  // Drops what was remembered, so this music becomes the bottom of the stack.
  m_listBGMName = {path};
  AudioManager::Instance()->PlayBGM(path);
}

void BGMManager::PlayBaseBGM() {
  if (!m_listBGMName.empty()) AudioManager::Instance()->PlayBGM(m_listBGMName.front());
}

// With [base, a] remembered, a new b gives [base, a, b], and one that is not new gives [base, b].
void BGMManager::PlayNewEventBGM(const std::string& path, bool isNew) {
  if (!isNew && !m_listBGMName.empty()) m_listBGMName.pop_back();
  m_listBGMName.push_back(path);
  AudioManager::Instance()->PlayBGM(path);
}

// [base, a] becomes [base], and base plays. If the last entry goes, nothing is asked for and the
// music that is on continues.
void BGMManager::PlayLastBGM() {
  if (m_listBGMName.empty()) return;
  m_listBGMName.pop_back();
  if (!m_listBGMName.empty()) AudioManager::Instance()->PlayBGM(m_listBGMName.back());
}

MEMBERS(AudioManager, Component, m_tolvekMixerGroup, sounds, m_backSound, m_tempAudioName, Init, PlayBGM, StopBackAudio,
        PlaySound, Play, PlayNoRepeat, Stop, StopAll, Pause, UnPause, Get, GetMixerVolume, SetMixerVolume, CreateSound,
        GetAudioClip, Awake, Start)
MEMBERS(BGMManager, Component, m_listBGMName, PlayNewBaseBGM, PlayBaseBGM, PlayNewEventBGM, PlayLastBGM, Awake)
