// The lesson that a screen offers by itself once to each role, and again by a button. Templates write it as <lesson>.
#pragma once

#include "engine/video_player.h"

class TutorialVideo : public Component {
 public:
  void OfferOnce();
  void Offer();
  void PlayTutorialVedio();
  void StopTutorialVedio();
  void OnFrameReady();

  std::string video;  // its path
  std::string flag;   // follows the role id in the preference that remembers the offer
  Live<VideoPlayer> player;
  Live<Object> surface;

 private:
  void ShowSurface(bool shown);
};
