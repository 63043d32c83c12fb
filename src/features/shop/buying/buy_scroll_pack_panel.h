// Shows the cards of a pack and sells it. The shop opens it, and a hero's guide for the packs that suit him.
#pragma once

#include "tables/shop.h"
#include "ui/owned_screen.h"

class Image;
class ScrollCardBase;
class Text;

class BuyScrollPackCanvas : public Component {
 public:
  void BuyClick();
  void OnScrollClick(int32_t index);
  void Hide();

  Live<Text> nameText, costText;
  Live<Image> packImage;
  List<Live<ScrollCardBase>> scrollCardList;
};

class BuyScrollPackPanel : public SingletonSmart<BuyScrollPackPanel> {
 public:
  void ShowPanel(RowRef<ShopStaticData> ssd);
  void Hide();
  void Awake() override;

  OwnedScreen<BuyScrollPackCanvas> rootCanvas{"ScrollPackConfirm", [this] { ShowPrice(); }};
  RowRef<ShopStaticData> currentSSD;

 private:
  void ShowPrice();
};
