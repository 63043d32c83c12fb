// Shows a video as far as this machine can: nothing decodes pictures here, so a video file is a text that gives its
// length in seconds, and the player keeps the time and tells when the first picture is there and when it ends. A
// missing video tells only its end, in the next frame: whoever waits for it goes on.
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
  void Stop();  // without telling the end
  bool IsPlaying() const { return m_playing; }

  void Start() override;  // plays the video that the template names
  void OnDisable() override;
  void Update() override;

  static std::vector<std::string>& folders();  // where downloads may have brought videos

  std::string m_video;
  Event<> m_firstPicture, m_end;

 private:
  float m_length = 0;  // seconds; 0 when there is no video
  float m_time = 0;
  bool m_playing = false, m_shown = false;
};
