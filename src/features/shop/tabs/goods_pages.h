// The shop's tabs of cards, gift bags and skins.
#pragma once

#include "features/shop/shop_canvas.h"
#include "tables/gift_bags.h"

class Button;
class Image;
class Text;

// Packs from which cards are drawn for tickets, and packs with known cards, each of which is sold once.
class ShopScrollCanvas : public ShopPage {
 public:
  void UpdateCanvas(int32_t subTab) override;
  void OnRuleClick();

  List<Live<GameCommonCurrencyItem>> tickets;  // the common ones, and those of newcomers
  Live<ShopStockList> draws, packs;
};

class ShopGiftCanvas : public ShopPage {
 public:
  void UpdateCanvas(int32_t subTab) override;
  void OnDailyAwardClick();

  Live<Button> dailyAwardBtn;
  Live<Object> dailyStockMaskObj, dailyStockRedTip;
  Live<Image> dailyGiftIconImage;
  Live<Text> dailyGiftNameText;
  Live<ShopStockList> stock;
  RowRef<RechargeGiftbagInfoStaticData> dailyGiftData;
};

class ShopSkinCanvas : public ShopPage {
 public:
  void UpdateCanvas(int32_t subTab) override;

  List<Live<GameCommonCurrencyItem>> tickets;  // the common ones, and those for special skins
  Live<ShopStockList> stock;
};
