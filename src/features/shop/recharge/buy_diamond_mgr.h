// The recharge screen: tickets for money, diamonds for tickets, and the rewards for recharging. Its gift tab leads to
// the shop.
#pragma once

#include "features/shop/recharge/recharge_pages.h"
#include "ui/owned_screen.h"

class GameCommonUnit;
class Toggle;

enum class eRechargeToggleType { None, ReplaceCoin, Diamond, Gift, Reward, Welfare };

class BuyDiamondCanvas : public Component {
 public:
  void ToggleIsOn(eRechargeToggleType type);
  void Hide();

  Live<GameCommonUnit> gameCommonUnit;
  List<Live<Toggle>> ToggleList;  // in the order of their type, from 1
  Live<Object> RechargeRewardToggle, RechargeRewardRedPoint, WelfareRedPoint;
  Live<RechargePages> pages;
};

class BuyDiamondMgr : public SingletonSmart<BuyDiamondMgr> {
 public:
  void ShowPanel(eRechargeToggleType type = eRechargeToggleType::Diamond);
  void ToggleIsOn(eRechargeToggleType type);
  // For answers and notifications; does nothing while the screen is closed.
  void Refresh(bool RefreshCurPanel);
  void DestroyCanvas();
  void Awake() override;

  void UpdateRechargePage();
  void ShowGift();

  OwnedScreen<BuyDiamondCanvas> rootCanvas{"BuyDiamond", [this] { Refresh(true); }};
  eRechargeToggleType CurRechargeToggleType{};
};
