// The VIP screen: page by page what each VIP level grants, and a gift that is bought once with diamonds.
#pragma once

#include "tables/table.h"
#include "ui/items/reward_row.h"
#include "ui/owned_screen.h"

class Button;
class GameCommonUnit;
class Image;
class Slider;
struct ResetCostSetStaticData;

class VipCanvas : public Component {
 public:
  void OnLastClick();
  void OnNextClick();
  void OnBuyClick();
  void OnRechargeClick();
  void OnExitClick();

  Live<GameCommonUnit> gameCommonUnit;
  List<Live<Image>> vipLvImageList;  // one for each digit of the player's level
  List<Live<Text>> vipLvTextList;    // the page's level
  Live<Object> leftBtnObj, rightBtnObj;
  Live<Text> expTipText, expProText;
  Live<Slider> expSlider;
  Live<Object> sliderLightObj;
  List<Live<Text>> privilegeTextList;
  Live<Text> realPriceText, originalPriceText;
  Live<Button> buyBtn;
  Live<Object> canBuyObj, hasBuyObj;
  RewardCells itemShowList;
};

class VipMgr : public SingletonSmart<VipMgr> {
 public:
  static constexpr uint32_t maxVipLv = 12;

  void Show();
  void Init();
  void UpdateShow();  // the page
  void OnLastClick();
  void OnNextClick();
  void OnBuyClick();
  void BuyVipGiftRes();
  void DestroyCanvas();
  void Awake() override;

  OwnedScreen<VipCanvas> rootCanvas{"Vip", [this] { Init(); }};
  RowRef<ResetCostSetStaticData> curResetData;  // the page, kept from one opening to the next

 private:
  void TurnTo(uint32_t level);
  void ShowProgress();
  void ShowGift(bool is_bought);
};
