// One thing for sale in the shop, with its price, limits and marks. A tap opens its purchase; packs from which cards
// are drawn have a button for one draw and one for five instead. Templates write it as <stock>, <skinStock> and
// <drawStock>.
#pragma once

#include "engine/button.h"
#include "engine/graphic.h"
#include "features/shop/shop_offer.h"

class UI_ItemLobbyShowNew;
struct BuyLimit;

// A price as the row shows it.
class StockPrice : public Component {
 public:
  Live<Text> text;
  Live<Image> image;
};

class UI_StockShow : public Component {
 public:
  void UpdateData(const ShopOffer& offer);
  void OnClick();
  void OnGachaOneClick();
  void OnGachaFiveClick();
  void OnPreviewClick();

  void InitScroll();
  void InitGift();
  void InitExchange();
  void InitSkin();

  ShopOffer offer;
  bool isLock = false;  // sold out, or owned already

  Live<Text> stockNameText;
  Live<Image> imageIcon;
  Live<UI_ItemLobbyShowNew> itemIcon;
  List<Live<StockPrice>> prices;
  Live<Object> midText;  // between two prices
  Live<Text> countLimitText, timeLimitText;
  Live<Object> limitMaskObj;
  List<Live<Object>> limitMarkList;  // on the mask: sold out, owned
  // Of a gift bag.
  Live<Object> goLimit;
  Live<Text> discountText, priPriceText;
  List<Live<Object>> labelObjList;
  // Of a skin.
  List<Live<Object>> skinRarityObjList;
  // Of a pack of cards.
  Live<Object> m_NumberFrameObj;
  Live<Text> m_ResidueTimes;  // how many draws are left
  Live<Button> m_GachaOne, m_GachaFive;
  List<Live<Image>> m_listScrollTickets;

 private:
  void Clear();
  void ShowPrices();
  void ShowTextOf(Text* part, std::string_view text);
  void ShowPicture(Ref<Sprite> picture);
  void ShowLimit(const BuyLimit& limit);
  void Lock(size_t mark);
  void Draw(uint32_t count);
};
