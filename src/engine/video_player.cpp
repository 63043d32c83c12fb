/*
 * Load finds a video's length, Play resets the time and Update does the rest: in one frame the two
 * opening events, in later ones counting up to the length, then m_end. Stop only clears the flag
 * that Update tests.
 */
#include "engine/video_player.h"

#include <filesystem>

#include "engine/files.h"
#include "engine/log.h"
#include "engine/text.h"
#include "engine/world.h"

std::vector<std::string>& VideoPlayer::folders() {
  static std::vector<std::string> folders;
  return folders;
}

void VideoPlayer::Load(std::string_view name) {
  Unload();
  m_video = name;
  std::vector<std::string> places = folders();
  places.push_back(ContentFolder());
  for (const std::string& folder : places) {
    // Joining a folder with an absolute path gives that path alone, so whole paths work too.
    std::optional<std::string> text = ReadFile(std::filesystem::path(folder) / m_video);
    if (!text) continue;
    m_length = ReadNumber<float>(*text).value_or(0);
    if (m_length <= 0) WriteLog(LogLevel::Warning, "no length in the video " + m_video);
    return;
  }
  WriteLog(LogLevel::Log, "no such video: " + m_video);
}

void VideoPlayer::Unload() {
  Stop();
  m_video.clear();
  m_length = 0;
}

void VideoPlayer::Play() {
  m_time = 0;
  m_shown = false;
  m_playing = true;
}

void VideoPlayer::Stop() { m_playing = false; }

void VideoPlayer::Start() {
  if (m_video.empty() || m_playing) return;
  // Passes a copy, because Load clears m_video before it reads the name.
  Load(std::string(m_video));
  Play();
}

void VideoPlayer::OnDisable() { Stop(); }

void VideoPlayer::Update() {
  if (!m_playing) return;
  if (!m_shown && m_length > 0) {
    m_shown = true;
    m_ready();
    // A handler of m_ready may have called Stop.
    if (m_playing) m_firstPicture();
    return;
  }
  m_time += World::Current().clock.unscaled_delta;
  // With a length of 0 this ends at the first Update.
  if (m_time < m_length) return;
  // Cleared before the event, so that a handler can call Play again.
  m_playing = false;
  m_end();
}

MEMBERS(VideoPlayer, Component, m_video, m_ready, m_firstPicture, m_end, Load, Unload, Play, Stop)
