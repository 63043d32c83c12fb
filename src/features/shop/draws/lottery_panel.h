// Plays a hero's feature video and then reveals the hero. It needs a HeroShowPanel, but nothing of the lobby.
#pragma once

#include "engine/video_player.h"
#include "ui/owned_screen.h"

namespace Protocol {
struct DBHeroInfo;
}

class LotteryCanvas : public Component {
 public:
  Live<VideoPlayer> mediaPlayerCtrl;
  Live<Object> rawImage;  // hidden until the first frame is ready
};

class LotteryPanel : public SingletonSmart<LotteryPanel> {
 public:
  void Show(Ref<Protocol::DBHeroInfo> dbh);  // a hero without a video is revealed at once
  void PlaySound();
  void OnFrameReady();
  void ShowUIAsync();
  void DestroyCanvas();
  void Awake() override;

  OwnedScreen<LotteryCanvas> rootCanvas{"Lottery"};
  Ref<Protocol::DBHeroInfo> localDBH;
};
