// Panels that sell one thing of the shop.
#pragma once

#include "engine/graphic.h"
#include "features/shop/shop_offer.h"

class BuyButton;
class ScrollCardBase;
class UI_ItemLobbyShowNew;

// An item, a card or a profile icon.
class BuyPropPanel : public Component {
 public:
  void ShowPanel(const ShopOffer& offer);

  void InitItemShow(const ShopOffer& offer);

  Live<Text> itemNameText, haveCountText, descText;
  Live<Image> profileIconImage;
  Live<UI_ItemLobbyShowNew> itemShow;
  Live<Object> cardArea;
  Live<ScrollCardBase> scrollShow;
  Live<BuyButton> leftBtn;
};

// Asks for one of two prices. No screen holds it.
class BuyNormalPanel : public Component {
 public:
  void ShowPanel(const ShopStaticData& ssd);

  Live<Text> titleText, descText;
  Live<BuyButton> leftBtn, rightBtn;
};

class BuyTreasurePanel : public Component {};
