// The activity that rewards the tickets recharged while it runs. The hub and the activity centre open it.
#pragma once

#include "ui/owned_screen.h"

class RechargeRewardData;

class AccumulativeRechargeCanvas : public Component {
 public:
  void Hide();

  List<Live<RechargeRewardData>> AccumulativeRechargeItemList;
};

class AccumulativeRechargeMgr : public SingletonSmart<AccumulativeRechargeMgr> {
 public:
  void Show();
  void Hide();
  void ItemInit();  // the tiers; nothing while the screen is closed
  void Awake() override;

  OwnedScreen<AccumulativeRechargeCanvas> rootCanvas{"AccumulativeRecharge", [this] { ItemInit(); }};
};
