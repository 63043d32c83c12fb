/*
 * Offers a lesson video in a message box, plays it and covers the screen with its surface while it
 * runs. OfferOnce adds a stored mark for each role and flag.
 */
#include "features/shared/tutorial_video.h"

#include "account/account_data.h"
#include "engine/preferences.h"
#include "ui/fill.h"
#include "ui/loading_canvas_mgr.h"
#include "ui/message_box_mgr.h"

void TutorialVideo::OfferOnce() {
  const std::string key = std::to_string(Player().RoleInfo->roleId) + flag;
  if (Preferences().GetInt(key) != 0) return;
  // Stored before the box opens, so a declined offer is used up too.
  Preferences().SetInt(key, 1);
  Offer();
}

void TutorialVideo::Offer() {
  constexpr int offer_box = 673;
  // The answer may come after this component is gone, hence the checked handle.
  MessageBoxMgr::Instance()->Show(offer_box, [self = Live<TutorialVideo>(this)] {
    if (self) self->PlayTutorialVedio();
  });
}

void TutorialVideo::PlayTutorialVedio() {
  player->Load(video);
  player->Play();
}

void TutorialVideo::OnFrameReady() { ShowSurface(true); }

void TutorialVideo::StopTutorialVedio() {
  player->Stop();
  ShowSurface(false);
}

void TutorialVideo::ShowSurface(bool shown) {
  SetShown(surface, shown);
  if (auto particles = object()->FindAbove<ParticleList>()) particles->ShowParticles(!shown);
}

MEMBERS(TutorialVideo, Component, video, flag, player, surface, OfferOnce, Offer, PlayTutorialVedio, StopTutorialVedio,
        OnFrameReady)
