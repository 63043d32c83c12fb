// Widgets for a screen of its own that sells cards. The shop's tab of cards does with UI_StockShow, so no template has
// them yet.
#pragma once

#include "engine/component.h"
#include "tables/shop.h"

class Image;
class ScrollCardBase;
class Text;
class UI_HeroPrice;

// A single card, with the copies that the player has.
class UI_StockScrollShow : public Component {
 public:
  void UpdateData(RowRef<ShopStaticData> ssd);

  Live<ScrollCardBase> scrollCardBase;
  Live<UI_HeroPrice> price;
  Live<Text> hasNumText;
  RowRef<ShopStaticData> currentShopData;
};

// The same with a button to buy it.
class BuyScrollPanel : public UI_StockScrollShow {
 public:
  void OnBuyClick();
};

// A pack of known cards, or one from which they are drawn.
class UI_StockScrollSetShow : public Component {
 public:
  void UpdateData(RowRef<ShopStaticData> ssd);

  Live<Image> iconImage;
  Live<Text> stockNameText, DesText;
  Live<UI_HeroPrice> price;
  List<Live<Text>> scrollTexts;  // what is in a pack of known cards
  RowRef<ShopStaticData> currentShopData;
};
