/*
 * Plays a hero's feature video and passes the hero on to HeroShowPanel. The player's signals drive
 * it: ready starts the sound, the first picture uncovers the image, and the end leads to
 * ShowUIAsync().
 */
#include "features/shop/draws/lottery_panel.h"

#include "boot/audio/audio_manager.h"
#include "engine/format.h"
#include "features/heroes/feature_video.h"
#include "features/shop/draws/hero_show_panel.h"
#include "net/protocol/common.h"
#include "ui/fill.h"

void LotteryPanel::Awake() { SetInstance(this, false); }

void LotteryPanel::Show(Ref<Protocol::DBHeroInfo> dbh) {
  localDBH = std::move(dbh);
  const std::optional<std::string> video = FindFeatureVideo(localDBH->heroId);
  DestroyCanvas();
  // Without a video, or if the screen doesn't open, the reveal follows directly, so the hero is
  // shown in any case.
  if (!video || !rootCanvas.Open(object())) return ShowUIAsync();
  VideoPlayer& player = *rootCanvas->mediaPlayerCtrl;
  player.m_ready.Add(this, [this] { PlaySound(); });
  player.m_firstPicture.Add(this, [this] { OnFrameReady(); });
  player.m_end.Add(this, [this] { ShowUIAsync(); });
  player.Load(*video);
  player.Play();
}

void LotteryPanel::PlaySound() {
  AudioManager::Instance()->PlaySound(Format("Audio/Feature/Feature_{0}", localDBH->heroId));
}

void LotteryPanel::OnFrameReady() { SetShown(rootCanvas->rawImage, true); }

void LotteryPanel::ShowUIAsync() {
  // The video's screen is closed before the reveal opens its own; localDBH still holds the hero.
  DestroyCanvas();
  HeroShowPanel::Instance()->Show(localDBH);
}

void LotteryPanel::DestroyCanvas() { rootCanvas.Close(); }

MEMBERS(LotteryCanvas, Component, mediaPlayerCtrl, rawImage)
MEMBERS(LotteryPanel, Component, rootCanvas, localDBH, Show, PlaySound, OnFrameReady, ShowUIAsync, DestroyCanvas)
