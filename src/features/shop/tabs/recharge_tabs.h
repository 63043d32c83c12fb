// The shop's tabs of month cards and recharging.
#pragma once

#include "features/shop/shop_canvas.h"

class RechargePages;
class UI_MonthCardBase;

class ShopMonthCardCanvas : public ShopPage {
 public:
  void UpdateCanvas(int32_t subTab) override;

  List<Live<ShopToggleShow>> cardToggleList;
  // One for each card type that the tab knows; among those with a row, the chosen one is shown.
  Live<UI_MonthCardBase> rechargeStockShow, halfMonthCard, cultivateCard;
};

class ShopRechargeCanvas : public ShopPage {
 public:
  void UpdateCanvas(int32_t subTab) override;

  Live<RechargePages> recharge;
  // Set again on each UpdateCanvas, from the checks in ShopMgr.
  Live<Object> rechargeRewardRedPoint, welfareRedPoint;
};
