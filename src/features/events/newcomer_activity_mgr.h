// The newcomer's goals, a tab of the activity hub for each group of them. The rules are static.
#pragma once

#include "features/shared/claim_row.h"
#include "foundation/singleton_smart.h"
#include "tables/newcomer_welfare.h"
#include "ui/owned_screen.h"

class Image;
class ScrollList;

class NewcomerCell : public ClaimRow {
 public:
  void InitWithCfg(RowRef<NewcomerAchieveCfg> goal);
  void OnGetAwardClick();

  RowRef<NewcomerAchieveCfg> curAchiData;
};

class NewcomerCanvas : public Component {
 public:
  void Refresh(int32_t group);
  void RefreshAchieve();
  void RefreshText();
  void SetDataCallBack(Object* cell, int32_t index);

  Live<ScrollList> achieveList;
  Live<Image> bgImage;
  Live<Text> titleText;
  Live<Text> curText, loginText;  // the count so far: of a recharge group, and of any other; each in a line of its own
  List<RowRef<NewcomerAchieveCfg>> nowData;
};

class NewcomerActivityMgr : public SingletonSmart<NewcomerActivityMgr> {
 public:
  using Goal = RowRef<NewcomerAchieveCfg>;

  void Show(Object* parent);
  void RefreshPanel(int32_t group);
  void RefreshCanvas();
  void DestroyCanvas();

  static int32_t remainTime();      // begun days; 0 when it is over
  static int64_t remainTimeSpan();  // seconds; negative when it is over
  static List<Goal> GetAchieves(int32_t group);
  static bool CheckHasReward(int32_t index);  // whether the goal with that flag, from 1, is unclaimed
  static int32_t GetAchieveCompleteTimes(Goal goal);
  static bool CanGetReward(Goal goal);

  void Awake() override;

  OwnedScreen<NewcomerCanvas> rootCanvas{"Newcomer", [this] { RefreshCanvas(); }};
  int32_t curIndex = 0;  // the group shown
};
