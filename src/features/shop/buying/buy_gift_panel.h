// Sells sets of items: goods of the shop, one or many at a time, and gift bags for tickets or for free. HeroPanel opens
// and closes it, for any screen.
#pragma once

#include "engine/component.h"
#include "features/shop/shop_offer.h"

class BuyButton;
class CountChooser;
class Text;
class UI_ItemGiftShow;
struct Price;

class BuyGiftPanel : public Component {
 public:
  void ShowShopPanel(RowRef<ShopStaticData> ssd, bool isSingle);
  void ShowRechargePanel(RowRef<RechargeGiftbagInfoStaticData> rgs, bool isDaily);  // the free bag of the day

  uint32_t GetBuyCount() const;
  void OnMultiSetCountClick(int32_t num);  // adds it to the count
  void OnMultiMaxCountClick();             // as many as the player can pay
  void OnMultiCountChange();
  void OnMultiBuyClick();
  void OnRechargeBuyClick();
  void OnCloseClick();

  Live<Text> nameText;
  Live<UI_ItemGiftShow> multiGiftShowMain;
  List<Live<UI_ItemGiftShow>> itemShowList;
  Live<CountChooser> multiCount;
  Live<Object> multiObj;
  Live<BuyButton> buyBtn;
  Live<Object> dailyAwardGetBtn;
  RowRef<ShopStaticData> curShopData;
  RowRef<RechargeGiftbagInfoStaticData> curRechargeData;
  bool isSingleBuy = false;

 private:
  Price PriceOfOne() const;
};
