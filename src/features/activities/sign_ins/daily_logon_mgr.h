// The gift for logging in: one set of items a day, by the day of the week.
#pragma once

#include "features/activities/activity_panel.h"
#include "ui/items/reward_row.h"

class Button;

class CanvasDailyLogon : public Component {
 public:
  void LoadUI();
  void LoadItems();
  void OnClickGet();

  RewardCells items;
  Live<Button> btnGet;
  Live<Object> objGot;
};

class DailyLogonMgr : public ActivityPanel<DailyLogonMgr> {
 public:
  void Show();
  void DestroyCanvas();

  OwnedScreen<CanvasDailyLogon> rootCanvas{"Logon", [this] { rootCanvas->LoadUI(); }};
};
