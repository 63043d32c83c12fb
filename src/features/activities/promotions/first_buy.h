// A new customer's offers, one after another; each has some goods to choose from.
#pragma once

#include "foundation/singleton_smart.h"

class Image;
class Text;
struct FirstBuyListInfoStaticData;

class FirstBuyItem : public Component {
 public:
  void Init(const FirstBuyListInfoStaticData& data);
  void OnClick();  // to the payment

  Live<Text> goodName, priceText;
  Live<Image> goodIcon;
  uint32_t mId = 0;  // of RechargeInfo
};

class CanvasFirstBuy : public SingletonSmart<CanvasFirstBuy> {
 public:
  void Init(uint32_t Id);  // of an offer
  void Close();
  void Awake() override;

  List<Live<FirstBuyItem>> firstBuyItemList;
  Live<Object> soldOutText;
};

// An empty screen, which only scripts open.
class CanvasFirstRecharge : public Component {};
