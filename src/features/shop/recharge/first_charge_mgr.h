// The lobby's invitation to recharge for the first time. Who has done so chooses a hero here as the award.
#pragma once

#include "ui/items/reward_row.h"
#include "ui/owned_screen.h"

class Toggle;

class FirstChargeCanvas : public Component {
 public:
  void OnChargeClick();
  void OnAwardClick();  // what else the first recharge brings
  void ShowGetHeroPanel();
  void OnToggleClick(int32_t index);
  void OnOKClick();
  void DestroyCanvas();

  Live<Object> heroPanel;
  Live<Object> getAwardBtn, chargeBtn;
  List<Live<Toggle>> heroToggleList;
  RewardCells lobbyShowList;  // one for each toggle
};

class FirstChargeMgr : public SingletonSmart<FirstChargeMgr> {
 public:
  static bool IsRecharged();
  static bool IsGotAward();

  void ShowPanel();
  void ShowGetHeroPanel();
  void OnToggleClick(int32_t index);
  void OnOKClick();
  void DestroyCanvas();
  void Awake() override;

  OwnedScreen<FirstChargeCanvas> rootCanvas{"FirstCharge", [this] { UpdateButtons(); }};
  int32_t curSelectHeroIndex = 0;

 private:
  void UpdateButtons();
};
