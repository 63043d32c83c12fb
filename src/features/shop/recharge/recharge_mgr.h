// The award for the first recharge: whether it is due, and the screen that shows and claims it. The manager also hands
// the store's receipts to the game server.
#pragma once

#include "ui/items/reward_row.h"
#include "ui/owned_screen.h"

class Image;

class RechargeCanvas : public Component {
 public:
  void Init();
  void Swith();  // to the button that the player needs now, if any
  void OnRechargeClick();
  void OnGetClick();
  void DestroyCanvas();

  Live<Object> goRecg_obj, getRecg_obj;  // to the tickets, and the claim
  Live<Image> ui_Image;
  RewardCells datas;
};

class RechargeMgr : public SingletonSmart<RechargeMgr> {
 public:
  static bool IsRecharged();
  static bool IsGotAward();

  void Show();
  void DestroyCanvas();
  void Awake() override;

  OwnedScreen<RechargeCanvas> _canvas{"Recharge", [this] { _canvas->Swith(); }};
};
