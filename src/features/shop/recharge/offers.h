// The two gift bags that the lobby puts forward: the pushed offer, and the offer of the day.
#pragma once

#include "features/shared/countdown.h"
#include "features/shop/recharge/gift_bag.h"
#include "ui/owned_screen.h"

class BuyButton;
class GameCommonCurrencyItem;
class Image;
class Text;

class PushGiftCanvas : public Component {
 public:
  void Awake() override;
  void DestoryCanvas();
  void GoGiftShop();

  Live<Text> nameText, timeText, limitText;
  Live<Image> iconImage;
  Live<Object> oriPriceObj;
  Live<Text> oriPriceText;
  List<Live<UI_ItemGiftShow>> itemShowList;
  Live<BuyButton> buyBtn;
  Live<GameCommonCurrencyItem> currencyItem;
};

// Offers the first bag that the player may buy and for which one of its conditions holds.
class PushGiftMgr : public SingletonSmart<PushGiftMgr> {
 public:
  bool CheckHaveGift();  // and chooses it
  static bool CheckRequest(const List<uint32_t>& reqList, uint32_t curValue);

  void Show();
  void Init();
  void BuyGift();
  void BuyGiftRes(uint32_t rechargeId);  // something was bought, this or another
  void GoGiftShop();
  void DestoryCanvas();
  void Awake() override;

  OwnedScreen<PushGiftCanvas> rootCanvas{"PushGift", [this] { Init(); }};
  RowRef<RechargeGiftbagInfoStaticData> curData;  // kept when a later check finds none
};

class TimeLimitGiftCanvas : public Component {
 public:
  void DestroyCanvas();
  void ShowPreviewPanel();

  Live<Text> timeText;
  Live<Image> imageBg;
  Live<BuyButton> buyBtn;
  Live<Object> previewPanel;
  List<Live<UI_ItemGiftShow>> previewItemLit;
};

// Offers one bag a day, until midnight: the first for which all conditions hold.
class TimeLimitGiftMgr : public SingletonSmart<TimeLimitGiftMgr> {
 public:
  bool CheckHaveGift();  // and chooses it, if none is on offer
  static bool CheckRequest(const List<uint32_t>& reqList, uint32_t curValue);

  void Show();
  void ShowPreviewPanel();
  void BuyGiftReq();
  void BuyGiftRes(uint32_t rechargeId);
  void EndOffer();  // closes it, and looks for another one
  void StopUpdateTimeShow();
  void DestroyCanvas();
  void Awake() override;
  void Update() override;

  OwnedScreen<TimeLimitGiftCanvas> rootCanvas{"TimeLimitGift"};
  RowRef<RechargeGiftbagInfoStaticData> curGiftData;
  Countdown countdown;
};

// A time-limited bag in a list, with whether it was bought. No screen lists them.
class TimeLimitGiftItem : public Component {
 public:
  void Init(const RechargeGiftbagInfoStaticData& data);
  void UpdateState();

  Live<Image> iconImage;
  Live<Text> countText, tipText;
  Live<BuyButton> buyBtn;
  Live<Object> hasGetTip;
  RowRef<RechargeGiftbagInfoStaticData> curGiftData;
};
