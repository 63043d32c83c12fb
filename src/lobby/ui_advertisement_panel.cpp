/*
 * Steps through a sorted queue of adverts on a single canvas. Show() rebuilds the queue and opens
 * the canvas, whose buttons hand their clicks back to the panel. Closing moves currentIndex on
 * until the queue ends; entering ends it at once.
 */
#include "lobby/ui_advertisement_panel.h"

#include "account/account_data.h"
#include "boot/resources/bundle_res_mgr.h"
#include "engine/sprite.h"
#include "engine/text.h"
#include "net/protocol/login.h"
#include "ui/fill.h"

void UI_AdvertisementCanvas::OnCloseClick() { UI_AdvertisementPanel::Instance()->OnCloseClick(); }
void UI_AdvertisementCanvas::OnEnterClick() { UI_AdvertisementPanel::Instance()->OnEnterClick(); }

void UI_AdvertisementPanel::Awake() { SetInstance(this, false); }

void UI_AdvertisementPanel::Show() {
  advertisementDataList.clear();
  for (const auto& info : AccountData::advertisementInfoList) {
    // An entry whose index or target isn't a number is dropped.
    auto id = ReadNumber<uint32_t>(info->index), target = ReadNumber<uint32_t>(info->strGoto);
    if (id && target) advertisementDataList.push_back({*id, info->order, info->imageName, *target});
  }
  // Entries of equal order keep the sequence in which they were announced.
  std::ranges::stable_sort(advertisementDataList, {}, &AdvertisementData::order);
  currentIndex = 0;
  // The list and the index must be ready before this, since UpdateAdvertisement() reads both.
  if (!advertisementDataList.empty() && rootCanvas.Open(object())) UpdateAdvertisement();
}

// The server's name is looked up among the known assets and never becomes a file's path, so it can't lead out of them.
void UI_AdvertisementPanel::UpdateAdvertisement() {
  if (!rootCanvas || currentIndex >= advertisementDataList.size()) return;
  Ref<Sprite> picture = LoadAsset<Sprite>(advertisementDataList[currentIndex].imageName + ".jpg");
  // A missing picture only hides the image; the entry keeps its turn and still needs a click.
  SetShown(rootCanvas->advertisementImage, bool(picture));
  SetPicture(rootCanvas->advertisementImage, std::move(picture));
}

void UI_AdvertisementPanel::OnCloseClick() {
  // With 3 entries the first two clicks show the second and third, and the third click closes the
  // canvas.
  if (++currentIndex < advertisementDataList.size())
    UpdateAdvertisement();
  else
    DestroyCanvas();
}

void UI_AdvertisementPanel::OnEnterClick() { DestroyCanvas(); }
void UI_AdvertisementPanel::DestroyCanvas() { rootCanvas.Close(); }

MEMBERS(AdvertisementData, void, id, order, imageName, target)
MEMBERS(UI_AdvertisementCanvas, Component, advertisementImage, OnCloseClick, OnEnterClick)
MEMBERS(UI_AdvertisementPanel, Component, rootCanvas, advertisementDataList, currentIndex, Show, UpdateAdvertisement,
        OnCloseClick, OnEnterClick, DestroyCanvas)
