// The advertisements that the game server has announced, one picture after the other.
#pragma once

#include "engine/graphic.h"
#include "ui/owned_screen.h"

struct AdvertisementData {
  uint32_t id = 0;
  uint32_t order = 0;
  std::string imageName;  // a path among the assets, without extension
  uint32_t target = 0;
};

class UI_AdvertisementCanvas : public Component {
 public:
  void OnCloseClick();
  void OnEnterClick();

  Live<Image> advertisementImage;
};

class UI_AdvertisementPanel : public SingletonSmart<UI_AdvertisementPanel> {
 public:
  void Show();  // opens nothing when there are none
  void UpdateAdvertisement();
  void OnCloseClick();  // on to the next
  void OnEnterClick();  // the rest isn't shown
  void DestroyCanvas();
  void Awake() override;

  OwnedScreen<UI_AdvertisementCanvas> rootCanvas{"Advertisement"};
  List<AdvertisementData> advertisementDataList;
  size_t currentIndex = 0;
};
