// A sign-in of a single page, which only the key F5 opens.
#pragma once

#include "ui/owned_screen.h"

class DailySignCanvas : public Component {
 public:
  void OnDrawClick();
  void ClosePanel();

  Live<Object> rootObj, page0, page1, page2;
};

class DailySignMgr : public SingletonSmart<DailySignMgr> {
 public:
  void ShowPanel();
  void OnDrawClick();
  Routine AsynPage2();
  void DestroyCanvas();
  void Awake() override;
  void Update() override;

  OwnedScreen<DailySignCanvas> rootCanvas{"DailySign"};
};
