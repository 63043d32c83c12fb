// Plays a video without decoding it: a video file here is a text that gives its length in seconds, and the player keeps
// the time and raises the events. For a missing video it raises only m_end, in the next frame, so nobody waits for
// ever.
#pragma once

#include <string>
#include <string_view>

#include "engine/component.h"
#include "engine/event.h"

class VideoPlayer : public Component {
 public:
  // The name of a file in the content folder or in one of `folders`, which are asked first, or a whole path.
  void Load(std::string_view name);
  void Unload();
  void Play();  // from the start
  void Stop();  // without raising m_end
  bool IsPlaying() const { return m_playing; }

  void Start() override;  // plays the video that the template names
  void OnDisable() override;
  void Update() override;

  static std::vector<std::string>& folders();  // where downloads may have brought videos

  std::string m_video;
  Event<> m_ready, m_firstPicture, m_end;  // in this order; the first two in the frame after Play

 private:
  float m_length = 0;  // seconds; 0 when there is no video
  float m_time = 0;
  bool m_playing = false, m_shown = false;
};
