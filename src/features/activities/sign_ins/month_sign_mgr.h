// The month sign-in: the n-th sign of a month earns the reward of its n-th cell.
#pragma once

#include "features/activities/activity_panel.h"

class Text;
class UI_ItemLobbyShowNew;
struct SignGroupData;

class MonthSignItem : public Component {
 public:
  void Init(const SignGroupData& data, int32_t index);
  void UpdateState();

  Live<Text> dayText;
  Live<Object> selectTipObj, getTipObj;  // to sign today; signed
  Live<UI_ItemLobbyShowNew> itemShow;
  int32_t curIndex = 0;
};

class MonthSignCanvas : public Component {
 public:
  void OnGetClick();
  void OnCloseClick();  // doesn't close while today is unsigned

  Live<Text> titleText;
  Live<Text> btnNameText;  // its parent is the button
  List<Live<MonthSignItem>> itemShowList;
};

class MonthSignMgr : public ActivityPanel<MonthSignMgr> {
 public:
  void Show();
  void Init();
  void OnGetClick();
  void MonthSignRes();
  void DestoryCanvas();

  OwnedScreen<MonthSignCanvas> rootCanvas{"MonthSign", [this] { Init(); }};
  bool isWaitingRes = false;
};
